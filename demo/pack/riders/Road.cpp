// A delivery rider sets off, and a sign keeps his place behind the shop until he is back.
#include <cmath>

#include "common/Icons.h"
#include "people/Figure.h"

namespace pack {
namespace {

constexpr int signHeight = 92;

const Held sign(awaySign, 1, 60, signHeight, [](Canvas& c, int) {
    for (const double x : {14., 46.})
        c.box(x - 3, 40, 6, signHeight - 41, 2).fill(ink::wood, ink::oak).outline(ink::line, 1.5);
    c.box(2, 3, 56, 42, 8).fill(ink::milk, ink::cream).outline(ink::oak, 5).outline(ink::line, 1.5);
    drawIcon(c, "bicycle", 21, 24, 28);
    drawIcon(c, "clock", 44, 24, 18);
});

const Movement setsOff(2370, 2374, 24, [](double time) {
    constexpr double way = 150, strides = 3;
    const double swing = std::sin(2 * M_PI * strides * time);
    Layers layers = pose(2, swing, 2 * std::abs(swing));
    for (Layer& layer : layers) {
        layer.x -= way * time;
        layer.opacity *= 1 - time;
    }
    return layers;
});

const Movement isAway(1360, 1364, 2, [](double) {
    return Layers{{shadow, 0, 0, 50, 111}, {awaySign, 0, 0, 50, 113 - signHeight / 2.}};
});

}  // namespace
}  // namespace pack
