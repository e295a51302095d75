// The road to the platform's login server. Each answer holds the key that signs the next request, so they go out one
// after another. Answers go to kivoSsl. For the main thread.
#pragma once

#include <deque>
#include <string>
#include <vector>

#include "core/Engine.h"

namespace engine {
struct HttpReply;
}

class kivoCurl : public Ref {
public:
    static kivoCurl* sharedQZCurl();

    // False, and nothing is sent, when too much waits already. The values travel in quotes as they are.
    bool requestToSeverAsync(const std::string& mode, const std::vector<std::string>& data);

private:
    void sendNext();
    void answered(const engine::HttpReply& reply);

    std::deque<std::string> m_waiting;  // the first one is under way
};
