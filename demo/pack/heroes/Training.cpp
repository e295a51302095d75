// What doesn't mind being kneaded, rolled and poked by heroes.
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// The cell places things on the floor by fractions of its own square. From the post upwards
// everything is set in pixels from one spot, so moving that spot moves the whole dummy.
const Picture practiceDough("/Furniture/Furniture21701", 88, 140, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.14, 0.14, 0.74, 0.74);
    cell.block(0.2, 0.2, 0.6, 0.6, 0, 8, ink::wood);
    // Asked for at height 8, the same as the block's, so the post stands on top of it. The two
    // numbers must change together.
    const Spot post = cell.at(0.5, 0.5, 8);
    // The post sinks 2 pixels below its spot to leave no gap, and its upper end disappears behind
    // the head, which is drawn next.
    c.box(post.x - 4, post.y - 34, 8, 36, 3).fill(ink::oak).outline(ink::walnut, 1.5);
    c.oval(post.x, post.y - 56, 27, 29).fill(ink::milk, ink::butter.light(0.4)).outline(ink::walnut, 2);
    c.box(post.x - 27, post.y - 52, 54, 7, 3).fill(ink::tomato).outline(ink::walnut, 1.3);
    for (const double side : {-1., 1.}) {
        c.oval(post.x + side * 9, post.y - 64, 2.4, 3.2).fill(ink::cocoa);
        c.oval(post.x + side * 16, post.y - 58, 4, 2.4).fill(ink::rose);
    }
});

// Rolled down every hill at least once.
const Picture practiceBarrel("/Furniture/Furniture61701", 88, 140, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.14, 0.14, 0.74, 0.74);
    const Spot foot = cell.at(0.5, 0.5);
    // From here on 0, 0 is the barrel's foot and upwards is negative.
    c.placed(foot.x, foot.y, 1, 0, [&] {
        c.path("M -23 -62 C -33 -42 -33 -18 -23 2 Q 0 14 23 2 C 33 -18 33 -42 23 -62 Z")
            .fill(ink::wood.light(0.25), ink::oak)
            .outline(ink::walnut, 2.2);
        c.path("M -9 -58 Q -13 -28 -9 8 M 9 -58 Q 13 -28 9 8").outline(ink::walnut.clear(0.4), 1.6);
        for (const char* hoop : {"M -27.5 -48 Q 0 -37 27.5 -48", "M -27.5 -12 Q 0 0 27.5 -12"})
            c.path(hoop).outline(ink::walnut, 7.4).outline(ink::plum, 4.4);
        c.oval(0, -62, 23, 9).fill(ink::wood.light(0.4), ink::wood).outline(ink::walnut, 2);
        // A plaster where the last hero was too eager.
        c.placed(14, -24, 1, -30,
                 [&] { c.box(-8, -3, 16, 6, 3).fill(ink::rose.light(0.3)).outline(ink::walnut, 1.2); });
        for (const double side : {-1., 1.}) {
            c.oval(side * 9, -32, 2.4, 3.4).fill(ink::cocoa);
            // The right cheek sits ten pixels higher, at -35, and so stays above the plaster.
            c.oval(side * 17, -25 - (side > 0) * 10, 3.6, 2.4).fill(ink::rose);
        }
        c.path("M -5 -23 Q 0 -18 5 -23").outline(ink::cocoa, 2);
        c.box(-3, -96, 6, 36, 3).fill(ink::milk).outline(ink::walnut, 1.4);
        c.oval(0, -98, 9, 9).fill(ink::tomato).outline(ink::walnut, 1.6);
        c.oval(0, -98, 4.4, 4.4).fill(ink::milk);
    });
});

// Three tiers of cork, iced fresh every Sunday.
const Picture practiceCake("/Furniture/Furniture61702", 88, 150, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.1, 0.1, 0.8, 0.8);
    const Spot foot = cell.at(0.5, 0.5);
    c.placed(foot.x, foot.y, 1, 0, [&] {
        const Ink icings[] = {ink::rose, ink::mint, ink::sky};
        for (int tier = 0; tier < 3; ++tier) {
            // Tiers are 34, 25 and 16 to either side, and their feet are at 4, -24 and -52. Going
            // upwards, each one stands on the icing of the tier before.
            const double wide = 34 - tier * 9, low = 4 - tier * 28;
            c.box(-wide, low - 28, 2 * wide, 30, 7)
                .fill(ink::wood.light(0.45), ink::wood.light(0.1))
                .outline(ink::walnut, 2);
            c.oval(0, low - 27, wide, wide * 0.34).fill(icings[tier].light(0.3)).outline(ink::walnut, 1.8);
            // Drips start 5 pixels inside the left edge and come every 9, which gives 7, 5 and 3
            // of them. Without an outline they run into the icing above.
            for (double x = -wide + 5; x < wide; x += 9) c.oval(x, low - 20, 4.4, 6).fill(icings[tier].light(0.3));
        }
        // The largest comes first, or it would cover the smaller rings.
        for (const double size : {13., 9., 5.})
            c.oval(0, -8, size, size).fill(size == 9 ? ink::milk : ink::tomato).outline(ink::walnut, 1.2);
        // The turn is around the tip at -7, -11, so another angle leaves it stuck in the target.
        c.placed(-7, -11, 1, 58, [&] {
            c.box(-2, -26, 4, 26, 1.6).fill(ink::stone).outline(ink::walnut, 1.2);
            c.box(-3.4, -38, 6.8, 14, 3).fill(ink::plum).outline(ink::walnut, 1.3);
        });
        c.heart(0, -90, 15).fill(ink::tomato).outline(ink::walnut, 1.6);
    });
});

}  // namespace

}  // namespace pack
