// Decoration, and pieces at which something is done.
#include <array>
#include <tuple>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

const Picture plant("/Furniture/Furniture23301", 88, 130, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.26, 0.26, 0.52, 0.52);
    const Spot foot = cell.at(0.5, 0.5);
    // Place, turn and size of each leaf, the place counted from the foot. The upright one in the
    // middle comes last and lies over the others. All numbers of the first entry must be doubles,
    // since std::array takes its type from them.
    for (const auto& [x, y, turn, size] : {std::array{-20., -44., -38., 1.},
                                           {20., -44., 38., 1.},
                                           {-11., -62., -16., 1.15},
                                           {12., -64., 18., 1.15},
                                           {0., -48., 0., 1.}})
        c.placed(foot.x + x, foot.y + y, size, turn, [&] {
            c.path("M 0 24 C -17 10 -13 -14 0 -26 C 13 -14 17 10 0 24 Z")
                .fill(ink::leaf.light(0.2), ink::forest)
                .outline(ink::forest.dark(0.35), 1.8);
            c.path("M 0 20 L 0 -14").outline(ink::forest.dark(0.2).clear(0.6), 1.2);
        });
    // The pot is placed in the picture itself, around x = 44, half of its width, while the leaves
    // hang on foot. A change of the picture's size has to be followed here by hand.
    c.path("M 27 88 L 61 88 L 56 118 Q 44 125 32 118 Z")
        .fill(ink::orange.light(0.2), ink::tomato)
        .outline(ink::walnut, 2);
    c.oval(44, 88, 18, 7).fill(ink::oak.dark(0.2)).outline(ink::walnut, 2);
});

const Picture lamp("/Furniture/Furniture23302", 88, 170, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.3, 0.3, 0.44, 0.44);
    const Spot foot = cell.at(0.5, 0.5);
    c.oval(foot.x, foot.y, 14, 7).fill(ink::oak.light(0.1), ink::oak).outline(ink::walnut, 2);
    c.box(foot.x - 2, foot.y - 104, 4, 104).fill(ink::butter, ink::honey).outline(ink::walnut, 1.2);
    // The light is painted after the pole and before the shade, so it lies over the one and under
    // the other. Its outer ink is the same butter at no strength, which lets it fade without an
    // edge.
    c.oval(foot.x, foot.y - 92, 40, 30).glow(ink::butter.clear(0.5), ink::butter.clear(0));
    c.path("M 30 22 L 58 22 L 70 56 Q 44 66 18 56 Z").fill(ink::milk, ink::butter).outline(ink::walnut, 2.2);
    c.path("M 22 48 Q 44 57 66 48").outline(ink::tomato, 2.4);
});

// A cake that is being iced, with its tools beside it.
const Picture cakeBench("/Furniture/Furniture7301", 88, 130, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.06, 0.06, 0.9, 0.9);
    cell.block(0.08, 0.08, 0.84, 0.84, 0, 32, ink::mint);
    cell.block(0.04, 0.04, 0.92, 0.92, 32, 37, ink::milk);
    const Spot cake = cell.at(0.5, 0.46, 37);
    c.oval(cake.x, cake.y + 2, 22, 10).fill(ink::stone.light(0.3)).outline(ink::walnut, 1.5);
    // Two tiers, the wide one first. Each is 16 high but the second starts at 15, so they overlap
    // by 1 and no gap shows. Its icing lies at 15 + 15 = 30, and the cherry at 35 rests on that.
    for (const auto& [low, wide, icing] : {std::tuple{0., 17., ink::rose}, {15., 12., ink::milk}}) {
        c.box(cake.x - wide, cake.y - low - 16, 2 * wide, 16, 3)
            .fill(ink::crust.light(0.3), ink::crust)
            .outline(ink::walnut, 1.8);
        c.oval(cake.x, cake.y - low - 15, wide, wide * 0.42).fill(icing).outline(ink::walnut, 1.8);
    }
    c.oval(cake.x, cake.y - 35, 4, 4).fill(ink::tomato).outline(ink::walnut, 1.4);
    // The bowl stands nearer than the cake and therefore comes after it. Both take their height,
    // 37, from the top of the slab above.
    const Spot bowl = cell.at(0.8, 0.84, 37);
    c.placed(bowl.x, bowl.y, 1, 0, [&] {
        c.path("M -10 -7 Q -8 5 0 5 Q 8 5 10 -7 Z").fill(ink::sky).outline(ink::walnut, 1.6);
        c.oval(0, -7, 10, 4).fill(ink::milk).outline(ink::walnut, 1.6);
    });
});

