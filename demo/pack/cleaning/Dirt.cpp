// What lies about on the floor, and the broom that sweeps it up.
#include <cmath>

#include "common/Icons.h"
#include "pack/Pack.h"

namespace pack {

namespace {

constexpr char kFolder[] = "UI_Resources_Q/Image_Clean/";

void crumbs(Canvas& c, Ink ink) {
    for (const auto& [x, y, r] : {std::array{14., 26., 7.}, {30., 18., 5.}, {40., 28., 8.}, {26., 32., 4.}, {50., 20., 4.}})
        c.oval(x, y, r, r * 0.7).fill(ink.light(), ink).outline(ink::line, 1.5);
}
void feather(Canvas& c, double x, double y, double turn) {
    c.placed(x, y, 1, turn, [&] {
        c.path("M -20 4 C -12 -12 10 -12 20 -2 C 12 8 -8 10 -20 4 Z").fill(ink::milk, ink::stone).outline(ink::walnut, 1.5);
        c.path("M -24 6 L 14 -2").outline(ink::walnut, 1.5);
    });
}

void broom(Canvas& c, int frame) {
    const double swing = 26 * std::sin(frame * 1.4);
    for (int i = 0; i < 3; ++i) c.oval(18 + 26 * i, 84 - 4 * frame * (i % 2 + 1), 8 - frame, 6 - frame * 0.8).fill(ink::stone.clear(0.8));
    c.placed(48, 16, 1, swing, [&] { drawIcon(c, "broom", 0, 34, 72); });
}

}  // namespace

static const Picture bread(std::string(kFolder) + "trash0", 60, 44, [](Canvas& c) { crumbs(c, ink::crust); });
static const Picture cake(std::string(kFolder) + "trash1", 60, 44, [](Canvas& c) { crumbs(c, ink::rose); });
static const Picture paper(std::string(kFolder) + "trash2", 60, 44, [](Canvas& c) {
    c.path("M 12 30 L 18 12 L 34 8 L 48 16 L 46 34 L 28 38 Z").fill(ink::white, ink::stone).outline(ink::line, 2);
    c.path("M 18 12 L 28 22 L 46 34 M 34 8 L 28 22 L 28 38").outline(ink::line.clear(0.5), 1.5);
});
static const Picture plume(std::string(kFolder) + "trash3", 60, 44, [](Canvas& c) { feather(c, 30, 24, 8); });
static const Picture jam(std::string(kFolder) + "trash4", 60, 44, [](Canvas& c) {
    c.path("M 8 26 C 8 14 22 18 28 12 C 38 6 54 14 52 26 C 50 38 12 38 8 26 Z").fill(ink::tomato.light(), ink::tomato).outline(ink::tomato.dark(), 1.5);
});
static const Picture falling(std::string(kFolder) + "feather", 50, 30, [](Canvas& c) { feather(c, 25, 15, -12); });
static const Picture sweeping(std::string(kFolder) + "clean0", 480, 96, [](Canvas& c) { c.frames(5, 1, [&](int frame) { broom(c, frame); }); });
static const Picture light("UI_Resources/Image_UI_Clean/allclean_light-hd", 420, 420, [](Canvas& c) { c.star(210, 210, 204, 16, 0.72).glow(ink::butter, ink::butter.clear(0.15)); });

}  // namespace pack
