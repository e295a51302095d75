// What the guests of a dungeon leave behind.
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// Draws nine small pictures of 80 by 80, each of which hands its path, its size and a drawing
// function to Picture when the program's static objects are set up. A drawing lays shapes over one
// another from back to front, so the order of its lines decides what covers what. A shape stays
// current until the next one begins, and the fill and outlines that follow apply to it. The
// drawings share nothing but the inks, so one can be changed without touching the others.
const Picture lid("/Icon_Resources/Rmtrl/find_65", 80, 80, [](Canvas& c) {
    c.oval(40, 42, 33, 32).fill(ink::stone, ink::slate).outline(ink::walnut, 5);
    c.oval(40, 39, 27, 26).fill(ink::rose, ink::tomato).outline(ink::tomato.dark(0.4), 3);
    c.oval(31, 35, 4, 5.5).fill(ink::cocoa);
    // This eye is shut: the curve's control point lies 5 above its ends, which lifts the middle of
    // the line by 2.5, from 36 to 33.5.
    c.path("M 44 36 Q 49 31 54 36").outline(ink::cocoa, 4);
    c.path("M 31 47 Q 41 56 51 47").outline(ink::cocoa, 4);
});

const Picture coal("/Icon_Resources/Rmtrl/find_68", 80, 80, [](Canvas& c) {
    c.oval(40, 42, 38, 36).glow(ink::orange.clear(0.7), ink::butter.clear(0));
    c.path("M 16 48 L 22 26 L 42 16 L 62 28 L 66 50 L 50 64 L 26 62 Z")
        .fill(ink::slate.dark(0.3), ink::cocoa)
        .outline(ink::cocoa, 4);
    // One crack is stroked twice, 5 wide and then 2 wide, which leaves a rim of 1.5 of orange on
    // either side of the bright core.
    c.path("M 26 34 L 38 42 L 34 56 M 38 42 L 54 36 M 54 36 L 58 48").outline(ink::orange, 5).outline(ink::butter, 2);
});

const Picture bark("/Icon_Resources/Rmtrl/find_60", 80, 80, [](Canvas& c) {
    c.path("M 24 10 L 54 6 L 62 30 L 58 72 L 26 74 L 18 40 Z").fill(ink::oak, ink::walnut).outline(ink::cocoa, 4.5);
    c.path("M 32 16 L 30 34 M 50 14 L 52 28 M 28 62 L 34 68 M 52 58 L 50 68").outline(ink::cocoa, 3);
    c.oval(40, 46, 7, 9).fill(ink::cocoa);
});

const Picture splinter("/Icon_Resources/Rmtrl/find_62", 80, 80, [](Canvas& c) {
    c.path("M 10 66 L 22 44 L 66 8 L 58 34 L 26 66 Z")
        .fill(ink::butter.light(0.4), ink::wood)
        .outline(ink::walnut, 4.5);
    c.path("M 24 56 L 54 24 M 20 62 L 34 50").outline(ink::oak, 3);
});

const Picture crown("/Icon_Resources/Rmtrl/find_63", 80, 80, [](Canvas& c) {
    c.path("M 10 24 L 26 40 L 40 14 L 54 40 L 70 24 L 64 66 L 16 66 Z")
        .fill(ink::honey.dark(0.35), ink::cocoa)
        .outline(ink::cocoa, 4.5);
    for (const double x : {27., 40., 53.}) c.oval(x, 55, 4, 4).fill(ink::orange);
});

const Picture pebble("/Icon_Resources/Rmtrl/find_64", 80, 80, [](Canvas& c) {
    c.path("M 12 48 C 12 26 32 16 48 20 C 66 24 72 40 66 54 C 60 68 16 70 12 48 Z")
        .fill(ink::stone, ink::slate)
        .outline(ink::walnut, 4.5);
    c.path(
        "M 16 38 C 26 20 56 18 64 36 C 62 46 56 38 52 44 C 50 60 44 58 42 46 C 38 38 32 52 26 46 C 22 40 18 46 16 38 Z");
    c.fill(ink::rose, ink::plum).outline(ink::plum.dark(0.4), 3);
});

const Picture velvet("/Icon_Resources/Rmtrl/find_67", 80, 80, [](Canvas& c) {
    c.path("M 8 26 C 24 12 34 40 50 26 C 60 18 68 22 72 28 L 66 58 C 56 50 48 52 42 60 C 30 72 22 46 12 58 Z");
    c.fill(ink::leaf.light(0.2), ink::forest).outline(ink::walnut, 4.5);
    // Spot is spelled out once because the bare braces after it have no type from which the list's
    // own could be deduced.
    for (const Spot at : {Spot{24, 36}, {40, 46}, {56, 38}}) c.oval(at.x, at.y, 4, 4).fill(ink::mint.light(0.5));
});

const Picture ribbon("/Icon_Resources/Rmtrl/find_69", 80, 80, [](Canvas& c) {
    c.path("M 36 44 L 22 74 L 34 68 L 42 74 L 42 48 L 50 74 L 58 66 L 68 70 L 46 44 Z")
        .fill(ink::slate.dark(0.5))
        .outline(ink::cocoa, 4);
    c.path("M 40 38 C 20 14 4 22 10 40 C 12 54 28 50 40 38 C 52 50 68 54 70 40 C 76 22 60 14 40 38 Z")
        .fill(ink::slate, ink::slate.dark(0.6))
        .outline(ink::cocoa, 4);
    // The knot comes last and hides the point at 40, 38 where both loops meet.
    c.oval(40, 39, 7, 8).fill(ink::slate).outline(ink::cocoa, 4);
});

const Picture crumb("/Icon_Resources/Rmtrl/find_71", 80, 80, [](Canvas& c) {
    c.path("M 18 34 L 34 16 L 56 20 L 64 42 L 48 60 L 24 56 Z").fill(ink::cream, ink::wood).outline(ink::walnut, 4.5);
    for (const Spot at : {Spot{34, 32}, {48, 34}, {38, 46}}) c.oval(at.x, at.y, 3.5, 3).fill(ink::oak);
    c.oval(64, 66, 6, 5).fill(ink::wood).outline(ink::walnut, 3),
        c.oval(16, 68, 4, 3.5).fill(ink::wood).outline(ink::walnut, 3);
});

}  // namespace

}  // namespace pack
