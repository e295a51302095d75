// Things that live by themselves: rewards, and the small guests of flowers and roofs.
#include <cmath>

#include "common/Icons.h"
#include "people/Figure.h"

namespace pack {

namespace {

// Pictures of small things and the movements that play them, plus a dance for people. The pictures
// ignore the view, so all frames of a strip look alike. Steps.cpp turns both into strips and
// animation records.
const Held gold(goldPile, 1, 96, 72, [](Canvas& c, int) {
    // The larger third coin comes last, so it overlaps the two below it.
    for (const auto& [x, y, size] : {std::array{30., 48., 38.}, {66., 48., 38.}, {48., 28., 44.}})
        drawIcon(c, "coin", x, y, size);
});

const Held stars(starPile, 1, 96, 72, [](Canvas& c, int) {
    for (const auto& [x, y, size] : {std::array{28., 46., 34.}, {68., 46., 34.}, {48., 28., 46.}})
        drawIcon(c, "star", x, y, size);
});

const Held wings(butterfly, 1, 34, 28, [](Canvas& c, int) {
    for (const double side : {-1., 1.})
        c.placed(17, 14, 1, side * 14, [&] {
            c.oval(side * 8, -4, 8, 7).fill(ink::rose.light(0.2), ink::plum).outline(ink::plum.dark(0.4), 1.2);
            c.oval(side * 6, 6, 5, 5).fill(ink::butter, ink::orange).outline(ink::plum.dark(0.4), 1);
        });
    // Drawn last, to cover the seam where the wings meet.
    c.oval(17, 14, 1.8, 8).fill(ink::walnut);
});

const Held bird(sparrow, 1, 44, 36, [](Canvas& c, int) {
    // The tail goes first, so that the body hides its tip.
    c.path("M 34 18 L 43 12 L 42 22 Z").fill(ink::walnut);
    c.oval(23, 20, 14, 11).fill(ink::oak.light(0.2), ink::oak).outline(ink::walnut, 1.5);
    c.oval(13, 12, 8, 8).fill(ink::oak.light(0.3), ink::oak).outline(ink::walnut, 1.5);
    c.oval(22, 23, 8, 6).fill(ink::milk);
    c.path("M 6 11 L 0 14 L 6 16 Z").fill(ink::orange);
    c.oval(11, 11, 1.6, 1.8).fill(ink::cocoa);
});

Movement::Show floatAbout(int kind, double height) {
    // The cosine starts and ends at y 94, so the loop has no jump; with height 14 it peaks at 80
    // halfway.
    return [=](double time) { return Layers{{kind, 0, 0, 50, 94 - height * (0.5 - 0.5 * std::cos(2 * M_PI * time))}}; };
}
// A range that overlaps another movement or a special action makes Steps.cpp throw.
const Movement movements[]{{1315, 1319, 18, floatAbout(goldPile, 4)},
                           {1320, 1324, 18, floatAbout(starPile, 4)},
                           {2390, 2394, 18, floatAbout(butterfly, 14)},
                           {2395, 2399, 18, floatAbout(sparrow, 2)}};

// A new level is celebrated.
const Movement dance(2300, 2314, 18, [](double time) {
    const double beat = std::sin(2 * M_PI * time);
    // The absolute value gives two hops a round, 9 high at times 0.25 and 0.75, with opposite
    // swings.
    return lifted(pose(0, beat), 9 * std::abs(beat));
});

}  // namespace

}  // namespace pack
