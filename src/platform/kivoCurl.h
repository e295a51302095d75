// The road to the platform's login server. Each answer holds the key that signs the next request, so they go out one
// after another. Answers go to kivoSsl. For the main thread.
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "core/Engine.h"

namespace engine {
struct HttpReply;
}

class kivoCurl : public Ref {
public:
    static kivoCurl* sharedQZCurl();

    // Asked for when the request leaves; the values travel in quotes as they are.
    using Values = std::function<std::vector<std::string>()>;
    // False, and nothing is sent, when too much waits already.
    bool requestToSeverAsync(const std::string& mode, Values values);

private:
    void sendNext();
    void answered(const engine::HttpReply& reply);

    std::deque<std::pair<std::string, Values>> m_waiting;  // by mode; the first one is under way
};
