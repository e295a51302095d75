// The title: the corner shop on a sunny morning, and the small things that move on it.
#include <cmath>

#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "people/Figure.h"

namespace pack {

namespace {

void cloud(Canvas& c, double x, double y, double size) {
    c.placed(x, y, size, 0, [&] {
        for (const auto& [dx, dy, r] : {std::array{-46., 6., 26.}, {-14., -10., 36.}, {26., -2., 31.}, {56., 10., 20.}})
            c.oval(dx, dy, r, r * 0.8).fill(Ink(0xFFFFFF, 0.92));
        // The flat bar joins the four puffs at their foot. All offsets are relative to the cloud's
        // centre and grow with size.
        c.box(-70, 6, 144, 24, 12).fill(Ink(0xFFFFFF, 0.92));
    });
}

void windowPane(Canvas& c, double x, double y, double w, double h) {
    c.box(x, y, w, h, 8).fill(Ink(0xFFF6D2), Ink(0xFFDD96)).outline(ink::walnut, 4);
    // Half the bar's thickness is taken off to centre it, and its ends stop 2 short so that they
    // stay off the middle of the frame's outline.
    c.box(x + w / 2 - 1.5, y + 2, 3, h - 4).fill(ink::walnut);
    c.box(x + 2, y + h / 2 - 1.5, w - 4, 3).fill(ink::walnut);
}

void neighbour(Canvas& c, double x, double width, double height, Ink wall, Ink roof) {
    // The street line. The shop front ends at the same 570 and the pavement begins there, so these
    // numbers have to move together.
    constexpr double ground = 570;
    c.box(x, ground - height, width, height).fill(wall.light(0.25), wall).outline(ink::line, 4);
    // The eaves reach 16 past the walls and 6 below their top, which hides the wall's upper
    // outline. The fill that follows works on this shape.
    c.shape(
        {{x - 16, ground - height + 6}, {x + width / 2, ground - height - 92}, {x + width + 16, ground - height + 6}});
    c.fill(roof.light(0.2), roof).outline(ink::line, 4);
    c.oval(x + width / 2, ground - height - 34, 15, 15).fill(Ink(0xFFF6D2)).outline(ink::walnut, 4);
    for (const double part : {0.18, 0.6}) {
        windowPane(c, x + width * part, ground - height + 34, width * 0.22, 46);
        c.box(x + width * part - 5, ground - height + 80, width * 0.22 + 10, 12, 4)
            .fill(ink::oak)
            .outline(ink::walnut, 2.5);
        // The flowers come after their box and overlap its rim. On a house 160 wide they stand
        // 10.4 apart, the last at 34.2 of the window's 35.2.
        for (int i = 0; i < 4; ++i)
            c.oval(x + width * part + 3 + i * width * 0.065, ground - height + 77, 6, 6)
                .fill(i % 2 ? ink::tomato : ink::butter);
    }
    // The door is drawn after the windows and covers the inner ends of low flower boxes: in a
    // house 150 high a box reaches down to 512, while the door starts at 488.
    c.box(x + width * 0.38, ground - 82, width * 0.24, 82, 14)
        .fill(ink::sea.light(0.2), ink::sea)
        .outline(ink::walnut, 4);
}

void awning(Canvas& c, double x, double y, double width, int stripes) {
    const double w = width / stripes;
    for (int i = 0; i < stripes; ++i) {
        const Ink ink = i % 2 ? ink::milk : ink::tomato;
        // The rounded hem goes first; the stripe painted next covers its upper half and leaves the
        // lower half hanging out.
        c.oval(x + (i + 0.5) * w, y + 50, w / 2, 13).fill(ink).outline(ink::line, 3);
        // The top edge is drawn in towards the middle by 3 for each stripe. With 12 stripes the
        // left end shifts by 18 and the right by -18, so a hem of 480 has a top of 444. The right
        // corner of a stripe uses the same shift as the left corner of the next, so no gap opens.
        c.shape({{x + i * w + (stripes / 2. - i) * 3, y},
                 {x + (i + 1) * w + (stripes / 2. - i - 1) * 3, y},
                 {x + (i + 1) * w, y + 50},
                 {x + i * w, y + 50}});
        c.fill(ink.light(0.2), ink).outline(ink::line, 2);
    }
}

// Painted from back to front: wall, window, bread, door and finally the awning. A part moved up in
// this order would vanish behind what follows.
void shopFront(Canvas& c) {
    c.box(420, 250, 440, 320, 6).fill(ink::cream.light(0.4), Ink(0xFBE3BE)).outline(ink::line, 5);
    c.box(408, 224, 464, 34, 8).fill(ink::wood.light(0.2), ink::oak).outline(ink::line, 4);
    c.box(420, 500, 440, 70).fill(ink::wood.light(0.2), ink::oak).outline(ink::line, 4);
    for (int i = 0; i < 9; ++i) c.box(440 + i * 47, 514, 34, 46, 4).outline(ink::walnut.clear(0.5), 2.5);
    // The window, full of this morning's bread.
    c.box(446, 352, 246, 148, 10).fill(Ink(0xFFF8DE), Ink(0xFFE0A0)).outline(ink::walnut, 6);
    for (int shelf = 0; shelf < 2; ++shelf) {
        const double y = 420 + shelf * 62;
        for (int i = 0; i < 6; ++i) {
            const double x = 470 + i * 39;
            // Long loaves take places 2 and 5 on the upper shelf and 1 and 4 on the lower, so they
            // don't stand right above one another.
            if ((i + shelf) % 3 == 2) {
                c.placed(x, y - 22, 1, 14,
                         [&] { c.box(-7, -26, 14, 46, 7).fill(ink::butter, ink::crust).outline(ink::walnut, 3); });
            } else {
                c.oval(x, y - 12, 16, 12).fill(ink::butter, ink::crust).outline(ink::walnut, 3);
                c.placed(x, y - 15, 1, 0, [&] { c.path("M -7 0 Q 0 -5 7 0").outline(ink::cream, 3); });
            }
        }
        // The board follows its bread and covers the lower ends of the long loaves.
        c.box(449, y, 240, 8).fill(ink::wood, ink::oak).outline(ink::walnut, 2.5);
    }
    // The gleam lies on the glass, so it has to come after everything inside the window.
    c.shape({{470, 496}, {540, 356}, {570, 356}, {500, 496}}).fill(Ink(0xFFFFFF, 0.28));
    // The door hides the base panels that run behind it between 722 and 830.
    c.box(722, 366, 108, 204, 10).fill(ink::forest.light(0.15), ink::forest).outline(ink::line, 5);
    c.box(738, 384, 76, 104, 8).fill(Ink(0xFFF8DE), Ink(0xFFE0A0)).outline(ink::walnut, 4);
    c.box(750, 404, 52, 26, 6).fill(ink::milk).outline(ink::walnut, 2.5);
    c.text("OPEN", 776, 417, 16, ink::tomato);
    c.oval(812, 510, 6, 6).fill(ink::butter).outline(ink::walnut, 2.5);
    // The awning sticks out 20 on both sides of the wall. Its hem ends at 292 + 50 + 13 = 355 and
    // so overlaps the top of the window at 352.
    awning(c, 400, 292, 480, 12);
}

// The given point is the middle of the pot's foot. Leaves, blossoms and pot are painted in that
// order, so the pot's rim covers the lowest leaves.
void pot(Canvas& c, double x, double y) {
    for (const Spot& at : {Spot{-18, -52}, Spot{18, -52}, Spot{0, -70}, Spot{-4, -46}})
        c.oval(x + at.x, y + at.y, 21, 20).fill(Ink(0x9CCB76), Ink(0x7DB56A)).outline(ink::forest.dark(0.3), 3);
    for (const Spot& at : {Spot{-20, -56}, Spot{14, -62}, Spot{0, -44}, Spot{-4, -76}})
        c.oval(x + at.x, y + at.y, 5, 5).fill(ink::rose.light(0.2)).outline(ink::tomato, 1.5);
    c.placed(x, y, 1, 0, [&] {
        c.path("M -24 -34 L -17 0 L 17 0 L 24 -34 Z").fill(ink::orange.light(0.1), ink::crust).outline(ink::line, 4);
    });
}

const Picture title("UI_Resources_Q/Image_Main/Rivivoz_A_Title_with_Title", 1280, 720, [](Canvas& c) {
    c.box(0, 0, 1280, 720).fill(Ink(0x8FD3F0), Ink(0xFFF1CC));
    // Both ends of the glow have the same colour and only the opacity falls to 0, so the halo
    // melts into the sky without a rim.
    c.oval(1130, 110, 230, 230).glow(Ink(0xFFF3B0, 0.95), Ink(0xFFF3B0, 0));
    c.oval(1130, 110, 52, 52).fill(ink::butter.light(0.4), ink::butter);
    cloud(c, 210, 190, 1);
    cloud(c, 960, 240, 0.8);
    cloud(c, 60, 90, 0.7);
    c.path("M 0 480 C 160 350 330 380 520 470 C 700 370 900 360 1280 460 L 1280 720 L 0 720 Z")
        .fill(Ink(0xC4DF96), Ink(0xA5CC74));
    neighbour(c, 28, 170, 190, ink::sky.light(0.35), ink::plum);
    neighbour(c, 224, 160, 150, ink::rose.light(0.4), ink::oak);
    neighbour(c, 900, 160, 160, ink::mint.light(0.3), ink::tomato);
    neighbour(c, 1088, 168, 200, ink::butter.light(0.45), ink::sea);
    shopFront(c);
    // Wider than the picture on both sides, so its side outlines fall outside. It comes after the
    // houses and covers their lower outlines.
    c.box(-10, 570, 1300, 160).fill(Ink(0xF1E2CB), Ink(0xDDC7A6)).outline(ink::line.clear(0.6), 4);
    // Odd rows are shifted by 62, about half a stone. They need the stone at i = -1, which covers
    // -68 to 54; without it the left end of those rows would be bare.
    for (int row = 0; row < 4; ++row)
        for (int i = -1; i < 11; ++i)
            c.box(i * 130 + row % 2 * 62, 578 + row * 36, 122, 30, 8)
                .fill(Ink(0xFFFFFF, 0.2))
                .outline(Ink(0xBFA88A, 0.35), 2);
    pot(c, 436, 584);
    pot(c, 866, 584);
    // People come after the pavement and the pots, and whoever is drawn later stands in front
    // where two overlap.
    drawPerson(c, lookOf(51), 1, 700, 612, -1.5);
    drawPerson(c, lookOf(11), 3, 588, 618, 1.45);
    drawPerson(c, lookOf(17), 2, 330, 606, -1.45, 0.9);
    drawPerson(c, lookOf(15), 1, 222, 622, -1.45, -0.6);
    drawPerson(c, lookOf(23), 1, 828, 624, 1.1);
    drawPerson(c, lookOf(13), 1, 1010, 612, 1.5, 0.8);
    drawPerson(c, lookOf(7), 0, 1120, 624, 1.45);
    // Three layers of the same words, each a little higher: a wide dark one as shadow, one with a
    // thick rim, and the plain face on top.
    c.text("Sunny Corner", 640, 106, 124, ink::line, 17, ink::line);
    c.text("Sunny Corner", 640, 98, 124, ink::butter, 11, ink::walnut);
    c.text("Sunny Corner", 640, 94, 124, ink::milk);
    c.text("bake a little, sell a little, be happy a lot", 640, 202, 25, ink::walnut, 4, ink::milk);
});

// ---- what moves ----

// A light that swells and goes, once in the animation.
void twinkle(Canvas& c, double size, double phase) {
    // Phase runs from 0 to 1 and the light peaks at 0.5. The square makes it swell gently, and the
    // lower bound keeps a sine that rounds below zero from counting as light.
    const double bright = std::pow(std::max(std::sin(phase * M_PI), 0.), 2);
    // Too faint to draw, so the frame stays empty. Of 30 frames this holds for frame 1, where the
    // value is about 0.011, but not for frame 2 with 0.043.
    if (bright < 0.02) return;
    c.oval(size / 2, size / 2, size * 0.42 * bright, size * 0.42 * bright).glow(Ink(0xFFFFFF, 0.85), Ink(0xFFF3B0, 0));
    c.star(size / 2, size / 2, size * 0.46 * bright, 4, 0.16).fill(Ink(0xFFFFFF, bright));
}

void addTwinkle(Pack& pack, const std::string& name, int columns, int rows, int size) {
    Canvas c(columns * size, rows * size);
    // The phase is divided by the number of frames, not by one less, so it stops just short of 1.
    // The next frame would be the dark first one again.
    c.frames(columns, rows, [&](int frame) { twinkle(c, size, double(frame) / (columns * rows)); });
    pack.add("UI_Resources_Q/Image_Main/" + name + ".png", c);
}

// The grid in each name repeats the columns and rows passed beside it. Nothing checks that they
// agree, so change both together.
const Part moving([](Pack& pack) {
    addTwinkle(pack, "sweatA1(4x4)", 4, 4, 60);
    addTwinkle(pack, "glass_shineA1(6x5)", 6, 5, 90);
    addTwinkle(pack, "fish_shineA1(5x3)", 5, 3, 70);
    addTwinkle(pack, "captain_shine(5x3)", 5, 3, 56);
});

const Picture bird("UI_Resources_Q/Image_Main/redhood_foodA1(5x3)", 500, 270, [](Canvas& c) {
    c.frames(5, 3, [&](int frame) {
        // The wing beats once in five frames and the body bobs once in fifteen. Both come out even
        // over the whole sheet, so the flight loops without a jerk.
        const double wing = std::sin(2 * M_PI * frame / 5), y = 48 + 5 * std::sin(2 * M_PI * frame / 15);
        c.placed(50, y, 1, 0, [&] {
            c.shape({{-14, -2}, {-32, -8}, {-28, 6}}).fill(ink::sea).outline(ink::line, 2.5);
            c.oval(0, 0, 20, 13).fill(ink::sky.light(0.2), ink::sea).outline(ink::line, 2.5);
            c.oval(17, -7, 10, 9.5).fill(ink::sky).outline(ink::line, 2.5);
            c.shape({{26, -9}, {36, -5}, {26, -2}}).fill(ink::honey).outline(ink::line, 2);
            c.oval(19, -9, 2, 2.4).fill(ink::cocoa);
            // The wing is in front of the body and so comes last. Its tip swings around -4: about
            // -32.5 in frame 1, when it is raised, and below the body when the sine is negative.
            c.shape({{8, -4}, {-10, -4}, {-12, -4 - 30 * wing}}).fill(ink::sky.light(0.3)).outline(ink::line, 2.5);
        });
    });
});

const Picture bubbles("UI_Resources_Q/Image_Main/bubleGumA1(4x4)", 480, 560, [](Canvas& c) {
    c.frames(4, 4, [&](int frame) {
        for (int i = 0; i < 4; ++i) {
            // Four bubbles share one life of 16 frames, a quarter apart. When the age wraps from
            // nearly 1 to 0, a bubble jumps from the top back to the bottom.
            const double age = std::fmod(frame / 16. + i * 0.25, 1), size = 5 + 9 * std::sqrt(age);
            // The fade hides that jump: it starts at age 0.85, and at the last step, 15/16, the
            // opacity is down to about 0.42.
            const double x = 44 + 26 * std::sin(age * 5 + i) + i * 6, y = 122 - age * 106,
                         clear = age > 0.85 ? (1 - age) / 0.15 : 1;
            c.oval(x, y, size, size)
                .glow(Ink(0xFFFFFF, 0.1 * clear), Ink(0xBDE8F5, 0.65 * clear))
                .outline(Ink(0xFFFFFF, 0.9 * clear), 2);
            c.oval(x - size * 0.35, y - size * 0.4, size * 0.22, size * 0.16).fill(Ink(0xFFFFFF, clear));
        }
    });
});

}  // namespace

}  // namespace pack
