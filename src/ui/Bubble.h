// What a mark tells when it is tapped.
//
//     if (Node* mark = addButton(r, {this, [this] { showFor(element("recipe_icon")->childAt(0)); }}))
//         addBubble(mark, textOf("SCRIPT_STR_FOURNITURE_REQ"));
#pragma once

#include <string>

#include "core/Engine.h"

Node* addBubble(Node* mark, const std::string& words);  // hidden until `showFor`