// Little plates under a parasol, for everybody to try.
void tasting(Canvas& c, Ink cloth, Ink parasol, void (*morsel)(Canvas&)) {
    Cell cell(c);
    cell.shadow(0.1, 0.1, 0.84, 0.84);
    cell.block(0.1, 0.1, 0.8, 0.8, 0, 30, cloth);
    cell.block(0.06, 0.06, 0.88, 0.88, 30, 35, ink::milk);
    for (const auto& [a, b] : {Spot{0.26, 0.74}, {0.74, 0.26}, {0.76, 0.76}}) {
        const Spot plate = cell.at(a, b, 35);
        c.oval(plate.x, plate.y, 10, 5).fill(ink::sky.light(0.4)).outline(ink::walnut, 1.3);
        // The morsel is drawn once for each plate, with its 0, 0 set 3 above the plate's middle,
        // so its drawing needs to know nothing of the table.
        c.placed(plate.x, plate.y - 3, 1, 0, [&] { morsel(c); });
    }
    const Spot pole = cell.at(0.44, 0.44, 35);
    c.box(pole.x - 1.8, pole.y - 66, 3.6, 66).fill(ink::wood).outline(ink::walnut, 1.1);
    // Four panels, each 20 wide, cover -40 to 40 around the pole and meet at the top; in the
    // middle of each the rim hangs 5 lower. The pole ends at 66, between rim and top, and the
    // panels drawn after it hide its end. The knob then covers the point where they meet.
    const double top = pole.y - 78, rim = pole.y - 50;
    for (int i = 0; i < 4; ++i) {
        const double left = pole.x - 40 + i * 20;
        c.shape({{pole.x, top}, {left, rim}, {left + 10, rim + 5}, {left + 20, rim}})
            .fill(i % 2 ? ink::milk : parasol)
            .outline(ink::walnut, 1.5);
    }
    c.oval(pole.x, top, 3.5, 3.5).fill(ink::honey).outline(ink::walnut, 1.3);
}

const Picture tastingTables[] = {
    {"/Furniture/Furniture53301", 88, 176,
     [](Canvas& c) {
         tasting(c, ink::rose.light(0.35), ink::tomato.light(0.1),
                 [](Canvas& c) { c.oval(0, 0, 5.5, 4).fill(ink::butter, ink::crust).outline(ink::walnut, 1.3); });
     }},
    // Soft ones, hard ones, and one that has not decided yet.
    {"/Furniture/Furniture45301", 88, 176,
     [](Canvas& c) {
         // The inner lambda is handed on as a plain function pointer, so it must capture nothing
         // and gets the canvas as its own argument.
         tasting(c, ink::butter.light(0.35), ink::honey, [](Canvas& c) {
             c.path("M -5 3 L -3 -1 L 3 -1 L 5 3 Z").fill(ink::sea).outline(ink::walnut, 1.1);
             c.oval(0, -4, 4.4, 5.4).fill(ink::white, ink::cream).outline(ink::walnut, 1.3);
         });
     }},
    {"/Furniture/Furniture45302", 88, 176,
     [](Canvas& c) {
         tasting(c, ink::oak.light(0.35), ink::walnut.light(0.1), [](Canvas& c) {
             c.box(-5, -3, 10, 6, 1.5).fill(ink::walnut, ink::cocoa).outline(ink::cocoa, 1.1);
             c.heart(0, -4, 5).fill(ink::rose);
         });
     }},
};

