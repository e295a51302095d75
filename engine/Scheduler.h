// Timers. A timer is known by its target and member function, or by its target and a name; scheduling the same one
// again never doubles it: a repeating one takes the new interval and keeps the time already elapsed, a one-shot starts
// anew with the new closure.
//
//     scheduler().every(1.0f, {this, &PopupCraft::countDown});
//     scheduler().once(2.0f, {this, [this] { showHint(); }}, "hint");
//     scheduler().stop(this, "hint");
//
// Timers of a node wait while it is outside the running scene. Any other counted object may be a target, too.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/Callback.h"

namespace engine {

class Scheduler {
public:
    static constexpr int kForever = -1;

    // Calls after each whole interval (0: every frame) with the seconds since the last call: several times in a frame
    // that is longer, so that nothing runs late on a slow machine. What is left over counts towards the next.
    void every(float interval, Callback<float> call, const std::string& name = {}, int times = kForever);

    // Calls once; with a delay of 0 in the next frame.
    void once(float delay, Callback<float> call, const std::string& name = {});

    void stop(const Callback<float>& call);
    void stop(const Ref* target, const std::string& name);
    void stopAll(const Ref* target);  // its per-frame update, too

    bool runs(const Callback<float>& call) const;
    bool runs(const Ref* target, const std::string& name) const;

    // The timers of a paused target stand still. Pausing or resuming twice is harmless.
    void pause(const Ref* target);
    void resume(const Ref* target);

    // Calls `update` every frame, beside all timers of the same target; lower priorities first.
    void everyFrame(Callback<float> update, int priority = 0);
    void stopEveryFrame(const Ref* target);

    // Runs the closure once on the main thread, in the order of the calls, at the next step. From any thread.
    void onMainThread(std::function<void()> closure);

    // For the loop. What is scheduled between `beginFrame` and the end of `step` waits for the next frame, and does not
    // count the time of this one.
    void beginFrame();
    void step(float seconds);
    int64_t frame() const;  // the number of the latest

private:
    struct State;
    State& state() const;
};

Scheduler& scheduler();

}  // namespace engine
