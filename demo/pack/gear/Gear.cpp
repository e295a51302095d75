// The heroes' gear: eleven shapes, each in the colours of the six ranks, and three jewels. gear.table numbers them.
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// The last digit of a gear number, less one, is the index here: 213 is rank 3 and takes sky. The
// pictures worn and the icons both read this order, so moving a colour repaints both, and one more
// entry gives each shape another icon.
constexpr Ink ranks[]{ink::wood, ink::mint, ink::sky, ink::plum, ink::butter, ink::rose};
constexpr double rim = 6;

// Each around its middle, 100 pixels high, in the rank's ink.
using Shape = std::function<void(Canvas&, Ink)>;
// Paints the path that was last laid on the canvas, so it is called around a box, oval or path.
// The outline comes after the fill and would lose its inner half the other way round.
void painted(Canvas& c, Ink ink) { c.fill(ink.light(0.35), ink).outline(ink::walnut, rim); }

// Centred on x = 0 and running down from `from`, as y grows downwards. It is called before the
// part it holds, which then hides the joint.
void handle(Canvas& c, double from, double length) {
    c.box(-6, from, 12, length, 6).fill(ink::oak).outline(ink::walnut, rim);
}

// Built at the first call and kept, so the reference stays good. The keys are multiples of ten,
// which leaves the last digit free for the rank.
const std::vector<std::pair<int, Shape>>& shapes() {
    static const std::vector<std::pair<int, Shape>> all{
        {210,  // rolling pin
         [](Canvas& c, Ink ink) {
             // The stick spans -50 to 50 and the roller -32 to 32, so 18 pixels show at either
             // end.
             handle(c, -50, 100);
             painted(c.box(-17, -32, 34, 64, 10), ink);
         }},
        {220,  // baguette
         [](Canvas& c, Ink ink) {
             painted(c.box(-15, -50, 30, 82, 15), ink::crust);
             for (const double y : {-34., -16., 2.})
                 c.placed(0, y, 1, -25, [&] { c.box(-10, -3, 20, 6, 3).fill(ink::cream); });
             // The wrapper comes last, since it has to cover the lower end of the loaf.
             painted(c.box(-18, 26, 36, 22, 6), ink);
         }},
        {230,  // whisk
         [](Canvas& c, Ink ink) {
             c.path("M 0 10 C -36 -8 -26 -52 0 -52 C 26 -52 36 -8 0 10 Z").fill(ink::milk.clear(0.6));
             // A wide dark line under a narrow light one makes a wire with edges: 9 less 4 leaves
             // 2.5 pixels of walnut on both sides. In the other order the stone would vanish.
             c.outline(ink::walnut, 9).outline(ink::stone, 4);
             c.path("M 0 10 C -14 -12 -11 -50 0 -52 C 11 -50 14 -12 0 10 Z")
                 .outline(ink::walnut, 6)
                 .outline(ink::stone, 3);
             painted(c.box(-9, 6, 18, 44, 9), ink);
         }},
        {240,  // ladle
         [](Canvas& c, Ink ink) {
             handle(c, -20, 70);
             painted(c.oval(0, -26, 25, 26), ink);
             c.path("M -12 -32 Q -9 -42 2 -44").outline(ink::white, 5);
         }},
        {20,  // oven glove
         [](Canvas& c, Ink ink) {
             c.path("M -24 40 L -24 -18 C -24 -52 22 -52 22 -18 L 22 -4 C 24 -18 44 -14 38 2 C 32 18 24 22 22 40 Z");
             painted(c, ink);
             painted(c.box(-30, 32, 58, 18, 7), ink::cream);
         }},
        {30,  // peel
         [](Canvas& c, Ink ink) {
             handle(c, -4, 56);
             painted(c.path("M -30 -4 L -30 -36 C -30 -54 30 -54 30 -36 L 30 -4 Q 0 8 -30 -4 Z"), ink);
         }},
        {40,  // paper hat
         [](Canvas& c, Ink ink) {
             c.path("M -30 14 C -60 -14 -32 -44 -14 -32 C -6 -56 20 -50 20 -32 C 44 -40 54 -8 30 14 Z");
             painted(c, ink::milk);
             painted(c.box(-32, 10, 64, 26, 6), ink);
         }},
        {50,  // apron
         [](Canvas& c, Ink ink) {
             c.path("M -18 -30 C -18 -54 18 -54 18 -30").outline(ink::walnut, 12).outline(ink::cream, 5);
             painted(c.path("M -22 -32 L 22 -32 L 22 -8 L 42 4 L 36 48 L -36 48 L -42 4 L -22 -8 Z"), ink);
             painted(c.box(-18, 8, 36, 22, 6), ink::cream);
         }},
        {60,  // knitted gloves
         [](Canvas& c, Ink ink) {
             // The two gloves mirror each other in place and turn; the left one comes second and
             // lies on top where they meet.
             for (const double side : {1., -1.})
                 c.placed(side * 20, side * 4, 0.78, side * 14, [&] {
                     painted(c.path("M -18 36 L -22 -14 C -22 -46 22 -46 22 -14 L 18 36 Z"), ink);
                     c.path("M -18 4 L -6 -8 L 6 4 L 18 -8").outline(ink::milk, 6);
                 });
         }},
        {70,  // clogs
         [](Canvas& c, Ink ink) {
             for (const double y : {-20., 14.})
                 c.placed(y / 2, y, 1, 0, [&] {
                     painted(c.path("M -44 8 C -50 -18 -22 -26 -2 -12 C 14 -2 44 -8 44 12 C 44 24 -40 26 -44 8 Z"),
                             ink);
                     c.oval(-20, -6, 15, 7).fill(ink.dark(0.4));
                 });
         }},
        {90,  // lucky basket
         [](Canvas& c, Ink ink) {
             // The ends of the handle reach down to -4, below the basket's rim at -8, so the
             // basket drawn next hides them.
             c.path("M -32 -4 C -32 -56 32 -56 32 -4").outline(ink::walnut, 14).outline(ink::oak, 6);
             painted(c.path("M -44 -8 L 44 -8 L 32 44 L -32 44 Z"), ink);
             for (const double y : {8., 24.}) c.box(-36, y, 72, 5, 2).fill(ink.dark(0.2));
         }},
    };
    return all;
}

