// Before it is a dragon, Toast is an egg outside the shop: it rocks a little, and one day it hatches.
#include <cmath>

#include "people/Figure.h"

namespace pack {
namespace {

constexpr int width = 64, height = 78, sole = 111;
constexpr double middle = height / 2., crack = 38;

void drawEgg(Canvas& c) {
    const auto shell = [&]() -> Canvas& {
        return c.path("M 32 4 C 49 4 60 31 60 48 C 60 65 48 74 32 74 C 16 74 4 65 4 48 C 4 31 15 4 32 4 Z");
    };
    shell().fill(ink::white, ink::cream).shade(3, 0);
    for (const auto& [x, y, size] : {std::tuple{20., 26., 6.}, {43., 34., 7.}, {24., 58., 7.}, {46., 60., 5.}})
        c.oval(x, y, size, size).fill(ink::tomato.light(0.25), ink::tomato);
    shell().outline(ink::line, 2.5);
}

// A half of it, with the teeth of the crack.
void drawHalf(Canvas& c, bool isTop) {
    const double edge = isTop ? 0 : height;
    cairo_save(c.cairo());
    c.shape({{0, edge},
             {0, crack},
             {11, crack + 7},
             {22, crack - 3},
             {32, crack + 7},
             {43, crack - 3},
             {54, crack + 7},
             {64, crack},
             {64, edge}});
    cairo_clip(c.cairo());
    drawEgg(c);
    cairo_restore(c.cairo());
}

const Held whole(wholeEgg, 1, width, height, [](Canvas& c, int) { drawEgg(c); });
const Held top(eggTop, 1, width, height, [](Canvas& c, int) { drawHalf(c, true); });
const Held bottom(eggBottom, 1, width, height, [](Canvas& c, int) { drawHalf(c, false); });

// It rocks on its lower end.
Layer rocked(int kind, double degrees) {
    const double angle = degrees * M_PI / 180;
    return {kind, 0, degrees, 50 + middle * std::sin(angle), sole - middle * std::cos(angle)};
}

const Movement waits(2155, 2159, 36, [](double time) {
    const double turned = time < 0.5 ? 0 : 5 * std::sin((time - 0.5) * 8 * M_PI);
    // The halves are behind the whole, so that their pictures are there when it hatches.
    return Layers{
        {shadow, 0, 0, 50, sole}, rocked(eggBottom, turned), rocked(eggTop, turned), rocked(wholeEgg, turned)};
});

const Movement hatches(2315, 2319, 48, [](double time) {
    constexpr double opens = 0.6;
    Layers layers{{shadow, 0, 0, 50, sole}};
    if (time < opens) {
        layers.push_back(rocked(wholeEgg, 14 * time / opens * std::sin(time * 60)));
        return layers;
    }
    const double flight = (time - opens) / (1 - opens);
    layers.push_back(rocked(eggBottom, 0));
    Layer lid = rocked(eggTop, 0);
    lid.turned = 60 * flight;
    lid.x += 26 * flight;
    lid.y -= 46 * flight;
    lid.opacity = 100 * (1 - flight * flight);
    layers.push_back(lid);
    return layers;
});

}  // namespace
}  // namespace pack
