// What pets grow with.
#include <string>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// Draws six icons of 80 by 80, each a Picture constant with its resource path and a lambda that
// paints it. Shapes go on from back to front, and no icon uses another or shares state with it.
const Picture crunchy("/Icon_Resources/Rmtrl/treat_141", 80, 80, [](Canvas& c) {
    // Moves the origin to the middle of the icon, so the shapes inside have coordinates on both
    // sides of zero and turn about that middle.
    c.placed(40, 40, 1, -30, [&] {
        c.path(
            "M -18 -8 C -22 -22 -40 -14 -32 0 C -40 14 -22 22 -18 8 L 18 8 C 22 22 40 14 32 0 C 40 -14 22 -22 18 -8 Z");
        // The path set before stays current, so fill and outline can follow in a statement of
        // their own.
        c.fill(ink::butter.light(0.3), ink::crust).outline(ink::walnut, 4.5);
        for (const double x : {-8., 2., 12.}) c.oval(x, 0, 2, 2).fill(ink::oak);
    });
});

const Picture birthday("/Icon_Resources/Rmtrl/treat_142", 80, 80, [](Canvas& c) {
    // The candle comes before the icing, which starts at y = 26 in the middle and so hides the
    // candle's foot down to 30.
    c.box(37, 12, 6, 18, 2).fill(ink::sky).outline(ink::walnut, 3);
    c.oval(40, 8, 4, 6).fill(ink::butter, ink::orange);
    c.path("M 20 48 L 60 48 L 53 72 L 27 72 Z").fill(ink::sky, ink::sea).outline(ink::walnut, 4.5);
    c.path("M 16 48 C 12 30 30 24 40 26 C 52 22 68 32 64 48 Z")
        .fill(ink::rose.light(0.4), ink::rose)
        .outline(ink::walnut, 4.5);
});

const Picture brush("/Icon_Resources/Rmtrl/pet_143", 80, 80, [](Canvas& c) {
    c.placed(40, 40, 1, -20, [&] {
        // Seven bristles, from -24 to 24. They start at y = 4 and the back of the brush, drawn
        // afterwards, reaches down to 6, so no gap shows between them.
        for (int x = -24; x <= 24; x += 8)
            c.path(("M " + std::to_string(x) + " 4 L " + std::to_string(x) + " 22").c_str())
                .outline(ink::milk.dark(0.15), 5);
        c.box(-32, -14, 64, 20, 10).fill(ink::wood.light(0.2), ink::oak).outline(ink::walnut, 4.5);
        c.heart(0, -4, 11).fill(ink::rose);
    });
});

const Picture biscuit("/Icon_Resources/Rmtrl/pet_144", 80, 80, [](Canvas& c) {
    c.path(
        "M 40 6 C 44 18 62 22 64 44 C 66 62 54 74 40 74 C 26 74 14 62 16 44 C 17 34 26 32 28 20 C 34 22 38 16 40 6 Z");
    c.fill(ink::butter, ink::crust).outline(ink::walnut, 4.5);
    c.oval(31, 46, 3, 4).fill(ink::walnut), c.oval(49, 46, 3, 4).fill(ink::walnut);
    c.path("M 32 58 Q 40 64 48 58").outline(ink::walnut, 3.5);
});

const Picture apple("/Icon_Resources/Rmtrl/pet_145", 80, 80, [](Canvas& c) {
    c.path("M 40 24 C 28 14 10 22 12 44 C 14 64 30 76 40 70 C 50 76 66 64 68 44 C 70 22 52 14 40 24 Z");
    c.fill(ink::tomato.light(0.2), ink::tomato).outline(ink::walnut, 4.5);
    // The stalk starts at 40 24, the dip where the apple's own path begins and closes.
    c.path("M 40 24 Q 40 14 46 8").outline(ink::walnut, 5);
    c.path("M 44 16 Q 56 6 64 14 Q 56 24 44 16 Z").fill(ink::leaf).outline(ink::walnut, 3);
    c.path("M 21 38 Q 23 29 31 28").outline(Ink(0xFFFFFF, 0.7), 4);
});

const Picture feather("/Icon_Resources/Rmtrl/pet_146", 80, 80, [](Canvas& c) {
    c.path("M 18 62 C 14 34 34 10 66 10 C 68 40 48 62 24 58 Z")
        .fill(ink::orange.light(0.5), ink::orange)
        .outline(ink::walnut, 4.5);
    // One path of four separate strokes, the shaft and three barbs, so that a single outline draws
    // them alike.
    c.path("M 10 72 Q 32 44 58 20 M 32 46 L 24 36 M 42 36 L 36 24 M 38 42 L 52 44").outline(ink::walnut, 3);
});

}  // namespace

}  // namespace pack
