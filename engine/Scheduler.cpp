/*
 * Calls functions as frame time passes: in each `step` first the closures, then the per-frame
 * updates by priority, then the timers. Timers and updates sit in rosters, which find them by
 * target, pass over waiting ones and keep ended ones in memory until the walk is over, so
 * callbacks may schedule and stop freely. One State serves every Scheduler object; its lock guards
 * the closures alone, so only `onMainThread` may be called from other threads.
 */
#include "engine/Scheduler.h"

#include <algorithm>
#include <mutex>
#include <vector>

#include "engine/Roster.h"

namespace engine {
namespace {

// Sums of frame times miss a whole interval by less than this.
constexpr double kAlmost = 1e-5;

struct Timer {
    Callback<float> call;
    std::string name;     // empty: known by its function
    double interval = 0;  // seconds
    double left = 0;      // until the next call
    double sinceCall = 0;
    int times = 1;  // calls still to come, or kForever
    bool repeats = false;
    int frame = 0;  // the one in which it was scheduled
};

struct Update {
    Callback<float> call;
    int priority = 0;
};

auto named(const std::string& name) {
    return [&name](const Timer& timer) { return timer.name == name; };
}
auto calling(const Callback<float>& call) {
    return [&call](const Timer& timer) { return timer.name.empty() && timer.call == call; };
}

}  // namespace

struct Scheduler::State {
    Roster<Timer> timers;
    Roster<Update> updates;
    bool unsorted = false;
    int frame = 0;
    bool begun = false;

    std::mutex lock;  // of the closures
    std::vector<std::function<void()>> closures;

    Roster<Timer>::Job* find(const Callback<float>& call, const std::string& name) const {
        return name.empty() ? timers.find(call.target(), calling(call)) : timers.find(call.target(), named(name));
    }

    // Takes the whole list under the lock but runs it outside, so that a closure can call
    // `onMainThread` without a deadlock; what it adds waits for the next step.
    void runClosures() {
        std::vector<std::function<void()>> due;
        {
            const std::lock_guard guard(lock);
            due.swap(closures);
        }
        // Moved out of the list first, so that each closure and what it holds dies right after its
        // call.
        for (auto& closure : due) std::exchange(closure, nullptr)();
    }

    // Makes one call for each whole interval that has passed. With an interval of 1 and a frame of
    // 2.5 seconds, `left` falls to -1.5: the first call gets 1.0, the last 1.5, and 0.5 is left
    // until the next.
    void tick(Roster<Timer>::Job& timer, float seconds) {
        if (timer.frame == frame) return;
        timer.left -= seconds;
        timer.sinceCall += seconds;
        // Asked again before each call, for the one before may have stopped or paused the timer or
        // destroyed its target.
        while (timers.goesOn(timer) && timer.left <= kAlmost) {
            const bool isLast = timer.interval <= 0 || timer.left + timer.interval > kAlmost;  // in this frame
            const double passed = isLast ? timer.sinceCall : timer.sinceCall + timer.left;
            timer.sinceCall -= passed;
            timer.left = timer.interval > 0 ? timer.left + timer.interval : 0;
            // A copy, for `end` empties the job, and the function may itself stop or reschedule
            // this timer.
            const Callback<float> call = timer.call;
            // A timer that has made its last call is gone before it, so that the function may schedule itself again.
            if (timer.times != kForever && --timer.times <= 0) timers.end(timer);
            call(static_cast<float>(passed));
            if (isLast) return;
        }
    }
};

void Scheduler::every(float interval, Callback<float> call, const std::string& name, int times) {
    if (!call || (times != kForever && times <= 0)) return;
    const double seconds = std::max(interval, 0.0f);
    // With 3 of 5 seconds left, 2 have elapsed, so a new interval of 3 leaves 1. Within a long
    // frame `left` may be negative during a call; the cap then counts one old interval.
    if (auto* timer = state().find(call, name); timer && timer->repeats) {
        const double elapsed = std::min(timer->interval - timer->left, timer->interval);
        timer->left = std::max(seconds - elapsed, 0.0);
        timer->interval = seconds;
        timer->times = times;
        timer->call = std::move(call);
        return;
    } else if (timer) {
        state().timers.end(*timer);
    }
    // Read before `call` is moved from, since the arguments below may be evaluated in either
    // order.
    Ref* const target = call.target();
    state().timers.add(target, {std::move(call), name, seconds, seconds, 0, times, true, state().frame});
}

void Scheduler::once(float delay, Callback<float> call, const std::string& name) {
    if (!call) return;
    if (auto* timer = state().find(call, name)) state().timers.end(*timer);
    const double seconds = std::max(delay, 0.0f);
    Ref* const target = call.target();
    state().timers.add(target, {std::move(call), name, seconds, seconds, 0, 1, false, state().frame});
}

void Scheduler::stop(const Callback<float>& call) {
    if (auto* timer = state().timers.find(call.target(), calling(call))) state().timers.end(*timer);
}

void Scheduler::stop(const Ref* target, const std::string& name) {
    // An empty name would match a timer known by its function, so it stops nothing.
    if (auto* timer = state().timers.find(target, named(name)); timer && !name.empty()) state().timers.end(*timer);
}

void Scheduler::stopAll(const Ref* target) {
    if (!target) return;
    state().timers.endAll(target);
    state().updates.endAll(target);
}

bool Scheduler::runs(const Callback<float>& call) const {
    return state().timers.find(call.target(), calling(call)) != nullptr;
}

bool Scheduler::runs(const Ref* target, const std::string& name) const {
    return !name.empty() && state().timers.find(target, named(name)) != nullptr;
}

void Scheduler::pause(const Ref* target) {
    state().timers.pause(target);
    state().updates.pause(target);
}

void Scheduler::resume(const Ref* target) {
    state().timers.resume(target);
    state().updates.resume(target);
}

void Scheduler::everyFrame(Callback<float> update, int priority) {
    Ref* const target = update.target();
    if (!target) return;
    stopEveryFrame(target);
    state().updates.add(target, {std::move(update), priority});
    // Sorted only at the next step, since the roster does not sort while a walk is under way.
    state().unsorted = true;
}

void Scheduler::stopEveryFrame(const Ref* target) {
    if (target) state().updates.endAll(target);
}

void Scheduler::onMainThread(std::function<void()> closure) {
    if (!closure) return;
    const std::lock_guard guard(state().lock);
    state().closures.push_back(std::move(closure));
}

void Scheduler::beginFrame() {
    ++state().frame;
    state().begun = true;
}

int64_t Scheduler::frame() const {
    return state().frame;
}

void Scheduler::step(float seconds) {
    State& s = state();
    // Counts the frame here when `beginFrame` was not called; `begun` keeps it from being counted
    // twice.
    if (!s.begun) beginFrame();
    s.runClosures();
    if (std::exchange(s.unsorted, false))
        s.updates.sort([](const Update& a, const Update& b) { return a.priority < b.priority; });
    s.updates.walk([&](Update& update) { update.call(seconds); });
    s.timers.walk([&](Roster<Timer>::Job& timer) { s.tick(timer, seconds); });
    s.begun = false;
}

// Never destroyed: other threads and dying objects use it to the process's last moment.
Scheduler::State& Scheduler::state() const {
    static auto* state = new State;
    return *state;
}

Scheduler& scheduler() {
    static Scheduler scheduler;
    return scheduler;
}

}  // namespace engine
