// Tables for four, the chairs around them and the tap on the wall. All are drawn for direction 0.
#include <string>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// The near half of a piece over two cells, and the far one, which lies up-right of it.
enum Half { kNear, kFar };

// The near top spans a from 0 to 0.9 and the far one from 0.1 to 1, so each runs right up to the
// edge it shares with the other half and stops a tenth short at its outer end. The legs and the
// plate shift with the half for the same reason.
void table(Canvas& c, Half half, Ink wood, Ink cloth, Ink plate) {
    Cell cell(c);
    const double from = half == kNear ? 0 : 0.1, leg = half == kNear ? 0.74 : 0.16;
    cell.shadow(from, 0.12, 0.9, 0.8);
    // Legs come before the top, which starts at their full height of 24 and so covers their upper
    // ends.
    for (const double b : {0.18, 0.7}) cell.block(leg, b, 0.1, 0.1, 0, 24, wood.dark(0.2));
    cell.block(from, 0.1, 0.9, 0.8, 24, 29, wood);
    cell.sheet(from, 0.34, 0.9, 0.32, 29).fill(cloth);
    const Spot middle = cell.at(half == kNear ? 0.3 : 0.7, 0.5, 29);
    c.oval(middle.x, middle.y, 9, 4.5).fill(plate).outline(ink::walnut, 1.2);
}
void partyTable(Canvas& c, Half half) { table(c, half, ink::wood, ink::tomato.light(0.35), ink::milk); }
void gardenTable(Canvas& c, Half half) { table(c, half, ink::milk, ink::leaf.light(0.2), ink::butter); }
void festivalTable(Canvas& c, Half half) {
    table(c, half, ink::honey, ink::plum.light(0.2), ink::milk);
    // This must be the same spot at which table() puts the plate: move one and the candle leaves
    // the other.
    const Spot middle = Cell(c).at(half == kNear ? 0.3 : 0.7, 0.5, 29);
    c.placed(middle.x, middle.y, 1, 0, [&] {  // a candle on each plate
        c.box(-2.4, -13, 4.8, 13, 1.5).fill(ink::white, ink::rose).outline(ink::walnut, 1.1);
        c.path("M 0 -21 C 4 -16 2.6 -13.6 0 -13.6 C -2.6 -13.6 -4 -16 0 -21 Z")
            .fill(ink::butter, ink::orange)
            .outline(ink::walnut, 0.9);
    });
}

// The drawing function is a template argument because the lambdas then need no capture to call it.
// One function thus gives two pictures under neighbouring numbers: 22501 is the near half, 22502
// the far one.
template <void (*draw)(Canvas&, Half)>
struct TwoCells {
    TwoCells(int type, int height)
        : near("/Furniture/Furniture" + std::to_string(type), 88, height, [](Canvas& c) { draw(c, kNear); }),
          far("/Furniture/Furniture" + std::to_string(type + 1), 88, height, [](Canvas& c) { draw(c, kFar); }) {}
    Picture near, far;
};
const TwoCells<partyTable> party(22501, 96);
const TwoCells<gardenTable> garden(62501, 96);
// Flame and candle reach 21 above the plate, hence a picture 14 higher than those of the other
// tables.
const TwoCells<festivalTable> festival(62511, 110);

void seat(Canvas& c, Ink cushion) {
    Cell cell(c);
    for (const double a : {0.26, 0.66})
        for (const double b : {0.26, 0.66}) cell.block(a, b, 0.08, 0.08, 0, 14, ink::oak);
    // The cushion overhangs the legs by 0.04 on all sides and ends at height 19, where back()
    // begins.
    cell.block(0.22, 0.22, 0.56, 0.56, 14, 19, cushion);
}
void back(Canvas& c, double a) { Cell(c).block(a, 0.22, 0.08, 0.56, 19, 46, ink::wood); }
void shadow(Canvas& c) { Cell(c).shadow(0.22, 0.22, 0.58, 0.58); }

Ink cherry() { return ink::tomato; }
Ink mint() { return ink::mint; }
Ink sea() { return ink::sea.light(0.15); }
Ink honey() { return ink::honey; }

// What is drawn later lies in front. Seen from the front, the back at 0.22 goes before the seat;
// from behind, it stands at 0.7 and has to come after it.
template <Ink (*cushion)()>
struct Chair {
    explicit Chair(int type)
        : fromFront("/Furniture/Furniture" + std::to_string(type), 88, 96,
                    [](Canvas& c) {
                        shadow(c);
                        back(c, 0.22);
                        seat(c, cushion());
                    }),
          fromBehind("/Furniture/Furniture" + std::to_string(type + 1), 88, 96,
                     [](Canvas& c) {
                         shadow(c);
                         seat(c, cushion());
                         back(c, 0.7);
                     }),
          // The same again, over whoever sits there. The game shows this one at 5/7 of its size, and a little beside
          // the chair.
          over("/Furniture/Furniture" + std::to_string(type) + "B", 146, 142, [](Canvas& c) {
              // The factor 1.4 is 7/5 and cancels the game's 5/7. There is no shadow here, since
              // fromBehind has one already.
              c.placed(22.6, -57.8, 1.4, 0, [&] {
                  seat(c, cushion());
                  back(c, 0.7);
              });
          }) {}
    Picture fromFront, fromBehind, over;
};
const Chair<cherry> cherryChair(22601);
const Chair<mint> mintChair(62601);
const Chair<sea> seaChair(62611);
const Chair<honey> honeyChair(62621);

void tap(Canvas& c, Half half) {
    Cell cell(c);
    const double from = half == kNear ? 0 : 0.06;
    cell.shadow(from, 0.04, 0.94, 0.5);
    cell.block(from, 0.04, 0.94, 0.44, 0, 36, ink::mint);
    cell.block(from, 0.02, 0.94, 0.5, 36, 40, ink::milk);
    for (const double a : {0.3, 0.66}) {
        const Spot foot = cell.at(a, 0.2, 40);
        c.box(foot.x - 4, foot.y - 30, 8, 30, 3).fill(ink::butter, ink::honey).outline(ink::walnut, 1.6);
        // The knob's middle is 32 above the foot, just over the pipe's 30; red marks the near
        // half, blue the far one.
        c.oval(foot.x, foot.y - 32, 6, 5).fill(half == kNear ? ink::tomato : ink::sky).outline(ink::walnut, 1.6);
    }
}
const TwoCells<tap> sodaTap(20001, 120);

}  // namespace

}  // namespace pack
