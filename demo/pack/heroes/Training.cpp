// A lump of dough on a post, which doesn't mind being kneaded by heroes.
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

const Picture practiceDough("/Furniture/Furniture21701", 88, 140, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.14, 0.14, 0.74, 0.74);
    cell.block(0.2, 0.2, 0.6, 0.6, 0, 8, ink::wood);
    const Spot post = cell.at(0.5, 0.5, 8);
    c.box(post.x - 4, post.y - 34, 8, 36, 3).fill(ink::oak).outline(ink::walnut, 1.5);
    c.oval(post.x, post.y - 56, 27, 29).fill(ink::milk, ink::butter.light(0.4)).outline(ink::walnut, 2);
    c.box(post.x - 27, post.y - 52, 54, 7, 3).fill(ink::tomato).outline(ink::walnut, 1.3);
    for (const double side : {-1., 1.}) {
        c.oval(post.x + side * 9, post.y - 64, 2.4, 3.2).fill(ink::cocoa);
        c.oval(post.x + side * 16, post.y - 58, 4, 2.4).fill(ink::rose);
    }
});

}  // namespace

}  // namespace pack
