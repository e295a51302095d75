// The heroes' faces, for pictures of other folders.
#pragma once

#include "pack/Canvas.h"

namespace pack {

// The head and shoulders of hero NO in his first grade, on 128 x 128 pixels.
void drawHeroFace(Canvas& c, int no);

}  // namespace pack
