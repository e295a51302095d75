// The first pieces of the shop, drawn for direction 0: guests stand below them, to the left and to the right.
#include <array>

#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "people/Figure.h"

namespace pack {

namespace {

constexpr double doorHeight = 119;  // the client cuts this much out of the walls behind a door

// The part of the entrance above one cell: a beam with an awning, on the cell's upper-left edge.
void beam(Canvas& c) {
    for (int i = 0; i < 4; ++i) {
        const double x = i * 11;
        const Ink ink = i % 2 ? ink::milk : ink::tomato;
        c.box(x, -doorHeight - 4, 11, 19).fill(ink.light(0.15), ink);
        c.oval(x + 5.5, -doorHeight + 15, 5.5, 5).fill(ink).outline(ink.dark(0.3), 0.8);
        c.box(x, -doorHeight - 4, 11, 19).fill(ink.light(0.15), ink);
    }
    c.box(-1, -doorHeight - 12, 46, 10).fill(ink::wood.light(0.3), ink::oak).outline(ink::walnut, 1.5);
}

void post(Canvas& c, double x) {
    c.box(x, -doorHeight - 6, 8, doorHeight + 6).fill(ink::wood.light(0.2), ink::oak).outline(ink::walnut, 1.5);
    c.box(x + 1.5, -doorHeight, 2, doorHeight - 6).fill(Ink(0xFFFFFF, 0.35));
    c.box(x - 2, -9, 12, 9, 1).fill(ink::oak, ink::walnut).outline(ink::walnut, 1.5);
}

const Picture door("/Furniture/Furniture1201", 88, 184, [](Canvas& c) {
    const Cell cell(c);
    cell.flat(0, [&] {
        c.box(14, 8, 62, 84, 8).fill(ink::forest.light(0.15)).outline(ink::forest.dark(0.2), 4);
        c.box(22, 16, 46, 68, 4).outline(ink::cream.clear(0.7), 2.5);
    });
    c.onFace({0, 162}, 0.5, [&] {
        beam(c);
        c.box(5, -doorHeight - 15, 34, 15, 4).fill(ink::milk, ink::cream).outline(ink::walnut, 1.8);
        c.text("OPEN", 22, -doorHeight - 7.5, 10.5, ink::tomato.dark(0.1));
    });
});
const Picture doorLeft("/Furniture/Furniture1201L", 88, 184, [](Canvas& c) {
    c.onFace({0, 162}, 0.5, [&] {
        beam(c);
        post(c, 1);
    });
});
const Picture doorRight("/Furniture/Furniture1201R", 88, 184, [](Canvas& c) {
    c.onFace({0, 162}, 0.5, [&] {
        post(c, 35);
        beam(c);
    });
});

// A table in two tiers under a cloth; the goods lie on it as a picture of their own.
const Picture breadStand("/Furniture/Furniture22006", 88, 124, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.1, 0.1, 0.84, 0.84);
    cell.block(0.1, 0.1, 0.8, 0.8, 0, 24, ink::wood);
    cell.block(0.1, 0.1, 0.38, 0.8, 24, 42, ink::wood);
    for (const double b : {0.18, 0.42, 0.66}) {
        c.onFace(cell.at(0.9, b, 5), -0.5, [&] { c.box(0, -13, 8.5, 12, 1.5).fill(Ink(0x4A2340, 0.12)); });
    }
    c.onFace(cell.at(0.9, 0.9, 6), 0.5, [&] {
        c.box(7, -14, 21, 13, 3).fill(ink::milk).outline(ink::walnut, 1.2);
        c.text("fresh", 17.5, -7.5, 8, ink::tomato);
    });
    const Spot sign = cell.at(0.14, 0.14, 42);
    c.box(sign.x - 1.5, sign.y - 22, 3, 26).fill(ink::oak).outline(ink::walnut, 1);
    c.oval(sign.x, sign.y - 26, 13, 9.5).fill(ink::milk, ink::cream).outline(ink::walnut, 2);
    c.oval(sign.x, sign.y - 25.5, 7.5, 4.5).fill(ink::butter, ink::crust).outline(ink::walnut, 1.2);
});

