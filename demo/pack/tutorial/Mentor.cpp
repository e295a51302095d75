// Mina's portrait, for the first quests of the story.
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {
namespace {

// Paints a portrait from back to front, then eyes and mouth as sheets of frames of their own. The
// portrait has cheeks but neither eyes nor mouth, so a face is whole only with all three together.
constexpr Ink hair{0x8A4B2A}, cheek{0xF7A58F};

const Picture mina("UI_Resources_brask/Image_UI_Quest_Ep/questnpc_000", 500, 660, [](Canvas& c) {
    c.path("M 320 90 Q 420 90 400 210 Q 392 270 350 262 Q 372 200 330 150 Z").fill(hair.light(0.1), hair).outline();
    c.path("M 120 660 Q 118 300 190 262 L 310 262 Q 382 300 380 660 Z").fill(ink::tomato, ink::tomato.dark(0.15));
    c.outline();
    c.box(226, 205, 48, 80, 20).fill(ink::skin.dark(0.08)).outline();
    c.path("M 178 330 Q 250 360 322 330 L 340 660 L 160 660 Z").fill(ink::milk, ink::cream).outline();
    c.heart(250, 420, 44).fill(ink::rose).outline(ink::tomato, 2);
    c.oval(250, 130, 92, 98).fill(ink::skin.light(0.2), ink::skin).outline();
    // The fringe follows the face because it has to cover the forehead; the hair at the back was
    // painted first of all.
    c.path("M 156 138 Q 150 22 250 22 Q 350 22 344 138 Q 330 70 262 66 Q 190 78 156 138 Z");
    c.fill(hair.light(0.15), hair).outline();
    c.oval(192, 152, 16, 10).fill(cheek.clear(0.7));
    c.oval(308, 152, 16, 10).fill(cheek.clear(0.7));
});

const Picture eyes("UI_Resources_brask/Image_UI_Quest_Ep/questnpc_000_eye-hd", 360, 200, [](Canvas& c) {
    constexpr int blinks = 12;
    // Of the 15 frames just number 12 is a blink, with the eyes' half height down from 12 to 1.5.
    c.frames(3, 5, [&](int frame) {
        for (const double x : {30., 90.}) c.oval(x, 20, 8, frame == blinks ? 1.5 : 12).fill(ink::cocoa);
    });
});

const Picture mouth("UI_Resources_brask/Image_UI_Quest_Ep/questnpc_000_mouth-hd", 240, 200, [](Canvas& c) {
    c.frames(4, 5, [&](int frame) {
        // Two frames nearly shut, two open, and so on through all 20.
        const double open = frame % 4 < 2 ? 4 : 10;
        c.path("M 14 12 Q 30 18 46 12").outline(ink::cocoa, 3);
        c.oval(30, 16, 9, open).fill(ink::tomato.dark(0.3));
    });
});

}  // namespace
}  // namespace pack
