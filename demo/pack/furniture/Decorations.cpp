// What makes a shop one's own: ten things for a single cell, each in five colours.
#include <array>
#include <string>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// The pictures of a thing: three colours from `first` on, and two for those who stay longer.
template <void (*draw)(Canvas&, Ink)>
struct Five {
    // The numbers run in two rows: first, first + 1 and first + 2, then later and later + 1. With
    // 40201 and 40231 the tulips become 40201 in tomato, 40202 in mint, 40203 in sea, 40231 in
    // plum and 40232 in honey. The lambdas need no capture, because the drawing function is a
    // template argument.
    Five(int first, int later, int height)
        : red(name(first), 88, height, [](Canvas& c) { draw(c, ink::tomato); }),
          green(name(first + 1), 88, height, [](Canvas& c) { draw(c, ink::mint.dark(0.06)); }),
          blue(name(first + 2), 88, height, [](Canvas& c) { draw(c, ink::sea.light(0.2)); }),
          plum(name(later), 88, height, [](Canvas& c) { draw(c, ink::plum.light(0.12)); }),
          honey(name(later + 1), 88, height, [](Canvas& c) { draw(c, ink::honey); }) {}
    // Icons.cpp knows a piece by this form, the word and then only digits, R or S. A name that
    // strays from it gets no icon.
    static std::string name(int type) { return "/Furniture/Furniture" + std::to_string(type); }
    Picture red, green, blue, plum, honey;
};

void tulips(Canvas& c, Ink ink) {
    Cell cell(c);
    cell.shadow(0.28, 0.28, 0.46, 0.46);
    const Spot foot = cell.at(0.5, 0.5);
    const Ink petals = ink.g > ink.r && ink.g > ink.b ? ink.light(0.65) : ink;  // no flower is as green as its leaves
    // Each pair is the place of a blossom, counted from the foot. The stem starts at 0.3 of x, so
    // that all stems draw together in the neck, and the blossom turns by x: the first stem runs
    // from -4.5 to -15 and its blossom leans by -15.
    for (const auto& [x, y] : {Spot{-15, -62}, Spot{0, -74}, Spot{15, -62}, Spot{-6, -52}, Spot{8, -50}}) {
        c.shape({{foot.x + x * 0.3, foot.y - 24}, {foot.x + x, foot.y + y}}).outline(ink::forest, 3);
        c.placed(foot.x + x, foot.y + y, 1, x, [&] {
            c.path("M -7 -8 L -3.5 -3 L 0 -9 L 3.5 -3 L 7 -8 C 9 5 4 9 0 9 C -4 9 -9 5 -7 -8 Z");
            c.fill(petals.light(0.3), petals).outline(ink::line, 1.6);
        });
    }
    // The vase comes last. Its neck reaches 34 above the foot and the stems begin at 24, so it
    // hides their lower ends.
    c.placed(foot.x, foot.y, 1, 0, [&] {
        c.path("M -8 -34 C -8 -26 -19 -22 -16 -8 Q -14 4 0 4 Q 14 4 16 -8 C 19 -22 8 -26 8 -34 Z");
        c.fill(ink::milk, ink::sky.light(0.4)).outline(ink::line, 2);
        c.path("M -16.5 -13 Q 0 -6 16.5 -13").outline(ink, 2.6);
    });
}

void menuBoard(Canvas& c, Ink ink) {
    Cell cell(c);
    cell.shadow(0.3, 0.12, 0.4, 0.76);
    cell.block(0.36, 0.14, 0.08, 0.08, 0, 66, ink::oak);
    cell.block(0.36, 0.78, 0.08, 0.08, 0, 66, ink::oak);
    cell.block(0.4, 0.1, 0.08, 0.8, 12, 74, ink);
    // The writing lies on the board's own face: 0.4 + 0.08 gives 0.48, and 0.1 and 12 repeat its
    // edge and foot. Whoever moves the board must move this too.
    c.onFace(cell.at(0.48, 0.1, 12), -0.5, [&] {
        c.box(3, -58, 29, 54, 3).fill(ink::cocoa.light(0.15)).outline(ink::line, 1.4);
        for (const double y : {-45., -35., -25.}) c.box(8, y, y < -40 ? 19 : 13, 2.4, 1).fill(ink::cream);
        c.oval(17.5, -13, 7, 4.6).fill(ink::butter, ink::crust);
    });
}

void flourSacks(Canvas& c, Ink ink) {
    Cell cell(c);
    cell.shadow(0.14, 0.14, 0.74, 0.74);
    // Farthest first, as a + b grows from 0.6 over 1.02 to 1.14, so that nearer sacks cover those
    // behind. Only the first entry names its type, and its numbers must all be doubles, hence the
    // point in 1.
    for (const auto& [a, b, size] : {std::array{0.3, 0.3, 1.}, {0.3, 0.72, 0.9}, {0.72, 0.42, 1.}}) {
        const Spot foot = cell.at(a, b);
        c.placed(foot.x, foot.y, size, 0, [&] {
            c.path("M -13 -33 C -20 -20 -20 0 -15 5 Q 0 11 15 5 C 20 0 20 -20 13 -33 Z").fill(ink::milk, ink::stone);
            c.outline(ink::line, 2);
            c.path("M -16 -42 Q 0 -37 16 -42 L 12 -31 Q 0 -27 -12 -31 Z").fill(ink::milk).outline(ink::line, 2);
            c.path("M -12 -31 Q 0 -27 12 -31").outline(ink, 3.4);
            c.heart(0, -10, 14).fill(ink);
        });
    }
}

