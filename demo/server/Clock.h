#pragma once

#include <cstdint>
#include <string>

namespace demo {

// The server tells each moment twice, and both must agree: as Unix time and as "YYMMDDhhmmss" in UTC.
std::string dateText(int64_t unixTime);
int64_t timeOf(const std::string& dateText);   // 0 for a text that is none

constexpr int64_t kClocksApart = 2;   // seconds that the player's clock may be ahead

}  // namespace demo
