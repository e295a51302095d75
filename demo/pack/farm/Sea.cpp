// The sea behind the farm: surf that runs up to the shore, and light that plays on the water.
#include <cmath>

#include "pack/Canvas.h"
#include "farm/Farm.h"

namespace pack::farm {

namespace {

// A crest along the shore, which runs down to the right.
const Held crest(surf, 1, 300, 170, [](Canvas& c, int) {
    c.path("M 20 20 C 50 30 60 50 90 56 C 120 62 130 82 160 90 C 190 98 200 116 230 124 C 250 130 262 140 280 150");
    c.outline(ink::white.clear(0.35), 11).outline(ink::white.clear(0.9), 4);
});
const Held gleam(ripple, 1, 60, 24, [](Canvas& c, int) {
    c.path("M 6 12 Q 18 3 30 12 Q 42 21 54 12").outline(ink::white.clear(0.9), 3.4);
});

// Fades in, runs so many cells, and is gone when the next one is half way.
Layers runsUp(double time) {
    constexpr double kFrom = 1.9, kTo = -0.6;
    Layers layers;
    for (const double since : {0., 0.5}) {
        const double at = std::fmod(time + since, 1), away = std::lerp(kFrom, kTo, at);
        layers.push_back({surf, 0, 0, middle + 44 * away, ground - 22 * away, 1, 1, 100 * std::sin(M_PI * at)});
    }
    return layers;
}
Layers glitters(double time) {
    constexpr Spot kPlaces[] = {{-120, -30}, {40, -90}, {130, 20}, {-30, 60}, {210, -50}};
    Layers layers;
    double since = 0;
    for (const Spot& place : kPlaces) {
        const double at = std::fmod(time + since, 1);
        since += 0.38;
        layers.push_back({ripple, 0, 0, middle + place.x - 26 * at, ground + place.y + 13 * at, 1, 1,
                          100 * std::sin(M_PI * at)});
    }
    return layers;
}
const Movement movements[]{{2400, 2404, 72, runsUp}, {2405, 2409, 90, glitters}};

}  // namespace

}  // namespace pack::farm
