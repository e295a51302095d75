// The plates and rings of the main HUD.
#include <cmath>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

const Ink night = ink::cocoa.light(0.08).clear(0.78);

const Design playerPlate("playerplate", [](Canvas& c, const Words&) {
    c.box(50, 8, c.width() - 54, 48, 22).fill(night);
    c.box(126, 17, 184, 28, 14).fill(ink::stone.dark(0.2)).shade(0, 3);
    c.oval(50, 50, 45, 45).outline(ink::milk, 9).outline(ink::stone.dark(0.1), 6);  // the way of the experience ring
    drawIcon(c, "tulip", 112, 31, 34);
});

const Design ring("ring", [](Canvas& c, const Words&) {
    const double middle = c.width() / 2.;
    c.oval(middle, middle, 45, 45).outline(ink::leaf, 6);  // fills its way on the plate
});

const Design photoFrame("photoframe", [](Canvas& c, const Words&) {
    const double middle = c.width() / 2.;
    c.oval(middle, middle, middle - 3, middle - 3).fill(ink::sky.light(0.5), ink::sky).outline(ink::cream, 4);
});

// The level is written at 38% of the picture's height, so the star stands there.
const Design levelBadge("levelbadge", [](Canvas& c, const Words&) {
    c.star(c.width() / 2., c.height() * 0.62, c.width() / 2. - 3, 8, 0.82);
    c.fill(ink::plum.dark(0.35), ink::plum.dark(0.6)).outline(ink::cream, 3);
});

// balloonbelow COLOUR: a speech balloon under what it speaks of, with its tail on top.
const Design balloonBelow("balloonbelow", [](Canvas& c, const Words& words) {
    const Ink ink = ink::named(words.empty() ? "milk" : words[0]);
    const double w = c.width(), h = c.height(), tail = 14;
    c.box(3, tail, w - 6, h - tail - 3, 16).fill(ink.light(0.4), ink).outline();
    c.shape({{w * 0.2 - 11, tail + 1}, {w * 0.2, 3}, {w * 0.2 + 11, tail + 1}}).fill(ink.light(0.4)).outline();
    c.box(w * 0.2 - 9, tail + 1.5, 18, 5).fill(ink.light(0.4));
});

const Design placeRing("placering", [](Canvas& c, const Words&) {
    const double middle = c.width() / 2.;
    for (int i = 0; i < 16; ++i) {
        cairo_new_path(c.cairo());
        cairo_arc(c.cairo(), middle, middle, middle - 12, M_PI / 8 * i, M_PI / 8 * (i + 0.6));
        c.outline(ink::walnut.clear(0.55), 11).outline(ink::milk, 6);
    }
});

}  // namespace

}  // namespace pack
