// Gauges and countdowns.
#pragma once

#include <cstdint>
#include <string>

#include "core/Engine.h"

// A bar, cropped from the left: `m_bar.show(done, needed)`. Never wider than full.
class Gauge {
public:
    Gauge() = default;
    explicit Gauge(Sprite* bar);
    void show(double done, double needed);  // full when nothing is needed
    Sprite* bar() const { return m_bar; }

private:
    Ptr<Sprite> m_bar;
    Size m_full;
};

// The time left until a moment of the server's clock, told at once, then each second, last with 0. It counts by that
// clock, so a stay in the background costs nothing.
//
//     m_left.run(this, end, &PopupCraft::timeTick);   // timeTick(int64_t left)
class Countdown {
public:
    ~Countdown() { stop(); }
    template <class T, class F>
    void run(T* owner, int64_t end, F tick) {
        start(owner, end, {owner, tick});
    }
    void stop();

private:
    struct Timer;
    void start(Ref* owner, int64_t end, Callback<int64_t> tick);
    Ptr<Ref> m_timer;
};

// What is left, in the words of a text that takes days, hours, minutes and seconds.
std::string daysLeft(const char* text, int64_t seconds);
