// Battlefields: a pale sky, two things that stand behind, and flat ground for the fighters. And the numbers that fly
// up.
#include <array>
#include <cmath>
#include <string>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

constexpr int width = 1280, height = 720, horizon = 400;

// Every field draws this last: it covers the foot of whatever stands behind. The skies reach 10
// below the horizon, so no gap can show where the two meet.
void ground(Canvas& c, Ink far, Ink near) {
    c.box(0, horizon, width, height - horizon).fill(far, near);
    for (int i = 0; i < 26; ++i) {
        // A scatter that looks random but is the same each time. For i = 4, 1588 wraps to x = 308,
        // and 524 wraps within 260 to 4, so y is 444. Spots stay between 440 and 700.
        const double x = std::fmod(i * 397., width), y = horizon + 40 + std::fmod(i * 131., height - horizon - 60);
        // The size grows with y, from about 33 wide at the far edge to about 41 near the viewer,
        // which makes the flat ground seem to recede.
        c.oval(x, y, 18 + y / 30, 4 + y / 160).fill(far.light(0.25).clear(0.5));
    }
}

// Rolling hills, a mill, and flour on the wind.
const Picture mill{"UI_Resources_Q/Image_World/battle_1", width, height, [](Canvas& c) {
    c.box(0, 0, width, horizon + 10).fill(ink::sky.light(0.55), ink::milk);
    c.oval(300, horizon + 120, 560, 260).fill(ink::mint.light(0.35), ink::mint.light(0.2));
    c.oval(1060, horizon + 150, 620, 300).fill(ink::grass.light(0.45), ink::grass.light(0.25));
    c.shape({{930, 330}, {950, 150}, {1030, 150}, {1050, 330}})
        .fill(ink::cream, ink::stone.light(0.3))
        .outline(ink::walnut.light(0.3), 4);
    c.shape({{935, 152}, {990, 100}, {1045, 152}}).fill(ink::tomato.light(0.35)).outline(ink::walnut.light(0.3), 4);
    // Quarter turns about the hub at 990, 168. The first is at 20, not 0, so the sails do not
    // stand upright.
    for (const double turn : {20., 110., 200., 290.})
        c.placed(990, 168, 1, turn,
                 [&] { c.box(-9, -112, 18, 108, 4).fill(ink::milk).outline(ink::walnut.light(0.3), 3); });
    for (const double x : {120., 210., 520., 1180.}) {
        c.box(x - 7, 318, 14, 62, 5).fill(ink::wood.light(0.3));
        // Reaches down to 338, over the trunk that starts at 318.
        c.oval(x, 286, 40, 52).fill(ink::leaf.light(0.4), ink::leaf.light(0.2));
    }
    ground(c, ink::grass.light(0.3), ink::leaf.light(0.2));
}};

// Two long shelves with jars.
const Picture cellar{"UI_Resources_Q/Image_World/battle_2", width, height, [](Canvas& c) {
    c.box(0, 0, width, horizon + 10).fill(ink::plum.light(0.7), ink::rose.light(0.7));
    for (const double y : {180., 330.}) {
        for (int i = 0; i < 13; ++i) {
            // The shelf's height shifts the colours: 180 adds 1 and 330 adds 3 once the fraction
            // is cut off, so jars above each other differ.
            const Ink jam =
                std::array{ink::tomato, ink::honey, ink::plum, ink::leaf, ink::rose}[size_t(i + y / 100) % 5];
            // Heights vary between 66 and 91 without any chance involved: the second jar is 66 +
            // 37 % 26 = 77. With its lid even the tallest fits under the shelf above.
            const double x = 60 + i * 98, tall = 66 + i * 37 % 26;
            c.box(x, y - tall, 62, tall, 12).fill(jam.light(0.55), jam.light(0.35)).outline(ink::walnut.light(0.35), 3);
            c.box(x - 3, y - tall - 12, 68, 16, 5).fill(ink::cream).outline(ink::walnut.light(0.35), 3);
            c.box(x + 12, y - tall / 2 - 8, 38, 22, 3).fill(ink::milk);
        }
        c.box(-10, y, width + 20, 18).fill(ink::wood.light(0.3), ink::oak.light(0.3));
    }
    ground(c, ink::stone.light(0.2), ink::wood.light(0.25));
}};

