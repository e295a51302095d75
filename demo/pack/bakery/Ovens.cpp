// What bakes breads and cakes, and makes ices: the first of each kind, and those that follow it and are quicker.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>

#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "people/Figure.h"

namespace pack {

namespace {

// An oven at rest, and one that bakes.
template <void (*draw)(Canvas&, bool baking)>
struct Oven {
    // The drawing is a template argument, not a constructor argument, so both lambdas can call it
    // without capturing anything. Type 41301 gives Furniture41301 for the cold picture and
    // Furniture41301M for the baking one.
    Oven(int type, int height)
        : cold("/Furniture/Furniture" + std::to_string(type), 88, height, [](Canvas& c) { draw(c, false); }),
          baking("/Furniture/Furniture" + std::to_string(type) + "M", 88, height, [](Canvas& c) { draw(c, true); }) {}
    Picture cold, baking;
};

// --- Bread ovens: a body of bricks with a fire in it. What stands on top is each one's own.

void bricks(Canvas& c, Ink brick, Ink stone) {
    // The base of every bread oven here. It leaves a slab whose top is at 72, and whatever is to
    // stand on the oven starts from that height, so it has to be drawn after this.
    Cell cell(c);
    cell.shadow(0.04, 0.04, 0.94, 0.94);
    cell.block(0.04, 0.04, 0.92, 0.92, 0, 66, brick);
    for (int row = 0; row < 6; ++row) {
        for (int i = 0; i < 4; ++i) {
            // Odd rows are shifted by 5, as in a real wall. Even rows give -4, 7, 18, 29 and odd
            // rows 1, 12, 23, 34; the test below drops what would stick out at either end, so each
            // row keeps three bricks.
            const double x = i * 11 + row % 2 * 5 - 4;
            // Rows lie 10 apart, from 4 up to 54. The highest bricks end at 62, just under the
            // slab at 66.
            c.onFace(cell.at(0.96, 0.04, 4 + row * 10), -0.5, [&] {
                if (x >= 0 && x < 31) c.box(x + 2, -8, 8, 6, 1.5).fill(brick.light(0.22).clear(0.7));
            });
            c.onFace(cell.at(0.96, 0.96, 4 + row * 10), 0.5, [&] {
                if (x >= 0 && x < 31) c.box(x + 2, -8, 8, 6, 1.5).fill(brick.dark(0.08).clear(0.7));
            });
        }
    }
    // The mouth looks at the guests on the left, full of embers.
    c.onFace(cell.at(0.96, 0.04, 12), -0.5, [&] {
        // Three layers, from the back: a stone arch, a smaller opening that leaves its rim
        // visible, and the flame. They come after the bricks because they cover some of them.
        c.path("M 7 0 L 7 -20 C 7 -40 34 -40 34 -20 L 34 0 Z").fill(stone).outline(ink::walnut, 2);
        c.path("M 11 0 L 11 -19 C 11 -34 30 -34 30 -19 L 30 0 Z")
            .fill(Ink(0x5A2A20), Ink(0xE8702A))
            .outline(ink::walnut, 1.5);
        c.path("M 14 0 C 12 -10 18 -10 18 -17 C 23 -12 22 -9 24 -12 C 29 -6 28 -3 27 0 Z")
            .fill(ink::butter, ink::orange);
    });
    // The slab fills the whole cell while the body keeps 0.04 away from its border, so it juts out
    // on all sides. Drawn last, it covers the upper edge of the walls.
    cell.block(0, 0, 1, 1, 66, 72, stone);
}

void chimney(Canvas& c, Ink brick, Ink stone) {
    Cell cell(c);
    // Shaft and cap share the middle 0.31: 0.14 plus half of 0.34, and 0.1 plus half of 0.42.
    // Callers let smoke out at 0.31, 0.31 and height 108, which is 3 above the cap; move the
    // chimney and those calls must follow.
    cell.block(0.14, 0.14, 0.34, 0.34, 72, 100, brick);
    cell.block(0.1, 0.1, 0.42, 0.42, 100, 105, stone);
}

void smoke(Canvas& c, Spot from) {
    // Each puff is higher and larger than the one before. The first entry sets the element type
    // for the list, so the numbers must all be written as doubles.
    for (const auto& [x, y, size] : {std::array{0., 0., 7.}, {7., -11., 9.}, {-1., -24., 11.}})
        c.oval(from.x + x, from.y + y, size, size * 0.85).fill(Ink(0xFFFFFF, 0.85)).outline(ink::stone, 1.6);
}

void brickOven(Canvas& c, bool baking) {
    const Ink brick(0xD98468);
    bricks(c, brick, ink::stone);
    chimney(c, brick, ink::stone);
    if (baking) smoke(c, Cell(c).at(0.31, 0.31, 108));
}

// Every second tile has a heart. Nobody knows who painted them.
void tiledOven(Canvas& c, bool baking) {
    Cell cell(c);
    bricks(c, ink::mint, ink::milk);
    c.onFace(cell.at(0.96, 0.96, 4), 0.5, [&] {
        for (int i = 0; i < 12; ++i) {
            // Three columns and four rows, counted upwards: i = 7 is column 1, row 2, so x is 15
            // and y is -45. The division i / 3 has to stay a whole-number one, or the rows would
            // become a slope.
            const double x = 2 + i % 3 * 13, y = -15 - i / 3 * 15;
            c.box(x, y, 12, 13, 2).fill(ink::milk, ink::mint.light(0.6)).outline(ink::sea.clear(0.5), 1);
            // With three tiles to a row, an odd number, the odd i fall on alternate places in
            // neighbouring rows, and the hearts form a chequered pattern. With four columns they
            // would stand in straight lines.
            if (i % 2) c.heart(x + 6, y + 6.5, 7).fill(ink::sea);
        }
    });
    chimney(c, ink::mint, ink::milk);
    if (baking) smoke(c, cell.at(0.31, 0.31, 108));
}

// A dome that somebody polishes every evening.
void copperOven(Canvas& c, bool baking) {
    const Ink copper(0xD77A45);
    Cell cell(c);
    bricks(c, ink::stone, copper);
    const Spot top = cell.at(0.5, 0.5, 72);
    // From here on 0, 0 is the middle of the slab, and negative y goes up from it.
    c.placed(top.x, top.y, 1, 0, [&] {
        c.path("M -37 0 C -36 -46 36 -46 37 0 Q 0 21 -37 0 Z").fill(copper.light(0.5), copper).outline(ink::walnut, 2);
        c.path("M -26 -8 C -24 -26 -12 -30 -4 -31").outline(Ink(0xFFFFFF, 0.75), 4);
        c.path("M -37 0 Q 0 21 37 0").outline(copper.dark(0.4), 3);
        // The rivets follow the curved rim: y is 10 in the middle, about 8.1 at 14 and about 2.3
        // at 28. If the curve above changes, 0.0098 has to change with it.
        for (const double x : {-28., -14., 0., 14., 28.}) c.oval(x, 10 - x * x * 0.0098, 1.7, 1.7).fill(ink::butter);
        // The pipe reaches from -58 down to -30, a little below the top of the dome at about -34,
        // so that no gap shows between the two.
        c.box(-6, -58, 12, 28, 2).fill(copper.light(0.4), copper).outline(ink::walnut, 1.8);
        c.box(-9, -62, 18, 6, 2).fill(copper.light(0.2), copper.dark(0.1)).outline(ink::walnut, 1.8);
    });
    // There is no brick chimney here, so the smoke starts from the pipe: its cap ends at -62, and
    // 68 leaves some air.
    if (baking) smoke(c, {top.x, top.y - 68});
}

// It hums while it is cold, and sings while it bakes.
void singingOven(Canvas& c, bool baking) {
    Cell cell(c);
    const Ink brick = ink::plum.light(0.15);
    bricks(c, brick, ink::butter);
    // The same corner, height and slope as the mouth in bricks, so both use one set of
    // coordinates. Eyes at 12 and 29 and cheeks at 5 and 36 are all centred on 20.5, the middle of
    // the arch, which makes a face of it.
    c.onFace(cell.at(0.96, 0.04, 12), -0.5, [&] {
        for (const double x : {12., 29.}) {
            // Baking closes the eyes to two arcs, and a cold oven looks out of two ovals. The
            // cheeks stay in both.
            if (baking)
                c.path(x < 20 ? "M 9 -42 Q 12 -48 15 -42" : "M 26 -42 Q 29 -48 32 -42").outline(ink::cocoa, 2.2);
            else c.oval(x, -44, 2.2, 3.2).fill(ink::cocoa);
            c.oval(x < 20 ? 5 : 36, -33, 3.4, 2.4).fill(ink::rose);
        }
    });
    chimney(c, brick, ink::butter);
    const Spot out = cell.at(0.31, 0.31, 108);
    const Ink colours[] = {ink::tomato, ink::sea, ink::honey};
    // Having baking in the condition skips the loop altogether when the oven is cold. Notes climb
    // 17 at a time, grow by 0.12 and lean to alternate sides: the second, i = 1, is 21 above the
    // starting point, 1.12 in size, and turned by 10 instead of -10.
    for (int i = 0; baking && i < 3; ++i)
        c.placed(out.x + std::array{-4., 12., 0.}[i], out.y - 4 - i * 17, 1 + i * 0.12, i % 2 ? 10 : -10, [&] {
            c.path("M 4 0 L 4 -14 L 10 -10").outline(ink::cocoa, 4.4).outline(colours[i], 2);
            c.oval(0.6, 0.6, 4.4, 3.4).fill(colours[i]).outline(ink::cocoa, 1.4);
        });
}

// The sun behind its roof is up before the baker.
void sunriseOven(Canvas& c, bool baking) {
    // The sun has to be drawn before bricks, which then hides its lower part. While baking it
    // stands 10 higher, has longer rays and opens its eyes; this oven shows no smoke, so these are
    // the signs that it is at work.
    const Spot sun = Cell(c).at(0.3, 0.3, baking ? 106 : 96);
    c.placed(sun.x, sun.y, 1, 0, [&] {
        c.star(0, 0, baking ? 43 : 37, 14, 0.74).fill(ink::butter, ink::honey).outline(ink::walnut, 1.8);
        c.oval(0, 0, 24, 24).fill(ink::cream, ink::butter).outline(ink::orange, 1.8);
        for (const double x : {-8., 8.}) {
            if (baking) c.oval(x, -4, 2, 3).fill(ink::cocoa);
            else c.shape({{x - 3, -3}, {x + 3, -3}}).outline(ink::cocoa, 2);
            c.oval(x * 1.7, 4, 3.6, 2.4).fill(ink::rose);
        }
        c.path("M -5 4 Q 0 10 5 4").outline(ink::cocoa, 2);
    });
    bricks(c, ink::orange.light(0.25), ink::butter);
    c.onFace(Cell(c).at(0.96, 0.96, 4), 0.5, [&] {
        // Three painted bands, 17 apart, with their lower edges at -9, -26 and -43. The array has
        // exactly one ink for each turn of the loop.
        for (int i = 0; i < 3; ++i)
            c.box(3, -16 - i * 17, 34, 7, 3).fill(std::array{ink::tomato, ink::rose, ink::cream}[i]);
    });
}

// Passing the function as a template argument gives each oven a type of its own. All five share
// the height 216, which has to leave room for smoke and notes above the chimney.
const Oven<brickOven> first(12003, 216);
const Oven<tiledOven> tiled(41301, 216);
const Oven<copperOven> copper(41302, 216);
const Oven<singingOven> singing(41303, 216);
const Oven<sunriseOven> sunrise(41304, 216);

// --- Cake ovens: tall, with a window behind which something rises

void cabinet(Canvas& c, bool baking, Ink ink, Ink rim) {
    // The shared body of all cake ovens. Its rim ends at 83, and bowl, doily and teapot are placed
    // from that height, so this has to be called before them.
    Cell cell(c);
    cell.shadow(0.06, 0.06, 0.9, 0.9);
    cell.block(0.08, 0.08, 0.84, 0.84, 0, 78, ink);
    cell.block(0.04, 0.04, 0.92, 0.92, 78, 83, rim);
    // The body ends at 0.08 + 0.84 = 0.92, so the face starts right on its edge. Change the block
    // and this corner has to change too, as do the 0.92 corners the decorated ovens use.
    c.onFace(cell.at(0.92, 0.08, 10), -0.5, [&] {
        c.box(5, -46, 27, 38, 5).fill(rim).outline(ink::walnut, 1.8);
        // Only the pane and the cake behind it tell the two states apart here. Knobs and frame are
        // the same in both.
        c.box(9, -40, 19, 26, 3).fill(baking ? ink::butter : ink::slate, baking ? ink::orange : ink::line);
        c.outline(ink::walnut, 1.4);
        if (baking) c.path("M 12 -17 C 10 -32 27 -32 25 -17 Z").fill(ink::cream, ink::crust).outline(ink::walnut, 1.4);
        for (const double x : {9., 18.5, 28.}) c.oval(x, -55, 2.6, 2.6).fill(ink::butter).outline(ink::walnut, 1.1);
    });
}

// Needs the cabinet to be there already, as it stands on the rim at 83. The star belongs to the
// bowl's own signs of baking; a caller with different ones passes false.
void mixingBowl(Canvas& c, Ink ink, bool baking) {
    const Spot bowl = Cell(c).at(0.5, 0.5, 83);
    c.placed(bowl.x, bowl.y, 1, 0, [&] {
        c.path("M -16 -9 Q -12 7 0 7 Q 12 7 16 -9 Z").fill(ink).outline(ink::walnut, 1.7);
        c.oval(0, -9, 16, 5.6).fill(ink::cream).outline(ink::walnut, 1.7);
        c.shape({{4, -10}, {13, -28}}).outline(ink::walnut, 4.6).outline(ink::wood, 2.2);
    });
    if (baking) c.star(bowl.x + 24, bowl.y - 26, 7, 4, 0.3).fill(ink::butter).outline(ink::honey, 1);
}

void cakeOven(Canvas& c, bool baking) {
    cabinet(c, baking, ink::rose, ink::milk);
    mixingBowl(c, ink::mint, baking);
}

void lilacOven(Canvas& c, bool baking) {
    Cell cell(c);
    cabinet(c, baking, ink::plum.light(0.35), ink::milk);
    c.onFace(cell.at(0.92, 0.92, 8), 0.5, [&] {
        for (const Spot& at : {Spot{11, -14}, Spot{27, -24}, Spot{12, -38}, Spot{28, -48}, Spot{12, -60}}) {
            // Five turns of 72 make a full circle. The origin is moved to the flower's middle
            // first, so every petal is the same oval turned about that point, and the honey dot
            // afterwards covers where they meet.
            for (int petal = 0; petal < 5; ++petal)
                c.placed(at.x, at.y, 1, petal * 72, [&] { c.oval(0, -3.4, 2.3, 3).fill(ink::milk); });
            c.oval(at.x, at.y, 1.9, 1.9).fill(ink::honey);
        }
    });
    mixingBowl(c, ink::butter, baking);
}

// With a doily, and a pot of tea that is never cold.
void grandmothersOven(Canvas& c, bool baking) {
    Cell cell(c);
    cabinet(c, baking, ink::cream.towards(ink::butter, 0.35), ink::rose.light(0.3));
    c.onFace(cell.at(0.92, 0.92, 8), 0.5, [&] {
        for (const Spot& at : {Spot{10, -14}, Spot{27, -26}, Spot{11, -42}, Spot{27, -56}}) {
            // Both leaves come before the rose, which covers their inner ends.
            c.oval(at.x - 6, at.y + 3, 4, 2).fill(ink::leaf);
            c.oval(at.x + 6, at.y + 2, 4, 2).fill(ink::leaf);
            c.oval(at.x, at.y, 5, 5).fill(ink::rose, ink::tomato.light(0.1)).outline(ink::walnut.clear(0.6), 1);
            c.oval(at.x - 0.6, at.y - 0.8, 2, 1.8).outline(ink::cream, 1.1);
        }
    });
    // Half a unit above the rim at 83, so the doily lies on top of it. The teapot goes at 85, over
    // the doily, and takes the place of the mixing bowl.
    cell.flat(83.5, [&] {
        c.star(50, 50, 44, 16, 0.84).fill(ink::white).outline(ink::stone, 1.6);
        c.oval(50, 50, 30, 30).outline(ink::rose, 2);
    });
    const Spot pot = cell.at(0.5, 0.5, 85);
    c.placed(pot.x, pot.y, 1, 0, [&] {
        // Handle and spout are drawn before the belly of the pot, which hides the ends where they
        // join it.
        c.path("M 13 -16 C 26 -22 25 0 13 -4").outline(ink::walnut, 5).outline(ink::sky, 2.4);
        c.path("M -12 -6 L -25 -17 L -20 -20 L -11 -14 Z").fill(ink::sky).outline(ink::walnut, 1.6);
        c.oval(0, -10, 15, 12).fill(ink::sky.light(0.5), ink::sky).outline(ink::walnut, 1.8);
        c.oval(0, -21, 8, 3).fill(ink::milk).outline(ink::walnut, 1.5);
        c.oval(0, -25, 2.6, 2.6).fill(ink::tomato).outline(ink::walnut, 1.2);
        c.heart(0, -9, 9).fill(ink::tomato);
        if (baking) c.path("M -24 -24 Q -29 -30 -24 -36 Q -19 -42 -24 -48").outline(Ink(0xFFFFFF, 0.9), 3.4);
    });
}

void moonlightOven(Canvas& c, bool baking) {
    Cell cell(c);
    const Ink night = ink::sea.towards(ink::plum, 0.45).dark(0.4);
    cabinet(c, baking, night, ink::butter);
    c.onFace(cell.at(0.92, 0.92, 8), 0.5, [&] {
        c.path("M 23 -60 C 8 -60 6 -38 22 -36 C 13 -42 14 -54 23 -60 Z").fill(ink::cream, ink::butter);
        for (const auto& [x, y, size] :
             {std::array{29., -48., 3.4}, {9., -24., 3.}, {24., -17., 4.}, {31., -30., 2.2}, {12., -8., 2.4}})
            c.star(x, y, size).fill(ink::butter);
    });
    // Always false, because this oven has three stars of its own below instead of the bowl's
    // single one.
    mixingBowl(c, ink::plum.light(0.2), false);
    // These stars are placed on the picture itself, not on a face or the bowl, so they do not
    // follow if the oven is moved.
    for (const auto& [x, y, size] : {std::array{12., 52., 7.}, {74., 44., 9.}, {60., 24., 6.}})
        if (baking) c.star(x, y, size, 4, 0.3).fill(ink::butter).outline(ink::honey, 1);
}

const Oven<cakeOven> firstForCakes(41501, 170);
const Oven<lilacOven> lilac(41502, 170);
const Oven<grandmothersOven> grandmothers(41503, 170);
const Oven<moonlightOven> moonlight(41504, 170);

// --- Ice machines have three cells: the churn, from which the ice comes, and the bowls of what goes in

enum Part3 { bowlOfSugar, bowlOfFruit, churn };

template <void (*draw)(Canvas&, int part)>
struct Machine {
    // Takes three numbers in a row, in the order of the enum: 41701 is the sugar, 41702 the fruit,
    // 41703 the churn. First numbers must therefore lie at least three apart.
    explicit Machine(int type)
        : parts{{name(type), 88, 130, [](Canvas& c) { draw(c, bowlOfSugar); }},
                {name(type + 1), 88, 130, [](Canvas& c) { draw(c, bowlOfFruit); }},
                {name(type + 2), 88, 130, [](Canvas& c) { draw(c, churn); }}} {}
    // Static, since it is called while parts is still being built and needs nothing from the
    // object.
    static std::string name(int type) { return "/Furniture/Furniture" + std::to_string(type); }
    Picture parts[3];
};

// The table below, with its bowl; returns the middle of what stands on it.
Spot machineTable(Canvas& c, int part, Ink ink, Ink top) {
    Cell cell(c);
    // The sugar cell is cut short at its start and the churn cell at its end, while the fruit cell
    // between them runs from 0 to 1. This way the three tables meet without a seam.
    const double from = part == bowlOfSugar ? 0.08 : 0, along = part == bowlOfFruit ? 1 : 0.92;
    cell.shadow(from, 0.1, along, 0.84);
    cell.block(from, 0.1, along, 0.8, 0, 32, ink);
    cell.block(from, 0.06, along, 0.88, 32, 37, top);
    const Spot middle = cell.at(0.5, 0.42, 37);
    // A churn gets no bowl. The caller draws its own machine there, at the spot returned, and
    // stops early for the other two parts.
    if (part != churn)
        c.placed(middle.x, middle.y, 1, 0, [&] {
            c.path("M -15 -6 Q -11 8 0 8 Q 11 8 15 -6 Z")
                .fill(part == bowlOfFruit ? ink::rose : ink::butter)
                .outline(ink::walnut, 1.7);
            c.oval(0, -6, 15, 5.4).fill(ink::milk).outline(ink::walnut, 1.7);
        });
    return middle;
}

void iceMachine(Canvas& c, int part) {
    const Spot top = machineTable(c, part, ink::sky, ink::milk);
    if (part != churn) return;
    c.box(top.x - 15, top.y - 40, 30, 42, 8).fill(ink::milk, ink::sky).outline(ink::walnut, 1.8);
    c.star(top.x, top.y - 20, 9, 6, 0.35).fill(ink::sea);
    c.oval(top.x, top.y - 40, 15, 5.6).fill(ink::milk).outline(ink::walnut, 1.8);
}

// He turns the handle himself, and lets nobody else.
void penguinMachine(Canvas& c, int part) {
    const Spot top = machineTable(c, part, ink::slate.light(0.1), ink::milk);
    if (part != churn) return;
    c.placed(top.x, top.y, 1, 0, [&] {
        // One side is drawn and mirrored by the sign: feet at -8 and 8, wings at -18 and 18 turned
        // by 24 and -24. They come before the body, so it hides their inner ends.
        for (const double side : {-1., 1.}) {
            c.oval(side * 8, 3, 7, 3.4).fill(ink::orange).outline(ink::walnut, 1.6);
            c.placed(side * 18, -20, 1, side * -24,
                     [&] { c.oval(0, 0, 5, 13).fill(ink::slate.dark(0.2)).outline(ink::cocoa, 1.6); });
        }
        c.path("M -19 -4 C -25 -62 25 -62 19 -4 Q 0 8 -19 -4 Z")
            .fill(ink::slate, ink::slate.dark(0.3))
            .outline(ink::cocoa, 1.8);
        c.path("M -13 -4 C -15 -30 -12 -42 -6 -42 Q 0 -42 0 -37 Q 0 -42 6 -42 C 12 -42 15 -30 13 -4 Q 0 4 -13 -4 Z")
            .fill(ink::white, ink::cream);
        for (const double x : {-5.5, 5.5}) {
            c.oval(x, -34, 1.8, 2.5).fill(ink::cocoa);
            c.oval(x * 1.7, -28, 2.8, 1.9).fill(ink::rose);
        }
        c.shape({{-4, -30}, {4, -30}, {0, -25}}).fill(ink::orange).outline(ink::walnut, 1.2);
        c.box(-15, -23, 30, 6, 3).fill(ink::tomato).outline(ink::walnut, 1.4);
        // The hanging end comes after the band, so that it lies over the scarf and not under it.
        c.box(5, -21, 6, 14, 3).fill(ink::tomato.light(0.1), ink::tomato).outline(ink::walnut, 1.4);
    });
}

void northPoleMachine(Canvas& c, int part) {
    Cell cell(c);
    const Spot top = machineTable(c, part, ink::sea.light(0.35), ink::white);
    c.onFace(cell.at(part == bowlOfSugar ? 1 : 0.92, 0.9, 32), 0.5, [&] {
        for (int i = 0; i < 5; ++i) c.box(i * 8, -3, 8, i % 2 ? 12 : 7, 4).fill(ink::white);
    });
    if (part != churn) return;
    c.placed(top.x, top.y, 1, 0, [&] {
        c.path("M -24 2 C -20 -14 20 -14 24 2 Q 0 12 -24 2 Z")
            .fill(ink::white, ink::sky.light(0.5))
            .outline(ink::walnut, 1.7);
        c.box(-5, -50, 10, 46, 4).fill(ink::white);
        // Each stripe rises by 6 from left to right and sits 13 above the last. For i = 1 its
        // upper edge goes from -25 to -31.
        for (int i = 0; i < 3; ++i)
            c.shape({{-5, -12 - i * 13.}, {5, -18 - i * 13.}, {5, -12 - i * 13.}, {-5, -6 - i * 13.}})
                .fill(ink::tomato);
        // The same box as before, now outline only: the stripes reach right to the pole's sides
        // and would cover an outline drawn earlier.
        c.box(-5, -50, 10, 46, 4).outline(ink::walnut, 1.7);
        c.oval(0, -54, 8, 8).fill(ink::butter, ink::honey).outline(ink::walnut, 1.7);
        c.shape({{6, -44}, {30, -39}, {6, -32}}).fill(ink::sea).outline(ink::walnut, 1.5);
        c.star(13, -38.6, 4.4, 6, 0.4).fill(ink::white);
    });
}

const Machine<iceMachine> firstForIces(41701);
const Machine<penguinMachine> penguin(41711);
const Machine<northPoleMachine> northPole(41721);

// --- Whoever works kneads, and an oven smokes before him: one sees from afar which of them are busy.

const Held puff(smokePuff, 1, 28, 24, [](Canvas& c, int) {
    // Centred in the 28 by 24 picture. Radii of 12 and 10 leave 2 on every side, enough for the
    // outer half of the outline.
    c.oval(14, 12, 12, 10).fill(ink::white, ink::stone.light(0.4)).outline(ink::stone.dark(0.35), 2);
});

struct AtWork {
    // Registers one movement for each view, at firstAction + view. The lambda copies view and
    // smokes, so it does not depend on the loop's variables. The two objects below start ten
    // apart, so more than ten views would make their actions collide.
    AtWork(int firstAction, bool smokes) {
        for (int view = 0; view < views; ++view)
            Movement(firstAction + view, firstAction + view, 36, [=](double time) { return show(view, time, smokes); });
    }
    static Layers show(int view, double time, bool smokes) {
        constexpr int kNearArm = 24, kPuffs = 3;
        // Two full swings while time goes from 0 to 1: push is 1 at 0.125, -1 at 0.375, and 0 at
        // both ends, so the movement repeats without a jump.
        const double push = std::sin(4 * M_PI * time);
        Layers layers = pose(view, 0, 2 + 2 * push);
        // The arms work against each other around 45: with push at 1 one is turned to 61 and the
        // other to 29.
        for (Layer& layer : layers)
            if (layer.kind == armKind || layer.kind == kNearArm)
                layer.turned = 45 + (layer.kind == armKind ? 16 : -16) * push;
        for (int i = 0; smokes && i < kPuffs; ++i) {
            // The puffs share one path, a third of it apart: at time 0.5 they are at 0.5, 0.83 and
            // 0.17. Without the double, i / kPuffs would be 0 for all three and they would lie on
            // top of each other.
            const double way = std::fmod(time + double(i) / kPuffs, 1), size = 0.6 + 0.6 * way;
            // Going along its way a puff moves from 28 to -18, swaying as it goes. The last value
            // is 0 at both ends and held at 100 between a sixth and five sixths, so its leap back
            // to the start is not seen.
            layers.push_back({smokePuff, 0, 0, 8 + 6 * std::sin(5 * way), 28 - 46 * way, size, size,
                              100 * std::min(1., 2 * std::sin(M_PI * way))});
        }
        return layers;
    }
};
const AtWork kneads(3430, false), bakes(3440, true);

}  // namespace

}  // namespace pack
