// What lies below a panel is not tapped through it.
//
//     shield(panel);
//     shield(bubble)->onClick({this, &X::closeBubble});
#pragma once

#include "core/Engine.h"
#include "engine/Widget.h"

// Takes the taps on the node: those that its buttons leave, or from a higher `z` on theirs, too. Null without a node.
engine::Widget* shield(engine::Node* node, int z = -1);

// What lies open on a window: a touch on a node of this name closes it, and so does the back key, before it leaves the
// window.
inline constexpr const char* kOpenSheet = "open sheet";

// Makes a sheet or a bubble one of these; without `close` it is hidden.
void closeByTouch(engine::Node* sheet, Callback<engine::Widget*> close = {}, int z = -1);
