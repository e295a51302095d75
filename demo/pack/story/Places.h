// Places that several pictures show.
#pragma once

#include "pack/Canvas.h"

namespace pack {

// The street of the bakery on a sunny morning, 1280 × 720. Its door is at 590, and the ground begins at 560.
void drawStreet(Canvas& c);

}  // namespace pack
