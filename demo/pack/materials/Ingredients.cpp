// The ingredients: for the bag, and as they lie in bowls beside a machine. Flour, butter, salt and berries are common
// icons.
#include <array>
#include <map>
#include <string>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

using Draw = void (*)(Canvas&);

// All drawings here share one measure: a square of 100 with its middle at 0, 0, and up as
// negative. Whoever calls them moves and scales them.
constexpr double rim = 6;  // of outlines, on a picture of 100

// The gleam follows the size, the outline does not: at size 18 the gleam sits 6.3 to the left and
// 7.2 above the middle, while the rim stays 6.
void fruit(Canvas& c, double x, double y, double size, Ink ink) {
    c.oval(x, y, size, size).fill(ink.light(0.25), ink).outline(ink::walnut, rim);
    c.oval(x - size * 0.35, y - size * 0.4, size * 0.24, size * 0.18).fill(ink::white.clear(0.8));
}
// The stem end is at 0, 0 and the leaf reaches 34 to the right, so it turns around its stem: at
// -90 it points straight up.
void leaf(Canvas& c, double x, double y, double turn, Ink ink = ink::leaf) {
    c.placed(x, y, 1, turn, [&] {
        c.path("M 0 0 C 8 -16 28 -16 34 0 C 26 12 8 12 0 0 Z").fill(ink.light(0.2), ink).outline(ink::forest, 4);
    });
}
void jar(Canvas& c, Ink inside, Ink lid) {
    // The glass begins at -22 and the lid ends at -20, so the lid, drawn next, covers the glass's
    // upper edge.
    c.box(-28, -22, 56, 64, 14).fill(inside.light(0.25), inside).outline(ink::walnut, rim);
    c.box(-30, -40, 60, 20, 6).fill(lid).outline(ink::walnut, rim);
    c.box(-17, 0, 34, 22, 4).fill(ink::milk).outline(ink::walnut, 3);
    c.heart(0, 11, 14).fill(ink::tomato);
}

