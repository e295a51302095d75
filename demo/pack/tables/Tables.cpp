// A table for four, the chairs around it and the tap on the wall. All are drawn for direction 0.
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// The near half of a piece over two cells, and the far one, which lies up-right of it.
enum Half { kNear, kFar };

void table(Canvas& c, Half half) {
    Cell cell(c);
    const double from = half == kNear ? 0 : 0.1, leg = half == kNear ? 0.74 : 0.16;
    cell.shadow(from, 0.12, 0.9, 0.8);
    for (const double b : {0.18, 0.7}) cell.block(leg, b, 0.1, 0.1, 0, 24, ink::oak);
    cell.block(from, 0.1, 0.9, 0.8, 24, 29, ink::wood);
    cell.sheet(from, 0.34, 0.9, 0.32, 29).fill(ink::tomato.light(0.35));
    const Spot middle = cell.at(half == kNear ? 0.3 : 0.7, 0.5, 29);
    c.oval(middle.x, middle.y, 9, 4.5).fill(ink::milk).outline(ink::walnut, 1.2);
}
const Picture nearTable("/Furniture/Furniture22501", 88, 96, [](Canvas& c) { table(c, kNear); });
const Picture farTable("/Furniture/Furniture22502", 88, 96, [](Canvas& c) { table(c, kFar); });

void seat(Canvas& c) {
    Cell cell(c);
    for (const double a : {0.26, 0.66})
        for (const double b : {0.26, 0.66}) cell.block(a, b, 0.08, 0.08, 0, 14, ink::oak);
    cell.block(0.22, 0.22, 0.56, 0.56, 14, 19, ink::tomato);
}
void back(Canvas& c, double a) {
    Cell(c).block(a, 0.22, 0.08, 0.56, 19, 46, ink::wood);
}
void shadow(Canvas& c) { Cell(c).shadow(0.22, 0.22, 0.58, 0.58); }
const Picture chairFromFront("/Furniture/Furniture22601", 88, 96, [](Canvas& c) {
    shadow(c);
    back(c, 0.22);
    seat(c);
});
const Picture chairFromBehind("/Furniture/Furniture22602", 88, 96, [](Canvas& c) {
    shadow(c);
    seat(c);
    back(c, 0.7);
});
// The same again, over whoever sits there. The game shows this one at 5/7 of its size, and a little beside the chair.
const Picture chairBack("/Furniture/Furniture22601B", 146, 142, [](Canvas& c) {
    c.placed(22.6, -57.8, 1.4, 0, [&] {
        seat(c);
        back(c, 0.7);
    });
});

void tap(Canvas& c, Half half) {
    Cell cell(c);
    const double from = half == kNear ? 0 : 0.06;
    cell.shadow(from, 0.04, 0.94, 0.5);
    cell.block(from, 0.04, 0.94, 0.44, 0, 36, ink::mint);
    cell.block(from, 0.02, 0.94, 0.5, 36, 40, ink::milk);
    for (const double a : {0.3, 0.66}) {
        const Spot foot = cell.at(a, 0.2, 40);
        c.box(foot.x - 4, foot.y - 30, 8, 30, 3).fill(ink::butter, ink::honey).outline(ink::walnut, 1.6);
        c.oval(foot.x, foot.y - 32, 6, 5).fill(half == kNear ? ink::tomato : ink::sky).outline(ink::walnut, 1.6);
    }
}
const Picture nearTap("/Furniture/Furniture20001", 88, 120, [](Canvas& c) { tap(c, kNear); });
const Picture farTap("/Furniture/Furniture20002", 88, 120, [](Canvas& c) { tap(c, kFar); });

}  // namespace

}  // namespace pack
