/*
 * Draws a loaf around its own origin, so that two pictures can place and scale it: large on a
 * glowing background, and small without one. Each then writes the name below it.
 */
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// The studio's sign: a round loaf, fresh from the oven.
void loaf(Canvas& c) {
    for (int i = -1; i <= 1; ++i) {
        // The comparison counts as 0 or 1, so the outer wisps start at -70, eight lower than the
        // middle one at -78.
        c.placed(i * 34, -78 + 8 * (i != 0), 1, 0,
                 [&] { c.path("M 0 14 C -14 2 13 -8 0 -24").outline(ink::stone, 6); });
    }
    c.oval(0, 52, 106, 14).fill(Ink(0x4A2340, 0.16));
    c.path("M -100 30 C -112 -30 -60 -56 0 -56 C 60 -56 112 -30 100 30 C 96 52 -96 52 -100 30 Z")
        .fill(ink::butter, ink::crust)
        .shade(8, 8)
        .outline(ink::walnut, 6);
    // The cuts come last, since they lie on top of the crust and its outline.
    for (int i = -1; i <= 1; ++i)
        c.placed(i * 46, -8, 1, 18, [&] { c.oval(0, 0, 9, 27).fill(ink::cream, ink::butter).outline(ink::oak, 3); });
}

}  // namespace

static const Picture logo("Intro/phone/intro_ci-hd", 1280, 720, [](Canvas& c) {
    c.box(0, 0, 1280, 720).glow(ink::milk, Ink(0xFFE2B0));
    c.placed(640, 310, 1.35, 0, [&] { loaf(c); });
    c.text("WARM OVEN", 640, 470, 76, ink::walnut, 6);
    c.text("games from the corner shop", 640, 540, 28, ink::oak);
});

static const Picture companyLogo("UI_Resources_Q/Image_Main/company_logo", 220, 150, [](Canvas& c) {
    c.placed(110, 66, 0.56, 0, [&] { loaf(c); });
    c.text("WARM OVEN", 110, 128, 28, ink::white, 3.5, ink::walnut);
});

}  // namespace pack
