// A small HTTP client. Transfers run on threads of their own, answers come on the main thread.
#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Callback.h"

namespace engine {

struct HttpRequest {
    std::string url;
    std::string body;                       // not empty: a POST
    std::vector<std::string> headers;       // "Name: value"
    float timeout = 30;                     // seconds for all of it; 0: as long as bytes still come
    long silence = 60;                      // seconds without a byte
    size_t largest = 16 << 20;              // bytes; more fails
};

struct HttpReply {
    bool arrived = false;                   // there was a whole answer
    int status = 0;                         // 200, 404 …
    std::string body, error;
    std::string type;                       // such as "image/png"
    bool ok() const { return arrived && status >= 200 && status < 300; }
};

// From the main thread.
void sendHttp(HttpRequest request, Callback<const HttpReply&> done);

// For worker threads. Whoever sets `stop` breaks it off.
HttpReply sendHttpAndWait(const HttpRequest& request, const std::atomic<bool>* stop = nullptr);

// Takes the answer in pieces, as they come. Either function may answer false to break off.
struct HttpSink {
    struct Head {
        int status;
        int64_t length;                     // of what follows; -1 while unknown
        std::string version;                // changes with the content; empty when the server tells none
    };
    std::function<bool(const Head&)> begin;
    std::function<bool(std::string_view piece)> take;
};
HttpReply sendHttpAndWait(const HttpRequest& request, const HttpSink& sink, const std::atomic<bool>* stop = nullptr);

}  // namespace engine
