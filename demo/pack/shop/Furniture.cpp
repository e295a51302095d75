// The first pieces of the shop, drawn for direction 0: guests stand below them, to the left and to the right.

#include <string>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "people/Figure.h"

namespace pack {

namespace {

// Draws doors, counters, baskets and carts, and stairs, along with the things that guests hold.
// Small functions each paint one part and are shared: a Door joins beam and posts with the look
// given by an Entrance, counter serves three colourings, and basket appears both on the arm and on
// the stand. Upright parts are drawn on a slanted face where y = 0 is the foot and negative y goes
// up. Parts are painted from back to front, so the order of the calls decides what hides what.
constexpr double doorHeight = 119;  // the client cuts this much out of the walls behind a door

// The part of the entrance above one cell: a beam with an awning, on the cell's upper-left edge.
void beam(Canvas& c, Ink cloth) {
    // Four stripes of 11 make 44, half the picture's width of 88; even ones wear the cloth, odd
    // ones are milk.
    for (int i = 0; i < 4; ++i) {
        const double x = i * 11;
        const Ink ink = i % 2 ? ink::milk : cloth;
        c.box(x, -doorHeight - 4, 11, 19).fill(ink.light(0.15), ink);
        c.oval(x + 5.5, -doorHeight + 15, 5.5, 5).fill(ink).outline(ink.dark(0.3), 0.8);
        // The same box once more, to cover the upper half of the oval's outline: just the rounded
        // hem is left to show below the stripe.
        c.box(x, -doorHeight - 4, 11, 19).fill(ink.light(0.15), ink);
    }
    c.box(-1, -doorHeight - 12, 46, 10).fill(ink::wood.light(0.3), ink::oak).outline(ink::walnut, 1.5);
}

// x is the left edge of the post. Its foot stands out by 2 on either side, so the whole needs the
// room from x - 2 to x + 10.
void post(Canvas& c, double x) {
    c.box(x, -doorHeight - 6, 8, doorHeight + 6).fill(ink::wood.light(0.2), ink::oak).outline(ink::walnut, 1.5);
    c.box(x + 1.5, -doorHeight, 2, doorHeight - 6).fill(Ink(0xFFFFFF, 0.35));
    c.box(x - 2, -9, 12, 9, 1).fill(ink::oak, ink::walnut).outline(ink::walnut, 1.5);
}

// What an entrance wears: its awning, its mat, and what hangs on each cell's part of the beam and on the posts.
struct Entrance {
    Ink cloth, mat;
    // Empty functions by default, so that Door can call both without a test. They are plain
    // function pointers: a lambda given here must not capture anything.
    void (*onBeam)(Canvas&) = [](Canvas&) {};
    void (*onPost)(Canvas&, double x) = [](Canvas&, double) {};
};
// Names just the two colours and so keeps the empty functions for beam and posts.
Entrance shopDoor() { return {ink::tomato, ink::forest}; }

void blossom(Canvas& c, double x, double y, Ink ink) {
    c.oval(x, y, 3.6, 3.4).fill(ink).outline(ink::walnut, 0.9);
    c.oval(x, y, 1.2, 1.2).fill(ink::butter);
}
Entrance gardenDoor() {
    return {ink::leaf, ink::tomato,
            [](Canvas& c) {
                // Every second leaf hangs 3 lower, and the blossoms below follow the same rhythm,
                // so the garland looks uneven.
                for (int i = 0; i < 5; ++i)
                    c.oval(3 + i * 9.6, -doorHeight - 10 + i % 2 * 3, 6, 4.6).fill(ink::leaf.light(0.1), ink::forest);
                for (int i = 0; i < 4; ++i)
                    blossom(c, 6 + i * 10.6, -doorHeight - 9 + i % 2 * 3, i % 2 ? ink::rose : ink::white);
            },
            [](Canvas& c, double x) {
                // Eight leaves climb from -18 to -109, 3.4 to the left and right of the post's
                // middle in turn; blossoms sit at leaves 1, 4 and 7.
                for (int i = 0; i < 8; ++i) {
                    const double y = -18 - i * 13;
                    c.oval(x + 4 + (i % 2 ? 3.4 : -3.4), y, 4, 3).fill(ink::leaf).outline(ink::forest, 0.9);
                    if (i % 3 == 1) blossom(c, x + 4, y - 5, ink::rose);
                }
            }};
}
Entrance midnightDoor() {
    return {ink::sea.towards(ink::plum, 0.5).dark(0.4), ink::plum.dark(0.3),
            [](Canvas& c) {
                // 5.5 and 27.5 are the middles of the first and third stripes, the dark ones, on
                // which the pale stars stand out.
                for (const double x : {5.5, 27.5}) c.star(x, -doorHeight + 7, 4).fill(ink::butter);
            },
            [](Canvas& c, double x) {  // a lantern
                c.box(x - 1, -92, 10, 15, 3).fill(ink::butter.light(0.4), ink::honey).outline(ink::cocoa, 1.6);
                // Drawn after the lantern's body, so that the glow lies over it as well as around
                // it.
                c.oval(x + 4, -84, 17, 17).glow(ink::butter.clear(0.5), ink::butter.clear(0));
                c.shape({{x - 3, -92}, {x + 4, -99}, {x + 11, -92}}).fill(ink::cocoa);
            }};
}

// The look is a template argument, so the lambdas below can call it without capturing anything.
// Each door type names its own function, and Entrance values are made while a picture is being
// drawn.
template <Entrance (*look)()>
struct Door {
    // One type makes three pictures of the same size: 40001 gives Furniture40001 for the middle
    // and the same name with L and R for the sides. All use the face origin 0, 162, which keeps
    // their beams at one height.
    explicit Door(int type)
        : middle(name(type), 88, 184,
                 [](Canvas& c) {
                     const Entrance wears = look();
                     const Cell cell(c);
                     // The mat lies on the floor and is drawn first, so that the beam and what
                     // hangs on it come out on top.
                     cell.flat(0, [&] {
                         c.box(14, 8, 62, 84, 8).fill(wears.mat.light(0.15)).outline(wears.mat.dark(0.2), 4);
                         c.box(22, 16, 46, 68, 4).outline(ink::cream.clear(0.7), 2.5);
                     });
                     c.onFace({0, 162}, 0.5, [&] {
                         beam(c, wears.cloth);
                         wears.onBeam(c);
                         c.box(5, -doorHeight - 15, 34, 15, 4).fill(ink::milk, ink::cream).outline(ink::walnut, 1.8);
                         drawIcon(c, "bread", 22, -doorHeight - 7.5, 13);
                     });
                 }),
          left(name(type) + "L", 88, 184,
               [](Canvas& c) {
                   c.onFace({0, 162}, 0.5, [&] {
                       // On this side the post is painted over the beam; on the right side the
                       // beam is painted over the post.
                       beam(c, look().cloth);
                       post(c, 1);
                       look().onBeam(c);
                       look().onPost(c, 1);
                   });
               }),
          right(name(type) + "R", 88, 184, [](Canvas& c) {
              c.onFace({0, 162}, 0.5, [&] {
                  post(c, 35);
                  look().onPost(c, 35);
                  beam(c, look().cloth);
                  look().onBeam(c);
              });
          }) {}
    // Static, because the constructor calls it while the pictures are still being made.
    static std::string name(int type) { return "/Furniture/Furniture" + std::to_string(type); }
    Picture middle, left, right;
};
const Door<shopDoor> firstDoor(1201);
const Door<gardenDoor> garden(40001);
const Door<midnightDoor> midnight(40002);

// With the till, its keys towards the cashier, and a jar of sweets.
void counter(Canvas& c, Ink body, Ink panels, Ink top, Ink till) {
    Cell cell(c);
    cell.shadow(0.02, 0.2, 0.98, 0.7);
    // Blocks give place, size, lower and upper height. They are stacked: body 0 to 38, top 38 to
    // 43, till 43 to 55, its upper part 55 to 66. If one height changes, those above must move
    // with it.
    cell.block(0.02, 0.2, 0.96, 0.62, 0, 38, body);
    // The face starts at the corner of the body, 0.02 + 0.96 and 0.2 + 0.62, raised by 5. The
    // marble and the hearts further down use the same point to meet these panels.
    c.onFace(cell.at(0.98, 0.82, 5), 0.5, [&] {
        for (int i = 0; i < 3; ++i)
            c.box(3 + i * 13, -28, 11, 26, 2).fill(panels.light(0.1), panels).outline(ink::walnut.clear(0.6), 1.2);
    });
    cell.block(-0.02, 0.14, 1.04, 0.74, 38, 43, top);
    cell.block(0.2, 0.3, 0.4, 0.36, 43, 55, till);
    cell.block(0.24, 0.42, 0.32, 0.2, 55, 66, ink::sea.light(0.1));
    c.onFace(cell.at(0.56, 0.62, 57), 0.5, [&] {
        c.box(1.5, -8, 11, 6.5, 1).fill(Ink(0xDFF5D8)).outline(ink::walnut, 0.8);
        c.text("88", 7, -4.7, 5.5, ink::forest);
    });
    const Spot jar = cell.at(0.8, 0.5, 43);
    c.oval(jar.x, jar.y, 6.5, 3.2).fill(Ink(0x4A2340, 0.2));
    c.box(jar.x - 6, jar.y - 14, 12, 15, 5).fill(Ink(0xFFFFFF, 0.75));
    const Ink sweets[] = {ink::tomato, ink::butter, ink::leaf, ink::rose, ink::sky};
    // Seven sweets in rows of three from the bottom up, the last alone on top. The five colours
    // then start again: sweet 5 is red like sweet 0.
    for (int i = 0; i < 7; ++i) c.oval(jar.x - 3.4 + i % 3 * 3.4, jar.y - 2 - i / 3 * 3.4, 2, 2).fill(sweets[i % 5]);
    // The outline waits until the sweets are in, or they would cover the rim of the glass.
    c.box(jar.x - 6, jar.y - 14, 12, 15, 5).outline(ink::walnut, 1.4);
    c.box(jar.x - 5, jar.y - 17, 10, 4, 1.5).fill(till).outline(ink::walnut, 1.2);
}
const Picture counters[] = {
    {"/Furniture/Furniture24013", 88, 110, [](Canvas& c) { counter(c, ink::oak, ink::wood, ink::cream, ink::tomato); }},
    {"/Furniture/Furniture45201", 88, 110,
     [](Canvas& c) {
         counter(c, ink::stone, ink::milk, ink::white, ink::sea);
         c.onFace(Cell(c).at(0.98, 0.82, 5), 0.5, [&] {  // the veins of the marble
             // The veins start 2 inside each panel, whose left edges are at 3, 16 and 29.
             for (const double x : {5., 18., 31.})
                 c.shape({{x, -26}, {x + 3, -18}, {x + 1, -12}, {x + 6, -4}}).outline(ink::slate.clear(0.45), 1.1);
         });
     }},
    {"/Furniture/Furniture45202", 88, 110,
     [](Canvas& c) {
         counter(c, ink::plum, ink::plum.dark(0.15), ink::butter, ink::honey);
         c.onFace(Cell(c).at(0.98, 0.82, 5), 0.5, [&] {
             // 8.5 is the middle of the first panel, 3 + 11 / 2, and 13 is the step between
             // panels.
             for (int i = 0; i < 3; ++i) c.heart(8.5 + i * 13, -15, 8).fill(ink::butter);
         });
     }},
};

// One wicker basket, its rim at the place.
void basket(Canvas& c, Spot at, Ink lining) {
    // The place becomes 0, 0, the middle of the rim: the body hangs below it and the handle rises
    // above.
    c.placed(at.x, at.y, 1, 0, [&] {
        c.path("M -17 0 L -12 13 Q 0 18 12 13 L 17 0 Z").fill(ink::wood.light(0.2), ink::oak).outline(ink::walnut, 2);
        c.path("M -14 7 Q 0 13 14 7").outline(ink::walnut.clear(0.5), 1.5);
        c.oval(0, 0, 17, 7).fill(lining.light(0.2), lining).outline(ink::walnut, 2);
        c.oval(0, 1, 12, 4).fill(lining.dark(0.25));
        // A thin pale line over a thick dark one leaves a dark edge of 1.4 on each side. The
        // handle comes last, in front of the lining.
        c.path("M -15 -1 C -13 -20 13 -20 15 -1").outline(ink::walnut, 5).outline(ink::wood.light(0.1), 2.2);
    });
}

// The same basket on an arm, and the cart that some guests push instead.
const Held basketOnArm(11, 23001, 40, 44, [](Canvas& c, int) {
    c.placed(20, 24, 0.95, 0, [&] { basket(c, {0, 0}, ink::mint); });
});
const Held cart(19, 23001, 72, 64, [](Canvas& c, int view) {
    for (const double x : {18., 54.}) c.oval(x, 58, 4, 4).fill(ink::slate).outline(ink::line, 1.8);
    c.shape({{10, 26}, {16, 54}, {56, 54}, {62, 26}}).fill(ink::sky.light(0.3), ink::sea).outline(ink::line, 2.2);
    for (const double x : {22., 31., 41., 50.}) c.shape({{x, 28}, {x, 53}}).outline(Ink(0xFFFFFF, 0.6), 1.6);
    c.shape({{8, 26}, {64, 26}}).outline(ink::line, 6).outline(ink::milk, 3);
    // The handle is left out in views 0 and 4; in the others it rises from the right end of the
    // rail.
    if (view != 0 && view != 4) c.shape({{64, 26}, {69, 14}}).outline(ink::line, 5).outline(ink::tomato, 2.6);
});
const Held bag(paperBag, 1, 34, 42, [](Canvas& c, int) {
    // The bread comes before the bag, whose front then hides its lower part.
    c.placed(20, 14, 1, 16, [&] { c.box(-4, -12, 8, 26, 4).fill(ink::butter, ink::crust).outline(ink::walnut, 1.6); });
    c.shape({{6, 15}, {28, 15}, {27, 38}, {7, 38}}).fill(Ink(0xE8C79A), Ink(0xCFA671)).outline(ink::walnut, 2);
    c.heart(17, 27, 10).fill(ink::tomato);
});

const Picture carts("/Furniture/Furniture23001", 88, 92, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.14, 0.14, 0.76, 0.76);
    cell.block(0.14, 0.14, 0.72, 0.72, 0, 9, ink::wood);
    // From the back to the front: each later basket stands as low or lower in the picture and may
    // cover those behind it.
    basket(c, {44, c.height() - 44.}, ink::sky);
    basket(c, {27, c.height() - 35.}, ink::rose);
    basket(c, {61, c.height() - 35.}, ink::butter);
    basket(c, {44, c.height() - 27.}, ink::mint);
});

