// The heroes: twenty people of five tastes and four kinds, each in three grades, and the sprites that they are fed
// with.
//
// Hero NO wears item set 100 + NO, and 40 and 80 more in his second and third grade. His kind's actions begin at
// 4000 + 100 × kind, five apart, in the order of the columns: ani_wait, ani_attack, ani_hit, ani_lose, ani_win,
// ani_move, ani_skill, ani_speical, ani_down, and then the three of ani_yuhu. All look to the left; the game mirrors
// them.
#include "fighters/Heroes.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <string>

#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "people/Figure.h"

namespace pack {

namespace {

constexpr Ink fair{0xFFE0C4}, peach{0xFBCFA8}, tan{0xE6AC7E}, brown{0xB97F56};
constexpr Ink black{0x4B3A3A}, chestnut{0x8A5232}, auburn{0xC46A3B}, blond{0xF0C468}, silver{0xD6D0CC}, berry{0xA8526B};

constexpr Ink tastes[]{ink::sea, ink::tomato, ink::leaf, ink::walnut, ink::butter};
constexpr int firstGrades[]{1, 1, 2, 2, 4};
constexpr Ink trims[]{ink::wood, ink::mint, ink::sky, ink::plum, ink::honey, ink::rose};  // D, C, B, A, S, SS

// --- Tools, around their grip, the top upwards

void rollingPin(Canvas& c) {
    for (const double y : {4., -47.}) c.box(-3, y - 8, 6, 13, 3).fill(ink::oak).outline(ink::walnut, 1.6);
    c.box(-7, -44, 14, 40, 5).fill(ink::wood.light(0.3), ink::wood).outline(ink::walnut, 1.8);
    c.shape({{-3, -39}, {-3, -10}}).outline(ink::cream.clear(0.7), 2);
}
void baguette(Canvas& c) {
    c.box(-6, -52, 12, 62, 6).fill(ink::butter, ink::crust).outline(ink::walnut, 1.8);
    for (int i = 0; i < 4; ++i) c.shape({{-3, -40 + i * 12.}, {3, -44 + i * 12.}}).outline(ink::cream, 2.2);
}
void whisk(Canvas& c) {
    c.box(-3, -14, 6, 24, 3).fill(ink::tomato).outline(ink::walnut, 1.6);
    for (const double wide : {12., 5.}) {
        c.placed(0, -14, 1, 0, [&] {
            cairo_new_path(c.cairo());
            cairo_move_to(c.cairo(), 0, 0);
            cairo_curve_to(c.cairo(), -wide * 1.4, -14, -wide, -38, 0, -38);
            cairo_curve_to(c.cairo(), wide, -38, wide * 1.4, -14, 0, 0);
        });
        c.outline(ink::walnut, 3.2).outline(ink::stone.light(0.4), 1.4);
    }
}
void ladle(Canvas& c) {
    c.box(-2.5, -32, 5, 42, 2.5).fill(ink::stone).outline(ink::walnut, 1.5);
    c.oval(0, -40, 11, 10).fill(ink::milk, ink::stone).outline(ink::walnut, 1.8);
    c.oval(0, -42, 7, 5).fill(ink::rose);
}
using Tool = void (*)(Canvas&);
constexpr Tool tools[]{rollingPin, baguette, whisk, ladle};

struct Person {
    Ink skin, hair;
    Hair style;
    bool woman;
};
constexpr Person people[]{
    {tan, black, Hair::crop, false},       {fair, auburn, Hair::ponytail, true},  // Bram, Coral
    {peach, chestnut, Hair::crop, false},  {brown, black, Hair::bun, true},       // Marlo, Pearl
    {brown, black, Hair::crop, false},     {peach, auburn, Hair::curls, true},    // Otis, Paprika
    {fair, berry, Hair::bob, true},        {tan, black, Hair::straight, true},    // Ember, Rosa
    {peach, chestnut, Hair::curls, false}, {fair, blond, Hair::ponytail, true},   // Moss, Fern
    {tan, black, Hair::crop, false},       {brown, chestnut, Hair::bob, true},    // Basil, Clover
    {fair, silver, Hair::crop, false},     {brown, black, Hair::straight, true},  // Bruno, Mocha
    {fair, black, Hair::crop, false},      {peach, chestnut, Hair::bun, true},    // Nox, Truffle
    {peach, blond, Hair::crop, false},     {tan, auburn, Hair::bob, true},        // Barley, Pip
    {brown, berry, Hair::curls, true},     {fair, blond, Hair::straight, true},   // Saffron, Goldie
};
constexpr int firstSprite = 31, sprites = 6;

Look heroLook(int no, int step) {
    const Person& who = people[no - 1];
    const int taste = (no - 1) / 4;
    return {100 + no + 40 * step,
            who.skin,
            who.hair,
            who.style,
            tastes[taste],
            taste == 3 ? ink::cream : ink::slate,
            ink::oak,
            who.woman,
            true,
            tools[(no - 1) % 4],
            trims[firstGrades[taste] - 1 + step]};
}

// Dough that has come alive, in the colour of a taste; the last one in all of them.
Look spriteLook(int number) {
    const Ink dough = number < 5 ? tastes[number].light(0.55) : ink::rose.light(0.3);
    return {100 + firstSprite + number, dough, dough.dark(0.12), Hair::bun, dough, dough, dough.dark(0.2), true, false};
}

// --- Faces for lists and prizes, on the light of their taste

const Part faces([](Pack& pack) {
    const auto add = [&](int id, const Look& look, Ink ground) {
        Canvas face(128, 128);
        drawPortrait(face, look, ground);
        pack.add("/Icon_Resources/Mercenary_thumb/hero_" + std::to_string(id) + ".png", face);
    };
    for (int no = 1; no <= int(std::size(people)); ++no)
        for (int step = 0; step < 3; ++step)
            add(10 * no + firstGrades[(no - 1) / 4] + step, heroLook(no, step), tastes[(no - 1) / 4]);
    for (int i = 0; i < sprites; ++i) add(10 * (firstSprite + i) + 1, spriteLook(i), i < 5 ? tastes[i] : ink::rose);
});

// --- How they move

constexpr double soles = 111, hand = 18;  // below the shoulder

constexpr double upright = 80, ahead = 165;  // grips: a larger one lowers the tool

// A hero with his tool raised by the angle of his arm: 0 hangs, 90 points ahead, 180 up.
Layers armed(double arm, double swing = 0, double up = 0, double grip = upright) {
    Layers layers = pose(1, swing, up);
    for (size_t i = 0; i < layers.size(); ++i) {
        if (layers[i].kind != 24) continue;
        layers[i].turned = arm;
        const double turn = arm * M_PI / 180;
        const Layer tool{toolKind, 1, arm - grip, layers[i].x - hand * std::sin(turn),
                         layers[i].y + hand * std::cos(turn)};
        layers.insert(layers.begin() + i, tool);
        break;
    }
    return layers;
}

// Turns the whole body around a point on the ground, clockwise, and moves it.
Layers tilted(Layers layers, double degrees, double aside = 0, double down = 0) {
    const double turn = degrees * M_PI / 180;
    for (Layer& layer : layers) {
        if (layer.kind == shadow) {
            layer.x += aside;
            continue;
        }
        const double x = layer.x - 50, y = layer.y - soles;
        layer.x = 50 + x * std::cos(turn) - y * std::sin(turn) + aside;
        layer.y = soles + x * std::sin(turn) + y * std::cos(turn) + down;
        layer.turned += degrees;
    }
    return layers;
}

Layers with(Layers layers, std::initializer_list<Layer> more) {
    layers.insert(layers.end(), more);
    return layers;
}

double wave(double time, double times = 1) {
    return std::sin(2 * M_PI * times * time);
}
// From 0 to 1 between two times.
double between(double from, double to, double time) {
    return std::clamp((time - from) / (to - from), 0., 1.);
}

Layers waits(double time) {
    return armed(40 + 5 * wave(time), 0, 0.5 - 0.5 * std::cos(2 * M_PI * time));
}

// The tool goes up, comes down where the other one stands, and there the hit counts.
Layers strikes(double time, double highest, double lunge) {
    const double up = between(0, 0.35, time), down = between(0.4, 0.52, time), back = between(0.7, 1, time);
    const double arm = 40 + (highest - 40) * up - (highest - 62) * down - 22 * back;
    const double grip = std::lerp(upright, ahead, down - back);
    Layers layers = tilted(lifted(armed(arm, down - back, 0, grip), 6 * up * (1 - down)),
                           8 * up - 20 * down + 12 * back, -lunge * (down - back) + 4 * up * (1 - down));
    if (time >= 0.5 && time < 0.55) layers.push_back({hitMarker, 0, 0, 50, 60});
    if (time > 0.48 && time < 0.68)
        layers.push_back({spark, 0, 200 * time, 4 - lunge, 74, 0.5 + time, 0.5 + time, 100 - 300 * (time - 0.48)});
    return layers;
}

Layers thrusts(double time) {
    const double there = std::max(0., std::sin(M_PI * between(0.25, 0.8, time)));
    Layers layers =
        tilted(armed(40 + 52 * there, there, 0, std::lerp(upright, ahead + 10, there)), -10 * there, -26 * there);
    if (time >= 0.5 && time < 0.55) layers.push_back({hitMarker, 0, 0, 50, 60});
    return layers;
}

Layers isHit(double time) {
    const double there = std::sin(M_PI * time);
    return with(tilted(armed(10 - 30 * there), 16 * there, 7 * there),
                {{smallStar, 0, 90 * time, 30 + 8 * time, 40 - 22 * time, 1, 1, 100 - 80 * time}});
}

Layers withClosedEyes(Layers layers) {
    for (Layer& layer : layers)
        if (layer.kind == headKind) layer.frame += views;
    return layers;
}

// Whoever loses falls asleep.
Layers sleeps(double time) {
    const double breath = 1 + 0.03 * wave(time);
    Layers layers = withClosedEyes(tilted(pose(1), 84, -34, -8));
    for (Layer& layer : layers) layer.high *= layer.kind == torsoKind ? breath : 1;
    layers[0] = {shadow, 0, 0, 54, 108, 2.1};
    const double rise = std::fmod(time + 0.2, 1);
    return with(std::move(layers),
                {{snores, 0, 0, 72 + 10 * rise, 84 - 34 * rise, 0.5 + 0.6 * rise, 0.5 + 0.6 * rise, 100 * (1 - rise)}});
}

Layers cheers(double time) {
    const double hop = std::abs(wave(time));
    constexpr double beside = 190;  // a grip: the tool stands up beside his head
    return lifted(armed(212 + 10 * wave(time, 2), 0.5 * wave(time), 0, beside), 9 * hop);
}

Layers seesStars(Layers layers, double time, double x, double y) {  // around his head
    for (int i = 0; i < 3; ++i) {
        const double turn = 2 * M_PI * (time + i / 3.);
        layers.push_back({smallStar, 0, 0, x + 22 * std::cos(turn), y + 6 * std::sin(turn), 0.7, 0.7});
    }
    return layers;
}

// On the ground, the legs ahead.
Layers sitsThere() {
    constexpr double lower = 25;
    Layers layers = pose(1, 0, -lower), legs;
    std::erase_if(layers, [&](const Layer& layer) {
        if (layer.kind == 6) legs.push_back({layer.kind, layer.frame, 74, 46, 98});
        if (layer.kind == 25) legs.push_back({layer.kind, layer.frame, 60, 52, 102});
        return layer.kind == 6 || layer.kind == 25;
    });
    const auto body = std::ranges::find(layers, torsoKind, &Layer::kind);
    layers.insert(body, legs.begin(), legs.end());
    layers[0] = {shadow, 0, 0, 42, 110, 1.4};
    return layers;
}

Layers isDizzy(double time) {
    return seesStars(tilted(withClosedEyes(sitsThere()), 4 * wave(time)), time, 50, 42);
}

Layers walksHome(double time) {
    return seesStars(tilted(armed(8, 0.7 * wave(time), std::abs(wave(time))), 8), time, 62, 10);
}

// What each kind does best: shakes the ground, hits three times, throws jam, or feeds.
Layers skill(int kind, double time) {
    constexpr double kArrives = 0.75;  // the jam
    Layers layers = kind == 2 ? thrusts(std::fmod(time * 3, 1)) : strikes(time, 190, kind == 1 ? 24 : 4);
    std::erase_if(layers, [](const Layer& layer) { return layer.kind == hitMarker; });
    const double after = between(0.5, 1, time), fading = 100 * (1 - after), hits = kind == 3 ? kArrives : 0.5;
    if (time >= hits && time < hits + 0.05) layers.push_back({hitMarker, 0, 0, 50, 60});
    if (time < 0.5) layers.insert(layers.begin(), {sunRays, 0, 120 * time, 50, 62, 0.4 + time, 0.4 + time, 200 * time});
    if (kind == 1 && time >= 0.5)
        for (const double side : {-1., 1.})
            layers.push_back({dust, 0, 0, 14 + side * 34 * after, 106 - 10 * after, 0.6 + after, 0.6 + after, fading});
    if (kind == 3 && time >= 0.4)
        layers.push_back({jamBlob, 0, 500 * time, 20 - 130 * between(0.4, kArrives, time),
                          50 - 26 * std::sin(M_PI * between(0.4, kArrives, time)), 1, 1,
                          100 * (1 - between(kArrives, kArrives + 0.1, time))});
    if (kind == 4 && time >= 0.4)
        for (int i = 0; i < 3; ++i)
            layers.push_back({smallHeart, 0, 0, 26 + i * 24., 46 - 44 * after - i % 2 * 12, 0.8, 0.8, fading});
    return layers;
}

Layers finisher(double time) {
    Layers layers = strikes(time, 200, 34);
    layers.insert(layers.begin(), {sunRays, 0, 160 * time, 50, 62, 1.4, 1.4, 100 * std::sin(M_PI * time)});
    return layers;
}

const bool moves = [] {
    for (int kind = 1; kind <= 4; ++kind) {
        int action = 4000 + 100 * kind;
        const auto add = [&](int frames, Movement::Show show) {
            Movement(action, action + 4, frames, std::move(show));
            action += 5;
        };
        add(18, waits);
        if (kind == 2)
            add(18, thrusts);
        else
            add(18, [](double time) { return strikes(time, 170, 18); });
        add(9, isHit);
        add(24, sleeps);
        add(18, cheers);
        add(8, [](double time) { return armed(42, wave(time), 2 * std::abs(wave(time))); });
        add(26, [kind](double time) { return skill(kind, time); });
        add(26, finisher);
        add(24, isDizzy);
        add(18, waits);
        add(18, cheers);
        add(18, [](double time) { return tilted(armed(110 + 40 * wave(time, 2), wave(time), 0, ahead), 6 * wave(time)); });
    }
    return true;
}();

// Any hero's blow.
const Movement blows[]{{1690, 1694, 18, [](double time) { return strikes(time, 170, 18); }},
                       {1695, 1699, 18, thrusts},
                       {1700, 1704, 18, [](double time) { return strikes(time, 205, 26); }}};
// How heroes feast, and how they go home when it didn't work.
const Movement ends[]{{1620, 1624, 18, cheers}, {2385, 2389, 24, walksHome}};

}  // namespace

std::vector<Look> heroLooks() {
    std::vector<Look> looks;
    for (int no = 1; no <= int(std::size(people)); ++no)
        for (int step = 0; step < 3; ++step) looks.push_back(heroLook(no, step));
    for (int i = 0; i < sprites; ++i) looks.push_back(spriteLook(i));
    return looks;
}

void drawHeroFace(Canvas& c, int no) { drawPortrait(c, heroLook(no, 0), tastes[(no - 1) / 4]); }

}  // namespace pack