// Built at the first call and then shared. The key is both the file name of the icon and the name
// by which the bowls find a drawing, so renaming one changes both. An entry must not capture
// anything, or it could not become a plain function pointer.
const std::map<std::string, Draw>& ingredients() {
    static const std::map<std::string, Draw> all{
        {"eggs",
         [](Canvas& c) {
             for (const Spot& at : {Spot{-20, 12}, Spot{20, 12}, Spot{0, -12}}) {
                 c.placed(at.x, at.y, 1, 0, [&] {
                     c.path("M -19 6 C -19 -34 19 -34 19 6 C 19 28 -19 28 -19 6 Z").fill(ink::milk, ink::skin);
                     // Filling keeps the shape, so it can still be outlined in a call of its own.
                     c.outline(ink::walnut, rim);
                 });
             }
         }},
        {"cream",
         [](Canvas& c) {
             c.path("M -40 4 Q -32 42 0 42 Q 32 42 40 4 Z")
                 .fill(ink::sky.light(0.2), ink::sky)
                 .outline(ink::walnut, rim);
             // The heap starts and ends at the corners of the bowl, 40 to either side at height 4,
             // so both shapes must change together.
             c.path(
                 "M -40 4 C -38 -14 -18 -10 -16 -20 C -10 -46 6 -44 4 -30 C 24 -30 16 -12 26 -12 C 38 -10 40 4 40 4 Z");
             c.fill(ink::white, ink::cream).outline(ink::walnut, rim);
         }},
        {"jam", [](Canvas& c) { jar(c, ink::tomato, ink::butter); }},
        {"honey", [](Canvas& c) { jar(c, ink::honey, ink::leaf); }},
        {"chocolate",
         [](Canvas& c) {
             c.placed(0, 0, 1, -14, [&] {
                 c.box(-38, -30, 76, 60, 6).fill(ink::walnut, ink::cocoa).outline(ink::cocoa, rim);
                 // Three columns and two rows: the remainder gives the column, the whole division
                 // the row. Piece 4 is column 1, row 1, and starts at -10, 1. The division has to
                 // come before the multiplication, or the rows would drift apart.
                 for (int i = 0; i < 6; ++i)
                     c.box(-33 + i % 3 * 23, -25 + i / 3 * 26, 20, 23, 4).fill(ink::walnut.light(0.2), ink::walnut);
             });
         }},
        {"planks",
         [](Canvas& c) {
             // A Spot serves as a plain pair here: its first number is the height, its second the
             // turn. The lowest plank comes first, so that the others lie on it.
             for (const auto& [y, turn] : {Spot{22, 0}, Spot{0, -9}, Spot{-20, 7}})
                 c.placed(0, y, 1, turn, [&] {
                     c.box(-44, -9, 88, 18, 3).fill(ink::wood.light(0.15), ink::wood).outline(ink::walnut, rim);
                     c.path("M -30 0 L -6 0 M 8 2 L 30 2").outline(ink::oak, 3);
                 });
         }},
        {"bricks",
         [](Canvas& c) {
             // A box is placed by its corner, not its middle: the upper brick starts at -21 and is
             // 42 wide, so it sits centred over the gap.
             for (const Spot& at : {Spot{-44, 12}, Spot{2, 12}, Spot{-21, -14}})
                 c.box(at.x, at.y, 42, 24, 4).fill(ink::orange.light(0.1), ink::tomato).outline(ink::walnut, rim);
         }},
        {"nails",
         [](Canvas& c) {
             for (const double turn : {-32., 0., 32.})
                 c.placed(0, 6, 1, turn, [&] {
                     c.path("M -4 -30 L 4 -30 L 0 38 Z").fill(ink::stone, ink::slate).outline(ink::walnut, 5);
                     c.box(-13, -40, 26, 11, 5).fill(ink::stone).outline(ink::walnut, 5);
                 });
         }},
        {"paint",
         [](Canvas& c) {
             // The handle comes before the tin, which then hides its ends.
             c.path("M -30 -18 C -30 -50 30 -50 30 -18").outline(ink::walnut, 5);
             c.box(-32, -18, 64, 58, 6).fill(ink::milk, ink::stone).outline(ink::walnut, rim);
             c.path("M -32 -18 L 32 -18 L 32 4 Q 26 20 20 4 Q 12 -4 6 10 Q -2 30 -10 8 Q -22 -6 -32 4 Z");
             c.fill(ink::mint, ink::leaf).outline(ink::walnut, 4);
         }},
        {"wheat",
         [](Canvas& c) {
             // Every stalk turns around its own foot at 0, 42, so the three fan out from one
             // point.
             for (const double turn : {-24., 0., 24.})
                 c.placed(0, 42, 1, turn, [&] {
                     c.shape({{0, 0}, {0, -60}}).outline(ink::honey.dark(), 5);
                     // Four pairs of grains, at -40, -52, -64 and -76; the stalk ends at -60, so
                     // the upper ones form the tip. The side mirrors both their place and their
                     // turn.
                     for (int i = 0; i < 4; ++i)
                         for (const double side : {-1., 1.})
                             c.placed(side * 6, -40 - i * 12, 1, side * 28, [&] {
                                 c.oval(0, 0, 5.5, 9).fill(ink::butter, ink::honey).outline(ink::walnut, 3);
                             });
                 });
         }},
        {"carrot",
         [](Canvas& c) {
             c.placed(0, 0, 1, 35, [&] {
                 // The leaves start at -24, just inside the root's top, and must be drawn before
                 // it so that their stems vanish behind it.
                 for (const double turn : {-125., -90., -55.}) leaf(c, 0, -24, turn);
                 c.path("M -17 -22 Q 0 -32 17 -22 Q 12 24 0 46 Q -12 24 -17 -22 Z")
                     .fill(ink::orange.light(0.2), ink::orange);
                 c.outline(ink::walnut, rim);
                 c.path("M -12 -6 L 0 -6 M 2 10 L 10 10").outline(ink::tomato, 3);
             });
         }},
        {"pumpkin",
         [](Canvas& c) {
             c.box(-5, -40, 11, 20, 4).fill(ink::forest).outline(ink::walnut, 4);
             // The middle rib comes last and overlaps both others as well as the foot of the stem.
             for (const double x : {-24., 24., 0.}) {
                 c.oval(x, 8, 22, 30).fill(ink::orange.light(0.25), ink::orange).outline(ink::walnut, rim);
             }
         }},
        {"mint",
         [](Canvas& c) {
             c.path("M 0 44 Q 4 10 0 -20").outline(ink::forest, 6);
             // Again pairs of height and turn. A leaf on the left takes 180 minus the turn of its
             // partner: -20 becomes 200, and -32 becomes 212. The single one at the top points
             // upwards.
             for (const auto& [y, turn] : {Spot{24, -20}, Spot{24, 200}, Spot{0, -32}, Spot{0, 212}, Spot{-20, -90}})
                 leaf(c, 0, y, turn, ink::mint.dark(0.1));
         }},
        {"cocoa",
         [](Canvas& c) {
             leaf(c, -4, -32, -20);
             c.placed(0, 4, 1, 24, [&] {
                 c.oval(0, 0, 23, 39).fill(ink::crust, ink::oak).outline(ink::walnut, rim);
                 c.path("M -9 -32 Q -15 0 -9 32 M 9 -32 Q 15 0 9 32").outline(ink::walnut, 4);
             });
         }},
        {"strawberry",
         [](Canvas& c) {
             c.path("M -34 -14 C -30 -34 30 -34 34 -14 C 34 12 12 42 0 44 C -12 42 -34 12 -34 -14 Z");
             c.fill(ink::tomato.light(0.15), ink::tomato).outline(ink::walnut, rim);
             for (const Spot& at : {Spot{-15, 0}, Spot{2, 8}, Spot{17, 0}, Spot{-6, 24}, Spot{9, 25}})
                 c.oval(at.x, at.y, 2.4, 3.6).fill(ink::butter);
             c.star(0, -19, 24, 6, 0.4).fill(ink::leaf).outline(ink::forest, 3);
         }},
        {"apple",
         [](Canvas& c) {
             c.path("M 0 -22 C -14 -34 -40 -24 -38 6 C -36 32 -14 46 0 38 C 14 46 36 32 38 6 C 40 -24 14 -34 0 -22 Z");
             c.fill(ink::tomato.light(0.25), ink::tomato).outline(ink::walnut, rim);
             c.path("M 0 -20 Q 0 -34 6 -44").outline(ink::walnut, 6);
             leaf(c, 4, -34, -14);
         }},
        {"cherry",
         [](Canvas& c) {
             // Both stalks end inside the circles of the fruits, which are drawn later and cover
             // the ends.
             c.path("M -20 14 Q -8 -22 12 -40 M 20 18 Q 18 -16 12 -40").outline(ink::forest, 5);
             leaf(c, 10, -38, 10);
             fruit(c, -20, 20, 18, ink::tomato.dark(0.15));
             fruit(c, 20, 24, 18, ink::tomato.dark(0.15));
         }},
        {"lemon",
         [](Canvas& c) {
             c.placed(0, 2, 1, -22, [&] {
                 c.path("M -46 0 C -34 -6 -30 -28 0 -28 C 30 -28 34 -6 46 0 C 34 6 30 28 0 28 C -30 28 -34 6 -46 0 Z");
                 c.fill(ink::butter.light(0.3), ink::butter).outline(ink::walnut, rim);
             });
             // Stands outside the turned block, so the lemon's tilt is not added to the leaf's
             // own.
             leaf(c, 18, -24, -30);
         }},
        {"milk",
         [](Canvas& c) {
             c.path("M -15 -40 L 15 -40 L 15 -22 Q 27 -10 27 4 L 27 42 L -27 42 L -27 4 Q -27 -10 -15 -22 Z");
             c.fill(ink::white, ink::sky.light(0.5)).outline(ink::walnut, rim);
             c.box(-18, -46, 36, 12, 4).fill(ink::sea).outline(ink::walnut, 4);
             c.oval(0, 16, 14, 12).fill(ink::sky);
         }},
        {"cheese",
         [](Canvas& c) {
             c.path("M -44 4 L 26 -30 L 44 -2 L 44 32 L -44 32 Z")
                 .fill(ink::butter, ink::honey)
                 .outline(ink::walnut, rim);
             // This edge parts the top of the wedge from its cut side; the holes all lie below it.
             c.shape({{-44, 4}, {44, 0}}).outline(ink::walnut, 4);
             for (const auto& [x, y, size] : {std::array{-18., 19., 6.}, {8., 14., 5.}, {26., 22., 6.}})
                 c.oval(x, y, size, size).fill(ink::crust);
         }},
        {"fish",
         [](Canvas& c) {
             // The tail's point at 18 lies within the body, which reaches to 26 and is drawn over
             // it.
             c.path("M 18 0 L 44 -22 L 40 0 L 44 22 Z").fill(ink::sea).outline(ink::walnut, rim);
             c.path("M -44 2 C -28 -32 10 -28 26 0 C 10 28 -28 32 -44 2 Z")
                 .fill(ink::sky, ink::sea)
                 .outline(ink::walnut, rim);
             c.oval(-24, -4, 4, 4).fill(ink::cocoa);
             c.path("M -8 -12 Q 0 0 -8 12").outline(ink::walnut, 4);
         }},
    };
    return all;
}

