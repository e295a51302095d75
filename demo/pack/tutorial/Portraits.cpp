// People of the story, large. The game lays their eyes and mouths over the pictures and moves them, so these sheets are
// empty but for a blink and an open mouth.
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "people/Figure.h"

namespace pack {
namespace {

constexpr double kScale = 6, kWidth = 500, kEyesAboveSoles = 77;

// Where the game lays the middle of the sheets' frames: in points, from the lower left.
struct Speaker {
    const char* file;
    int look;
    Spot eyes, mouth;
};
constexpr Speaker kSpeakers[] = {
    {"questnpc_000", 51, {126, 273.5}, {123.5, 246.5}},              // Mina
    {"questnpc_001", 52, {152, 270.5}, {155.5, 252.5}},              // Joon
    {"questnpc_101", 55, {113.625, 276.1875}, {113.625, 254.8125}},  // Theo brings the post
    {"questnpc_104", 54, {105.75, 257.0625}, {108, 235.125}},        // Yuna
    {"questnpc_002", 53, {131.0625, 307.125}, {129.9375, 281.25}},   // Sora
    {"questnpc_003", 56, {100.6875, 257.0625}, {100.6875, 231.75}},  // Ivy
    {"questnpc_004", 57, {104.625, 309.9375}, {110.25, 282.9375}},   // Emil
    {"questnpc_005", 54, {111.9375, 271.6875}, {110.8125, 246.375}},
};

template <int I>
struct Portrait {
    static constexpr Speaker who = kSpeakers[I];
    static constexpr double kHeight = who.eyes.y > 300 ? 760 : 700;  // tall ones need room for their hair
    static Ink faceInk() { return lookOf(who.look).skin.light(0.11); }
    static std::string file(const char* part) {
        return std::string("UI_Resources_brask/Image_UI_Quest_Ep/") + who.file + part;
    }

    static void drawFigure(Canvas& c) {
        drawPerson(c, lookOf(who.look), 0, who.eyes.x * 2, kHeight - who.eyes.y * 2 + kEyesAboveSoles * kScale, kScale);
    }
    static void drawEyes(Canvas& c) {
        constexpr int kBlink = 12;
        c.frames(3, 5, [&](int frame) {
            if (frame != kBlink) return;
            for (const double x : {60 - 7.5 * kScale, 60 + 7.5 * kScale}) {
                c.oval(x, 20, 15, 20).fill(faceInk());
                c.placed(x, 20, 1, 0, [&] { c.path("M -12 0 Q 0 8 12 0").outline(ink::cocoa, 5); });
            }
        });
    }
    static void drawMouth(Canvas& c) {
        constexpr double kBelowEyes = 7.5 * kScale;
        constexpr double x = 30 + (who.eyes.x - who.mouth.x) * 2, y = 20 - (who.eyes.y - who.mouth.y) * 2 + kBelowEyes;
        c.frames(4, 5, [&](int frame) {
            if (frame % 4 < 2) return;
            c.oval(x, y - 2, 24, 9).fill(faceInk());
            c.oval(x, y + 2, 10, 9).fill(ink::tomato.dark(0.35)).outline(Ink(0xA84A3A), 4);
        });
    }

    Picture figure{file(""), static_cast<int>(kWidth), static_cast<int>(kHeight), &drawFigure};
    Picture eyes{file("_eye-hd"), 360, 200, &drawEyes};
    Picture mouth{file("_mouth-hd"), 240, 200, &drawMouth};
};

const Portrait<0> mina;
const Portrait<1> joon;
const Portrait<2> theo;
const Portrait<3> yuna;
const Portrait<4> sora;
const Portrait<5> ivy;
const Portrait<6> emil;
const Portrait<7> yunaToo;

}  // namespace
}  // namespace pack
