// The meadow on which the pet shows itself.
#include <string>
#include <tuple>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {
namespace {

// Paints two page backgrounds, each held by a Design constant whose lambda runs another design,
// "sheet", before its own shapes. The meadow is built from back to front, since a later shape
// covers an earlier one: sky, sun, clouds, far hill, trees, near hill, kennel, flowers. The
// helpers take foot as the y on which a thing stands and build upwards by subtracting from it.
void tree(Canvas& c, double x, double foot, double size) {
    c.box(x - size * 0.09, foot - size * 0.5, size * 0.18, size * 0.5, 3).fill(ink::wood.dark(0.1));
    c.oval(x, foot - size * 0.72, size * 0.36, size * 0.42).fill(ink::leaf.light(0.35), ink::leaf.light(0.12));
}

void cloud(Canvas& c, double x, double y, double size) {
    // The first entry names std::tuple to give the list its element type; bare braces alone would
    // leave nothing to deduce it from.
    for (const auto& [dx, dy, r] : {std::tuple{-34., 6., 20.}, {0., -4., 27.}, {32., 5., 21.}})
        c.oval(x + dx * size, y + dy * size, r * 1.3 * size, r * size).fill(ink::white.clear(0.85));
}

// Where it sleeps.
void kennel(Canvas& c, double x, double foot) {
    c.box(x - 50, foot - 74, 100, 74, 6).fill(ink::wood.light(0.4), ink::wood.light(0.1)).outline(ink::line, 3);
    // The doorway reaches 18 below foot, so that the grass drawn next covers its rounded lower
    // end.
    c.box(x - 24, foot - 52, 48, 70, 24).fill(ink::walnut.dark(0.3)).outline(ink::line, 3);
    c.box(x - 56, foot - 3, 112, 27).fill(ink::grass.light(0.07));
    c.shape({{x - 66, foot - 68}, {x, foot - 122}, {x + 66, foot - 68}}).fill(ink::tomato.light(0.2), ink::tomato);
    c.outline(ink::line, 3);
    c.heart(x, foot - 86, 18).fill(ink::milk);
}

// stage [LOW]: a sunny window with a meadow, a dark beam for the name above, and so much paper for numbers below.
const Design stage("stage", [](Canvas& c, const Words& words) {
    // The first word, if there is one, is the height to keep free below; std::stod throws if it is
    // no number. With h = 500 and the default of 84 the window is 324 high and ends 90 above the
    // bottom.
    const double w = c.width(), h = c.height(), high = 72, low = words.empty() ? 84 : std::stod(words[0]);
    Design::all().at("sheet")(c, {});
    c.within(14, high + 14, w - 28, h - high - low - 20, [&] {
        c.box(0, 0, w, h, 0).fill(ink::sky.light(0.5), ink::milk);
        c.oval(w * 0.82, 62, 62, 62).glow(ink::butter.light(0.4), ink::butter.clear(0));
        c.oval(w * 0.82, 62, 30, 30).fill(ink::butter.light(0.3));
        cloud(c, w * 0.24, 58, 1);
        cloud(c, w * 0.58, 96, 0.7);
        c.oval(w * 0.75, 290, 280, 110).fill(ink::grass.light(0.35));
        // Here x is a share of the width but y is in pixels; the flowers further down give both in
        // pixels.
        for (const Spot& at : {Spot{0.68, 196}, Spot{0.78, 192}, Spot{0.93, 206}}) tree(c, w * at.x, at.y, 74);
        c.oval(w * 0.2, 330, 320, 120).fill(ink::grass.light(0.1), ink::grass);
        kennel(c, w * 0.17, 250);
        for (const Spot& at : {Spot{70, 290}, Spot{180, 320}, Spot{420, 300}, Spot{340, 330}})
            c.oval(at.x, at.y, 5, 5).fill(ink::butter).outline(ink::white, 4);
    });
    c.box(14, 12, w - 28, high - 8, 14).fill(ink::walnut.towards(ink::cocoa, 0.28));
});

// skillpage: a page with a dark place for the skill points.
const Design skillPage("skillpage", [](Canvas& c, const Words&) {
    Design::all().at("sheet")(c, {});
    c.box(124, 40, 320, 42, 10).fill(ink::walnut.towards(ink::cocoa, 0.28));
});

}  // namespace
}  // namespace pack