// Stairs of 3 × 2 cells that climb towards the back wall, one storey in all, each cell a picture of its own.
void stairs(Canvas& c, int cellsUp, bool farRow) {
    Cell cell(c);
    // Starts with the highest step, at a = 0, so that the lower ones are painted in front. A step
    // rises by 18 and a cell by 54: with cellsUp = 1 the heights are 108, 90 and 72, and three
    // cells reach 162.
    for (int step = 2; step >= 0; --step) {
        const double a = (2 - step) / 3., high = cellsUp * 54 + (step + 1) * 18;
        cell.block(a, 0, 1 / 3., 1, 0, high, ink::wood.light(0.1), ink::walnut.clear(0.7));
        // The carpet covers 0.7 of the depth; the bare strip of 0.3 lies on opposite sides in the
        // two rows.
        cell.sheet(a + 0.02, farRow ? 0.3 : 0, 0.3, 0.7, high)
            .fill(ink::tomato.light(0.15))
            .outline(ink::tomato.dark(0.2), 0.8);
    }
}

const Part staircase([](Pack& pack) {
    // The size of all six cells together: (3 + 2) * 44 = 220 wide, and (3 + 2) * 22 + 162 = 272
    // high. The scale fits this height into the icon with a margin of 4 above and below.
    constexpr int kIcon = 180, kWidth = 220, kHeight = 272;  // lists show them all in one
    constexpr double kScale = (kIcon - 8.) / kHeight;
    Canvas icon(kIcon, kIcon);
    // Counts down so that the far row and the higher cells are pasted first and the nearer ones
    // cover them.
    for (int part = 5; part >= 0; --part) {
        const int cellsUp = part % 3, cellsBack = part / 3, height = 44 + 54 * (cellsUp + 1);
        Canvas canvas(88, height);
        stairs(canvas, cellsUp, part >= 3);
        pack.add("/Furniture/Furniture" + std::to_string(35000 + part) + ".png", canvas);
        icon.placed((kIcon - kWidth * kScale) / 2, 4, kScale, 0, [&] {
            // Pictures differ in height, so each is placed by its bottom edge. Part 4 has cellsUp
            // = 1 and cellsBack = 1: it is 152 high and goes to x = 44, y = 272 - 44 - 152 = 76.
            icon.paste(canvas, 44 + 44 * (cellsUp - cellsBack), kHeight - 22 * (cellsUp + cellsBack) - height);
        });
    }
    // The icon is whole once the loop has pasted all six parts; the same one goes into both
    // folders.
    for (const char* folder : {"/Icon_Resources/Furniture/", "/Icon/"})
        pack.add(folder + std::string("FurnitureIcon35000.png"), icon);
});
const Picture stairsFront("/Furniture/Furniture35000F", 88, 100, [](Canvas& c) {
    const Cell cell(c);
    const Spot foot = cell.at(0.95, 0.04);
    c.box(foot.x - 1, foot.y - 44, 7, 44, 2).fill(ink::wood.light(0.2), ink::oak).outline(ink::walnut, 1.5);
    // The knob is centred on the post, which runs from foot.x - 1 to foot.x + 6, and overlaps its
    // upper end.
    c.oval(foot.x + 2.5, foot.y - 47, 5.5, 5.5).fill(ink::butter, ink::honey).outline(ink::walnut, 1.5);
});

}  // namespace

}  // namespace pack
