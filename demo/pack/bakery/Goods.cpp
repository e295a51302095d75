// Baked goods: their icons, and how they lie on the stands.
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "people/Figure.h"

namespace pack {

namespace {

void roll(Canvas& c, double x, double y, double size) {
    c.placed(x, y, size, 0, [&] {
        c.oval(0, 0, 7.5, 5.6).fill(ink::butter, ink::crust).outline(ink::walnut, 1.6);
        c.path("M -4 -1.5 Q 0 -4.5 4 -1.5").outline(ink::cream, 1.7);
    });
}

const Picture rollsIcon("/Icon_Resources/Recipe/recipe_501", 98, 98, [](Canvas& c) {
    c.oval(49, 78, 40, 11).fill(Ink(0x4A2340, 0.14));
    c.path("M 10 55 L 17 80 Q 49 92 81 80 L 88 55 Z").fill(ink::wood.light(0.25), ink::oak).outline(ink::walnut, 3);
    c.path("M 14 65 Q 49 77 84 65").outline(ink::walnut.clear(0.5), 2);
    for (const auto& [x, y] : {Spot{33, 36}, Spot{62, 35}, Spot{22, 50}, Spot{49, 47}, Spot{76, 50}})
        roll(c, x, y, 2.2);
});

const Held rollsInHand(15, 1, 28, 20, [](Canvas& c, int) {
    roll(c, 9, 12, 0.9);
    roll(c, 19, 12, 0.9);
    roll(c, 14, 8, 0.9);
});

// On a bread stand (sub-kind 1): full, half and empty, as seen from the stand's lower edge.
const Picture rollsOnStand("/Icon_Resources/Stand/dp_recipe_1_1", 264, 100, [](Canvas& c) {
    c.frames(3, 1, [&](int state) {
        const Cell cell(c);
        const auto tray = [&](double a, double h) {
            cell.sheet(a, 0.14, 0.32, 0.72, h).fill(ink::milk).outline(ink::tomato.light(0.2), 1.6);
        };
        tray(0.13, 42);
        tray(0.53, 24);
        for (int i = 0; i < 10; ++i) {
            const bool upper = i < 5;
            if (state == 2 || (state == 1 && i % 2)) continue;
            const Spot at = cell.at(upper ? 0.29 : 0.69, 0.22 + i % 5 * 0.14, upper ? 46 : 28);
            roll(c, at.x, at.y, 0.95);
        }
        for (int i = 0; state == 2 && i < 6; ++i) {
            const Spot crumb = cell.at(0.58 + i % 3 * 0.1, 0.22 + i * 0.11, 24);
            c.oval(crumb.x, crumb.y, 1.3, 0.9).fill(ink::crust);
        }
    });
});

}  // namespace

}  // namespace pack