void jewel(Canvas& c, Ink ink) {
    painted(c.shape({{0, 46}, {-42, -8}, {-24, -38}, {24, -38}, {42, -8}}), ink);
    c.shape({{-42, -8}, {42, -8}}).outline(ink::walnut, 4);
    c.shape({{-16, -8}, {0, 46}, {16, -8}, {0, -38}}).outline(ink.light(0.7), 3);
}

// One middle serves both axes, so the canvas should be square. Shapes are scaled by width / 128,
// which makes them 125 pixels high on an icon of 160. Numbers from 200 on lean by 35; the rest
// stand upright.
void drawGear(Canvas& c, int number, Ink ink, const Shape& shape) {
    const double middle = c.width() / 2.;
    c.star(middle, middle, middle * 0.875, 10, 0.75).fill(ink.light(0.7).clear(0.7));
    c.placed(middle, middle, c.width() / 128., number >= 200 ? 35 : 0, [&] { shape(c, ink); });
}

// worn NUMBER: a piece of gear, as its index names it.
const Design worn("worn", [](Canvas& c, const Words& words) {
    // 213 splits into rank 3 and shape 210. The rank must be 1 to 6, as it picks the colour. A
    // number without a shape, such as a jewel's 101, draws nothing; a missing word or one that is
    // no number throws.
    const int number = std::stoi(words.at(0)), rank = number % 10;
    for (const auto& [first, shape] : shapes())
        if (first == number - rank) drawGear(c, number, ranks[rank - 1], shape);
});

const Part icons([](Pack& pack) {
    const auto add = [&](int number, Ink ink, const Shape& shape) {
        Canvas icon(160, 160);
        drawGear(icon, number, ink, shape);
        pack.add("/Icon_Resources/gear/gear_" + std::to_string(number) + ".png", icon);
    };
    // Eleven shapes in six ranks make 66 icons, gear_211.png to gear_216.png for the rolling pin.
    for (const auto& [number, shape] : shapes())
        for (int rank = 1; rank <= int(std::size(ranks)); ++rank) add(number + rank, ranks[rank - 1], shape);
    // Jewels have no ranks: their numbers and inks are given whole, and the final 1 picks no
    // colour.
    add(101, ink::tomato, jewel);
    add(111, ink::leaf, jewel);
    add(121, ink::honey, jewel);
});

}  // namespace

}  // namespace pack
