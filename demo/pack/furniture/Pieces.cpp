// Decoration, and pieces at which something is done.
#include <array>
#include <tuple>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

const Picture plant("/Furniture/Furniture23301", 88, 130, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.26, 0.26, 0.52, 0.52);
    const Spot foot = cell.at(0.5, 0.5);
    for (const auto& [x, y, turn, size] : {std::array{-20., -44., -38., 1.},
                                           {20., -44., 38., 1.},
                                           {-11., -62., -16., 1.15},
                                           {12., -64., 18., 1.15},
                                           {0., -48., 0., 1.}})
        c.placed(foot.x + x, foot.y + y, size, turn, [&] {
            c.path("M 0 24 C -17 10 -13 -14 0 -26 C 13 -14 17 10 0 24 Z")
                .fill(ink::leaf.light(0.2), ink::forest)
                .outline(ink::forest.dark(0.35), 1.8);
            c.path("M 0 20 L 0 -14").outline(ink::forest.dark(0.2).clear(0.6), 1.2);
        });
    c.path("M 27 88 L 61 88 L 56 118 Q 44 125 32 118 Z")
        .fill(ink::orange.light(0.2), ink::tomato)
        .outline(ink::walnut, 2);
    c.oval(44, 88, 18, 7).fill(ink::oak.dark(0.2)).outline(ink::walnut, 2);
});

const Picture lamp("/Furniture/Furniture23302", 88, 170, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.3, 0.3, 0.44, 0.44);
    const Spot foot = cell.at(0.5, 0.5);
    c.oval(foot.x, foot.y, 14, 7).fill(ink::oak.light(0.1), ink::oak).outline(ink::walnut, 2);
    c.box(foot.x - 2, foot.y - 104, 4, 104).fill(ink::butter, ink::honey).outline(ink::walnut, 1.2);
    c.oval(foot.x, foot.y - 92, 40, 30).glow(ink::butter.clear(0.5), ink::butter.clear(0));
    c.path("M 30 22 L 58 22 L 70 56 Q 44 66 18 56 Z").fill(ink::milk, ink::butter).outline(ink::walnut, 2.2);
    c.path("M 22 48 Q 44 57 66 48").outline(ink::tomato, 2.4);
});

// A cake that is being iced, with its tools beside it.
const Picture cakeBench("/Furniture/Furniture7301", 88, 130, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.06, 0.06, 0.9, 0.9);
    cell.block(0.08, 0.08, 0.84, 0.84, 0, 32, ink::mint);
    cell.block(0.04, 0.04, 0.92, 0.92, 32, 37, ink::milk);
    const Spot cake = cell.at(0.5, 0.46, 37);
    c.oval(cake.x, cake.y + 2, 22, 10).fill(ink::stone.light(0.3)).outline(ink::walnut, 1.5);
    for (const auto& [low, wide, icing] : {std::tuple{0., 17., ink::rose}, {15., 12., ink::milk}}) {
        c.box(cake.x - wide, cake.y - low - 16, 2 * wide, 16, 3)
            .fill(ink::crust.light(0.3), ink::crust)
            .outline(ink::walnut, 1.8);
        c.oval(cake.x, cake.y - low - 15, wide, wide * 0.42).fill(icing).outline(ink::walnut, 1.8);
    }
    c.oval(cake.x, cake.y - 35, 4, 4).fill(ink::tomato).outline(ink::walnut, 1.4);
    const Spot bowl = cell.at(0.8, 0.84, 37);
    c.placed(bowl.x, bowl.y, 1, 0, [&] {
        c.path("M -10 -7 Q -8 5 0 5 Q 8 5 10 -7 Z").fill(ink::sky).outline(ink::walnut, 1.6);
        c.oval(0, -7, 10, 4).fill(ink::milk).outline(ink::walnut, 1.6);
    });
});

// Little plates under a parasol, for everybody to try.
const Picture tastingTable("/Furniture/Furniture53301", 88, 176, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.1, 0.1, 0.84, 0.84);
    cell.block(0.1, 0.1, 0.8, 0.8, 0, 30, ink::rose.light(0.35));
    cell.block(0.06, 0.06, 0.88, 0.88, 30, 35, ink::milk);
    for (const auto& [a, b] : {Spot{0.26, 0.74}, {0.74, 0.26}, {0.76, 0.76}}) {
        const Spot plate = cell.at(a, b, 35);
        c.oval(plate.x, plate.y, 10, 5).fill(ink::sky.light(0.4)).outline(ink::walnut, 1.3);
        c.oval(plate.x, plate.y - 3, 5.5, 4).fill(ink::butter, ink::crust).outline(ink::walnut, 1.3);
    }
    const Spot pole = cell.at(0.44, 0.44, 35);
    c.box(pole.x - 1.8, pole.y - 66, 3.6, 66).fill(ink::wood).outline(ink::walnut, 1.1);
    const double top = pole.y - 78, rim = pole.y - 50;
    for (int i = 0; i < 4; ++i) {
        const double left = pole.x - 40 + i * 20;
        c.shape({{pole.x, top}, {left, rim}, {left + 10, rim + 5}, {left + 20, rim}})
            .fill(i % 2 ? ink::milk : ink::tomato.light(0.1))
            .outline(ink::walnut, 1.5);
    }
    c.oval(pole.x, top, 3.5, 3.5).fill(ink::honey).outline(ink::walnut, 1.3);
});

// Buckets of flowers on steps, more of them at each level.
void flowerCorner(Canvas& c, int level) {
    Cell cell(c);
    cell.shadow(0.06, 0.06, 0.9, 0.9);
    cell.block(0.08, 0.08, 0.36, 0.84, 0, 40, ink::wood.light(0.2));
    cell.block(0.46, 0.08, 0.44, 0.84, 0, 18, ink::wood);
    const Ink petals[] = {ink::tomato, ink::butter, ink::rose, ink::plum, ink::white, ink::sky};
    int colour = 0;
    for (const auto& [a, height] : {Spot{0.26, 40}, Spot{0.68, 18}})
        for (int i = 0; i <= level; ++i) {
            const Spot foot = cell.at(a, 0.2 + i * 0.62 / level, height);
            const Ink petal = petals[colour++ % 6];
            c.placed(foot.x, foot.y, 1, 0, [&] {
                for (const double x : {-6., 0., 6.}) {
                    c.shape({{x / 2, -8}, {x, -20}}).outline(ink::forest, 2);
                    c.oval(x, -21 - (x == 0 ? 4 : 0), 5, 4.6).fill(petal).outline(ink::walnut.clear(0.7), 1.1);
                }
                c.path("M -7 -10 L 7 -10 L 5 2 Q 0 4 -5 2 Z").fill(ink::stone.light(0.4), ink::stone).outline(ink::walnut, 1.4);
            });
        }
}

const Picture flowerCorners[] = {
    {"/Furniture/Furniture7501", 88, 120, [](Canvas& c) { flowerCorner(c, 1); }},
    {"/Furniture/Furniture7501R", 88, 120, [](Canvas& c) { flowerCorner(c, 2); }},
    {"/Furniture/Furniture7501S", 88, 120, [](Canvas& c) { flowerCorner(c, 3); }},
};

}  // namespace

}  // namespace pack
