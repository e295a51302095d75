#include "engine/Clock.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>

namespace engine {
namespace {

constexpr int64_t kSystem = INT64_MIN;
std::atomic<int64_t> g_set{kSystem};  // microseconds where a test has set the clock

// Where the device's date is put back, time goes on from there: whoever waits for a moment would wait for hours.
int64_t deviceTime() {
    using namespace std::chrono;
    static std::atomic<int64_t> furthest{INT64_MIN};  // that the date was ahead of the clock that only runs
    const auto told = [](auto now) { return duration_cast<microseconds>(now.time_since_epoch()).count(); };
    const int64_t ran = told(steady_clock::now()), ahead = told(system_clock::now()) - ran;
    int64_t most = furthest;
    while (most < ahead && !furthest.compare_exchange_weak(most, ahead)) {
    }
    return ran + std::max(most, ahead);
}

}  // namespace

int64_t nowMicroseconds() {
    const int64_t set = g_set;
    return set == kSystem ? deviceTime() : set;
}

void setClock(int64_t seconds) {
    g_set = seconds * 1000000;
}

void advanceClock(double seconds) {
    if (g_set != kSystem) g_set += std::llround(seconds * 1e6);
}

void useSystemClock() {
    g_set = kSystem;
}

}  // namespace engine
