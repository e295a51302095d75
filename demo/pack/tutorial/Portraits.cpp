// Mina, large, for the first quests of the story. The game lays her eyes and mouth over the picture and moves them, so
// these are empty but for a blink and an open mouth.
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "people/Figure.h"

namespace pack {
namespace {

constexpr int kMina = 51;
constexpr double kScale = 6;
constexpr Spot kEyes{252, 153};  // where the game lays the middle of the first sheet's frames

Ink faceInk() { return lookOf(kMina).skin.light(0.11); }

const Picture mina("UI_Resources_brask/Image_UI_Quest_Ep/questnpc_000", 500, 700, [](Canvas& c) {
    constexpr double kEyesAboveSoles = 77;
    drawPerson(c, lookOf(kMina), 0, kEyes.x, kEyes.y + kEyesAboveSoles * kScale, kScale);
});

const Picture eyes("UI_Resources_brask/Image_UI_Quest_Ep/questnpc_000_eye-hd", 360, 200, [](Canvas& c) {
    constexpr int kBlink = 12;
    c.frames(3, 5, [&](int frame) {
        if (frame != kBlink) return;
        for (const double x : {60 - 7.5 * kScale, 60 + 7.5 * kScale}) {
            c.oval(x, 20, 15, 20).fill(faceInk());
            c.placed(x, 20, 1, 0, [&] { c.path("M -12 0 Q 0 8 12 0").outline(ink::cocoa, 5); });
        }
    });
});

const Picture mouth("UI_Resources_brask/Image_UI_Quest_Ep/questnpc_000_mouth-hd", 240, 200, [](Canvas& c) {
    c.frames(4, 5, [&](int frame) {
        if (frame % 4 < 2) return;
        c.oval(35, 9, 24, 9).fill(faceInk());
        c.oval(35, 13, 10, 9).fill(ink::tomato.dark(0.35)).outline(Ink(0xA84A3A), 4);
    });
});

}  // namespace
}  // namespace pack
