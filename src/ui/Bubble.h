// What a mark tells when it is tapped.
//
//     if (Node* mark = addButton(r, {this, [this] { showFor(element("recipe_icon")->childAt(0)); }}))
//         addBubble(mark, textOf("SCRIPT_STR_FOURNITURE_REQ"));
#pragma once

#include <string>

#include "core/Engine.h"

Node* addBubble(Node* mark, const std::string& words);  // hidden until `showFor`

// A list would cut off the bubble of one of its rows. So it lies on the screen instead, above its mark: it is seen while
// the mark is in view, and goes with it.
void followMark(Node* bubble, Node* mark);
