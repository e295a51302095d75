// What lies below a panel is not tapped through it.
//
//     shield(panel);
//     shield(bubble)->onClick({this, &X::closeBubble});
#pragma once

#include "engine/Widget.h"

// Takes the taps on the node: those that its buttons leave, or from a higher `z` on theirs, too. Null without a node.
engine::Widget* shield(engine::Node* node, int z = -1);
