// For tests that wait for another thread: however busy the machine is, they give it a minute. Some things take the
// game's own time as well, and that many steps.
//
//     ASSERT_TRUE(waitUntil([&] { return answers == 2; }, [] { scheduler().step(0); }));
#pragma once

#include <chrono>
#include <thread>

template <class Reached, class Step = void (*)()>
bool waitUntil(Reached reached, Step step = [] {}) {
    constexpr int kSteps = 6000;
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
    for (int i = 0; !reached(); ++i) {
        if (i >= kSteps && std::chrono::steady_clock::now() > end) return false;
        step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}
