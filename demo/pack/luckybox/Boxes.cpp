// The lucky boxes, closed and as they open.
#include <algorithm>
#include <cmath>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "pack/kit/Kit.h"
#include "people/Figure.h"

namespace pack {

namespace {

const Design card("luckycard", [](Canvas& c, const Words&) {
    // The kit's card is looked up when this one is drawn, not when it is registered, so the order
    // in which the files set up their designs does not matter. Its grade 3 gives the sky ink.
    Design::all().at("card")(c, {"3"});
    c.box(10, 12, c.width() - 20, 52, 14).fill(ink::walnut, kit::dark);
});

const Design lock("luckylock", [](Canvas& c, const Words&) {
    c.box(2, 2, c.width() - 4, c.height() - 4, 20).fill(ink::walnut.clear(0.85));
    drawIcon(c, "lock", c.width() / 2., c.height() * 0.34, c.height() * 0.42);
});

// The lower part of a box around its middle, 150 wide.
void body(Canvas& c, double x, double y, Ink ink) {
    c.box(x - 70, y - 34, 140, 84, 12).fill(ink.light(0.2), ink.dark(0.1)).outline(ink.dark(0.45), 4);
    c.box(x - 14, y - 34, 28, 84).fill(ink::butter, ink::honey);
}
// Eight wider than the body on each side, so that it overhangs. In a closed box the body's top
// lies at 92 - 34 = 58 and the lid's lower edge at 56 + 16 = 72, so the lid must be drawn second
// to cover the joint.
void lid(Canvas& c, double x, double y, Ink ink) {
    c.box(x - 78, y - 18, 156, 34, 10).fill(ink.light(0.35), ink).outline(ink.dark(0.45), 4);
    c.box(x - 14, y - 18, 28, 34).fill(ink::butter, ink::honey);
    for (const double side : {-1., 1.})
        c.oval(x + side * 22, y - 28, 22, 13).fill(ink::butter, ink::honey).outline(ink::walnut, 3);
    // The knot comes last, for it hides the point where the two loops meet.
    c.oval(x, y - 24, 10, 10).fill(ink::honey).outline(ink::walnut, 3);
}

const Part boxes([](Pack& pack) {
    const Ink inks[] = {ink::wood, ink::rose, ink::mint, ink::plum, ink::sky};
    // The place in the list makes the file name, from box_1 in wood to box_5 in sky; reordering
    // the inks would swap the pictures.
    for (size_t i = 0; i < std::size(inks); ++i) {
        Canvas c(190, 150);
        body(c, 95, 92, inks[i]);
        lid(c, 95, 56, inks[i]);
        pack.add("/Mysterybox/box_" + std::to_string(i + 1) + ".png", c);
    }
    for (const auto& [name, icon, count] : {std::tuple{"flour", "flour", 1},
                                            {"coin", "coin", 1},
                                            {"coins", "coin", 3},
                                            {"bolt", "bolt", 1},
                                            {"ticket", "ticket", 1},
                                            {"voucher", "voucher", 1},
                                            {"gem", "gem", 1},
                                            {"gems", "gem", 3},
                                            {"gift", "gift", 1}}) {
        Canvas c(160, 160);
        // For several, two smaller icons stand side by side, and the third comes last, higher up
        // and in front of both.
        if (count > 1)
            for (const double x : {48., 112.}) drawIcon(c, icon, x, 100, 78);
        drawIcon(c, icon, 80, count > 1 ? 58 : 80, count > 1 ? 78 : 110);
        pack.add(std::string("/Mysterybox/") + name + ".png", c);
    }
});

// Whichever was bought, it trembles in a light of its own, and then its lid flies off.
constexpr Ink paper = ink::stone;
const Held flyingLid(boxLid, 1, 190, 80, [](Canvas& c, int) { lid(c, 95, 52, paper); });
const Held standingBody(boxBody, 1, 190, 110, [](Canvas& c, int) { body(c, 95, 50, paper); });
const Held light(boxLight, 1, 200, 200, [](Canvas& c, int) {
    c.oval(100, 100, 98, 98).glow(ink::white, ink::butter.light(0.75)).outline(ink::butter, 2);
});
const Movement opening(2380, 2384, 30, [](double time) {
    constexpr double x = 30, y = -200;                  // the middle of the screen
    // The box trembles until 0.6, while flight stays 0; then the shaking stops and the lid leaves.
    // At 0.8 flight is 0.5: the lid is 30 further right and 95 higher, and its last value has sunk
    // from 100 to 75. That value falls with the square, slowly at first.
    const double shake = time < 0.6 ? 5 * std::sin(time * 60) : 0, flight = std::max(0., time - 0.6) / 0.4;
    return Layers{
        {boxLight, 0, 0, x, y, 1.8, 1.8},
        {boxBody, 0, shake, x, y + 30},
        {boxLid, 0, shake + 50 * flight, x + 60 * flight, y - 20 - 190 * flight, 1, 1, 100 * (1 - flight * flight)}};
});

}  // namespace

}  // namespace pack
