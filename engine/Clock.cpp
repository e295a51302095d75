#include "engine/Clock.h"

#include <atomic>
#include <chrono>
#include <cmath>

namespace engine {
namespace {

constexpr int64_t kSystem = INT64_MIN;
std::atomic<int64_t> g_set{kSystem};  // microseconds where a test has set the clock

}  // namespace

int64_t nowMicroseconds() {
    const int64_t set = g_set;
    if (set != kSystem) return set;
    using namespace std::chrono;
    return duration_cast<microseconds>(system_clock::now().time_since_epoch()).count();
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
