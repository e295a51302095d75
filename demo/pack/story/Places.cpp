// Where the story plays.
#include "story/Places.h"

#include <algorithm>

#include "pack/Pack.h"

namespace pack {
namespace {

// Stands a house on the ground line at 560. `x` is its left wall and `height` ends at the eaves;
// the roof rises another 42% of that above them and juts out 18 on both sides.
void house(Canvas& c, double x, double width, double height, Ink wall, Ink roof) {
    constexpr double kGround = 560;
    const double top = kGround - height;
    c.box(x, top, width, height, 8).fill(wall.light(0.35), wall).outline(ink::line, 4);
    c.shape({{x - 18, top + 6}, {x + width / 2, top - height * 0.42}, {x + width + 18, top + 6}})
        .fill(roof.light(), roof)
        .outline(ink::line, 4);
    // A window is drawn while it starts more than 60 before the right wall. The house 340 wide at
    // 420 gets three, at 448, 534 and 620.
    for (double at = x + 28; at < x + width - 60; at += 86) {
        c.box(at, top + 40, 50, 62, 10).fill(ink::butter.light(0.5), ink::butter).outline(ink::line, 4);
        c.box(at - 6, top + 100, 62, 12, 5).fill(ink::leaf).outline(ink::line, 3);
    }
}

const Picture street("/Story/Background/street", 1280, 720, drawStreet);

}  // namespace

void drawStreet(Canvas& c) {
    c.box(0, 0, 1280, 720).fill(ink::sky.light(0.55), ink::cream);
    c.oval(1060, 120, 64, 64).glow(ink::butter, ink::butter.light(0.5));
    for (const auto& [x, y] : {std::pair{190., 110.}, {660., 80.}})
        for (int i = 0; i < 3; ++i) c.oval(x + 46 * i, y - (i == 1 ? 16 : 0), 44, 28).fill(ink::white.clear(0.85));
    c.path("M 0 470 C 240 360 420 430 640 420 C 900 400 1080 340 1280 430 L 1280 600 L 0 600 Z")
        .fill(ink::mint.light(0.2), ink::grass);
    house(c, 90, 230, 210, ink::rose, ink::plum);
    house(c, 860, 260, 190, ink::mint, ink::sea);
    house(c, 420, 340, 260, ink::cream, ink::tomato);
    // Ten stripes of 34 fill the shop's width of 340, so change them together.
    for (int i = 0; i < 10; ++i)
        c.box(420 + i * 34, 410, 34, 40, 10).fill(i % 2 ? ink::milk : ink::tomato).outline(ink::line, 2);
    c.box(548, 460, 84, 100, 12).fill(ink::wood.light(0.2), ink::oak).outline(ink::line, 4);
    // Painted after the hills, which reach down to 600, to cover them below 560.
    c.box(0, 560, 1280, 160).fill(ink::stone.light(0.4), ink::stone);
    // Four rows of ten, odd rows shifted by 66: number 13 lies at 502, 620.
    for (int i = 0; i < 40; ++i)
        c.oval(34 + i % 10 * 134 + i / 10 % 2 * 66, 586 + i / 10 * 34, 44, 11).fill(ink::white.clear(0.28));
}

}  // namespace pack
