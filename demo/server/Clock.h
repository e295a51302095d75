#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <string>

namespace demo {

// The server tells each moment twice, and both must agree: as Unix time and as "YYMMDDhhmmss" in UTC.
std::string dateText(int64_t unixTime);
int64_t timeOf(const std::string& dateText);   // 0 for a text that is none
std::string dayOf(int64_t unixTime);           // "YYMMDD"

constexpr int64_t kDay = 24 * 3600, kWeek = 7 * kDay;
int64_t weekOf(int64_t unixTime);              // its number; weeks begin on Mondays
int64_t startOfWeek(int64_t week);
int64_t weekdayOf(int64_t unixTime);           // 0 is Sunday

// Unix time by a date that may be put back, and a clock that only runs. It never goes back itself: what has come to its
// end stays there.
using TimeSource = std::function<std::chrono::microseconds()>;
std::function<int64_t()> unbrokenTime(TimeSource date, TimeSource running);

constexpr int64_t kClocksApart = 2;   // seconds that the player's clock may be ahead

}  // namespace demo