const Part icons([](Pack& pack) {
    // Each entry yields one icon, so a new ingredient needs no further step to get its picture.
    for (const auto& [name, draw] : ingredients()) {
        Canvas icon(80, 80);
        drawWithin(icon, 40, 40, 80, draw);
        pack.add("/Icon_Resources/Rmtrl/" + name + ".png", icon);
    }
});

// What goes into ices lies in a bowl: full, half gone, and a last bit.
const Part inBowls([](Pack& pack) {
    // The number goes into the file name and is not a position in the list: 6 is left out, and
    // cream stays 7.
    const std::pair<int, const char*> inside[] = {{1, "flour"}, {2, "butter"}, {3, "salt"}, {4, "berries"},
                                                  {5, "eggs"},  {7, "cream"},  {8, "jam"},  {9, "chocolate"}};
    for (const auto& [material, name] : inside)
        for (int stage = 0; stage < 3; ++stage) {
            Canvas picture(60, 46);
            // Stage 0 shows three pieces, stage 1 two and stage 2 one. They stand at 18, 30 and
            // 42, the second one 8 higher, each scaled to about 26 of the picture's 60.
            for (int i = 0; i < 3 - stage; ++i)
                picture.placed(18 + i * 12, 27 - i % 2 * 8, 0.26, 0, [&] {
                    const auto own = ingredients().find(name);
                    // A name without a drawing here, such as flour, is taken from the common
                    // icons. It is drawn at 100, the measure of the ingredients, so that the same
                    // scale suits both.
                    if (own == ingredients().end())
                        drawIcon(picture, name, 0, 0, 100);
                    else
                        own->second(picture);
                });
            pack.add("/Icon_Resources/Farm_Stand/mtrl/dp_mtrl_" + std::to_string(material) + "_" +
                         std::to_string(stage) + ".png",
                     picture);
        }
});

}  // namespace

}  // namespace pack
