// The player steps in, and the finger that shows where to tap.
#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

static const Picture stop("UI_Resources_Q/Image_fight/fight_bg", 1280, 720, [](Canvas& c) {
    c.box(0, 250, 1280, 220).fill(ink::tomato.clear(0.85));
    c.text("Now stop it, you two!", 640, 360, 76, ink::cream, 6, ink::cocoa);
});
static const Picture here("UI_Resources_Q/Image_fight/touch", 160, 80, [](Canvas& c) {
    c.frames(2, 1, [&](int frame) { drawIcon(c, "spark", 40, 40, frame ? 70 : 44); });
});

}  // namespace pack
