// The window at which cars stop: it stands in the shop's front row and looks at the street, down to the right.
#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// Drawn from the lower bun up around `at`, each part overlapping the one before. It reaches 10
// below that point, which matters for the stem under it.
void burger(Canvas& c, Spot at) {
    c.placed(at.x, at.y, 1, 0, [&] {
        c.box(-15, 2, 30, 8, 4).fill(ink::crust).outline(ink::walnut, 2);
        c.box(-17, -3, 34, 6, 3).fill(ink::walnut).outline(ink::walnut.dark(0.2), 1);
        c.path("M -17 -3 Q -12 1 -8 -3 Q -3 1 1 -3 Q 6 1 10 -3 Q 14 0 17 -3 Z").fill(ink::leaf).outline(ink::forest, 1);
        c.path("M -16 -5 C -16 -20 16 -20 16 -5 Z").fill(ink::butter, ink::crust).outline(ink::walnut, 2);
        for (const Spot& seed : {Spot{-7, -11}, {0, -13}, {7, -10}}) c.oval(seed.x, seed.y, 1.6, 1).fill(ink::milk);
    });
}

const Picture window("/Furniture/Furniture60701", 88, 176, [](Canvas& c) {
    // Heights above the floor. Things are drawn from back to front, as nothing else sorts them:
    // rear posts, base, counter, goods, front posts, awning.
    constexpr double counter = 36, eaves = 88, ridge = 100;
    Cell cell(c);
    cell.shadow(0.04, 0.16, 0.94, 0.8);
    for (const double a : {0.08, 0.86}) cell.block(a, 0.2, 0.07, 0.07, 0, ridge, ink::oak);
    cell.block(0.06, 0.3, 0.88, 0.6, 0, counter, ink::sky);
    // Starts from the base's front corner, 0.06 + 0.88 and 0.3 + 0.6, at height 4, and draws along
    // its side.
    c.onFace(cell.at(0.94, 0.9, 4), 0.5, [&] {
        c.box(4, -27, 31, 20, 3).fill(ink::milk).outline(ink::walnut, 1.3);
        // The middle of the plate above: 4 + 31 / 2 and -27 + 20 / 2.
        drawIcon(c, "basket", 19.5, -17, 17);
    });
    // Juts out 0.04 beyond the base on each side; its top, counter + 4, is where the bags, bell
    // and front posts stand.
    cell.block(0.02, 0.26, 0.96, 0.68, counter, counter + 4, ink::milk);
    // Two bags are ready, and the bell waits.
    for (const double a : {0.3, 0.52}) cell.block(a, 0.5, 0.14, 0.16, counter + 4, counter + 20, ink::crust);
    const Spot bell = cell.at(0.8, 0.72, counter + 4);
    c.placed(bell.x, bell.y, 1, 0, [&] {
        c.path("M -6 0 C -6 -9 6 -9 6 0 Z").fill(ink::butter, ink::honey).outline(ink::walnut, 1.3);
        c.oval(0, -8, 1.6, 1.6).fill(ink::tomato);
    });
    for (const double a : {0.06, 0.88}) cell.block(a, 0.86, 0.06, 0.06, counter + 4, eaves, ink::oak);
    constexpr int stripes = 6;
    for (int i = 0; i < stripes; ++i) {
        // Converted before dividing, or whole numbers would give 0. Stripe 2 runs from 0.33 to
        // 0.5, where stripe 3 begins, so there are no gaps.
        const double from = double(i) / stripes, to = double(i + 1) / stripes;
        c.shape({cell.at(from, 0.14, ridge), cell.at(to, 0.14, ridge), cell.at(to, 0.98, eaves),
                 cell.at(from, 0.98, eaves)});
        c.fill(i % 2 ? ink::milk : ink::tomato.light(0.1)).outline(ink::walnut, 1.3);
        // The edge of the awning hangs from 88 down to 80, in darker shades of the same stripe.
        c.shape({cell.at(from, 0.98, eaves), cell.at(to, 0.98, eaves), cell.at(to, 0.98, eaves - 8),
                 cell.at(from, 0.98, eaves - 8)});
        c.fill(i % 2 ? ink::cream.dark(0.1) : ink::tomato.dark(0.1)).outline(ink::walnut, 1.3);
    }
    const Spot sign = cell.at(0.5, 0.5, ridge + 14);
    // The stem is 16 long and drawn first; the burger covers its upper 10, so about 6 show
    // beneath.
    c.box(sign.x - 1.5, sign.y, 3, 16).fill(ink::oak).outline(ink::walnut, 1);
    burger(c, sign);
});

}  // namespace

}  // namespace pack
