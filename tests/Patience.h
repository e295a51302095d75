// For tests that wait for another thread: however busy the machine is, they give it a minute.
//
//     ASSERT_TRUE(waitUntil([&] { return answers == 2; }, [] { scheduler().step(0); }));
#pragma once

#include <chrono>
#include <thread>

template <class Reached, class Step = void (*)()>
bool waitUntil(Reached reached, Step step = [] {}) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
    while (!reached()) {
        if (std::chrono::steady_clock::now() > end) return false;
        step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}
