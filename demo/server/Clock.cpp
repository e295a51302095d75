/*
 * Turns Unix time into the game's dates, days and weeks and back, and builds a clock that never
 * runs backwards. The calendar functions keep no state; the clock remembers its greatest lead over
 * the running source, and its copies share it.
 */
#include "server/Clock.h"

#include <algorithm>
#include <atomic>
#include <ctime>
#include <memory>
#include <utility>

namespace demo {
namespace {

// 1970 began on a Thursday, so this is the Monday three days earlier, and week 0 holds the first
// days of Unix time.
constexpr int64_t kFirstMonday = -3 * kDay;  // before Unix time begins
constexpr int64_t kFirstWeekday = 4;         // it begins with a Thursday

}  // namespace

std::string dateText(int64_t unixTime) {
    const time_t time = unixTime;
    tm parts{};
    gmtime_r(&time, &parts);
    char text[16];
    return {text, strftime(text, sizeof text, "%y%m%d%H%M%S", &parts)};
}

int64_t timeOf(const std::string& dateText) {
    tm parts{};
    const char* end = strptime(dateText.c_str(), "%y%m%d%H%M%S", &parts);
    // Anything left over behind the seconds makes the text no date.
    return end && !*end ? timegm(&parts) : 0;
}

std::string dayOf(int64_t unixTime) { return dateText(unixTime).substr(0, 6); }

int64_t weekOf(int64_t unixTime) { return (unixTime - kFirstMonday) / kWeek; }

int64_t startOfWeek(int64_t week) { return kFirstMonday + week * kWeek; }

int64_t weekdayOf(int64_t unixTime) { return (unixTime / kDay + kFirstWeekday) % 7; }

std::function<int64_t()> unbrokenTime(TimeSource date, TimeSource running) {
    using std::chrono::microseconds;
    const auto furthest = std::make_shared<std::atomic<microseconds>>(microseconds::min());  // that it was ahead
    return [date = std::move(date), running = std::move(running), furthest] {
        const microseconds ran = running(), ahead = date() - ran;
        microseconds most = *furthest;
        // Another thread may store a greater lead meanwhile. A failed exchange reloads most, and
        // then the loop ends.
        while (most < ahead && !furthest->compare_exchange_weak(most, ahead)) {
        }
        // If the lead was 990 and is 380 after the date was put back, a running time of 20 still
        // gives 1010.
        return std::chrono::floor<std::chrono::seconds>(ran + std::max(most, ahead)).count();
    };
}

}  // namespace demo
