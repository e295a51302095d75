// What glitters, beckons and fills up over the shop floor.
#include <cmath>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// digit X: a fat letter of the numbers that rise.
const Design digit("digit", [](Canvas& c, const Words& words) {
    const auto write = [&](double rim, Ink ink) {
        c.text(words.at(0), c.width() / 2., c.height() / 2., c.height() * 0.8, ink, rim, ink);
    };
    write(6.2, ink::walnut.dark(0.25));
    write(1.2, ink::white);
});

// burst COLUMNS ROWS: sparks that fly apart and go out.
const Design burst("burst", [](Canvas& c, const Words& words) {
    const int columns = std::stoi(words.at(0)), rows = std::stoi(words.at(1)), count = columns * rows;
    const double w = c.width() / columns, h = c.height() / rows;
    c.frames(columns, rows, [&](int frame) {
        const double at = (frame + 1.) / count;
        for (int spark = 0; spark < 8; ++spark) {
            const double angle = M_PI / 4 * spark + at, way = (0.1 + 0.34 * std::sqrt(at)) * w;
            c.star(w / 2 + way * std::cos(angle), h / 2 + way * std::sin(angle), 3 + 9 * (1 - at), 4, 0.4);
            c.fill((spark % 2 ? ink::butter : ink::milk).clear(1.15 - at));
        }
    });
});

// beckon @ICON COLOUR: a balloon whose content hops, in twelve frames.
const Design beckon("beckon", [](Canvas& c, const Words& words) {
    const Ink ink = ink::named(words.at(1));
    const double w = c.width() / 12., h = c.height();
    c.frames(12, 1, [&](int frame) {
        const double hop = std::max(0., std::sin(frame * M_PI / 6)) * 7;
        c.box(5, 5, w - 10, h - 22, 24).fill(ink.light(0.6), ink.light(0.1)).outline();
        c.shape({{w / 2 - 10, h - 18.5}, {w / 2, h - 5}, {w / 2 + 10, h - 18.5}}).fill(ink.light(0.1)).outline();
        c.box(w / 2 - 8, h - 22, 16, 5).fill(ink.light(0.1));
        drawLabel(c, words.at(0), w / 2, h / 2 - 4 - hop, 36, w - 20);
    });
});

// aloof COLOUR: a frame for a photo, so high above its piece that what is to be collected there doesn't hide the face.
const Design aloof("aloof", [](Canvas& c, const Words& words) {
    const Ink ink = ink::named(words.at(0));
    const double middle = c.width() / 2., h = c.height(), top = h * 0.25, low = h * 0.655;
    const auto tail = [&]() -> Canvas& { return c.shape({{middle - 13, low - 2}, {middle, h - 3}, {middle + 13, low - 2}}); };
    tail().fill(ink).outline();
    c.box(3, top, c.width() - 6, low - top, 16).fill(ink.light(0.4), ink).outline();
    c.box(middle - 11, low - 3, 22, 5).fill(ink);
});

// counterdisc [@ICON]: a round plate inside a ring.
const Design disc("counterdisc", [](Canvas& c, const Words& words) {
    const double middle = c.width() / 2.;
    c.oval(middle, middle, middle - 6, middle - 6).fill(ink::milk, ink::cream).outline(ink::walnut, 4);
    if (!words.empty()) drawLabel(c, words[0], middle, middle, middle * 0.75, middle * 1.4);
});

// needle COLOUR: points up from the middle of a gauge.
const Design needle("needle", [](Canvas& c, const Words& words) {
    const double middle = c.width() / 2.;
    c.shape({{middle - 8, middle}, {middle, 10}, {middle + 8, middle}}).fill(ink::named(words.at(0))).outline();
});

// pointer DIRECTION: an arrow that bobs, in sixteen frames.
const Design pointer("pointer", [](Canvas& c, const Words& words) {
    const double size = c.width() / 4.;
    const bool across = words.at(0) == "left" || words.at(0) == "right",
               back = words.at(0) == "left" || words.at(0) == "up";
    c.frames(4, 4, [&](int frame) {
        const double way = std::sin(frame * M_PI / 8) * size * 0.08 * (back ? -1 : 1);
        drawIcon(c, words.at(0), size / 2 + (across ? way : 0), size / 2 + (across ? 0 : way), size * 0.45);
    });
});

}  // namespace

}  // namespace pack
