// What burgers are made of, the buttons for it, and a finger that taps; and the places of both games.
#include <string>

#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "story/Places.h"

namespace pack {

namespace {

// Each lies flat, 120 wide; the buns are higher.
void salad(Canvas& c) {
    c.path(
         "M 4 14 Q 12 26 22 16 Q 34 28 46 16 Q 60 28 74 16 Q 88 28 100 16 Q 110 26 116 14 Q 116 4 100 4 L 20 4 Q 4 4 4 14 Z")
        .fill(ink::grass, ink::leaf)
        .outline(ink::forest, 2);
}
void cheese(Canvas& c) {
    c.path("M 6 6 L 114 6 L 110 16 L 84 16 L 76 28 L 66 16 L 10 16 Z")
        .fill(ink::butter, ink::honey)
        .outline(ink::oak, 2);
}
void meat(Canvas& c) { c.box(6, 4, 108, 22, 11).fill(ink::oak, ink::walnut).outline(ink::cocoa, 2); }
void top(Canvas& c) {
    c.path("M 6 46 C 4 10 36 4 60 4 C 84 4 116 10 114 46 Z").fill(ink::butter, ink::crust).outline(ink::walnut, 2.5);
    for (const double x : {34., 52., 70., 88.}) c.oval(x, 18 + (x > 60 ? 4 : 0), 4, 2.5).fill(ink::cream);
}
void bottom(Canvas& c) { c.box(6, 4, 108, 24, 10).fill(ink::butter, ink::crust).outline(ink::walnut, 2.5); }

void burger(Canvas& c, bool isServed) {
    c.placed(6, 4, 0.4, 0, [&] { top(c); });
    c.placed(6, 22, 0.4, 0, [&] { isServed ? salad(c) : meat(c); });
    c.placed(6, 32, 0.4, 0, [&] { bottom(c); });
    if (!isServed) c.box(0, 0, 60, 60, 12).fill(ink::stone.clear(0.6));
}

using Draw = void (*)(Canvas&);
template <Draw draw>
void button(Canvas& c) {
    Design::all().at("button")(c, {"cream"});
    c.placed(12, 38, 0.8, 0, [&] { draw(c); });
}

const std::string folder = "UI_Resources_Q/Image_Game/";
const Picture one(folder + "burger_1", 120, 30, salad), two(folder + "burger_2", 120, 30, cheese),
    three(folder + "burger_3", 120, 30, meat);
const Picture lid(folder + "burger_bread", 120, 50, top), ground(folder + "burger_bread_2", 120, 32, bottom);
const Picture putSalad(folder + "put_salad", 120, 110, button<salad>),
    putCheese(folder + "put_cheese", 120, 110, button<cheese>), putMeat(folder + "put_meat", 120, 110, button<meat>);
const Picture waiting(folder + "burger_to_serve", 60, 60, [](Canvas& c) { burger(c, false); });
const Picture served(folder + "burger_served", 60, 60, [](Canvas& c) { burger(c, true); });

// The street, through the window of the kitchen: its counter is below.
const Picture window(folder + "window", 896, 680, [](Canvas& c) {
    constexpr double kFrame = 14, kCounter = 530, kAwning = 78;
    constexpr int kStripes = 14;
    const double w = c.width() - 2 * kFrame, h = c.height() - 2 * kFrame, stripe = w / kStripes;
    Design::all().at("panel")(c, {"cream"});
    cairo_save(c.cairo());
    c.box(kFrame, kFrame, w, h, 18);
    cairo_clip(c.cairo());
    c.placed(-190, -60, 1, 0, [&] { drawStreet(c); });
    for (int i = 0; i < kStripes; ++i)
        c.box(kFrame + i * stripe, -20, stripe, kAwning + 20, 14)
            .fill(i % 2 ? ink::milk : ink::tomato.light(0.1))
            .outline(ink::line, 2);
    c.box(0, kCounter, c.width(), c.height()).fill(ink::wood.light(0.25), ink::wood).outline(ink::line, 3);
    for (const double y : {570., 612.}) c.box(kFrame, y, w, 3).fill(ink::oak.clear(0.45));
    c.box(0, kCounter - 12, c.width(), 24, 8).fill(ink::wood.light(0.45), ink::wood.light(0.2)).outline(ink::line, 3);
    cairo_restore(c.cairo());
});
const Picture tray(folder + "tray", 200, 60, [](Canvas& c) {
    c.oval(100, 34, 98, 22).fill(ink::stone.dark(0.1)).outline(ink::line, 2.5);
    c.oval(100, 28, 98, 22).fill(ink::white, ink::milk).outline(ink::line, 2.5);
    c.oval(100, 28, 74, 14).outline(ink::stone, 2);
});

// Before the bakery, where somebody is told to go.
const Picture alley("UI_Resources_Q/Image_Care/alley", 460, 330, [](Canvas& c) {
    c.box(1, 1, 458, 328, 18);
    cairo_save(c.cairo());
    cairo_clip(c.cairo());
    c.placed(-330, -292, 0.95, 0, [&] { drawStreet(c); });
    cairo_restore(c.cairo());
    c.box(1, 1, 458, 328, 18).outline(ink::line, 2.5);
});

const Picture finger("UI_Resources_Q/Image_Care/img_click", 160, 90, [](Canvas& c) {
    c.frames(2, 1, [&](int frame) {
        const double down = 8 * frame;
        if (frame) c.oval(30, 24, 22, 10).outline(ink::honey, 4);
        c.path(("M 24 " + std::to_string(20 + down) + " C 24 8 40 8 40 " + std::to_string(20 + down) +
                " L 40 42 L 62 50 L 60 84 L 30 84 L 14 60 L 24 54 Z")
                   .c_str())
            .fill(ink::skin)
            .outline(ink::line, 2.5);
    });
});

}  // namespace

}  // namespace pack
