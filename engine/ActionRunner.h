// Runs the actions of all nodes. Nodes hand theirs over here: `run`, `stop` and their like are one call each.
//
// Actions of a node outside the running scene wait by themselves, and those of a dead node go; so entering, leaving and
// dying need no call. A node that is removed with cleanup calls `stopAll`.
#pragma once

#include "engine/Action.h"

namespace engine {

class ActionRunner {
public:
    // Starts the action from its beginning in the next step. Answers it, or the copy that runs when it is already
    // running; null for null.
    Action* run(Node& node, Action* action);

    void stop(const Node& node, Action* action);
    void stopAll(const Node& node);
    Action* find(const Node& node, int tag) const;  // null when none runs
    int count(const Node& node) const;

    // The actions of a paused node stand still, also those that it runs meanwhile.
    void pause(const Node& node);
    void resume(const Node& node);

    void step(float seconds);  // for the loop
};

ActionRunner& actions();

}  // namespace engine
