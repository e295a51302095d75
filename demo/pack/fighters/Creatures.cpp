// Monsters, their bosses, and pets. Each is one picture with a few faces, which is only shifted, turned and squashed.
//
// A look is 10 × body + taste for monsters, 61 to 63 for bosses, and 70 + 10 × kind + grade for pets. Its pictures are
// the layer kind 100 + look, and its actions begin at 5000 + 50 × look, five apart: idle, attack, struck, falling
// asleep, asleep, dizzy, and its trick.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>
#include <vector>

#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "people/Figure.h"

namespace pack {

namespace {

// Gives each creature its pictures, its movements and its portrait. creatures() ties a look to a
// drawing function, an ink and a size; the drawing functions build a body from back to front and
// leave the mood to face. When static objects are set up, moves walks through that list and makes
// the pictures and seven movements for each look, while faces draws the portraits for the pack.
// The movements don't redraw anything: shown places a picture by its frame, turn and scale, and
// the other movements add stars, rays or markers to the layers it returns.
constexpr double line = 2.4;
// This table isn't constexpr, and creatures() reads it while moves is being set up, so it has to
// stand above moves: objects in one file are initialised from top to bottom.
const Ink tastes[]{ink::sea, ink::tomato, ink::leaf, ink::walnut.light(0.2), ink::butter};
constexpr Ink grades[]{ink::wood, ink::mint, ink::sky, ink::plum, ink::butter, ink::rose};

// The values are also the numbers of the pictures within a layer kind. shouting has to stay last,
// since moves draws what is up to it and leaves later numbers empty.
enum Face { awake, asleep, dizzy, shouting };

// Around the middle between the eyes, all of them looking a little to the left.
void face(Canvas& c, double x, double y, Face mood, double apart = 11) {
    for (const double side : {-1., 1.}) {
        // Shifted by 3 to the left, which makes the creature look that way: around 55 the eyes
        // come to 41 and 63.
        const double eye = x - 3 + side * apart;
        if (mood == awake || mood == shouting) {
            c.oval(eye, y, 3.4, 4.6).fill(ink::cocoa);
            c.oval(eye - 1.1, y - 1.7, 1.2, 1.5).fill(ink::white);
        } else if (mood == asleep) {
            c.placed(eye, y, 1, 0, [&] { c.path("M -4 -1 Q 0 4 4 -1").outline(ink::cocoa, 2.2); });
        } else {
            c.placed(eye, y, 1, 0,
                     [&] { c.path("M -3.5 -3.5 L 3.5 3.5 M 3.5 -3.5 L -3.5 3.5").outline(ink::cocoa, 2.2); });
        }
        c.oval(eye + side * 5, y + 8, 4.6, 2.8).fill(Ink(0xF58B7A, 0.6));
    }
    if (mood == shouting)
        c.oval(x - 3, y + 10, 4.5, 5.5).fill(ink::tomato.dark(0.3)).outline(ink::cocoa, 1.6);
    else
        c.placed(x - 3, y + 8, 1, 0, [&] { c.path("M -4 0 Q 0 4.4 4 0").outline(ink::cocoa, 2.2); });
}

// Callers draw the arms before the body, so that it hides their inner ends.
void arms(Canvas& c, double x, double y, double apart, Ink ink) {
    for (const double side : {-1., 1.})
        c.placed(x + side * apart, y, 1, side * 24,
                 [&] { c.oval(0, 0, 6, 10).fill(ink.light(0.15), ink).outline(ink::walnut, line); });
}

// All stand on the lower edge of a picture of 110 × 110.
void dough(Canvas& c, Ink ink, Face mood) {
    arms(c, 55, 78, 38, ink);
    c.path("M 14 104 C 4 66 26 34 50 32 C 52 18 66 18 62 30 C 90 34 106 70 96 104 Q 55 112 14 104 Z");
    c.fill(ink.light(0.45), ink).outline(ink::walnut, line);
    c.path("M 28 54 Q 36 42 48 41").outline(ink::white.clear(0.7), 4);
    face(c, 55, 70, mood);
}
void flourMoth(Canvas& c, Ink ink, Face mood) {
    for (const double side : {-1., 1.})
        c.placed(55, 62, 1, 0, [&] {
            c.path(side < 0 ? "M -8 0 C -30 -46 -58 -30 -50 -4 C -56 22 -26 34 -8 8 Z"
                            : "M 8 0 C 30 -46 58 -30 50 -4 C 56 22 26 34 8 8 Z");
            c.fill(ink.light(0.6), ink.light(0.15)).outline(ink::walnut, line);
            c.oval(side * 33, -10, 7, 7).fill(ink::milk).outline(ink.dark(0.2), 2);
            c.placed(side * 7, -24, 1, side * 28, [&] { c.shape({{0, 0}, {0, -18}}).outline(ink::walnut, line); });
        });
    c.oval(55, 72, 23, 30).fill(ink::milk, ink::stone).outline(ink::walnut, line);
    c.path("M 34 84 Q 55 93 76 84").outline(ink, 4);
    face(c, 55, 64, mood, 9);
}
void mouse(Canvas& c, Ink ink, Face mood) {
    c.path("M 84 96 C 112 98 108 66 96 70").outline(ink::walnut, 7).outline(ink::rose, 3.4);
    for (const double side : {-1., 1.}) {
        c.oval(55 + side * 26, 36, 17, 17).fill(ink.light(0.2), ink).outline(ink::walnut, line);
        c.oval(55 + side * 26, 37, 9, 10).fill(ink::rose.light(0.3));
    }
    arms(c, 55, 88, 30, ink);
    c.path("M 20 104 C 12 60 28 38 55 38 C 82 38 98 60 90 104 Q 55 111 20 104 Z")
        .fill(ink.light(0.35), ink)
        .outline(ink::walnut, line);
    c.oval(55, 92, 19, 13).fill(ink::milk.clear(0.8));
    face(c, 55, 64, mood);
    // The nose is at 52 rather than 55 because face moves eyes and mouth 3 to the left.
    c.oval(52, 70, 3.2, 2.4).fill(ink::tomato);
}
void ovenMitt(Canvas& c, Ink ink, Face mood) {
    c.path("M 22 104 L 20 54 C 18 14 78 8 80 48 L 80 58 C 90 40 108 46 102 62 L 86 90 L 84 104 Z");
    c.fill(ink.light(0.3), ink).outline(ink::walnut, line);
    c.path("M 30 36 L 46 24 M 30 52 L 66 24 M 66 84 L 80 72").outline(ink::white.clear(0.35), 2.4);
    c.box(17, 90, 72, 16, 6).fill(ink::milk).outline(ink::walnut, line);
    face(c, 52, 58, mood);
}
void cakeTin(Canvas& c, Ink ink, Face mood) {
    arms(c, 55, 76, 43, ink::stone);
    c.oval(55, 40, 36, 14).fill(ink::cream, ink::crust).outline(ink::walnut, line);
    c.path("M 30 36 Q 40 14 55 30 Q 66 10 80 36").outline(ink::walnut, 13).outline(ink.light(0.4), 8.5);
    c.path("M 16 44 L 94 44 L 86 104 Q 55 111 24 104 Z")
        .fill(ink::milk, ink::slate.light(0.2))
        .outline(ink::walnut, line);
    for (int i = 0; i < 5; ++i) c.shape({{24 + i * 15.5, 50}, {29 + i * 13., 100}}).outline(ink::slate.clear(0.35), 2);
    c.box(12, 38, 86, 10, 5).fill(ink).outline(ink::walnut, line);
    face(c, 55, 70, mood);
}

// A boss has its own fixed colours. The ink stays in the signature, without a name, so that the
// function fits Draw like the others.
void baronBurnt(Canvas& c, Ink, Face mood) {
    arms(c, 55, 82, 45, ink::cocoa.light(0.15));
    c.path("M 8 100 C 0 56 14 40 34 42 C 44 32 68 32 78 42 C 98 40 110 58 102 100 Q 55 112 8 100 Z");
    c.fill(ink::walnut.light(0.1), ink::cocoa).outline(ink::cocoa, line);
    c.path("M 30 56 L 42 48 M 50 54 L 62 46 M 72 56 L 84 50").outline(ink::crust, 4);
    c.shape({{32, 38}, {26, 10}, {42, 22}, {55, 4}, {68, 22}, {84, 10}, {78, 38}})
        .fill(ink::butter, ink::honey)
        .outline(ink::walnut, line);
    for (const double x : {43., 55., 67.}) c.oval(x, 31, 3, 3).fill(ink::tomato);
    c.oval(52, 76, 24, 20).fill(ink::crust.light(0.1));
    face(c, 55, 72, mood);
}
void madamMould(Canvas& c, Ink, Face mood) {
    arms(c, 55, 82, 46, ink::honey);
    c.path("M 8 104 L 8 62 L 78 22 Q 102 40 102 62 L 102 104 Z")
        .fill(ink::butter.light(0.3), ink::honey)
        .outline(ink::walnut, line);
    for (const auto& [x, y, size] : {std::array{88., 62., 7.}, {22., 94., 6.}, {86., 92., 8.}, {70., 44., 5.}})
        c.oval(x, y, size, size).fill(ink::crust).outline(ink::walnut, 1.6);
    for (const auto& [x, y, size] : {std::array{24., 58., 9.}, {36., 50., 7.}, {95., 76., 7.}})
        c.oval(x, y, size, size * 0.8).fill(ink::mint.dark(0.05)).outline(ink::forest, 1.6);
    c.placed(62, 26, 1, -24, [&] {
        c.oval(0, 0, 22, 6).fill(ink::plum).outline(ink::walnut, line);
        c.oval(2, -7, 11, 9).fill(ink::plum.light(0.2), ink::plum).outline(ink::walnut, line);
        c.star(-9, -6, 6, 5, 0.5).fill(ink::rose);
    });
    face(c, 53, 74, mood);
}
void greatSoggy(Canvas& c, Ink, Face mood) {
    arms(c, 55, 78, 46, ink::crust);
    std::vector<Spot> rim;
    for (int i = 0; i < 32; ++i) {
        // Odd points lie 47 from the middle and even ones 43, which gives the wavy rim. The lower
        // half is flattened so that it stays on the picture: its lowest points come to about 105
        // instead of 108.
        const double turn = 2 * M_PI * i / 32, r = i % 2 ? 47 : 43;
        rim.push_back({55 + r * std::cos(turn), 62 + r * std::sin(turn) * (std::sin(turn) > 0 ? 0.94 : 1)});
    }
    c.shape(rim).fill(ink::butter, ink::crust).outline(ink::walnut, line);
    for (const auto& [x, y] : {Spot{34, 36}, {58, 28}, {78, 42}, {24, 82}, {84, 84}, {56, 94}})
        c.oval(x, y, 4.5, 4).fill(ink::cocoa);
    c.path("M 12 74 Q 22 88 30 78 Q 40 96 52 84 Q 66 98 76 82 Q 88 90 98 74 Q 94 106 55 107 Q 16 106 12 74 Z")
        .fill(ink::sky.clear(0.75))
        .outline(ink::sea, 2);
    face(c, 55, 58, mood);
}

// --- Pets wear a scarf in the colour of their grade

void scarf(Canvas& c, double x, double y, double wide, Ink ink, double end = 25) {
    // end is how far the loose end hangs below y. pudding passes 18 because its scarf sits at 90:
    // that ends at 108, while 25 would reach 115, past the lower edge at 110.
    c.box(x - wide, y, 2 * wide, 9, 4.5).fill(ink.light(0.2), ink).outline(ink::walnut, 1.8);
    c.shape({{x + wide - 10, y + 6}, {x + wide + 2, y + 8}, {x + wide - 2, y + end}, {x + wide - 12, y + end - 3}})
        .fill(ink)
        .outline(ink::walnut, 1.8);
}
void toast(Canvas& c, Ink ink, Face mood) {
    for (const double side : {-1., 1.})
        c.placed(55 + side * 26, 66, 1, 0, [&] {
            c.shape({{0, 0}, {side * 12, -30}, {side * 22, -14}, {side * 29, -2}, {side * 12, 8}})
                .fill(ink::butter, ink::orange)
                .outline(ink::walnut, line);
        });
    c.path("M 76 98 C 100 104 108 88 102 76").outline(ink::walnut, 13).outline(ink::orange, 8);
    c.oval(55, 86, 26, 21).fill(ink::orange.light(0.2), ink::orange).outline(ink::walnut, line);
    c.oval(53, 91, 15, 14).fill(ink::cream);
    for (const double side : {-1., 1.})
        c.placed(54 + side * 16, 24, 1, side * 22,
                 [&] { c.path("M -5 6 L 0 -14 L 5 6 Z").fill(ink::cream).outline(ink::walnut, 1.8); });
    c.oval(54, 44, 31, 26).fill(ink::orange.light(0.35), ink::orange).outline(ink::walnut, line);
    face(c, 54, 44, mood);
    scarf(c, 54, 66, 21, ink);
}
void pudding(Canvas& c, Ink ink, Face mood) {
    std::vector<Spot> spikes;
    for (int i = 0; i <= 22; ++i) {
        const double turn = M_PI + M_PI * i / 22, r = i % 2 ? 40 : 51;
        spikes.push_back({58 + r * std::cos(turn), 92 + r * 1.25 * std::sin(turn)});
    }
    // The arc ends on the right, so the right corner comes first; the other way round the outline
    // would cross itself.
    spikes.push_back({106, 104});
    spikes.push_back({12, 104});
    c.shape(spikes).fill(ink::walnut.light(0.15), ink::walnut).outline(ink::cocoa, line);
    c.oval(48, 78, 33, 27).fill(ink::cream, ink::skin).outline(ink::walnut, line);
    face(c, 48, 72, mood);
    c.oval(44, 78, 4, 3.2).fill(ink::cocoa);
    scarf(c, 50, 90, 24, ink, 18);
}
void biscuit(Canvas& c, Ink ink, Face mood) {
    c.path("M 74 100 C 112 104 112 56 90 50 C 96 70 84 80 70 84 Z")
        .fill(ink::cream, ink::orange.dark(0.05))
        .outline(ink::walnut, line);
    c.oval(54, 88, 23, 20).fill(ink::orange.light(0.1), ink::orange.dark(0.08)).outline(ink::walnut, line);
    for (const double side : {-1., 1.})
        c.shape({{54 + side * 9, 28}, {54 + side * 29, 6}, {54 + side * 32, 38}})
            .fill(ink::orange.dark(0.1))
            .outline(ink::walnut, line);
    c.path("M 20 44 C 24 16 84 16 88 44 C 84 62 66 72 54 73 C 42 72 24 62 20 44 Z")
        .fill(ink::orange.light(0.25), ink::orange)
        .outline(ink::walnut, line);
    c.path("M 24 52 Q 42 48 54 58 Q 66 48 84 52 Q 74 70 54 72 Q 34 70 24 52 Z").fill(ink::milk);
    face(c, 55, 46, mood);
    c.oval(51, 56, 3.6, 2.8).fill(ink::cocoa);
    scarf(c, 54, 70, 19, ink);
}

using Draw = void (*)(Canvas&, Ink, Face);
// look has to be unique: the layer kind, the actions and the name of the portrait are derived from
// it.
struct Creature {
    int look;
    Draw draw;
    Ink ink;
    double size;  // 1 is as high as a person's shoulder
};

// The list is made on the first call and kept, 46 entries in all: 25 monsters, 3 bosses and 18
// pets. moves stores references to its entries, so the vector must not change once it is made.
const std::vector<Creature>& creatures() {
    static const std::vector<Creature> all = [] {
        std::vector<Creature> list;
        const Draw bodies[] = {dough, flourMoth, mouse, ovenMitt, cakeTin};
        // The order of bodies, like that of tastes, gives the digits of the look: body 3 with
        // taste 2 is a mouse in tomato, 32.
        for (int body = 1; body <= 5; ++body)
            for (int taste = 1; taste <= 5; ++taste)
                list.push_back({10 * body + taste, bodies[body - 1], tastes[taste - 1], 0.85});
        list.insert(list.end(), {{61, baronBurnt, {}, 1.25}, {62, madamMould, {}, 1.25}, {63, greatSoggy, {}, 1.35}});
        const Draw pets[] = {toast, pudding, biscuit};
        for (int kind = 0; kind < 3; ++kind)
            for (int grade = 1; grade <= 6; ++grade)
                list.push_back({70 + 10 * kind + grade, pets[kind], grades[grade - 1], 0.55 + 0.04 * grade});
        return list;
    }();
    return all;
}

// --- How they move

constexpr double ground = 111, edge = 110;

// With whole numbers for times it is 0 at both ends of a run, so that a repeated movement has no
// jump.
double wave(double time, double times = 1) {
    return std::sin(2 * M_PI * times * time);
}

// Stands, or jumps, squashed to a part of its height.
Layers shown(const Creature& one, Face mood, double high = 1, double aside = 0, double up = 0, double turned = 0) {
    // A squashed creature gets wider: at 0.64 of its height it is 1.25 times as wide. Its middle
    // is put at half its present height, so the feet stay on the ground when it shrinks.
    const double wide = 1 / std::sqrt(high), tall = edge * one.size * high;
    // The shadow shrinks as the creature rises: 34 up leaves 40 / 74 of it, about 0.54. The last
    // layer ignores up and high, so it keeps its level while the creature jumps.
    return {{shadow, 0, 0, 50 + aside, ground, wide * (one.size + 0.3) * 40 / (40 + up), 1},
            {100 + one.look, mood, turned, 50 + aside, ground - tall / 2 - up, one.size * wide, one.size * high},
            {hpBarMarker, 0, 0, 50 + aside, ground - edge * one.size + 2}};
}
Layers with(Layers layers, std::initializer_list<Layer> more) {
    layers.insert(layers.end(), more);
    return layers;
}

Layers attacks(const Creature& one, double time, bool isTrick) {
    // The clamps divide the run: it ducks until 0.3, jumps from 0.3 to 0.9 and stands still after
    // that. Each sine is half a wave, so each part begins and ends at 0 and they join without a
    // jerk.
    const double duck = std::sin(M_PI * std::clamp(time / 0.3, 0., 1.)),
                 jump = std::sin(M_PI * std::clamp((time - 0.3) / 0.6, 0., 1.));
    // At 0.15 it is squashed to 0.72; at 0.6, at the top of the jump, it is stretched to 1.12 and
    // 30 to the left. A trick jumps higher and turns once all the way round, ending at -360, which
    // looks like 0.
    Layers layers =
        shown(one, time > 0.3 ? shouting : awake, 1 - 0.28 * duck + 0.12 * jump, -30 * jump, (isTrick ? 34 : 14) * jump,
              isTrick && time > 0.3 ? -360 * std::clamp((time - 0.3) / 0.6, 0., 1.) : -14 * jump);
    if (time >= 0.6 && time < 0.65) layers.push_back({hitMarker, 0, 0, 50, 60});
    // The rays go to the front of the list, before the creature and its shadow, and fade in and
    // out with half a wave.
    if (isTrick) layers.insert(layers.begin(), {sunRays, 0, 150 * time, 50, 70, 1.1, 1.1, 100 * std::sin(M_PI * time)});
    return layers;
}

Layers seesStars(const Creature& one, double time) {
    Layers layers = shown(one, dizzy, 0.94, 2 * wave(time), 0, 6 * wave(time));
    for (int i = 0; i < 3; ++i) {
        const double turn = 2 * M_PI * (time + i / 3.);
        layers.push_back(
            {smallStar, 0, 0, 50 + 26 * std::cos(turn), ground - edge * one.size - 2 + 7 * std::sin(turn), 0.7, 0.7});
    }
    return layers;
}

const bool moves = [] {
    for (const Creature& one : creatures()) {
        constexpr int kBeside = 12;  // for wings and tails
        // The picture is 134 wide and the drawing is moved by 12, so that its middle, 55, becomes
        // 67 and is still the middle of the picture.
        Held(100 + one.look, 1, 110 + 2 * kBeside, 110, [&one](Canvas& c, int mood) {
            if (mood <= shouting) c.placed(kBeside, 0, 1, 0, [&] { one.draw(c, one.ink, static_cast<Face>(mood)); });
        });
        int action = 5000 + 50 * one.look;
        // Each call takes the next five actions, so the order of the calls below decides what an
        // action shows. Seven calls use 35 of the 50 that a look has: look 11 has 5550 to 5584.
        const auto add = [&](int frames, Movement::Show show) {
            Movement(action, action + 4, frames, std::move(show));
            action += 5;
        };
        add(18, [&one](double time) { return shown(one, awake, 1 + 0.035 * wave(time)); });
        add(18, [&one](double time) { return attacks(one, time, false); });
        add(9, [&one](double time) {
            const double there = std::sin(M_PI * time);
            return with(shown(one, asleep, 1 - 0.18 * there, 9 * there),
                        {{smallStar, 0, 90 * time, 26 + 8 * time, 50 - 22 * time, 1, 1, 100 - 80 * time}});
        });
        // Ends at 0.66 of the height and 4 aside, which is where the sleep after it begins; change
        // both together.
        add(12, [&one](double time) { return shown(one, dizzy, 1 - 0.34 * time, 4 * time, 0, 4 * wave(time, 2)); });
        add(24, [&one](double time) {
            // Starting at 0.2, the snore wraps round at 0.8 of the run, when it has risen fully
            // and faded to nothing, so the jump back isn't seen.
            const double rise = std::fmod(time + 0.2, 1);
            return with(shown(one, asleep, 0.66 + 0.03 * wave(time), 4),
                        {{snores, 0, 0, 68 + 10 * rise, ground - 70 * one.size - 30 * rise, 0.5 + 0.6 * rise,
                          0.5 + 0.6 * rise, 100 * (1 - rise)}});
        });
        add(18, [&one](double time) { return seesStars(one, time); });
        add(22, [&one](double time) { return attacks(one, time, true); });
    }
    return true;
}();

const Part faces([](Pack& pack) {
    for (const Creature& one : creatures()) {
        Canvas face(128, 128);
        // Pets start at 71 and have their grade as background; monsters and bosses, up to 63,
        // share plum.
        const Ink ground = one.look > 70 ? one.ink : ink::plum;
        face.box(0, 0, 128, 128, 18).fill(ground.light(0.7), ground.light(0.3));
        face.placed(9, 12, 1, 0, [&] { one.draw(face, one.ink, awake); });
        pack.add("/Icon_Resources/Monster/monster_" + std::to_string(one.look) + ".png", face);
    }
});

}  // namespace

}  // namespace pack
