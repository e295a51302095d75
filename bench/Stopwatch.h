// Milliseconds of CLOCK_MONOTONIC, or of CLOCK_THREAD_CPUTIME_ID: what this thread has worked, however busy the
// machine.
#pragma once

#include <ctime>

inline double milliseconds(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}