// The oven on the hill, still warm.
const Picture hill{"UI_Resources_Q/Image_World/battle_3", width, height, [](Canvas& c) {
    c.box(0, 0, width, horizon + 10).fill(ink::orange.light(0.65), ink::butter.light(0.75));
    c.oval(220, horizon + 170, 560, 300).fill(ink::crust.light(0.55), ink::crust.light(0.4));
    for (const auto& [x, y, size] : {std::array{1046., 106., 20.}, {1078., 80., 26.}, {1120., 52., 32.}})
        c.oval(x, y, size, size * 0.8).fill(ink::milk.clear(0.8));
    c.box(1004, 126, 60, 120, 8).fill(ink::stone.light(0.3)).outline(ink::walnut.light(0.3), 5);
    // Chimney first, dome second, so the dome hides the chimney's foot. Dome and mouth both end at
    // 410, and the ground covers their lower line.
    c.path("M 700 410 C 700 120 1180 120 1180 410 Z")
        .fill(ink::stone.light(0.35), ink::stone)
        .outline(ink::walnut.light(0.3), 5);
    c.path("M 860 410 C 860 260 1020 260 1020 410 Z")
        .fill(ink::tomato.light(0.2), ink::butter)
        .outline(ink::walnut.light(0.2), 6);
    ground(c, ink::wood.light(0.45), ink::crust.light(0.3));
}};

// The town's square, with seats for everybody who wants to watch.
const Picture arena{"UI_Resources_Q/Image_World/arena_field", width, height, [](Canvas& c) {
    c.box(0, 0, width, horizon + 10).fill(ink::sky.light(0.5), ink::butter.light(0.7));
    for (int row = 0; row < 3; ++row) {
        // Rows go from back to front, 66 apart, and each is drawn over the one behind it.
        const double y = 210 + row * 66;
        for (int i = 0; i < 17; ++i) {
            // Every second row is moved by 36, nearly half a seat, so heads show between those in
            // front.
            const double x = 30 + i * 78 + row % 2 * 36;
            const Ink shirt =
                std::array{ink::tomato, ink::sea, ink::leaf, ink::plum, ink::honey}[size_t(i * 3 + row) % 5];
            c.oval(x, y + 18, 24, 26).fill(shirt.light(0.45));
            // The two remainders give 0, 1, 2, 0 and so on, a period of four against the five of
            // the shirts and the three of the hair, so neighbours seldom look alike.
            const Ink skin = std::array{ink::skin, ink::skin.dark(0.12), ink::wood.light(0.15)}[size_t(i) % 4 % 3];
            c.oval(x, y - 14, 17, 17).fill(skin.light(0.2));
            for (const double side : {-6., 6.}) c.oval(x + side, y - 12, 1.8, 2.4).fill(ink::cocoa.clear(0.6));
            c.placed(x, y - 6, 1, 0, [&] { c.path("M -4 0 Q 0 4 4 0").outline(ink::cocoa.clear(0.5), 1.6); });
            c.oval(x, y - 24, 17, 10)
                .fill(std::array{ink::walnut, ink::honey, ink::cocoa}[size_t(i + row) % 3].light(0.4));
        }
        // Drawn after the whole row, it hides the lower part of the bodies, as if they sat behind
        // it.
        c.box(-10, y + 28, width + 20, 38).fill(ink::oak.light(0.35), ink::oak.light(0.2));
    }
    for (int i = 0; i < 16; ++i)
        c.shape({{i * 84., 96}, {i * 84. + 60, 96}, {i * 84. + 30, 142}})
            .fill(std::array{ink::tomato, ink::butter, ink::mint}[size_t(i) % 3].light(0.25));
    // The line comes after the pennants and covers their upper edge at 96.
    c.box(0, 92, width, 5).fill(ink::walnut.light(0.2));
    ground(c, ink::cream.dark(0.04), ink::stone);
}};

