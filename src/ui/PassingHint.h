// A few words to a tap that does nothing by itself, which pass again.
//
//     hintAt(floor, textOf("LESSON_ARROW_FIRST"), touch.point);
#pragma once

#include <string>

#include "core/Engine.h"

void hintAt(Node* parent, const std::string& text, Point tapped);  // takes the place of the one before
