#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// The corners of a picture that is about to be taken.
const Design viewfinder("viewfinder", [](Canvas& c, const Words&) {
    const double w = c.width(), h = c.height(), arm = 70;
    for (const Spot& corner : {Spot{8, 8}, Spot{w - 8, 8}, Spot{8, h - 8}, Spot{w - 8, h - 8}}) {
        const double right = corner.x < w / 2 ? arm : -arm, down = corner.y < h / 2 ? arm : -arm;
        c.box(std::min(corner.x, corner.x + right), corner.y - 4, arm, 8, 4).fill(ink::milk).outline(ink::walnut, 2);
        c.box(corner.x - 4, std::min(corner.y, corner.y + down), 8, arm, 4).fill(ink::milk).outline(ink::walnut, 2);
    }
});

}  // namespace

}  // namespace pack