// The arena's tiers: a medal, and one more star on it after each third.
const Part tiers([](Pack& pack) {
    constexpr Ink metals[]{ink::crust, ink::slate, ink::butter, ink::sky, ink::plum, ink::tomato};
    for (int tier = 0; tier < 17; ++tier) {
        Canvas c(56, 62);
        // Three tiers to a metal. The 17 tiers use all six, the last of them only twice; there is
        // room for one more before the array ends.
        const Ink metal = metals[tier / 3];
        c.path("M 28 2 L 52 12 L 48 42 L 28 60 L 8 42 L 4 12 Z").fill(metal.light(0.35), metal).outline(ink::walnut, 3);
        // One to three stars, centred on 28 whatever their number: two stand at 20.5 and 35.5,
        // three at 13, 28 and 43. The 2. keeps the half.
        for (int star = 0; star <= tier % 3; ++star)
            c.star(28 + (star - tier % 3 / 2.) * 15, 28, 8).fill(ink::milk).outline(ink::walnut.clear(0.6), 1.5);
        // The loop counts from 0 but the names from 1, so they run from Tier_1 to Tier_17.
        pack.add("/Icon_Resources/Image_UI_Collection/Tier_" + std::to_string(tier + 1) + ".png", c);
    }
});

// Digits side by side: white, red, yellow and blue ones, each strip with its own room for one.
struct Digits {
    const char* name;
    // The room for one digit; the whole strip is ten times as wide.
    int wide, high;
    Ink ink, rim;
};
const Digits strips[]{{"w", 27, 28, ink::white, ink::cocoa},
                          {"r", 37, 39, ink::tomato, ink::milk},
                          {"y", 34, 35, ink::butter, ink::cocoa},
                          {"b", 34, 35, ink::sky, ink::sea.dark(0.5)}};
const Part digits([](Pack& pack) {
    for (const Digits& one : strips) {
        Canvas c(10 * one.wide, one.high);
        constexpr double broad = 1.35;  // digits fill their room
        // Widens everything drawn after it, positions as well, which is why x is divided by broad
        // below: the white 0 is put at 13.5 / 1.35 = 10 and lands on 13.5 again. The canvas is new
        // for each strip, so the stretching does not add up.
        cairo_scale(c.cairo(), broad, 1);
        for (int i = 0; i < 10; ++i)
            c.text(std::to_string(i), (i + 0.5) * one.wide / broad, one.high / 2., one.high * 0.92, one.ink, 3,
                   one.rim);
        pack.add(std::string("fonts/") + one.name + ".png", c);
    }
});

// What a blow was beside its number.
const Part marks([](Pack& pack) {
    // Each word gets a canvas of its own, 170 by 46, with the text centred at 85, 23. A longer
    // word needs a smaller size to fit.
    const auto add = [&](const char* name, const char* word, Ink ink, double size) {
        Canvas c(170, 46);
        c.text(word, 85, 23, size, ink, 4, ink::cocoa);
        pack.add(std::string("WorldMap/Image_fight/") + name + ".png", c);
    };
    add("critical", "Bullseye!", ink::butter, 30);
    // The three blocks after this share one look but need a picture each, as they go by different
    // names.
    add("block_0", "Nothing!", ink::milk, 28);
    add("block_1", "Blocked", ink::sky, 24);
    add("block_2", "Blocked", ink::sky, 24);
    add("block_3", "Blocked", ink::sky, 24);
});

}  // namespace

}  // namespace pack
