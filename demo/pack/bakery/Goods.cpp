// Baked goods. One drawing of a piece makes all its pictures: its icon, how it lies on a stand, and in people's hands.
#include <string>

#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "people/Figure.h"

namespace pack {

namespace {

// A piece around (0, 0), about 15 pixels wide.
struct Good {
    int recipe;  // "RecipeNum"
    int part;    // "PartsNum"
    void (*draw)(Canvas&);
};

void roll(Canvas& c) {
    c.oval(0, 0, 7.5, 5.6).fill(ink::butter, ink::crust).outline(ink::walnut, 1.6);
    c.path("M -4 -1.5 Q 0 -4.5 4 -1.5").outline(ink::cream, 1.7);
}

void baguette(Canvas& c) {
    c.placed(0, -1, 1, -24, [&] {
        c.box(-10, -3.6, 20, 7.2, 3.6).fill(ink::butter, ink::crust).outline(ink::walnut, 1.6);
        for (const double x : {-5., 0., 5.}) c.shape({{x - 1, 1.6}, {x + 1.4, -1.8}}).outline(ink::cream, 1.6);
    });
}

void croissant(Canvas& c) {
    c.path("M -9 5 C -11 -8.5 11 -8.5 9 5 C 6 2.5 3 3 0 3 C -3 3 -6 2.5 -9 5 Z");
    c.fill(ink::butter, ink::honey.dark(0.1)).outline(ink::walnut, 1.6);
    c.path("M -5 -2.5 L -3 2 M 0 -4 L 0 2.5 M 5 -2.5 L 3 2").outline(ink::walnut.clear(0.7), 1.2);
}

void pretzel(Canvas& c) {
    const char* knot = "M -3 5 C 8 2 10 -6 4 -6 C 0 -6 0 -1 0 -1 C 0 -1 0 -6 -4 -6 C -10 -6 -8 2 3 5";
    c.path(knot).outline(ink::walnut, 5).outline(ink::crust, 2.8);
    for (const Spot& salt : {Spot{-6, -3}, Spot{6, -3}, Spot{0, 2.5}, Spot{-3, -5.4}, Spot{4, -5.4}})
        c.oval(salt.x, salt.y, 0.8, 0.8).fill(ink::white);
}

void berryTart(Canvas& c) {
    c.shape({{-8, -1}, {8, -1}, {5.5, 5}, {-5.5, 5}}).fill(ink::butter, ink::crust).outline(ink::walnut, 1.6);
    c.oval(0, -1, 8, 3).fill(ink::milk).outline(ink::walnut, 1.4);
    for (const Spot& at : {Spot{-4, -2.4}, Spot{0, -3.6}, Spot{4, -2.4}})
        c.oval(at.x, at.y, 2.7, 2.6).fill(ink::tomato.light(0.2), ink::tomato).outline(ink::walnut, 1);
}

constexpr Good goods[]{{501, 1, roll}, {502, 2, baguette}, {503, 3, croissant}, {504, 4, pretzel}, {505, 5, berryTart}};

void drawIcon(Canvas& c, const Good& good) {
    c.oval(49, 78, 40, 11).fill(Ink(0x4A2340, 0.14));
    c.path("M 10 55 L 17 80 Q 49 92 81 80 L 88 55 Z").fill(ink::wood.light(0.25), ink::oak).outline(ink::walnut, 3);
    c.path("M 14 65 Q 49 77 84 65").outline(ink::walnut.clear(0.5), 2);
    for (const Spot& at : {Spot{33, 36}, Spot{62, 35}, Spot{22, 50}, Spot{49, 47}, Spot{76, 50}})
        c.placed(at.x, at.y, 2.2, 0, [&] { good.draw(c); });
}

// On a bread stand (sub-kind 1): full, half and empty, as seen from the stand's lower edge.
void drawOnStand(Canvas& c, const Good& good) {
    c.frames(3, 1, [&](int state) {
        const Cell cell(c);
        cell.sheet(0.13, 0.14, 0.32, 0.72, 42).fill(ink::milk).outline(ink::tomato.light(0.2), 1.6);
        cell.sheet(0.53, 0.14, 0.32, 0.72, 24).fill(ink::milk).outline(ink::tomato.light(0.2), 1.6);
        for (int i = 0; i < 10; ++i) {
            const bool upper = i < 5;
            if (state == 2 || (state == 1 && i % 2)) continue;
            const Spot at = cell.at(upper ? 0.29 : 0.69, 0.22 + i % 5 * 0.14, upper ? 46 : 28);
            c.placed(at.x, at.y, 0.95, 0, [&] { good.draw(c); });
        }
        for (int i = 0; state == 2 && i < 6; ++i) {
            const Spot crumb = cell.at(0.58 + i % 3 * 0.1, 0.22 + i * 0.11, 24);
            c.oval(crumb.x, crumb.y, 1.3, 0.9).fill(ink::crust);
        }
    });
}

const Part pictures([](Pack& pack) {
    for (const Good& good : goods) {
        Canvas icon(98, 98), stand(264, 100);
        drawIcon(icon, good);
        drawOnStand(stand, good);
        pack.add("/Icon_Resources/Recipe/recipe_" + std::to_string(good.recipe) + ".png", icon);
        pack.add("/Icon_Resources/Stand/dp_recipe_1_" + std::to_string(good.part) + ".png", stand);
    }
});

const bool inHands = [] {
    for (const Good& good : goods)
        Held(15, good.part, 30, 24, [&good](Canvas& c, int) {
            for (const Spot& at : {Spot{10, 15}, Spot{20, 15}, Spot{15, 10}})
                c.placed(at.x, at.y, 0.9, 0, [&] { good.draw(c); });
        });
    return true;
}();

}  // namespace

}  // namespace pack
