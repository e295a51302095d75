// What belongs to a talk: a table, the light behind somebody who is glad, and the stars around him.
#include <algorithm>
#include <cmath>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

// Gives names and sizes to pictures and paints them with shapes from the canvas. The light, the
// stars and the table are drawn on their own, while the two windows lay a cream panel from Design
// first and then share drawCorner, which differs for them only in its rectangle.
static const Picture light("UI_Resources/Image_Share_Sub/lightFlow", 160, 160,
                           [](Canvas& c) { c.star(80, 80, 78, 12, 0.6).glow(ink::butter, ink::butter.clear(0.1)); });
static const Picture stars("UI_Resources/Image_Share_Sub/StarFlash_ani", 1280, 160, [](Canvas& c) {
    c.frames(8, 1, [&](int frame) {
        for (int i = 0; i < 5; ++i) {
            // Five stars stand on a circle, the first at the top. The shift of 1.6 frames is 8 /
            // 5, which spreads their twinkling evenly over the loop. Sizes swing from 1 to 15, but
            // nothing under 3 is drawn.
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

// The corner of the shop in which two talk, and room for words beside it.
static void drawCorner(Canvas& c, double left, double top, double wide, double high, double floor) {
    cairo_save(c.cairo());
    c.box(left, top, wide, high, 18).fill(ink::butter.light(0.55), ink::butter.light(0.35));
    // Cairo clips to the current path, so this relies on the box still being there after its fill.
    cairo_clip(c.cairo());
    for (double x = left; x < left + wide; x += 36) c.box(x, top, 16, floor).fill(ink::white.clear(0.35));
    // Wall stripes and floor are longer than they need be: the floor hides the former, the clip
    // cuts the latter.
    c.box(left, floor, wide, high).fill(ink::stone.light(0.45), ink::stone.light(0.15));
    for (double y = floor + 34; y < top + high; y += 34) c.box(left, y, wide, 2.5).fill(ink::white.clear(0.6));
    c.box(left, floor - 8, wide, 10).fill(ink::oak).outline(ink::line, 2);
    cairo_restore(c.cairo());
    // The rim waits until the clip is gone, which would cut off its outer half.
    c.box(left, top, wide, high, 18).outline(ink::line.clear(0.7), 2.5);
}
static const Picture asked("UI_Resources_Q/Image_Quiz/window_wide", 860, 520, [](Canvas& c) {
    Design::all().at("panel")(c, {"cream"});
    drawCorner(c, 34, 70, 326, 412, 276);
});
static const Picture worried("UI_Resources_Q/Image_Quiz/window", 700, 520, [](Canvas& c) {
    Design::all().at("panel")(c, {"cream"});
    drawCorner(c, 348, 128, 324, 222, 276);
});

}  // namespace pack
