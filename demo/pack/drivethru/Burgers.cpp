// What burgers are made of, the buttons for it, and a finger that taps; and the places of both games.
#include <string>

#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "people/Figure.h"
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
    // Seeds right of the middle sit 4 lower, at 22 instead of 18, so that the row isn't straight.
    for (const double x : {34., 52., 70., 88.}) c.oval(x, 18 + (x > 60 ? 4 : 0), 4, 2.5).fill(ink::cream);
}
void bottom(Canvas& c) { c.box(6, 4, 108, 24, 10).fill(ink::butter, ink::crust).outline(ink::walnut, 2.5); }

// A burger for a 60 by 60 icon. At scale 0.4 the 120 wide parts become 48, which leaves 6 on
// either side. The served one has salad inside; the other has meat and a stone-coloured veil over
// the whole icon.
void burger(Canvas& c, bool isServed) {
    c.placed(6, 4, 0.4, 0, [&] { top(c); });
    c.placed(6, 22, 0.4, 0, [&] { isServed ? salad(c) : meat(c); });
    c.placed(6, 32, 0.4, 0, [&] { bottom(c); });
    if (!isServed) c.box(0, 0, 60, 60, 12).fill(ink::stone.clear(0.6));
}

using Draw = void (*)(Canvas&);
// The drawing is a template argument and not a captured value, so button<salad> is itself a plain
// function of a Canvas, just like salad.
template <Draw draw>
void button(Canvas& c) {
    Design::all().at("button")(c, {"cream"});
    // 120 * 0.8 is 96, which leaves 12 at either side of the 120 wide button.
    c.placed(12, 38, 0.8, 0, [&] { draw(c); });
}

// Must stay above the pictures that use it: globals of one file are initialised in the order they
// are written.
const std::string folder = "UI_Resources_Q/Image_Game/";
const Picture one(folder + "burger_1", 120, 30, salad), two(folder + "burger_2", 120, 30, cheese),
    three(folder + "burger_3", 120, 30, meat);
// Higher than the 30 of the fillings, because the top bun reaches down to 46 and the bottom one to
// 28, before their outlines.
const Picture lid(folder + "burger_bread", 120, 50, top), ground(folder + "burger_bread_2", 120, 32, bottom);
const Picture putSalad(folder + "put_salad", 120, 110, button<salad>),
    putCheese(folder + "put_cheese", 120, 110, button<cheese>), putMeat(folder + "put_meat", 120, 110, button<meat>);
const Picture waiting(folder + "burger_to_serve", 60, 60, [](Canvas& c) { burger(c, false); });
const Picture served(folder + "burger_served", 60, 60, [](Canvas& c) { burger(c, true); });

// A whole one, for a moment: there it goes.
const Picture done("UI_Resources_Q/Icon_Cook/making_bubble_perfect", 240, 230, [](Canvas& c) {
    // 120 * 1.27 is about 152, so starting at 44 the burger ends near 196 and its middle is at
    // 120, half the width.
    constexpr double kLeft = 44, kScale = 1.27;
    c.oval(120, 92, 118, 92).glow(ink::milk, ink::butter.light(0.4).clear(0.2));
    const auto layer = [&](Draw draw, double y) { c.placed(kLeft, y, kScale, 0, [&] { draw(c); }); };
    // Stacked from the bottom up, so each layer overlaps the one below: the meat ends near 135,
    // while the bun under it begins near 127.
    layer(bottom, 122);
    layer(meat, 102);
    layer(cheese, 86);
    layer(salad, 72);
    layer(top, 18);
    // The bottom bun ends just short of 158, where this plate begins.
    c.within(30, 158, 180, 70, [&] { Design::all().at("button")(c, {"honey", "Perfect!"}); });
});

// Who has ordered waits in an open car, at the counter.
void guest(Canvas& c) {
    // The upper edge of the car's side. The guest is drawn before the bodywork, which then hides
    // whatever of the figure lies behind the door.
    constexpr double kDoor = 432;
    constexpr Ink kPaint = ink::tomato;
    c.box(46, 330, 190, 160, 40).fill(ink::walnut.light(0.1), ink::walnut).outline(ink::line, 4);
    drawPerson(c, lookOf(7), 0, 141, 626, 3.7);
    // Its foot is 10 below the door's edge, so the bodywork drawn next covers the joint.
    c.shape({{284, kDoor + 10}, {238, 306}, {254, 306}, {306, kDoor + 10}})
        .fill(ink::sky.light(0.5).clear(0.8))
        .outline(ink::line, 4);
    // Starts at -40, outside the picture, so the car seems to go on to the left. Its lower edge at
    // 560 vanishes behind the counter, which begins at 530.
    c.path("M -40 560 L -40 432 L 300 432 C 420 436 560 438 640 452 C 700 462 716 500 716 560 Z")
        .fill(kPaint.light(0.3), kPaint)
        .outline(ink::line, 4);
    c.path("M -40 446 L 300 446 C 420 450 540 452 620 462").outline(ink::white.clear(0.45), 5);
    for (const double x : {34., 270.}) c.shape({{x, 436}, {x, 560}}).outline(ink::line.clear(0.6), 3);
    c.box(222, 462, 36, 10, 5).fill(ink::milk, ink::stone).outline(ink::line, 2.5);
    c.oval(684, 492, 20, 22).fill(ink::milk, ink::butter).outline(ink::line, 4);
}

