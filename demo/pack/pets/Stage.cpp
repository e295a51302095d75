// The meadow on which the pet shows itself.
#include <string>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {
namespace {

// stage [LOW]: a sunny window with a meadow, a dark beam for the name above, and so much paper for numbers below.
const Design stage("stage", [](Canvas& c, const Words& words) {
    const double w = c.width(), h = c.height(), high = 72, low = words.empty() ? 84 : std::stod(words[0]);
    Design::all().at("sheet")(c, {});
    c.within(14, high + 14, w - 28, h - high - low - 20, [&] {
        c.box(0, 0, w, h, 0).fill(ink::sky.light(0.5), ink::milk);
        c.oval(w * 0.75, 290, 280, 110).fill(ink::grass.light(0.35));
        c.oval(w * 0.2, 330, 320, 120).fill(ink::grass.light(0.1), ink::grass);
        for (const Spot& at : {Spot{70, 290}, Spot{180, 320}, Spot{420, 300}, Spot{340, 330}})
            c.oval(at.x, at.y, 5, 5).fill(ink::butter).outline(ink::white, 4);
    });
    c.box(14, 12, w - 28, high - 8, 14).fill(ink::walnut.towards(ink::cocoa, 0.28));
});

// skillpage: a page with a dark place for the skill points.
const Design skillPage("skillpage", [](Canvas& c, const Words&) {
    Design::all().at("sheet")(c, {});
    c.box(124, 51, 320, 31, 10).fill(ink::walnut.towards(ink::cocoa, 0.28));
});

}  // namespace
}  // namespace pack
