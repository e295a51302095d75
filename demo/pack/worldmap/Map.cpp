// The world map, and what stands on it: three places, joined by paths on which the flags stand.
#include <array>
#include <cmath>
#include <string>
#include <vector>

#include "common/Icons.h"
#include "kit/Kit.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// Paints the map in one pass, from the ground up: meadow, river, the three places, the dotted
// paths and last the trees, so what comes later covers what came before. Places and paths are
// given from the lower edge and turned over by up(), whereas trees and river count from the top.
// The small pictures after the map, faces, a story board and the parts of a ring, do not depend on
// it.
constexpr int wide = 2048, high = 1152;

// Tables count from the lower edge.
Spot up(double x, double y) { return {x, high - y}; }

// The second path starts at (1120, 690), the seventh point of the first, and so branches off
// there. After up(), the first point (300, 330) is (300, 822).
const std::vector<Spot> paths[]{
    {up(300, 330), up(460, 450), up(600, 330), up(680, 550), up(860, 670), up(980, 790), up(1120, 690), up(1170, 890)},
    {up(1120, 690), up(1400, 350), up(1540, 470), up(1680, 350), up(1780, 590)}};

// The point given is the foot of the trunk. The crown reaches down to 24 * size above it and the
// trunk up to 34 * size, so they overlap without a gap.
void tree(Canvas& c, double x, double y, double size, Ink ink) {
    c.oval(x, y + 2, 34 * size, 9 * size).fill(ink::forest.clear(0.25));
    c.box(x - 6 * size, y - 34 * size, 12 * size, 36 * size, 4).fill(ink::oak).outline(ink::walnut, 3);
    c.oval(x, y - 66 * size, 36 * size, 42 * size).fill(ink.light(0.25), ink).outline(ink::walnut.light(0.1), 3);
}

void mill(Canvas& c) {
    const auto [x, y] = up(430, 560);
    c.oval(x, y, 90, 20).fill(ink::forest.clear(0.3));
    c.shape({{x - 58, y}, {x - 38, y - 170}, {x + 38, y - 170}, {x + 58, y}})
        .fill(ink::milk, ink::cream)
        .outline(ink::walnut, 4);
    c.shape({{x - 48, y - 166}, {x, y - 226}, {x + 48, y - 166}}).fill(ink::tomato).outline(ink::walnut, 4);
    c.box(x - 16, y - 50, 32, 50, 14).fill(ink::oak).outline(ink::walnut, 3);
    // A sail is drawn upright from 6 to 128 above the hub and then turned, in steps of 90 from 25
    // degrees.
    for (const double turn : {25., 115., 205., 295.})
        c.placed(x, y - 160, 1, turn,
                 [&] { c.box(-12, -128, 24, 122, 5).fill(ink::white, ink::stone).outline(ink::walnut, 3); });
}

void jar(Canvas& c) {
    const auto [x, y] = up(1010, 806);
    c.oval(x, y, 130, 26).fill(ink::forest.clear(0.3));
    c.box(x - 100, y - 180, 200, 182, 46).fill(ink::rose.light(0.2), ink::plum.light(0.1)).outline(ink::walnut, 5);
    c.box(x - 86, y - 222, 172, 50, 16).fill(ink::tomato.light(0.3), ink::tomato).outline(ink::walnut, 5);
    c.box(x - 60, y - 140, 120, 62, 10).fill(ink::milk).outline(ink::walnut, 3);
    c.text("JAM", x, y - 108, 40);
    c.box(x - 20, y - 58, 40, 60, 18).fill(ink::oak).outline(ink::walnut, 4);
}

void oven(Canvas& c) {
    const auto [x, y] = up(1590, 620);
    c.oval(x, y + 30, 300, 110).fill(ink::crust.light(0.45), ink::crust.light(0.2));
    // With this origin the oven's foot, at 210, comes to y + 30, the middle of the ground below
    // it.
    c.placed(x - 150, y - 180, 1, 0, [&] {
        c.path("M 0 210 C 0 -40 300 -40 300 210 Z").fill(ink::stone.light(0.3), ink::stone).outline(ink::walnut, 5);
        c.path("M 90 210 C 90 90 210 90 210 210 Z").fill(ink::tomato, ink::butter).outline(ink::walnut, 4);
        c.box(226, -40, 42, 110, 6).fill(ink::stone).outline(ink::walnut, 4);
    });
    // The smoke starts over the chimney, whose middle is 97 to the right of x, and drifts aside as
    // it grows.
    for (const auto& [dx, dy, size] : {std::array{98., -250., 24.}, {130., -290., 32.}, {176., -322., 40.}})
        c.oval(x + dx, y + dy, size, size * 0.8).fill(ink::milk.clear(0.85));
}