// The street, through the window of the kitchen: its counter is below.
const Picture window(folder + "window", 896, 680, [](Canvas& c) {
    constexpr double kFrame = 14, kCounter = 530, kAwning = 78;
    constexpr int kStripes = 14;
    // (896 - 28) / 14 gives stripes of exactly 62.
    const double w = c.width() - 2 * kFrame, h = c.height() - 2 * kFrame, stripe = w / kStripes;
    Design::all().at("panel")(c, {"cream"});
    cairo_save(c.cairo());
    // Only lays the path that the clip takes. All that follows is cut to it, so the cream panel
    // stays visible as a frame 14 wide.
    c.box(kFrame, kFrame, w, h, 18);
    cairo_clip(c.cairo());
    c.placed(-190, -60, 1, 0, [&] { drawStreet(c); });
    guest(c);
    // Starts above the clip, so the rounded upper corners are cut away and only the lower ones
    // show, at 78.
    for (int i = 0; i < kStripes; ++i)
        c.box(kFrame + i * stripe, -20, stripe, kAwning + 20, 14)
            .fill(i % 2 ? ink::milk : ink::tomato.light(0.1))
            .outline(ink::line, 2);
    // Runs past the lower edge on purpose; the clip trims it. It comes after the guest to cover
    // the lower part of the car.
    c.box(0, kCounter, c.width(), c.height()).fill(ink::wood.light(0.25), ink::wood).outline(ink::line, 3);
    for (const double y : {570., 612.}) c.box(kFrame, y, w, 3).fill(ink::oak.clear(0.45));
    c.box(0, kCounter - 12, c.width(), 24, 8).fill(ink::wood.light(0.45), ink::wood.light(0.2)).outline(ink::line, 3);
    // A clip can only be narrowed, so going back to the saved state is what lifts it.
    cairo_restore(c.cairo());
});
const Picture tray(folder + "tray", 200, 60, [](Canvas& c) {
    // The same oval 6 lower and darker, drawn first, shows below the plate as its thickness.
    c.oval(100, 34, 98, 22).fill(ink::stone.dark(0.1)).outline(ink::line, 2.5);
    c.oval(100, 28, 98, 22).fill(ink::white, ink::milk).outline(ink::line, 2.5);
    c.oval(100, 28, 74, 14).outline(ink::stone, 2);
});

// Before the bakery, where somebody is told to go.
const Picture alley("UI_Resources_Q/Image_Care/alley", 460, 330, [](Canvas& c) {
    c.box(1, 1, 458, 328, 18);
    cairo_save(c.cairo());
    cairo_clip(c.cairo());
    // Moves the street so that its part from about (347, 307) to (832, 655) fills the picture.
    c.placed(-330, -292, 0.95, 0, [&] { drawStreet(c); });
    cairo_restore(c.cairo());
    // The clip used up the first path, so the box is laid again. Stroking after the restore keeps
    // the outer half of the line from being cut.
    c.box(1, 1, 458, 328, 18).outline(ink::line, 2.5);
});

const Picture finger("UI_Resources_Q/Image_Care/img_click", 160, 90, [](Canvas& c) {
    c.frames(2, 1, [&](int frame) {
        // Frame 0 is the raised finger, frame 1 the tap: the sides of the tip start at 28 instead
        // of 20, and a ring appears behind it.
        const double down = 8 * frame;
        if (frame) c.oval(30, 24, 22, 10).outline(ink::honey, 4);
        // The joined string is a temporary that lives until the end of this whole statement, so
        // its c_str() stays valid while the path is read.
        c.path(("M 24 " + std::to_string(20 + down) + " C 24 8 40 8 40 " + std::to_string(20 + down) +
                " L 40 42 L 62 50 L 60 84 L 30 84 L 14 60 L 24 54 Z")
                   .c_str())
            .fill(ink::skin)
            .outline(ink::line, 2.5);
    });
});

}  // namespace

}  // namespace pack
