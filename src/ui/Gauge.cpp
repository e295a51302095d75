/*
 * Crops a bar to a share, and counts down by the player clock through a timer that the scheduler
 * calls.
 */
#include "ui/Gauge.h"

#include <algorithm>

#include "data/StringDefineDataManager.h"
#include "engine/Scheduler.h"
#include "engine/Sprite.h"
#include "state/player/PlayerClock.h"

Gauge::Gauge(Sprite* bar) : m_bar(bar), m_full(bar ? bar->size() : Size()) {}

void Gauge::show(double done, double needed) {
    if (!m_bar) return;
    const double part = needed > 0 ? std::clamp(done / needed, 0.0, 1.0) : 1;
    m_bar->setCrop({0, 0, m_full.width * static_cast<float>(part), m_full.height});
}

struct Countdown::Timer : Ref {
    Timer(Ref* who, int64_t until, Callback<int64_t> call) : owner(who), end(until), tick(std::move(call)) {}

    void count() {
        // Polled five times a second, but told only when the number changes; -1 at the start lets
        // even 0 be told once.
        const int64_t left = std::max<int64_t>(0, end - PlayerClock::sharedData()->get_totalsecond());
        if (left == told) return;
        told = left;
        if (left == 0 || !owner) engine::scheduler().stopAll(this);
        tick(left);
    }

    Weak<Ref> owner;
    int64_t end, told = -1;
    Callback<int64_t> tick;
};

void Countdown::start(Ref* owner, int64_t end, Callback<int64_t> tick) {
    stop();
    Ptr<Timer> timer = make<Timer>(owner, end, std::move(tick));
    // Kept before the first count, because that may already call stop; the local Ptr holds the
    // timer meanwhile.
    m_timer = timer.get();
    engine::scheduler().every(0.2f, {timer.get(), &Timer::count});
    timer->count();
}

void Countdown::stop() {
    if (m_timer) engine::scheduler().stopAll(m_timer);
    m_timer = nullptr;
}

std::string daysLeft(const char* text, int64_t seconds) {
    // 93784 seconds give 1 day, 2 hours, 3 minutes and 4 seconds.
    return textOf(text, seconds / 86400, seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
}
