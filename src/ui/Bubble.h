// What a mark tells when it is tapped.
//
//     if (Node* mark = addButton(r, {this, [this] { showFor(element("recipe_icon")->childAt(0)); }}))
//         addBubble(mark, textOf("SCRIPT_STR_FOURNITURE_REQ"));
#pragma once

#include <string>

#include "core/Engine.h"

// Hidden until `showFor`. Its tail is below its right half, so that it stays in the list.
Node* addBubble(Node* mark, const std::string& words,
                const char* picture = "UI_Resources_Q/Image_Legacy/bubble_icon_ex");

// A list would cut off the bubble of one of its rows. So it lies on the screen instead, above its mark: it is seen
// while the mark is in view, and goes with it. The tail of such a one is in its middle.
void followMark(Node* bubble, Node* mark);
