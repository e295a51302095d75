// crumbs COLOUR [jar]: what a hero has left of a cake, in the colour of its taste; golden ones, which are none of a
// taste, are kept in a jar.
#include <algorithm>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

void drawCrumbs(Canvas& c, const Words& words) {
    struct Crumb {
        double x, y, width, height, turn;
    };
    constexpr Crumb kHeap[] = {
        {-22, -14, 17, 13, -20}, {15, -21, 20, 15, 15}, {31, 14, 12, 10, 30}, {-4, 16, 25, 19, -8}, {-36, 22, 8, 7, 0}};
    const Ink ink = ink::named(words.at(0));
    c.placed(c.width() / 2., c.height() / 2., std::min(c.width(), c.height()) / 100., 0, [&] {
        const bool inJar = words.says(1, "jar");
        if (inJar) c.box(-33, -24, 66, 68, 17).fill(ink::milk, ink::sky.light(0.5)).outline(ink::plum.dark(0.3), 5);
        c.placed(0, inJar ? 18 : 0, inJar ? 0.68 : 1, 0, [&] {
            for (const Crumb& one : kHeap)
                c.placed(one.x, one.y, 1, one.turn, [&] {
                    c.oval(0, 0, one.width, one.height).fill(ink.light(0.35), ink).outline(ink.dark(0.5), 5);
                    c.oval(-one.width * 0.3, -one.height * 0.35, one.width * 0.25, one.height * 0.2)
                        .fill(Ink(0xFFFFFF, 0.7));
                });
        });
        if (!inJar) return;
        c.box(-29, -43, 58, 21, 7).fill(ink::plum.light(0.35), ink::plum).outline(ink::plum.dark(0.4), 5);
        c.star(27, -4, 15, 4, 0.35).fill(ink::white);
    });
}

const Design crumbs("crumbs", drawCrumbs);

}  // namespace

}  // namespace pack
