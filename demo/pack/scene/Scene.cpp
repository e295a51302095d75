// What happens on the shop floor: litter, a passing cloud, a shout, and the effects that play on the map.
#include <cmath>
#include <cstdio>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "pack/Sheet.h"

namespace pack {

namespace {

// pulling: a hand that takes hold from above and pulls to the right, in twelve frames.
const Design pulling("pulling", [](Canvas& c, const Words&) {
    // The canvas holds twelve frames side by side, so w is the width of one. Positions inside the
    // lambda count from the frame's own left edge.
    const double w = c.width() / 12., low = c.height() - 11.;
    c.frames(12, 1, [&](int frame) {
        // The pull rests at 0 up to frame 3, grows by a sixth per frame and stays at 1 from frame
        // 9 on. In frame 6 it is 0.5, so with w = 100 the hand is at 50 + 16 = 66.
        const double way = std::clamp((frame - 3) / 6., 0., 1.), start = w * 0.5, at = start + way * w * 0.32;
        // Frames 2 to 9 hold: the hand is 6 lower and the ring and the bar show. In the two frames
        // before and the two after, it hovers without them.
        const bool holds = frame >= 2 && frame < 10;
        if (holds) c.oval(start, low, 10, 7).outline(ink::orange, 4);
        if (holds) c.box(start, low - 4, at - start, 8, 4).fill(ink::orange);
        // The hand is drawn pointing up with its fingertip close to 0, 0. Turned by 166 it comes
        // from above, while the tip stays at the given place.
        c.placed(at, holds ? low : low - 6, 0.95, 166, [&] {
            c.path(
                 "M -6 6 C -6 -3 6 -3 6 6 L 6 24 L 22 28 C 28 30 28 36 26 42 L 23 50 L 0 50 L -12 34 C -14 28 -8 26 -6 "
                 "30 Z")
                .fill(ink::skin.light(0.2), ink::skin)
                .outline(ink::line, 3);
        });
    });
});

// ---- litter ----

const Picture paper("UI_Resources_Q/Image_Clean/trash0", 64, 56, [](Canvas& c) {
    c.oval(33, 49, 21, 5).fill(ink::cocoa.clear(0.2));
    c.path(
        "M 12 37 L 9 28 L 17 22 L 18 14 L 28 13 L 36 8 L 43 14 L 51 17 L 51 26 L 57 33 L 50 40 L 46 48 L 36 46 L 28 51 "
        "L 20 45 Z");
    c.fill(ink::white, ink::cream).outline();
    c.path("M 19 30 L 28 26 L 30 34 M 36 15 L 37 23 L 46 25 M 31 43 L 39 35 L 46 38").outline(ink::wood, 2);
});
const Picture apple("UI_Resources_Q/Image_Clean/trash1", 64, 56, [](Canvas& c) {
    c.path("M 16 12 C 28 18 36 18 48 12 C 40 24 40 34 48 46 C 36 52 28 52 16 46 C 24 34 24 24 16 12 Z");
    c.fill(ink::cream, ink::butter.light(0.3)).outline();
    // Repeats the upper curve of the core, so that the red cap fits its edge exactly; change both
    // together.
    c.path("M 16 12 C 28 18 36 18 48 12 C 44 8 36 10 32 12 C 28 10 20 8 16 12 Z").fill(ink::tomato).outline();
    c.path("M 32 12 Q 33 5 39 3").outline(ink::walnut, 3);
    c.oval(32, 31, 2.5, 4).fill(ink::walnut);
});
const Picture cup("UI_Resources_Q/Image_Clean/trash2", 64, 56, [](Canvas& c) {
    // The cup is drawn upright around 0, 0 and then tipped over as a whole, so its rim turns with
    // it.
    c.placed(32, 30, 1, 68, [&] {
        c.path("M -15 -20 L 15 -20 L 10 20 L -10 20 Z").fill(ink::rose.light(0.2), ink::rose).outline();
        c.oval(0, -20, 15, 5).fill(ink::milk).outline();
    });
    c.oval(12, 44, 9, 4).fill(ink::crust.clear(0.8));
});
const Picture crumbs("UI_Resources_Q/Image_Clean/trash3", 64, 56, [](Canvas& c) {
    // Each row is x, y and radius; the height is three quarters of the radius.
    constexpr double kCrumbs[][3] = {{18, 36, 8}, {34, 42, 6}, {44, 30, 9}, {28, 24, 5}, {52, 44, 4}, {12, 22, 4}};
    for (const auto& crumb : kCrumbs) c.oval(crumb[0], crumb[1], crumb[2], crumb[2] * 0.75).fill(ink::crust).outline();
});
const Picture peel("UI_Resources_Q/Image_Clean/trash4", 64, 56, [](Canvas& c) {
    c.path(
        "M 30 10 L 36 10 C 38 24 46 34 58 40 C 50 46 40 42 36 36 C 38 42 36 48 30 52 C 26 46 26 40 28 36 C 20 42 12 44 "
        "6 38 "
        "C 18 34 28 24 30 10 Z");
    c.fill(ink::butter.light(0.2), ink::honey).outline();
});

// ---- what passes over the window ----

const Picture cloud("UI_Resources/Image_Share_Sub/gloom_ani", 1440, 160, [](Canvas& c) {
    // Each row is x, y and radius within one frame, which is 1440 / 6 = 240 wide.
    constexpr double kPuffs[][3] = {{70, 92, 40}, {112, 66, 46}, {164, 84, 42}, {120, 104, 44}};
    c.frames(6, 1, [&](int frame) {
        // Six steps of a sixth of a turn give about 0, 0.87, 0.87, 0, -0.87, -0.87, so the last
        // frame leads back into the first without a jump.
        const double breath = std::sin(frame * M_PI / 3);
        // All rims come before all fills: the fills then cover the rims inside the cloud and leave
        // one line around the whole. In a single loop each puff would show its ring. Both loops
        // need the same radii.
        for (const auto& puff : kPuffs)
            c.oval(puff[0], puff[1], puff[2] + breath, puff[2] * 0.8).outline(ink::slate, 6);
        for (const auto& puff : kPuffs)
            c.oval(puff[0], puff[1], puff[2] + breath, puff[2] * 0.8)
                .fill(ink::stone.light(0.3), ink::slate.light(0.2));
        for (const double eye : {100., 136.}) c.oval(eye, 82, 4, 6).fill(ink::cocoa);
        c.path("M 108 102 Q 118 94 128 102").outline(ink::cocoa, 3);
    });
});

// Lines that rush to the middle of the window.
const Picture shout("UI_Resources/shout_effect1", 640, 360, [](Canvas& c) {
    for (int ray = 0; ray < 48; ++ray) {
        // The remainders scatter the rays without chance, so each run draws the same picture. near
        // lies between 150 and 194, wide between 0.012 and 0.024; ray 2 gets 150 + 74 % 45 = 179
        // and 0.012 + 6 * 0.002 = 0.024.
        const double angle = ray * M_PI / 24, near = 150 + ray * 37 % 45, wide = 0.012 + ray * 17 % 7 * 0.002;
        const auto at = [&](double turn, double far) {
            // Flattened to 0.62 in height to suit the wide window. At 450 the broad ends lie
            // outside the picture even in its corners, so the rays seem to come in from beyond the
            // edge.
            return Spot{320 + far * std::cos(angle + turn), 180 + far * 0.62 * std::sin(angle + turn)};
        };
        c.shape({at(-wide, 450), at(0, near), at(wide, 450)}).fill(ink::white.clear(0.75));
    }
});

// ---- effects of the map: many frames that share eight pictures ----

struct MapEffect {
    // The name serves as the end of the sheet's path and as the start of its frame names; one that
    // begins with "Flag" is drawn as a flag.
    const char *name, *icon;
    int frames;
};
constexpr MapEffect kMapEffects[] = {
    {"level", "up", 30},        {"reputation", "laurel", 30}, {"coin", "coin", 20},      {"gem", "gem", 19},
    {"battle", "shield", 37},   {"package", "gift", 84},     {"F_title", "medal", 50},  {"M_title", "medal", 50},
    {"activation", "bolt", 52}, {"goods", "bread", 26},      {"goods2", "basket", 26},  {"goods3", "flour", 26},
    {"goods4", "berries", 26},  {"FlagDisable", "lock", 1},  {"FlagNormal", "star", 1}, {"FlagSelect", "star", 1},
    {"LevelUp", "up", 24},
};

// A flag of the world map: its cloth tells how the dungeon stands.
void flag(Canvas& c, const std::string& name, const char* icon) {
    // Any name but the two tested here gets the red cloth, FlagNormal among them.
    const Ink cloth = name == "FlagDisable" ? ink::stone : name == "FlagSelect" ? ink::honey : ink::tomato;
    c.oval(34, 90, 24, 5).fill(ink::cocoa.clear(0.25));
    c.path("M 38 10 Q 64 2 90 12 L 84 32 L 90 52 Q 64 42 38 52 Z")
        .fill(cloth.light(0.25), cloth)
        .outline(ink::walnut, 3);
    c.box(31, 6, 8, 84, 4).fill(ink::wood, ink::oak).outline(ink::walnut, 2.5);
    drawIcon(c, icon, 61, 30, 26);
}

// Draws one moment of an effect, at being the share of it that has passed. hop rises from 0 to 1
// at the half and falls again, which lifts and swells the icon and shows the sparks; meanwhile
// these turn and drift outwards. Flags stand still, so they return early and ignore at.
void glitter(Canvas& c, const MapEffect& effect, double at) {
    if (std::string(effect.name).starts_with("Flag")) return flag(c, effect.name, effect.icon);
    const double middle = c.width() / 2., hop = std::sin(at * M_PI);
    for (int spark = 0; spark < 6; ++spark) {
        const double angle = M_PI / 3 * spark + at, way = 22 + 20 * at;
        c.star(middle + way * std::cos(angle), middle + way * std::sin(angle), 7 * hop + 1, 4, 0.4);
        c.fill((spark % 2 ? ink::butter : ink::milk).clear(hop));
    }
    // middle comes from the width but serves as y too, which relies on the square canvas of 96 by
    // 96.
    drawIcon(c, effect.icon, middle, middle - 6 * hop, 46 + 6 * hop);
}

const Part mapEffects([](Pack& pack) {
    constexpr int kPictures = 8;
    for (const MapEffect& effect : kMapEffects) {
        Sheet sheet;
        for (int picture = 0; picture < std::min(kPictures, effect.frames); ++picture) {
            std::vector<std::string> names;
            for (int frame = 0; frame < effect.frames; ++frame) {
                // Whole-number division spreads the frames evenly over the pictures. With 20
                // frames, frames 0 to 2 give 0 and share the first picture, and frame 3 gives 24 /
                // 20 = 1. An effect of one frame has picture 0 alone.
                if (frame * kPictures / effect.frames != picture) continue;
                char number[16];
                // Names count from 1 with four digits, as in coin_0001.
                std::snprintf(number, sizeof number, "_%04d", frame + 1);
                names.push_back(effect.name + std::string(number));
            }
            // One drawing is stored under all the names gathered for it. The moment runs from 0 to
            // 7/8 and never reaches 1.
            if (!names.empty())
                sheet.frame(names, 96, 96, [&](Canvas& c) { glitter(c, effect, picture / double(kPictures)); });
        }
        sheet.addTo(pack, std::string("UI_Resources_brask/TexturePacker/") + effect.name);
    }
});

}  // namespace

}  // namespace pack
