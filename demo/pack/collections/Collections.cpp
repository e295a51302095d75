// What the recipe sets and the HUD's collection button are drawn with.
#include <cmath>
#include <string>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

constexpr int kColumns = 7, kRows = 2, kFrames = kColumns * kRows;

// dish COLOUR: a flat plate, seen from the side.
const Design dish("dish", [](Canvas& c, const Words& words) {
    const Ink ink = ink::named(words.at(0));
    const double w = c.width(), h = c.height();
    c.oval(w / 2, h / 2 + 3, w / 2 - 3, h / 2 - 5).fill(ink.dark(0.2)).outline(ink::line, 2);
    c.oval(w / 2, h / 2 - 2, w / 2 - 3, h / 2 - 5).fill(ink.light(0.5), ink).outline(ink::line, 2);
    c.oval(w / 2, h / 2 - 2, w / 3, h / 3 - 3).outline(ink.dark(0.15), 2);
});

// The upper edge of a heap of clovers.
const Design clovers("clovers", [](Canvas& c, const Words&) {
    for (const int place : {1, 5, 3}) drawIcon(c, "clover", c.width() * place / 6, c.height() / 2, c.height() * 0.9);
});

// glimmer COLOUR: a soft light that swells and fades.
const Design glimmer("glimmer", [](Canvas& c, const Words& words) {
    const Ink ink = ink::named(words.at(0));
    c.frames(kColumns, kRows, [&](int i) {
        const double swell = std::sin(M_PI * i / kFrames);
        c.oval(72, 72, 50 + 18 * swell, 50 + 18 * swell).glow(ink.clear(0.4 + 0.5 * swell), ink.clear(0));
    });
});

// Three sparks take turns around the middle.
const Design sparkles("sparkles", [](Canvas& c, const Words&) {
    c.frames(kColumns, kRows, [&](int i) {
        for (int spark = 0; spark < 3; ++spark) {
            const double size = 26 * std::sin(M_PI * std::fmod(i + spark * kFrames / 3., kFrames) / kFrames),
                         angle = 0.8 + spark * 2 * M_PI / 3;
            if (size > 6) drawIcon(c, "spark", 72 + 48 * std::cos(angle), 72 + 48 * std::sin(angle), size);
        }
    });
});

// Each recipe set on its table, by its number.
const Part sets([](Pack& pack) {
    constexpr struct {
        int set;
        const char* icons[3];
    } kSets[] = {{1, {"bread", "baguette", "berries"}}, {3, {"biscuits", "cake", "heart"}},
                 {5, {"bell", "star", "spark"}},        {9, {"medal", "bread", "cake"}},
                 {10, {"bread", "heart", "baguette"}},  {11, {"cake", "star", "berries"}}};
    for (const auto& one : kSets) {
        Canvas c(400, 220);
        c.box(0, 0, 400, 220, 20).fill(ink::sky.light(0.5), ink::cream);
        c.box(0, 150, 400, 70, 20).fill(ink::wood.light(0.2), ink::wood);
        for (int i = 0; i < 3; ++i) drawIcon(c, one.icons[i], 90 + 110 * i, 118, 92);
        pack.add("/UI_Resources/Collection_Set/Setimg_" + std::to_string(one.set) + ".jpg", c);
    }
});

}  // namespace

}  // namespace pack