const Picture counter("/Furniture/Furniture24013", 88, 110, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.02, 0.2, 0.98, 0.7);
    cell.block(0.02, 0.2, 0.96, 0.62, 0, 38, ink::oak);
    c.onFace(cell.at(0.98, 0.82, 5), 0.5, [&] {
        for (int i = 0; i < 3; ++i)
            c.box(3 + i * 13, -28, 11, 26, 2)
                .fill(ink::wood.light(0.1), ink::wood)
                .outline(ink::walnut.clear(0.6), 1.2);
    });
    cell.block(-0.02, 0.14, 1.04, 0.74, 38, 43, ink::cream);
    // The till, its keys towards the cashier, and a jar of sweets.
    cell.block(0.2, 0.3, 0.4, 0.36, 43, 55, ink::tomato);
    cell.block(0.24, 0.42, 0.32, 0.2, 55, 66, ink::sea.light(0.1));
    c.onFace(cell.at(0.56, 0.62, 57), 0.5, [&] {
        c.box(1.5, -8, 11, 6.5, 1).fill(Ink(0xDFF5D8)).outline(ink::walnut, 0.8);
        c.text("12", 7, -4.7, 5.5, ink::forest);
    });
    const Spot jar = cell.at(0.8, 0.5, 43);
    c.oval(jar.x, jar.y, 6.5, 3.2).fill(Ink(0x4A2340, 0.2));
    c.box(jar.x - 6, jar.y - 14, 12, 15, 5).fill(Ink(0xFFFFFF, 0.75));
    const Ink sweets[] = {ink::tomato, ink::butter, ink::leaf, ink::rose, ink::sky};
    for (int i = 0; i < 7; ++i) c.oval(jar.x - 3.4 + i % 3 * 3.4, jar.y - 2 - i / 3 * 3.4, 2, 2).fill(sweets[i % 5]);
    c.box(jar.x - 6, jar.y - 14, 12, 15, 5).outline(ink::walnut, 1.4);
    c.box(jar.x - 5, jar.y - 17, 10, 4, 1.5).fill(ink::tomato).outline(ink::walnut, 1.2);
});

// One wicker basket, its rim at the place.
void basket(Canvas& c, Spot at, Ink lining) {
    c.placed(at.x, at.y, 1, 0, [&] {
        c.path("M -17 0 L -12 13 Q 0 18 12 13 L 17 0 Z").fill(ink::wood.light(0.2), ink::oak).outline(ink::walnut, 2);
        c.path("M -14 7 Q 0 13 14 7").outline(ink::walnut.clear(0.5), 1.5);
        c.oval(0, 0, 17, 7).fill(lining.light(0.2), lining).outline(ink::walnut, 2);
        c.oval(0, 1, 12, 4).fill(lining.dark(0.25));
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
    if (view != 0 && view != 4) c.shape({{64, 26}, {69, 14}}).outline(ink::line, 5).outline(ink::tomato, 2.6);
});
const Held bag(paperBag, 1, 34, 42, [](Canvas& c, int) {
    c.placed(20, 14, 1, 16, [&] { c.box(-4, -12, 8, 26, 4).fill(ink::butter, ink::crust).outline(ink::walnut, 1.6); });
    c.shape({{6, 15}, {28, 15}, {27, 38}, {7, 38}}).fill(Ink(0xE8C79A), Ink(0xCFA671)).outline(ink::walnut, 2);
    c.heart(17, 27, 10).fill(ink::tomato);
});

const Picture carts("/Furniture/Furniture23001", 88, 92, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.14, 0.14, 0.76, 0.76);
    cell.block(0.14, 0.14, 0.72, 0.72, 0, 9, ink::wood);
    basket(c, {44, c.height() - 44.}, ink::sky);
    basket(c, {27, c.height() - 35.}, ink::rose);
    basket(c, {61, c.height() - 35.}, ink::butter);
    basket(c, {44, c.height() - 27.}, ink::mint);
});

