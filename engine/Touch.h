// Touches, and who hears them.
//
//     setTouchHandler({.began = {this, &Lamp::touchBegan}, .ended = {this, &Lamp::touchEnded}});
//
// The front-most node in drawing order is asked first: children before their parent, those of z below 0 after it. Only
// who answers true to `began` hears the rest; if it swallows, nobody behind it hears of the touch at all. Hidden nodes
// are asked, too, and test for themselves; what is hidden under the finger hears `cancelled` in place of `ended`. Off
// stage a handler sleeps.
#pragma once

#include <vector>

#include "engine/Callback.h"
#include "engine/Types.h"

namespace engine {

class Node;

// One finger from its landing to its leaving. Points are those of the window.
struct Touch {
    static constexpr int kNobody = -1;         // no finger's id

    int id = 0;
    Point start, previous, point;
    bool isPull = false;                       // for whoever follows it: this is no tap any more

    Point delta() const { return point - previous; }
    Point in(const Node& node) const;          // the current point, from the lower-left corner of the node's box
    Point startIn(const Node& node) const;
    bool isOver(const Node& node) const;       // within the node's content box
    Point fromTop() const;                     // the current point, counted from the window's upper-left corner
};

struct TouchHandler {
    CallbackTo<bool, Touch&> began{};
    Callback<Touch&> moved{}, ended{}, cancelled{};
    bool swallows = true;
    int priority = 0;  // any other than 0 is asked before all nodes' own order, the lowest first
    bool overChildren = false;  // for scroll views: asked even where a node inside has swallowed the touch
    int* finger = nullptr;  // where the node notes who holds it: it hears the rest of that touch alone
};

// Gets what nobody swallowed, in one list per event, so that both fingers of a pinch come together.
struct FloorTouchHandler {
    Callback<const std::vector<Touch*>&> began{}, moved{}, ended{}, cancelled{};
};

}  // namespace engine
