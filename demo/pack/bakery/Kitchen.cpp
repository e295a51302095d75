// Where cakes and ices are made and sold. Breads have theirs in the shop's first furniture.
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// A table in two tiers, under a striped roof of the goods' colour.
void stand(Canvas& c, Ink wood, Ink roof) {
    Cell cell(c);
    cell.shadow(0.1, 0.1, 0.84, 0.84);
    cell.block(0.1, 0.1, 0.8, 0.8, 0, 24, wood);
    // The upper tier starts at 24, where the lower one ends, and reaches only from 0.1 to 0.48, so
    // a ledge stays free in front of it for goods.
    cell.block(0.1, 0.1, 0.38, 0.8, 24, 42, wood);
    c.onFace(cell.at(0.9, 0.9, 6), 0.5, [&] {
        for (int i = 0; i < 4; ++i) c.heart(6 + i * 8, -8, 6).fill(ink::milk);
    });
    for (const double b : {0.14, 0.86}) {
        // The post stands on the upper tier at 42 and is 44 tall, which brings its top to 86, the
        // height of the roof's edge below.
        const Spot foot = cell.at(0.14, b, 42);
        c.box(foot.x - 1.5, foot.y - 44, 3, 44).fill(ink::milk).outline(ink::walnut, 1);
    }
    const Spot left = cell.at(0.14, 0.04, 86), right = cell.at(0.14, 0.96, 86);
    for (int i = 0; i < 6; ++i) {
        const auto at = [&](double part) {
            return Spot{left.x + (right.x - left.x) * part, left.y + (right.y - left.y) * part};
        };
        // The 6. matters: in whole numbers i / 6 would be 0 for each of the six stripes. With it
        // the third stripe, i = 2, runs from a third to half of the edge.
        const Spot from = at(i / 6.), to = at((i + 1) / 6.);
        // Each stripe hangs 17 down and 9 to the left of the edge. Neighbours share their corners,
        // so no gap opens between them.
        c.shape({from, to, {to.x - 9, to.y + 17}, {from.x - 9, from.y + 17}})
            .fill(i % 2 ? ink::milk : roof)
            .outline(ink::walnut, 1.2);
    }
}
const Picture cakeStand("/Furniture/Furniture43501", 88, 150,
                        [](Canvas& c) { stand(c, ink::rose.light(0.2), ink::rose); });
const Picture iceStand("/Furniture/Furniture43701", 88, 150,
                       [](Canvas& c) { stand(c, ink::sky.light(0.2), ink::sea); });

// A tall oven with a window, behind which something rises.
void cakeOven(Canvas& c, bool baking) {
    Cell cell(c);
    cell.shadow(0.06, 0.06, 0.9, 0.9);
    cell.block(0.08, 0.08, 0.84, 0.84, 0, 78, ink::rose);
    cell.block(0.04, 0.04, 0.92, 0.92, 78, 83, ink::milk);
    c.onFace(cell.at(0.92, 0.08, 10), -0.5, [&] {
        c.box(5, -46, 27, 38, 5).fill(ink::milk).outline(ink::walnut, 1.8);
        c.box(9, -40, 19, 26, 3).fill(baking ? ink::butter : ink::slate, baking ? ink::orange : ink::line);
        // Goes round the window pane just filled, and comes before the cake, so that the frame is
        // not drawn across it.
        c.outline(ink::walnut, 1.4);
        if (baking) c.path("M 12 -17 C 10 -32 27 -32 25 -17 Z").fill(ink::cream, ink::crust).outline(ink::walnut, 1.4);
        for (const double x : {9., 18.5, 28.}) c.oval(x, -55, 2.6, 2.6).fill(ink::butter).outline(ink::walnut, 1.1);
    });
    const Spot bowl = cell.at(0.5, 0.5, 83);
    c.placed(bowl.x, bowl.y, 1, 0, [&] {
        c.path("M -16 -9 Q -12 7 0 7 Q 12 7 16 -9 Z").fill(ink::mint).outline(ink::walnut, 1.7);
        c.oval(0, -9, 16, 5.6).fill(ink::cream).outline(ink::walnut, 1.7);
        // The spoon is one line drawn twice: 4.6 wide in walnut, then 2.2 in wood, which leaves a
        // rim of 1.2 on either side.
        c.shape({{4, -10}, {13, -28}}).outline(ink::walnut, 4.6).outline(ink::wood, 2.2);
    });
    // Outside the placed block coordinates no longer start at the bowl, so its position is added
    // by hand.
    if (baking) c.star(bowl.x + 24, bowl.y - 26, 7, 4, 0.3).fill(ink::butter).outline(ink::honey, 1);
}
const Picture coldCakeOven("/Furniture/Furniture41501", 88, 170, [](Canvas& c) { cakeOven(c, false); });
const Picture bakingCakeOven("/Furniture/Furniture41501M", 88, 170, [](Canvas& c) { cakeOven(c, true); });

// Three cells: the churn, from which the ice comes, and the bowls of what goes in.
void iceMachine(Canvas& c, int part) {
    Cell cell(c);
    // The outer cells stop 0.08 short on their free side only: part 0 spans 0.08 to 1, part 1
    // spans 0 to 1, part 2 spans 0 to 0.92. Seen in a row, the three join into one table.
    const double from = part == 0 ? 0.08 : 0, along = part == 1 ? 1 : 0.92;
    cell.shadow(from, 0.1, along, 0.84);
    cell.block(from, 0.1, along, 0.8, 0, 32, ink::sky);
    cell.block(from, 0.06, along, 0.88, 32, 37, ink::milk);
    const Spot top = cell.at(0.5, 0.42, 37);
    if (part == 2) {
        c.box(top.x - 15, top.y - 40, 30, 42, 8).fill(ink::milk, ink::sky).outline(ink::walnut, 1.8);
        c.star(top.x, top.y - 20, 9, 6, 0.35).fill(ink::sea);
        c.oval(top.x, top.y - 40, 15, 5.6).fill(ink::milk).outline(ink::walnut, 1.8);
        return;
    }
    c.placed(top.x, top.y, 1, 0, [&] {
        c.path("M -15 -6 Q -11 8 0 8 Q 11 8 15 -6 Z").fill(part ? ink::rose : ink::butter).outline(ink::walnut, 1.7);
        c.oval(0, -6, 15, 5.4).fill(ink::milk).outline(ink::walnut, 1.7);
    });
}
const Picture iceMachines[] = {
    {"/Furniture/Furniture41701", 88, 130, [](Canvas& c) { iceMachine(c, 0); }},
    {"/Furniture/Furniture41702", 88, 130, [](Canvas& c) { iceMachine(c, 1); }},
    {"/Furniture/Furniture41703", 88, 130, [](Canvas& c) { iceMachine(c, 2); }},
};

}  // namespace

}  // namespace pack