void oven(Canvas& c, bool baking) {
    Cell cell(c);
    const Ink brick(0xD98468);
    cell.shadow(0.04, 0.04, 0.94, 0.94);
    cell.block(0.04, 0.04, 0.92, 0.92, 0, 66, brick);
    for (int row = 0; row < 6; ++row) {
        for (int i = 0; i < 4; ++i) {
            const double x = i * 11 + row % 2 * 5 - 4;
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
        c.path("M 7 0 L 7 -20 C 7 -40 34 -40 34 -20 L 34 0 Z").fill(ink::stone).outline(ink::walnut, 2);
        c.path("M 11 0 L 11 -19 C 11 -34 30 -34 30 -19 L 30 0 Z")
            .fill(Ink(0x5A2A20), Ink(0xE8702A))
            .outline(ink::walnut, 1.5);
        c.path("M 14 0 C 12 -10 18 -10 18 -17 C 23 -12 22 -9 24 -12 C 29 -6 28 -3 27 0 Z")
            .fill(ink::butter, ink::orange);
    });
    cell.block(0, 0, 1, 1, 66, 72, ink::stone);
    cell.block(0.14, 0.14, 0.34, 0.34, 72, 100, brick);
    cell.block(0.1, 0.1, 0.42, 0.42, 100, 105, ink::stone);
    if (!baking) return;
    const Spot chimney = cell.at(0.31, 0.31, 108);
    for (const auto& [x, y, size] : {std::array{0., 0., 7.}, {7., -11., 9.}, {-1., -24., 11.}})
        c.oval(chimney.x + x, chimney.y + y, size, size * 0.85).fill(Ink(0xFFFFFF, 0.85)).outline(ink::stone, 1.6);
}
const Picture coldOven("/Furniture/Furniture12003", 88, 190, [](Canvas& c) { oven(c, false); });
const Picture bakingOven("/Furniture/Furniture12003M", 88, 190, [](Canvas& c) { oven(c, true); });

// Stairs of 3 × 2 cells that climb towards the back wall, one storey in all, each cell a picture of its own.
void stairs(Canvas& c, int cellsUp, bool farRow) {
    Cell cell(c);
    for (int step = 2; step >= 0; --step) {
        const double a = (2 - step) / 3., high = cellsUp * 54 + (step + 1) * 18;
        cell.block(a, 0, 1 / 3., 1, 0, high, ink::wood.light(0.1), ink::walnut.clear(0.7));
        cell.sheet(a + 0.02, farRow ? 0.3 : 0, 0.3, 0.7, high)
            .fill(ink::tomato.light(0.15))
            .outline(ink::tomato.dark(0.2), 0.8);
    }
}

const Part staircase([](Pack& pack) {
    constexpr int kIcon = 180, kWidth = 220, kHeight = 272;  // lists show them all in one
    constexpr double kScale = (kIcon - 8.) / kHeight;
    Canvas icon(kIcon, kIcon);
    for (int part = 5; part >= 0; --part) {
        const int cellsUp = part % 3, cellsBack = part / 3, height = 44 + 54 * (cellsUp + 1);
        Canvas canvas(88, height);
        stairs(canvas, cellsUp, part >= 3);
        pack.add("/Furniture/Furniture" + std::to_string(35000 + part) + ".png", canvas);
        icon.placed((kIcon - kWidth * kScale) / 2, 4, kScale, 0, [&] {
            icon.paste(canvas, 44 + 44 * (cellsUp - cellsBack), kHeight - 22 * (cellsUp + cellsBack) - height);
        });
    }
    for (const char* folder : {"/Icon_Resources/Furniture/", "/Icon/"}) pack.add(folder + std::string("FurnitureIcon35000.png"), icon);
});
const Picture stairsFront("/Furniture/Furniture35000F", 88, 100, [](Canvas& c) {
    const Cell cell(c);
    const Spot foot = cell.at(0.95, 0.04);
    c.box(foot.x - 1, foot.y - 44, 7, 44, 2).fill(ink::wood.light(0.2), ink::oak).outline(ink::walnut, 1.5);
    c.oval(foot.x + 2.5, foot.y - 47, 5.5, 5.5).fill(ink::butter, ink::honey).outline(ink::walnut, 1.5);
});

}  // namespace

}  // namespace pack
