// What people ride: bicycles, and the cars that stop at the shop's window, with their drivers. All look to the left;
// the game mirrors them. A strip has what is behind the rider first, in five views, and then what is before him.
#include <string>

#include "pack/Canvas.h"
#include "people/Figure.h"

namespace pack {

namespace {

constexpr int width = 132, height = vehicleHeight;
constexpr double middle = width / 2., soles = height - 22;

void wheel(Canvas& c, double x, double y, double radius, double narrow = 1) {
    c.oval(x, y, radius * narrow, radius).fill(ink::slate.dark(0.35)).outline(ink::line, 1.6);
    c.oval(x, y, radius * narrow * 0.5, radius * 0.5).fill(ink::milk, ink::stone).outline(ink::line, 1.2);
}

// --- Cars. The driver sits in them, and is a part of the picture.

struct Car {
    Ink paint;
    int driver;  // a look's item set
};

constexpr double sill = 9, rim = 34;  // heights of the body's edges

// Draws what is beyond the near edge of the seats, whose corners are told from left to right.
template <class Draw>
void behindRim(Canvas& c, Spot left, Spot near, Spot right, const Draw& draw) {
    cairo_save(c.cairo());
    c.shape({{0, 0}, {double(width), 0}, {double(width), right.y}, right, near, left, {0, left.y}});
    cairo_clip(c.cairo());
    draw();
    cairo_restore(c.cairo());
}

void glass(Canvas& c, Spot a, Spot b, double high) {
    c.shape({a, {a.x, a.y - high}, {b.x, b.y - high}, b}).fill(ink::sky.light(0.5).clear(0.45)).outline(ink::milk, 2.2);
    c.shape({a, {a.x, a.y - high}, {b.x, b.y - high}, b}).outline(ink::line.clear(0.7), 0.8);
}

// Along a street of the map: its length runs along one side of the cells, its width along the other.
void slantedCar(Canvas& c, const Car& car, bool away) {
    constexpr double half = 0.72, side = 0.36, from = 0.5 - half, seats = 0.26;
    const double place = middle - 44;
    Cell cell(c, place);
    const auto at = [&](double along, double across, double h) {
        return away ? cell.at(0.5 + across, 0.5 + along, h) : cell.at(0.5 + along, 0.5 + across, h);
    };
    const double a = away ? 0.5 - side : from, b = away ? from : 0.5 - side, alongA = away ? 2 * side : 2 * half,
                 alongB = away ? 2 * half : 2 * side;
    cell.shadow(a, b, alongA, alongB);
    cell.block(a, b, alongA, alongB, sill, rim, car.paint);
    for (const double along : {-0.44, 0.44}) {
        const Spot hub = at(along, side, 9);
        c.onFace(hub, away ? -0.5 : 0.5, [&] { wheel(c, 0, 0, 10); });
    }
    // The end that shows: lamps, and a number or a grille.
    const double front = away ? 0.5 : -0.5;
    c.onFace(at(half, away ? side : -side, sill), front, [&] {
        for (const double x : {5., 27.})
            c.oval(x, -16, 4, 4).fill(away ? ink::tomato : ink::butter).outline(ink::line, 1.4);
        c.box(10.5, -12, 11, 7, 2).fill(ink::milk).outline(ink::line, 1.2);
    });
    const double in = side - 0.07, low = -seats, high = seats;
    const Spot left = away ? at(low, in, rim) : at(high, -in, rim), near = at(high, in, rim),
               right = away ? at(high, -in, rim) : at(low, in, rim);
    c.shape({at(low, -in, rim), left, near, right}).fill(ink::walnut.dark(0.2)).outline(ink::line, 1.6);
    const auto windscreen = [&] {
        glass(c, at(away ? low - 0.08 : high + 0.08, -in, rim), at(away ? low - 0.08 : high + 0.08, in, rim), 22);
    };
    if (away) windscreen();
    behindRim(c, left, near, right, [&] { drawPerson(c, lookOf(car.driver), away ? 3 : 1, middle, soles + 14, 1); });
    if (!away) windscreen();
}

// From the side, from the front or from behind.
void straightCar(Canvas& c, const Car& car, int view) {
    const bool isSide = view == 2;
    const double half = isSide ? 56 : 33, top = soles - rim + 4, low = soles - sill + 6;
    c.oval(middle, soles + 6, half + 3, 8).fill(Ink(0x4A2340, 0.18));
    if (view == 4) glass(c, {middle - 25, top}, {middle + 25, top}, 24);
    c.box(middle - half * 0.7, top - 4, half * 1.4, 12, 6).fill(ink::walnut.dark(0.2)).outline(ink::line, 1.6);
    behindRim(c, {middle - half, top}, {middle, top}, {middle + half, top},
              [&] { drawPerson(c, lookOf(car.driver), view, middle + (isSide ? 8 : 0), soles + 12, 1); });
    if (!isSide)
        for (const double x : {-24., 24.}) wheel(c, middle + x, low + 1, 9, 0.6);
    c.box(middle - half, top, 2 * half, low - top, 11)
        .fill(car.paint.light(0.3), car.paint.dark(0.1))
        .outline(ink::line, 2);
    c.box(middle - half + 7, top + 4, 2 * half - 14, 3, 1.5).fill(Ink(0xFFFFFF, 0.45));
    if (isSide) {
        for (const double x : {-33., 33.}) wheel(c, middle + x, low + 1, 10.5);
        c.shape({{middle - 12, top + 4}, {middle - 12, low - 4}}).outline(ink::line.clear(0.5), 1.4);
        c.oval(middle - half + 5, top + 11, 3, 4.5).fill(ink::butter).outline(ink::line, 1.3);
        c.shape({{middle - 17, top}, {middle - 10, top - 22}}).outline(ink::line, 4.4).outline(ink::milk, 2.4);
    } else {
        for (const double x : {-23., 23.})
            c.oval(middle + x, top + 13, 5, 5).fill(view == 0 ? ink::butter : ink::tomato).outline(ink::line, 1.5);
        c.box(middle - 10, top + 13, 20, 8, 2).fill(ink::milk).outline(ink::line, 1.3);
    }
    if (view == 0) glass(c, {middle - 25, top + 1}, {middle + 25, top + 1}, 24);
}

Held::Draw drawing(const Car& car) {
    return [car](Canvas& c, int frame) {
        if (frame < views) return;  // nobody else is in it
        const int view = frame - views;
        view % 2 ? slantedCar(c, car, view == 3) : straightCar(c, car, view);
    };
}

const Held cars[]{{vehicleKind, 11, width, height, drawing({ink::tomato, 7})},
                  {vehicleKind, 12, width, height, drawing({ink::mint, 19})},
                  {vehicleKind, 13, width, height, drawing({ink::butter, 13})},
                  {vehicleKind, 14, width, height, drawing({ink::sea, 15})}};

// --- Bicycles

// From its side, around its middle on the ground.
void frameAndWheels(Canvas& c, Ink paint) {
    for (const double x : {-21., 21.}) {
        c.oval(x, -13, 13, 13).outline(ink::line, 4).outline(ink::slate, 1.8);
        c.oval(x, -13, 2, 2).fill(ink::line);
    }
    c.path("M 21 -13 L 2 -12 L 9 -30 Z M 2 -12 L -14 -32 L 9 -30 M -21 -13 L -14 -38")
        .outline(ink::line, 5.4)
        .outline(paint, 3);
    c.box(3, -36, 13, 5, 2.5).fill(ink::walnut).outline(ink::line, 1.2);
    c.path("M -14 -38 L -8 -41").outline(ink::line, 4);
    c.shape({{-31, -40}, {-17, -40}, {-19, -29}, {-29, -29}})
        .fill(ink::wood.light(0.2), ink::oak)
        .outline(ink::line, 1.5);
}

void endOn(Canvas& c, Ink paint) {
    c.box(middle - 3, soles - 26, 6, 26, 3).fill(ink::slate).outline(ink::line, 1.6);
    c.shape({{middle, soles - 24}, {middle, soles - 40}}).outline(ink::line, 5.4).outline(paint, 3);
    c.shape({{middle - 14, soles - 41}, {middle + 14, soles - 41}}).outline(ink::line, 4);
}

Held::Draw bicycle(Ink paint) {
    return [paint](Canvas& c, int frame) {
        if (frame < views) return;  // it covers its rider's legs, which walk
        const int view = frame - views;
        if (view == 0 || view == 4) return endOn(c, paint);
        c.onFace({middle, soles}, view == 1 ? 0.5 : view == 3 ? -0.5 : 0, [&] { frameAndWheels(c, paint); });
    };
}

const Held bicycles[]{{vehicleKind, 1, width, height, bicycle(ink::tomato)},
                      {vehicleKind, 3, width, height, bicycle(ink::sky)},
                      {vehicleKind, 5, width, height, bicycle(ink::mint)}};

}  // namespace

}  // namespace pack