void breadBarrel(Canvas& c, Ink ink) {
    Cell cell(c);
    cell.shadow(0.2, 0.2, 0.62, 0.62);
    const Spot foot = cell.at(0.5, 0.5);
    // The loaves fan out by -17.6, 0 and 17.6. The middle one ends 52 - 24 = 28 above the foot,
    // below the rim at 40, and the barrel is drawn afterwards, so they seem to stand in it.
    for (const double x : {-11., 0., 11.})
        c.placed(foot.x + x, foot.y - 52, 1, x * 1.6, [&] {
            c.box(-5, -28, 10, 52, 5).fill(ink::butter, ink::crust).outline(ink::line, 1.8);
            for (const double y : {-19., -10., -1.}) c.shape({{-2.5, y + 2}, {2.5, y - 2}}).outline(ink::cream, 2);
        });
    c.placed(foot.x, foot.y, 1, 0, [&] {
        c.path("M -20 -40 C -26 -24 -26 -10 -20 2 Q 0 12 20 2 C 26 -10 26 -24 20 -40 Q 0 -30 -20 -40 Z");
        c.fill(ink::wood.light(0.2), ink::oak).outline(ink::line, 2);
        c.path("M -9 -36 Q -13 -16 -9 5 M 9 -36 Q 13 -16 9 5").outline(ink::line.clear(0.35), 1.6);
        // Two strokes along one path make a hoop with an edge: 6 wide in the dark ink, then 3.6 in
        // the colour, which leaves 1.2 on each side.
        c.path("M -23 -27 Q 0 -17 23 -27").outline(ink::line, 6).outline(ink, 3.6);
        c.path("M -23 -8 Q 0 2 23 -8").outline(ink::line, 6).outline(ink, 3.6);
    });
}

void cakeDome(Canvas& c, Ink ink) {
    Cell cell(c);
    cell.shadow(0.16, 0.16, 0.7, 0.7);
    cell.block(0.42, 0.42, 0.16, 0.16, 0, 34, ink::oak);
    cell.block(0.12, 0.12, 0.76, 0.76, 34, 39, ink);
    const Spot plate = cell.at(0.5, 0.5, 39);
    c.oval(plate.x, plate.y, 21, 9).fill(ink::milk).outline(ink::line, 1.6);
    c.box(plate.x - 13, plate.y - 15, 26, 15, 4).fill(ink::butter.light(0.3), ink::honey).outline(ink::line, 1.8);
    c.oval(plate.x, plate.y - 15, 13, 5).fill(ink::rose.light(0.3)).outline(ink::line, 1.6);
    c.oval(plate.x, plate.y - 20, 3.6, 3.6).fill(ink::tomato).outline(ink::line, 1.2);
    // The glass is see-through and must follow the cake. Its control points lie at -44, but the
    // curve rises to only three quarters of that, 33, so the knob at -36 with a radius of 3.4 just
    // sits on it.
    c.placed(plate.x, plate.y, 1, 0, [&] {
        c.path("M -18 0 C -20 -44 20 -44 18 0 Q 0 8 -18 0 Z")
            .fill(Ink(0xFFFFFF, 0.25))
            .outline(ink::sea.clear(0.7), 1.8);
        c.path("M -11 -10 Q -11 -24 -4 -29").outline(Ink(0xFFFFFF, 0.85), 2.6);
        c.oval(0, -36, 3.4, 3.4).fill(ink).outline(ink::line, 1.4);
    });
}

void cookbooks(Canvas& c, Ink ink) {
    Cell cell(c);
    cell.shadow(0.1, 0.04, 0.5, 0.92);
    cell.block(0.1, 0.04, 0.4, 0.92, 0, 92, ink::wood);
    const Ink spines[] = {ink, ink::butter, ink::cream, ink.dark(0.2), ink::rose, ink::honey};
    c.onFace(cell.at(0.5, 0.04), -0.5, [&] {
        for (int shelf = 0; shelf < 3; ++shelf) {
            const double low = -6 - shelf * 28.;
            c.box(3, low - 25, 34, 25, 2).fill(ink::walnut.dark(0.15));
            for (int book = 0; book < 5; ++book) {
                // Heights stay between 17 and 22, under the 25 of a shelf: shelf 0 gets 17 to 21
                // in order, shelf 1 gets 20, 21, 22, 17, 18. The colours begin two spines further
                // on each shelf, and the 6 there is the length of spines.
                const double high = 17 + (book * 7 + shelf * 3) % 6;
                c.box(4.5 + book * 6.2, low - high, 5.6, high, 1).fill(spines[(book + shelf * 2) % 6]);
                c.outline(ink::line, 0.9);
            }
        }
    });
}

