/*
 * Keeps each running action together with its node in one roster. `run` only adds it; `step` then
 * begins it, advances it and drops it once it has finished. `stop` and `stopAll` drop it early,
 * through the same `end`.
 */
#include "engine/ActionRunner.h"

#include "engine/Roster.h"

namespace engine {
namespace {

struct Running {
    Ptr<Action> action;
};

Roster<Running>& roster() {
    static auto* roster = new Roster<Running>;  // never destroyed: dying nodes use it to the process's last moment
    return *roster;
}

void end(Roster<Running>::Job& job) {
    // Both are copied before the roster ends the job. The action's `end` needs a node that still
    // lives, but the mark is given back either way, so that the action can be run again.
    const Ptr<Action> action = job.action;
    const Weak<Ref> target = job.target;
    roster().end(job);
    if (target.get()) action->end(*job.node);
    action->giveBack();
}

auto is(const Action* action) {
    return [action](const Running& running) { return running.action.get() == action; };
}
auto tagged(int tag) {
    return [tag](const Running& running) { return running.action->tag() == tag; };
}

}  // namespace

Action* ActionRunner::run(Node& node, Action* action) {
    if (!action) return nullptr;
    Action* const own = action->taken();
    roster().add(&node, {own});
    return own;
}

void ActionRunner::stop(const Node& node, Action* action) {
    if (auto* job = roster().find(&node, is(action))) end(*job);
}

void ActionRunner::stopAll(const Node& node) {
    while (auto* job = roster().first(&node)) end(*job);
}

Action* ActionRunner::find(const Node& node, int tag) const {
    const auto* job = roster().find(&node, tagged(tag));
    return job ? job->action.get() : nullptr;
}

int ActionRunner::count(const Node& node) const {
    return roster().count(&node);
}
void ActionRunner::pause(const Node& node) {
    roster().pause(&node);
}
void ActionRunner::resume(const Node& node) {
    roster().resume(&node);
}

void ActionRunner::step(float seconds) {
    roster().walk([seconds](Roster<Running>::Job& job) {
        const Hold node(job.node);
        const Ptr<Action> action = job.action;
        if (!action->isUnderWay()) action->begin(*job.node);
        // An action may stop itself while it advances, say by removing its node; `ended` then
        // keeps it from being ended twice.
        if (action->advance(*job.node, seconds) != Action::kGoesOn && !job.ended) end(job);
    });
}

ActionRunner& actions() {
    static ActionRunner runner;
    return runner;
}

}  // namespace engine