// Steps that fill up with each level.
void corner(Canvas& c, int level, Ink wood, void (*thing)(Canvas&, int number)) {
    // Draws 2 * (level + 1) things: 4, 6 and 8 for levels 1, 2 and 3. The level must be at least
    // 1, because the spacing below divides by it.
    Cell cell(c);
    cell.shadow(0.06, 0.06, 0.9, 0.9);
    cell.block(0.08, 0.08, 0.36, 0.84, 0, 40, wood.light(0.2));
    cell.block(0.46, 0.08, 0.44, 0.84, 0, 18, wood);
    int number = 0;
    // Here a Spot holds no point but a place across the steps and a height. The high step at the
    // back goes first, so that things on the low one cover it. The numbers run on from one step to
    // the next: at level 3 the back has 0 to 3 and the front 4 to 7.
    for (const auto& [a, height] : {Spot{0.26, 40}, Spot{0.68, 18}})
        for (int i = 0; i <= level; ++i) {
            // The row always reaches from 0.2 to 0.82. Level 2 puts things at 0.2, 0.51 and 0.82,
            // level 1 only at the ends.
            const Spot foot = cell.at(a, 0.2 + i * 0.62 / level, height);
            c.placed(foot.x, foot.y, 1, 0, [&] { thing(c, number); });
            ++number;
        }
}

template <void (*thing)(Canvas&, int)>
struct Corner {
    // One number gives three pictures, bare for level 1, with R for level 2 and S for level 3.
    // This R is no right wing: Icons.cpp looks for a door only where a picture with L exists, so
    // each level gets an icon of its own.
    Corner(int type, int height)
        : small(name(type), 88, height, [](Canvas& c) { corner(c, 1, ink::wood, thing); }),
          middle(name(type) + "R", 88, height, [](Canvas& c) { corner(c, 2, ink::wood, thing); }),
          large(name(type) + "S", 88, height, [](Canvas& c) { corner(c, 3, ink::wood, thing); }) {}
    static std::string name(int type) { return "/Furniture/Furniture" + std::to_string(type); }
    Picture small, middle, large;
};

constexpr Ink kGay[] = {ink::tomato, ink::butter, ink::rose, ink::plum, ink::white, ink::sky};

void flowers(Canvas& c, int number) {
    // One pot has three flowers of one colour, the middle one 4 higher. With six colours, the
    // things 6 and 7 of the largest corner repeat 0 and 1.
    for (const double x : {-6., 0., 6.}) {
        c.shape({{x / 2, -8}, {x, -20}}).outline(ink::forest, 2);
        c.oval(x, -21 - (x == 0 ? 4 : 0), 5, 4.6).fill(kGay[number % 6]).outline(ink::walnut.clear(0.7), 1.1);
    }
    c.path("M -7 -10 L 7 -10 L 5 2 Q 0 4 -5 2 Z").fill(ink::stone.light(0.4), ink::stone).outline(ink::walnut, 1.4);
}

// The cloth over the lid tells what is in it. Mostly.
void jam(Canvas& c, int number) {
    // Four jams and two cloths: as 4 is even, a jam keeps its cloth, milk for tomato and plum, sky
    // for honey and rose. A fifth jam would break that.
    constexpr Ink kJams[] = {ink::tomato, ink::honey, ink::plum, ink::rose};
    const Ink jam = kJams[number % 4];
    c.box(-7, -15, 14, 17, 4).fill(jam.light(0.25), jam.dark(0.1)).outline(ink::walnut, 1.5);
    c.box(-4.6, -10, 9.2, 7, 1.5).fill(ink::milk);
    c.heart(0, -6.6, 5).fill(jam);
    c.path("M -9.5 -13 L -6 -20 L 6 -20 L 9.5 -13 L 5 -15 L 0 -13 L -5 -15 Z")
        .fill(number % 2 ? ink::sky : ink::milk)
        .outline(ink::walnut, 1.4);
}

