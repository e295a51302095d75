// A small HTTP client. Transfers run on threads of their own, answers come on the main thread.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Callback.h"

namespace engine {

struct HttpRequest {
    std::string url;
    std::string body;                       // not empty: a POST
    std::vector<std::string> headers;       // "Name: value"
    float timeout = 30;                     // seconds
    size_t largest = 16 << 20;              // bytes; more fails
};

struct HttpReply {
    bool arrived = false;                   // there was an answer at all
    int status = 0;                         // 200, 404 …
    std::string body, error;
    bool ok() const { return arrived && status >= 200 && status < 300; }
};

void sendHttp(HttpRequest request, Callback<const HttpReply&> done);
HttpReply sendHttpAndWait(const HttpRequest& request);     // for worker threads

}  // namespace engine