const Part worldMap([](Pack& pack) {
    Canvas c(wide, high);
    c.box(0, 0, wide, high).fill(ink::grass.light(0.35), ink::grass.light(0.1));
    // The remainders scatter the patches without chance, so the map comes out the same each time.
    // For i = 6, 2382 less 2048 gives x = 334.
    for (int i = 0; i < 90; ++i)
        c.oval(std::fmod(i * 397., wide), std::fmod(i * 263., high), 60 + i * 37 % 80, 26 + i * 17 % 30)
            .fill(ink::leaf.clear(0.12));
    // A river of milk from the hills.
    c.path("M 1240 -20 C 1180 260 1340 420 1260 640 C 1190 840 900 820 820 1170")
        .outline(ink::sea.light(0.3), 74)
        .outline(ink::sky.light(0.25), 62);
    // The light streak must follow the same curve as the strokes above it. Of those, the wider one
    // shows as a bank of 6 on either side.
    c.path("M 1240 -20 C 1180 260 1340 420 1260 640 C 1190 840 900 820 820 1170").outline(ink::white.clear(0.5), 6);
    mill(c);
    jar(c);
    oven(c);
    for (const auto& path : paths)
        for (size_t i = 1; i < path.size(); ++i) {
            const double dx = path[i].x - path[i - 1].x, dy = path[i].y - path[i - 1].y, length = std::hypot(dx, dy);
            // The end is left out because the next stretch starts on it. From (300, 822) to (460,
            // 702) the length is 200, which gives seven dots, at 0 to 180. Two equal points would
            // give none, and so no division by zero.
            for (double at = 0; at < length; at += 30)
                c.oval(path[i - 1].x + dx * at / length, path[i - 1].y + dy * at / length, 11, 7)
                    .fill(ink::cream)
                    .outline(ink::oak.clear(0.5), 2);
        }
    for (int i = 0; i < 26; ++i) {
        const double x = 70 + std::fmod(i * 151., 620), y = 470 + std::fmod(i * 97., 560);
        // Keeps trees off the mill, which stands at x = 430: with i = 6 the place is (356, 492),
        // and nothing is planted. Further down than 660 they may stand in front of it.
        if (std::abs(x - 430) > 90 || y > 660)
            tree(c, x, y, 0.75 + i % 3 * 0.12, i % 2 ? ink::leaf : ink::forest.light(0.15));
    }
    for (const auto& [x, y] : {Spot{1460, 120},
                               {1700, 200},
                               {1900, 160},
                               {1960, 420},
                               {1880, 900},
                               {1600, 1010},
                               {1360, 1040},
                               {790, 290},
                               {620, 220}})
        tree(c, x, y, 0.9, ink::mint.dark(0.12));
    pack.add("WorldMap/WorldMap.jpg", c);
});

// How the deck does against those who wait: worried, calm, happy.
void face(Canvas& c, Ink ink, const char* mouth) {
    c.oval(38, 38, 34, 34).fill(ink.light(0.35), ink).outline(ink::walnut, 4);
    for (const double x : {27., 49.}) c.oval(x, 32, 4, 6).fill(ink::cocoa);
    c.path(mouth).outline(ink::cocoa, 4);
}
// A letter board for what is told of a place: a line below each of its two titles.
const Picture story{"UI_Resources_brask/Image_World/place_story", 600, 720, [](Canvas& c) {
    c.box(0, 0, 600, 720).fill(ink::milk, ink::cream);
    c.box(0, 0, 8, 720).fill(ink::honey);
    for (const auto& [y, height] : {std::pair{8., 394.}, {412., 300.}})
        c.within(20, y, 568, height, [&] { Design::all().at("cloth")(c, {"sea"}); });
    // Both lines lie 46 below the upper edge of their cloth: 8 + 46 = 54 and 412 + 46 = 458.
    for (const double y : {54., 458.}) c.box(60, y, 488, 2).fill(ink::cream.clear(0.45));
}};

const Picture worried{"UI_Resources_Q/Image_World/character_level_1", 76, 76,
                      [](Canvas& c) { face(c, ink::tomato, "M 26 54 Q 38 44 50 54"); }};
const Picture calm{"UI_Resources_Q/Image_World/character_level_2", 76, 76,
                   [](Canvas& c) { face(c, ink::butter, "M 27 50 L 49 50"); }};
const Picture happy{"UI_Resources_Q/Image_World/character_level_3", 76, 76,
                    [](Canvas& c) { face(c, ink::mint, "M 24 46 Q 38 62 52 46"); }};

// Around a reward: how sure it is.
void ring(Canvas& c, Ink ink) { c.oval(39, 39, 32, 32).outline(ink, 9); }
// Has to come before the pictures below, which build their names from it as they are set up.
const std::string folder = "UI_Resources_Q/Image_World/";
const Picture ringBack{folder + "Gauge_bg", 78, 84, [](Canvas& c) { c.oval(39, 39, 36, 36).fill(kit::dark); }};
const Picture unlikely{folder + "Gauge3_full", 78, 78, [](Canvas& c) { ring(c, ink::tomato); }};
const Picture likely{folder + "Gauge2_full", 78, 78, [](Canvas& c) { ring(c, ink::honey); }};
const Picture sure{folder + "Gauge_full", 78, 78, [](Canvas& c) { ring(c, ink::mint); }};
// At a radius of 26 the disc stays clear of the coloured ring, whose stroke of 9 around 32 begins
// at 27.5.
const Picture middle{folder + "Gauge_middle", 78, 78, [](Canvas& c) { c.oval(39, 39, 26, 26).fill(ink::milk); }};

}  // namespace

}  // namespace pack