void tea(Canvas& c, int number) {
    constexpr Ink kPots[] = {ink::sky, ink::rose, ink::mint, ink::butter};
    const Ink pot = kPots[number % 4];
    // Numbers 2 and 5 are cups, the rest up to 7 are pots. The colour goes by fours instead, so
    // cup 2 is mint and cup 5 is rose.
    if (number % 3 == 2) {  // a cup, between two pots
        c.oval(0, 1, 9, 3.4).fill(ink::milk).outline(ink::walnut, 1.2);
        c.path("M 5 -8 C 12 -9 11 -1 5 -2").outline(ink::walnut, 2.4);
        c.path("M -7 -10 L 7 -10 Q 6 1 0 1 Q -6 1 -7 -10 Z").fill(pot.light(0.3), pot).outline(ink::walnut, 1.4);
        c.oval(0, -10, 7, 2.4).fill(ink::crust).outline(ink::walnut, 1.1);
        return;
    }
    // Handle and spout come before the belly, which hides the ends where they join it.
    c.path("M 8 -11 C 16 -14 15 -1 8 -3").outline(ink::walnut, 3.6).outline(pot, 1.5);
    c.path("M -7 -4 L -15 -12 L -12 -14 L -6 -9 Z").fill(pot).outline(ink::walnut, 1.2);
    c.oval(0, -7, 9.4, 8.4).fill(pot.light(0.4), pot).outline(ink::walnut, 1.5);
    c.path("M -5 -14 Q 0 -18 5 -14 Z").fill(pot.dark(0.1)).outline(ink::walnut, 1.2);
    c.oval(0, -17.4, 1.8, 1.8).fill(ink::tomato).outline(ink::walnut, 0.9);
}

void toy(Canvas& c, int number) {
    // Even the smallest corner, with numbers 0 to 3, shows each kind of toy once.
    switch (number % 4) {
        case 0:  // a bear
            for (const double side : {-1., 1.}) c.oval(side * 5.6, -19, 3, 3).fill(ink::wood).outline(ink::walnut, 1.2);
            c.oval(0, -4, 7.4, 6.6).fill(ink::wood.light(0.1), ink::wood).outline(ink::walnut, 1.4);
            c.oval(0, -14, 7.6, 6.6).fill(ink::wood.light(0.2), ink::wood).outline(ink::walnut, 1.4);
            c.oval(0, -11.6, 3.4, 2.6).fill(ink::cream);
            for (const double side : {-1., 1.}) c.oval(side * 3, -15.4, 0.9, 1.2).fill(ink::cocoa);
            c.oval(0, -12.6, 1.1, 0.8).fill(ink::cocoa);
            break;
        case 1:  // a ball
            c.oval(0, -7, 8.6, 8.6).fill(ink::milk).outline(ink::walnut, 1.4);
            c.path("M 0 -15.6 C -7 -11 -7 -3 0 1.6 C 7 -3 7 -11 0 -15.6 Z").fill(ink::tomato);
            // The red stripe runs from -15.6 to 1.6, the full height of the ball, and covers its
            // outline at both ends. So the outline is drawn again.
            c.oval(0, -7, 8.6, 8.6).outline(ink::walnut, 1.4);
            break;
        case 2:  // a tower of blocks
            // The third block lies at -17, exactly its own height of 9 above the others, and over
            // the joint between them.
            for (const auto& [x, y, ink] :
                 {std::tuple{-4.6, -8., ink::sky}, {4.6, -8., ink::butter}, {0., -17., ink::rose}})
                c.box(x - 4.6, y, 9.2, 9, 1.4).fill(ink.light(0.2), ink).outline(ink::walnut, 1.3);
            break;
        default:  // a duck on wheels
            c.path("M -10 -9 Q -4 -5 0 -8 C 0 -20 13 -20 11 -10 C 12 0 -9 2 -10 -9 Z")
                .fill(ink::butter, ink::honey)
                .outline(ink::walnut, 1.4);
            c.shape({{10.6, -13}, {15, -11}, {10.6, -9.6}}).fill(ink::orange).outline(ink::walnut, 1);
            c.oval(7.4, -13, 1, 1.3).fill(ink::cocoa);
            for (const double x : {-5., 5.}) c.oval(x, 0, 2.8, 2.8).fill(ink::tomato).outline(ink::walnut, 1.1);
    }
}

const Corner<flowers> flowerCorner(7501, 120);
const Corner<jam> jamCorner(62301, 120);
const Corner<tea> teaCorner(62302, 120);
const Corner<toy> toyCorner(62303, 120);

}  // namespace

}  // namespace pack
