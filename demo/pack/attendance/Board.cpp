// The days on the board, and the stamp of those that were rewarded.
#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "pack/kit/Kit.h"

namespace pack {

namespace {

// dayband: a box with a dark band for its number.
const Design band("dayband", [](Canvas& c, const Words&) {
    c.box(2, 2, c.width() - 4, c.height() - 4, 14)
        .fill(ink::butter.light(0.5), ink::butter.light(0.1))
        .outline(kit::seam, 3);
    c.box(2, 2, c.width() - 4, 26, 12).fill(kit::dark);
});

// daycorner: a box with a dark corner for its number.
const Design corner("daycorner", [](Canvas& c, const Words&) {
    c.box(2, 2, c.width() - 4, c.height() - 4, 18)
        .fill(ink::butter.light(0.5), ink::butter.light(0.1))
        .outline(kit::seam, 3);
    c.box(6, 6, c.width() * 0.33, c.width() * 0.38, 14).fill(kit::dark);
});

// stamp: left of the middle, below the day and beside the amount in the lower right corner of its box.
const Design stamp("stamp", [](Canvas& c, const Words&) {
    const double radius = c.height() * 0.33, x = radius + 3, y = c.height() - radius - 3;
    c.oval(x, y, radius, radius).fill(ink::milk.clear(0.7)).outline(ink::tomato, 5);
    drawIcon(c, "check", x, y, radius * 1.3);
});

}  // namespace

}  // namespace pack