void tallClock(Canvas& c, Ink ink) {
    Cell cell(c);
    cell.shadow(0.26, 0.26, 0.5, 0.5);
    // Each block starts where the one below ends, at 12 and at 78. The two faces further down
    // repeat these heights and the front edges, 0.32 + 0.36 = 0.68 and 0.24 + 0.52 = 0.76, so
    // change them together.
    cell.block(0.26, 0.26, 0.48, 0.48, 0, 12, ink::oak);
    cell.block(0.32, 0.32, 0.36, 0.36, 12, 78, ink);
    cell.block(0.24, 0.24, 0.52, 0.52, 78, 112, ink::oak);
    c.onFace(cell.at(0.68, 0.32, 12), -0.5, [&] {
        c.box(4, -56, 8, 44, 3).fill(ink::cream).outline(ink::line, 1.2);
        c.shape({{8, -55}, {8, -26}}).outline(ink::line, 1.4);
        c.oval(8, -24, 3.4, 3.4).fill(ink::honey).outline(ink::line, 1);
    });
    c.onFace(cell.at(0.76, 0.24, 78), -0.5, [&] {
        c.oval(11.5, -17, 9, 12).fill(ink::milk).outline(ink::line, 1.6);
        c.path("M 11.5 -25 L 11.5 -17 L 16 -14").outline(ink::cocoa, 1.8);
    });
}

void armchair(Canvas& c, Ink ink) {
    Cell cell(c);
    cell.shadow(0.08, 0.08, 0.84, 0.84);
    // Back, far arm, seat, near arm: from behind to the front, since later blocks cover earlier
    // ones.
    cell.block(0.08, 0.08, 0.2, 0.84, 4, 58, ink);
    cell.block(0.28, 0.1, 0.6, 0.16, 4, 34, ink.dark(0.06));
    cell.block(0.28, 0.26, 0.56, 0.5, 4, 22, ink.light(0.35));
    cell.block(0.28, 0.76, 0.6, 0.16, 4, 34, ink);
}

void roundRug(Canvas& c, Ink ink) {
    Cell cell(c);
    cell.flat(0, [&] {
        c.oval(50, 50, 46, 46).fill(ink.light(0.15)).outline(ink::line, 2.5);
        c.oval(50, 50, 35, 35).fill(ink::cream);
        c.oval(50, 50, 25, 25).fill(ink.light(0.45));
        c.star(50, 50, 18, 8, 0.6).fill(ink::milk);
    });
}

void catOnCushion(Canvas& c, Ink ink) {
    Cell cell(c);
    cell.shadow(0.14, 0.14, 0.74, 0.74);
    const Spot foot = cell.at(0.5, 0.5);
    c.placed(foot.x, foot.y, 1, 0, [&] {
        c.oval(0, 0, 30, 14).fill(ink.light(0.3), ink).outline(ink::line, 2);
        c.oval(0, -4, 24, 9).fill(ink.light(0.5));
        c.path("M -21 -6 C -22 -28 14 -32 21 -10 C 23 -1 8 2 -4 2 C -14 2 -20 0 -21 -6 Z");
        c.fill(ink::honey.light(0.4), ink::crust.light(0.15)).outline(ink::line, 2);
        c.path("M 21 -9 C 28 2 8 7 -4 3").outline(ink::line, 7).outline(ink::crust.light(0.15), 3.6);
        c.path("M -22 -19 L -21 -29 L -14 -23 L -8 -23 L -2 -29 L -1 -18 C -1 -8 -22 -8 -22 -19 Z");
        c.fill(ink::honey.light(0.4), ink::crust.light(0.2)).outline(ink::line, 2);
        c.path("M -18 -17 Q -16 -15 -14 -17 M -9 -17 Q -7 -15 -5 -17").outline(ink::cocoa, 1.5);
        c.oval(-11.5, -14, 1.5, 1.1).fill(ink::tomato);
    });
}

// Each kind takes three numbers in the first row and two in the second, and none is left between:
// the first row ends at 40230, right before 40231, and the second at 40250, right before the
// showpieces.
const Five<tulips> vases(40201, 40231, 124);
const Five<menuBoard> boards(40204, 40233, 124);
const Five<flourSacks> sacks(40207, 40235, 104);
const Five<breadBarrel> barrels(40210, 40237, 124);
const Five<cakeDome> domes(40213, 40239, 124);
const Five<cookbooks> shelves(40216, 40241, 140);
const Five<tallClock> clocks(40219, 40243, 160);
const Five<armchair> armchairs(40222, 40245, 108);
const Five<roundRug> rugs(40225, 40247, 48);
const Five<catOnCushion> cats(40228, 40249, 84);

}  // namespace

}  // namespace pack
