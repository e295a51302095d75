// Designs that only the recipe screens need.
#include <algorithm>
#include <cmath>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// frame COLOUR: a rim around what is chosen.
const Design frame("frame", [](Canvas& c, const Words& words) {
    const Ink ink = ink::named(words.at(0));
    c.box(3.5, 3.5, c.width() - 7, c.height() - 7, 15).outline(ink.dark(0.3), 7).outline(ink.light(0.2), 4);
});

// A recipe's card, with dark grounds for the pale numbers that tell what it brings.
const Design gains("recipecard", [](Canvas& c, const Words&) {
    Design::all().at("box")(c, {"milk"});
    for (const double x : {20., 142.}) c.within(x, 435, 106, 34, [&] { Design::all().at("plate")(c, {}); });
});

// rays COLOUR: the light behind something new.
const Design rays("rays", [](Canvas& c, const Words& words) {
    const Ink ink = ink::named(words.at(0));
    const double x = c.width() / 2., y = c.height() / 2., radius = std::min(x, y) - 2;
    for (int ray = 0; ray < 12; ++ray) {
        const double angle = M_PI / 6 * ray, half = M_PI / 24;
        c.shape({{x, y},
                 {x + radius * std::cos(angle - half), y + radius * std::sin(angle - half)},
                 {x + radius * std::cos(angle + half), y + radius * std::sin(angle + half)}});
        c.fill(ink.clear(0.45));
    }
    c.oval(x, y, radius * 0.62, radius * 0.62).glow(ink.light(0.5).clear(0.9), ink.clear(0.1));
});

// sweet COLOUR ICON: what it is shows through the paper.
const Design sweet("sweet", [](Canvas& c, const Words& words) {
    const Ink ink = ink::named(words.at(0));
    const double x = c.width() / 2., y = c.height() / 2.;
    c.placed(x, y, c.width() / 106., -14, [&] {
        for (const double side : {-1., 1.}) {
            c.shape(
                {{side * 26, 0}, {side * 46, -19}, {side * 42, -6}, {side * 47, 3}, {side * 41, 9}, {side * 44, 20}});
            c.fill(ink.light(0.3), ink).outline(ink::walnut, 3);
        }
        c.oval(0, 0, 33, 28).fill(ink.light(0.5), ink).outline(ink::walnut, 3);
        c.path("M -22 -10 Q -14 -21 0 -21").outline(Ink(0xFFFFFF, 0.8), 4);
    });
    drawIcon(c, words.at(1), x, y, c.width() * 0.4);
});

}  // namespace

}  // namespace pack
