#pragma once

#include <string>
#include <string_view>

#include "server/Player.h"

namespace demo {

// The platform's login server. A device signs each request with a key that the answer before has brought, under the key
// that its host was given when the player joined.
class PlatformLogin {
public:
    std::string join();                                              // the host's key; the one before is void
    std::string answer(std::string_view body, const Player& player);

private:
    bool isSigned(const Value& data, const std::string& key) const;

    std::string m_mainKey, m_nextKey;
};

}  // namespace demo
