// What belongs to a talk: a table, the light behind somebody who is glad, and the stars around him.
#include <algorithm>
#include <cmath>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

static const Picture light("UI_Resources/Image_Share_Sub/lightFlow", 160, 160,
                           [](Canvas& c) { c.star(80, 80, 78, 12, 0.6).glow(ink::butter, ink::butter.clear(0.1)); });
static const Picture stars("UI_Resources/Image_Share_Sub/StarFlash_ani", 1280, 160, [](Canvas& c) {
    c.frames(8, 1, [&](int frame) {
        for (int i = 0; i < 5; ++i) {
            const double angle = 2 * M_PI * i / 5 - M_PI / 2, size = 8 + 7 * std::sin(2 * M_PI * (frame + 1.6 * i) / 8);
            c.star(80 + 56 * std::cos(angle), 80 + 56 * std::sin(angle), std::max(3., size))
                .fill(ink::butter.light(), ink::honey)
                .outline(ink::oak, 1.5);
        }
    });
});

// On it stands what is tasted.
static const Picture table("UI_Resources_Q/Image_Quiz/table", 150, 90, [](Canvas& c) {
    for (const double x : {22., 114.}) c.box(x, 24, 14, 62, 5).fill(ink::wood, ink::oak).outline(ink::line, 2.5);
    c.box(4, 8, 142, 24, 9).fill(ink::wood.light(0.3), ink::wood).outline(ink::line, 2.5);
});

}  // namespace pack
