// What burgers are made of, the buttons for it, and a finger that taps.
#include <string>

#include "pack/Canvas.h"
#include "pack/Pack.h"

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
