// The bench where new doughs are thought up.
#include <tuple>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

const Picture laboratory("/Furniture/Furniture25001", 88, 164, [](Canvas& c) {
    constexpr double kTop = 36;
    Cell cell(c);
    cell.shadow(0.06, 0.06, 0.9, 0.9);
    // The plum base ends at 31, five below kTop, just where the milk slab begins; the slab juts
    // out by 0.04 on each side.
    cell.block(0.08, 0.08, 0.84, 0.84, 0, kTop - 5, ink::plum);
    cell.block(0.04, 0.04, 0.92, 0.92, kTop - 5, kTop, ink::milk);

    // A round flask over a flame, and what rises from it.
    const Spot flask = cell.at(0.36, 0.42, kTop);
    // Inside, numbers count from the spot on the bench, and up is negative. What is drawn later
    // covers what came before.
    c.placed(flask.x, flask.y, 1, 0, [&] {
        c.path("M -5 0 Q -7 -8 0 -14 Q 7 -8 5 0 Z").fill(ink::butter, ink::orange);
        c.path("M -15 2 L -11 -16 M 15 2 L 11 -16 M -14 -16 L 14 -16").outline(ink::slate, 2.6);
        c.oval(0, -31, 16, 15).fill(ink::milk.clear(0.9), ink::mint).outline(ink::walnut, 2);
        // Comes after the glass, so that the filling is not hidden by the glass's own pale fill.
        c.path("M -14 -30 Q 0 -25 14 -30 Q 12 -17 0 -17 Q -12 -17 -14 -30 Z").fill(ink::leaf.light(0.2), ink::leaf);
        c.box(-5, -58, 10, 14, 2).fill(ink::milk).outline(ink::walnut, 2);
        // The bubbles grow from 4 to 6 as they rise. The first one spells out the tuple, which
        // gives the braces after it their type.
        for (const auto& [x, y, size] : {std::tuple{1., -66., 4.}, {-5., -75., 5.}, {4., -84., 6.}})
            c.oval(x, y, size, size).fill(ink::mint.light(0.4)).outline(ink::forest, 1.3);
    });
    for (const auto& [a, b, ink] : {std::tuple{0.3, 0.84, ink::rose}, {0.5, 0.86, ink::sky}}) {
        const Spot glass = cell.at(a, b, kTop);
        c.placed(glass.x, glass.y, 1, 0, [&] {
            c.path("M -3 -20 L 3 -20 L 3 -12 L 9 0 L -9 0 L -3 -12 Z")
                .fill(ink.light(0.3), ink)
                .outline(ink::walnut, 1.7);
        });
    }
    cell.flat(kTop, [&] {
        // This sheet is 34 wide from 12, so its fold runs down the middle at 29.
        c.box(12, 66, 34, 24, 2).fill(ink::cream).outline(ink::walnut, 2);
        c.path("M 29 66 L 29 90 M 16 73 L 25 73 M 16 80 L 25 80 M 33 73 L 42 73").outline(ink::oak, 1.6);
    });
});

}  // namespace

}  // namespace pack
