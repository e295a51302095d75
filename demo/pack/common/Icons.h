#pragma once

#include <string>

#include "pack/Canvas.h"

namespace pack {

// What `draw` makes around (0, 0), about 100 pixels wide, around another middle and within `size`.
void drawWithin(Canvas& c, double x, double y, double size, void (*draw)(Canvas&));

// An icon around its middle: "coin", "heart", "left" … Throws when there is none of that name.
void drawIcon(Canvas& c, const std::string& name, double x, double y, double size);

// A text, or with "@NAME" an icon, around its middle and within its room.
void drawLabel(Canvas& c, const std::string& word, double x, double y, double height, double widest,
               Ink ink = ink::cocoa);

}  // namespace pack
