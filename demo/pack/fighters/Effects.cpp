// What flies, glows and bursts around fighters, and over some windows: actions without anybody in them.
#include <algorithm>
#include <array>
#include <cmath>
#include <iterator>

#include "common/Icons.h"
#include "people/Figure.h"

namespace pack {

namespace {

// Small things, each a strip of one picture.
const Held nothing[]{{hitMarker, 1, 2, 2, [](Canvas&, int) {}}, {hpBarMarker, 1, 2, 2, [](Canvas&, int) {}}};
// The painter of each entry gets the number of the view it draws. Only paperScrap looks at it; the
// others draw the same thing in each view, so flyingBits may ask for any view of any kind.
const Held things[]{
    {snores, 1, 34, 34, [](Canvas& c, int) { c.text("z", 17, 16, 30, ink::white, 4, ink::sea); }},
    {smallStar, 1, 26, 26,
     [](Canvas& c, int) { c.star(13, 13, 11).fill(ink::butter.light(0.3), ink::honey).outline(ink::walnut, 1.6); }},
    {aura, 1, 110, 130,
     [](Canvas& c, int) {
         c.path(
             "M 55 126 C 4 116 12 58 26 40 C 28 52 36 50 36 38 C 36 20 52 16 55 2 C 58 16 74 20 74 38 C 74 50 82 52 84 "
             "40 C 98 58 106 116 55 126 Z");
         // Nothing but white and transparency, so that the colour the game gives it later isn't
         // mixed with one of its own.
         c.glow(ink::white.clear(0.95), ink::white.clear(0.35));
     }},
    {dust, 1, 56, 40,
     [](Canvas& c, int) {
         // The first entry settles the element type for the bare braces after it, so its three
         // numbers must all be doubles: 16 without its point wouldn't compile.
         for (const auto& [x, y, size] : {std::array{16., 24., 13.}, {38., 25., 12.}, {27., 16., 14.}})
             c.oval(x, y, size, size * 0.85).fill(ink::milk, ink::stone).outline(ink::walnut.clear(0.5), 1.4);
     }},
    {smallHeart, 1, 34, 34,
     [](Canvas& c, int) { c.heart(17, 18, 26).fill(ink::rose, ink::tomato).outline(ink::walnut, 1.8); }},
    {jamBlob, 1, 40, 40,
     [](Canvas& c, int) {
         c.path("M 20 4 C 32 2 38 14 35 22 C 34 36 24 38 17 35 C 4 34 2 22 6 14 C 8 6 14 5 20 4 Z")
             .fill(ink::rose, ink::tomato)
             .outline(ink::walnut, 1.8);
         c.oval(15, 13, 4, 3).fill(ink::white.clear(0.8));
     }},
    {sunRays, 1, 240, 240,
     [](Canvas& c, int) {
         // The 14 rays belong together with the 360 / 14 in shining; change one and the other has
         // to follow.
         c.star(120, 120, 116, 14, 0.5).glow(ink::butter.clear(0.95), ink::butter.clear(0.05));
         c.oval(120, 120, 60, 60).glow(ink::white.clear(0.9), ink::white.clear(0));
     }},
    {spark, 1, 60, 60,
     [](Canvas& c, int) { c.star(30, 30, 28, 8, 0.42).fill(ink::white, ink::butter).outline(ink::orange, 2); }},
    {lightning, 1, 90, 170,
     [](Canvas& c, int) {
         c.path("M 56 4 L 14 92 L 42 92 L 28 166 L 78 68 L 48 68 L 70 4 Z")
             .fill(ink::white, ink::butter)
             .outline(ink::honey, 3);
     }},
    {circle, 1, 300, 130,
     [](Canvas& c, int) {
         // The narrower white line goes over the wider yellow one and leaves 2.5 of it on either
         // side, so the order matters.
         c.oval(150, 65, 142, 58).outline(ink::butter, 9).outline(ink::white, 4);
         c.oval(150, 65, 104, 41).outline(ink::butter, 5);
         // Eight stars, 45 degrees apart, halfway between the two rings: 123 is the middle of 142
         // and 104, and 49 is about the middle of 58 and 41.
         for (int i = 0; i < 8; ++i) {
             const double turn = 2 * M_PI * i / 8;
             c.star(150 + 123 * std::cos(turn), 65 + 49 * std::sin(turn), 11, 4, 0.3).fill(ink::white);
         }
     }},
    {paperScrap, 1, 16, 16,
     [](Canvas& c, int view) {
         // The view picks the ink unchecked, so there must be at least as many inks as views.
         const Ink inks[] = {ink::tomato, ink::butter, ink::leaf, ink::sky, ink::rose};
         c.box(3, 4, 10, 7, 1).fill(inks[view]);
     }},
    {knapsack, 1, 64, 64,
     [](Canvas& c, int) {
         // The stick comes first, so that the bundle covers its middle.
         c.path("M 10 60 L 54 8").outline(ink::walnut, 8).outline(ink::wood, 4.5);
         c.path("M 40 18 C 62 20 64 50 46 54 C 26 58 18 36 34 24 Z").fill(ink::tomato.light(0.25), ink::tomato);
         // Still the path filled just above, so this has to come before the next path replaces it.
         c.outline(ink::walnut, 2.4);
         c.path("M 40 22 L 30 12 L 42 12 L 48 4 L 50 20 Z").fill(ink::rose, ink::tomato).outline(ink::walnut, 2.2);
         for (const auto& [x, y] : {std::array{40., 34.}, {51., 38.}, {41., 46.}}) c.oval(x, y, 3, 3).fill(ink::cream);
     }},
    {whiteCloud, 1, 300, 150,
     [](Canvas& c, int) {
         for (const auto& [x, y, size] :
              {std::array{70., 96., 46.}, {146., 72., 62.}, {226., 94., 48.}, {150., 106., 40.}})
             c.oval(x, y, size, size * 0.72).fill(ink::white.clear(0.85));
     }},
};

// With whole times it ends where it began, so a repeated movement joins without a jump.
double wave(double time, double times = 1) {
    return std::sin(2 * M_PI * times * time);
}

// Once: something grows around its middle, turns, and is gone.
Movement::Show burst(int kind, double x, double y, double largest, double turns = 0) {
    return [=](double time) {
        // Starts at 0.3 of the largest size and reaches all of it when time * 1.4 is 1, at about
        // 0.71; std::min then holds it there instead of letting the sine shrink it again.
        const double size = largest * (0.3 + 0.7 * std::sin(std::min(time * 1.4, 1.) * M_PI / 2));
        // Opaque for the first two thirds, then fading evenly to nothing: 30 at time 0.9.
        return Layers{{kind, 0, 360 * turns * time, x, y, size, size, 100 * std::min(1., 3 * (1 - time))}};
    };
}
// For ever: it turns, and shines a little more and less.
Movement::Show shining(int kind, double x, double y, double size) {
    // One round of the movement turns the picture by just one ray, so the last frame runs into the
    // first unseen.
    return [=](double time) { return Layers{{kind, 0, 360 / 14. * time, x, y, size, size, 80 + 20 * wave(time)}}; };
}
// Bits fly out of the middle and fall.
Movement::Show flyingBits(int kind, int count, double x, double y, double reach, double size = 1) {
    return [=](double time) {
        Layers layers;
        for (int i = 0; i < count; ++i) {
            // Angle and distance come from i alone, not from chance, because each frame is worked
            // out anew and a bit must stay on its own path. The root makes bits start fast and
            // slow down. With reach 260, bit 1 at time 0.25 is 260 * 0.77 * 0.5, about 100, from
            // the middle, and has fallen 260 * 0.0625, about 16.
            const double turn = 2.4 * i * i, far = reach * (0.4 + 0.6 * std::fmod(i * 0.618, 1)) * std::sqrt(time);
            layers.push_back({kind, i % views, 700 * time + 40 * i, x + far * std::cos(turn),
                              y + far * std::sin(turn) + reach * time * time, size, size,
                              100 * std::min(1., 3 * (1 - time))});
        }
        return layers;
    };
}
// The layers of the second show are added after those of the first, so rays go first and bits
// second to fly in front of them.
Movement::Show both(Movement::Show one, Movement::Show other) {
    return [=](double time) {
        Layers layers = one(time);
        for (const Layer& layer : other(time)) layers.push_back(layer);
        return layers;
    };
}

// Heroes on their long way home: their bundle hops along, and flour dust stays behind.
Layers wayHome(double time) {
    Layers layers;
    for (int i = 0; i < 3; ++i) {
        // The puffs are a third of a round apart, and fmod starts each again once it has faded: at
        // time 0.5 their ages are 0.5, 0.83 and 0.17.
        const double age = std::fmod(time + i / 3., 1), size = 0.4 + 0.5 * age;
        layers.push_back({dust, 0, 0, 46 - 34 * age, 80 - 8 * age, size, size, 100 * (1 - age)});
    }
    // Two hops in each round, as the absolute value turns the lower half of the wave up; y grows
    // downwards, so subtracting lifts the bundle.
    layers.push_back({knapsack, 0, 6 * wave(time, 2), 60, 62 - 8 * std::abs(wave(time))});
    return layers;
}

// Clouds draw across a whole map, whose lower-left corner is the place.
Layers clouds(double time) {
    Layers layers;
    // The remainder scatters the heights without chance, between 60 and -455: cloud 3 has 669 %
    // 600 = 69 and lies at -9. All fade in and out together, which hides the leap back after
    // drifting by 60.
    for (int i = 0; i < 7; ++i)
        layers.push_back(
            {whiteCloud, 0, 0, 60 + i * 190. + 60 * time, 60. - i * 223 % 600, 1.2, 1.2, 90 * std::sin(M_PI * time)});
    return layers;
}
Layers sunlight(double time) {
    return {{sunRays, 0, 12 * wave(time), 140, -520, 5, 5, 34 + 6 * wave(time)}};
}

constexpr double windowX = 640, windowY = 340;  // the middle of a window, from its upper-left corner
// Each row has its first and last action number, its frames and its show. Places such as 50, 62
// are measured around a fighter, while rows over a window count from windowX and windowY.
const Movement effects[]{
    {265, 269, 18, wayHome},
    {1000, 1004, 36, both(shining(sunRays, 50, 62, 2), flyingBits(paperScrap, 30, 50, 62, 260))},
    {1005, 1009, 36, flyingBits(paperScrap, 40, 320, 62, 300)},
    // New heroes: their box bursts open, once for one and more for many; a card turns, and good ones shine.
    {3400, 3404, 16, both(burst(sunRays, 50, 62, 4), flyingBits(paperScrap, 24, 50, 62, 300))},
    {3405, 3409, 22, both(burst(sunRays, 50, 62, 6), flyingBits(paperScrap, 50, 50, 62, 420))},
    {3410, 3414, 30, flyingBits(smallStar, 10, 50, 62, 110)},
    {1135, 1139, 12, burst(sunRays, 50, 62, 1)},
    {1145, 1149, 40, both(shining(sunRays, 50, 62, 2.2), flyingBits(smallStar, 30, 50, 62, 200))},
    {1150, 1154, 34, both(burst(sunRays, 50, 62, 1.2, 0.3), flyingBits(smallStar, 22, 50, 62, 150))},
    {1155, 1159, 26, both(burst(sunRays, 151, 20, 1.6, 0.2), flyingBits(smallStar, 12, 151, 20, 120))},
    {1160, 1164, 22, both(burst(sunRays, 50, 62, 0.9, 0.2), flyingBits(smallStar, 8, 50, 62, 70))},
    {1190, 1194, 18,
     both(shining(sunRays, 50, 62, 0.5),
          [](double time) {
              const double size = 1 + 0.2 * wave(time);
              return Layers{{smallStar, 0, 0, 50, 62, size, size}};
          })},
    {1200, 1204, 72, sunlight},
    {1210, 1214, 40, flyingBits(paperScrap, 50, windowX, -200, 420)},
    {1215, 1219, 60, clouds},
    {1325, 1329, 26, burst(circle, windowX, windowY + 90, 1)},
    {1330, 1334, 26, flyingBits(dust, 10, windowX, windowY, 170)},
    {1335, 1339, 30, both(burst(circle, windowX, windowY + 90, 1.7), burst(sunRays, windowX, windowY, 2, 0.1))},
    {1340, 1344, 30,
     both(burst(lightning, windowX, windowY - 90, 1.6), flyingBits(smallStar, 16, windowX, windowY, 230))},
    {1385, 1389, 18, flyingBits(spark, 9, 50, 62, 50, 0.4)},
    {1470, 1474, 36, shining(sunRays, 50, 62, 0.8)},
    // Behind an awakened hero; the game gives it the colour of his taste.
    {3360, 3384, 18,
     [](double time) {
         // The height swells twice while the width does so once, so the glow flickers rather than
         // just growing; opacity stays between 60 and 90.
         return Layers{{aura, 0, 0, 50, 54, 1 + 0.05 * wave(time), 1 + 0.08 * wave(time, 2), 75 + 15 * wave(time)}};
     }},
};

}  // namespace

}  // namespace pack
