// A hand that carries a sack of flour upwards, over the first crop that a new player plants.
#include <algorithm>

#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "common/Icons.h"

namespace pack {
namespace {

// Points with its first finger, whose tip is the origin.
void drawHand(Canvas& c) {
    c.path(
         "M -6 4 Q 0 -6 6 4 L 6 26 Q 24 24 26 34 L 25 48 Q 22 60 10 60 L 0 60 Q -8 58 -12 48 L -20 36 Q -20 28 -12 30 L "
         "-6 36 Z")
        .fill(ink::skin.light(), ink::skin)
        .outline(ink::line, 2.5);
    c.path("M 12 27 L 12 36 M 19 28 L 19 37").outline(ink::line, 2);
}

const Picture finger("UI_Resources_Q/Image_tutorial/tutorial_potato_ani", 288, 368, [](Canvas& c) {
    constexpr int kFrames = 16, kRests = 3;
    c.frames(4, 4, [&](int frame) {
        const double way = std::clamp((frame - kRests) / double(kFrames - 2 * kRests), 0., 1.);
        const double y = 40 - way * way * (3 - 2 * way) * 24;
        drawIcon(c, "flour", 26, y, 26);
        c.placed(36, y + 6, 0.7, -12, [&] { drawHand(c); });
    });
});

}  // namespace
}  // namespace pack
