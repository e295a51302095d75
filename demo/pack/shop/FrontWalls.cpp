// The outside of the shop's front, shown while the player looks at a higher floor: types 2987 to 2994. Odd types stand
// on the left front, where the game mirrors them; even ones on the right.
#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

constexpr double storey = 162, width = 46;  // wider than a cell's edge by 2, so that no seam shows

enum class Front { plain, window, leftEnd, rightEnd };

// A panel drawn upright from its lower-left corner.
void front(Canvas& c, Front kind, Ink plaster) {
    c.box(0, -storey, width, storey);
    cairo_clip_preserve(c.cairo());
    c.fill(plaster.light(0.25), plaster);
    c.box(0, -34, width, 34).fill(Ink(0xD9A27E), Ink(0xC4876A));
    for (int row = 0; row < 3; ++row)
        for (int i = -1; i < 3; ++i)
            c.box(i * 18 + row % 2 * 9 + 1, -32 + row * 11, 16, 9, 2).fill(Ink(0xFFFFFF, 0.13));
    c.box(0, -38, width, 6).fill(ink::stone.light(0.3), ink::stone);
    c.box(0, -storey, width, 10).fill(ink::wood.light(0.2), ink::oak);
    if (kind == Front::window) {
        c.box(7, -122, 30, 56, 5).fill(Ink(0xFFF6D2), Ink(0xFFD98A)).outline(ink::walnut, 2.4);
        c.box(21, -121, 2, 54).fill(ink::walnut);
        c.box(8, -96, 28, 2).fill(ink::walnut);
        c.box(4, -66, 36, 8, 2).fill(ink::oak).outline(ink::walnut, 1.4);
        for (int i = 0; i < 6; ++i)
            c.oval(8 + i * 5.6, -69 - i % 2 * 2, 3.4, 3.4).fill(i % 2 ? ink::tomato : ink::butter);
    }
    for (const double x : {kind == Front::leftEnd ? 0. : -20., kind == Front::rightEnd ? 36. : -20.})
        if (x >= 0) c.box(x, -storey, 8, storey).fill(ink::wood.light(0.25), ink::oak).outline(ink::walnut, 1.2);
}

const Part fronts([](Pack& pack) {
    const Ink sunny(0xF6D9A8), shaded = sunny.towards(ink::crust, 0.16);
    const std::pair<int, Front> pieces[]{{2987, Front::leftEnd}, {2989, Front::rightEnd}, {2991, Front::window},
                                         {2993, Front::plain},    {2988, Front::leftEnd}, {2990, Front::rightEnd},
                                         {2992, Front::window},   {2994, Front::plain}};
    for (const auto& [type, kind] : pieces) {
        Canvas c(88, 44 + int(storey));
        c.onFace({0, c.height() - 22.}, 0.5, [&] { front(c, kind, type % 2 ? sunny : shaded); });
        pack.add("/Furniture/Furniture" + std::to_string(type) + ".png", c);
    }
});

}  // namespace

}  // namespace pack
