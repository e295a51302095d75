// Baked goods. One drawing of a piece makes all its pictures: its icon, how it lies on a stand, and in people's hands.
#include <array>
#include <cstdio>
#include <string>
#include <tuple>

#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "people/Figure.h"

namespace pack {

namespace {

// A piece around (0, 0), about 15 pixels wide.
struct Good {
    // Because each piece is drawn around the same centre and at about the same size, the pictures
    // below can put any of them in place with a position and a scale alone.
    int recipe;  // "RecipeNum"
    int part;    // "PartsNum"
    void (*draw)(Canvas&);
};

void roll(Canvas& c) {
    c.oval(0, 0, 7.5, 5.6).fill(ink::butter, ink::crust).outline(ink::walnut, 1.6);
    c.path("M -4 -1.5 Q 0 -4.5 4 -1.5").outline(ink::cream, 1.7);
}

void baguette(Canvas& c) {
    // The cuts are drawn inside the same call as the box, so they tilt with it. The corner radius
    // of 3.6 is half the height of 7.2, which makes the ends fully round.
    c.placed(0, -1, 1, -24, [&] {
        c.box(-10, -3.6, 20, 7.2, 3.6).fill(ink::butter, ink::crust).outline(ink::walnut, 1.6);
        for (const double x : {-5., 0., 5.}) c.shape({{x - 1, 1.6}, {x + 1.4, -1.8}}).outline(ink::cream, 1.6);
    });
}

void croissant(Canvas& c) {
    // The fill and outline on the next line belong to this path, so no other shape may come
    // between them.
    c.path("M -9 5 C -11 -8.5 11 -8.5 9 5 C 6 2.5 3 3 0 3 C -3 3 -6 2.5 -9 5 Z");
    c.fill(ink::butter, ink::honey.dark(0.1)).outline(ink::walnut, 1.6);
    c.path("M -5 -2.5 L -3 2 M 0 -4 L 0 2.5 M 5 -2.5 L 3 2").outline(ink::walnut.clear(0.7), 1.2);
}

void pretzel(Canvas& c) {
    const char* knot = "M -3 5 C 8 2 10 -6 4 -6 C 0 -6 0 -1 0 -1 C 0 -1 0 -6 -4 -6 C -10 -6 -8 2 3 5";
    // Two strokes on one path: the crust, 2.8 wide, covers the middle of the 5 wide walnut and
    // leaves a dark edge of 1.1 on either side.
    c.path(knot).outline(ink::walnut, 5).outline(ink::crust, 2.8);
    for (const Spot& salt : {Spot{-6, -3}, Spot{6, -3}, Spot{0, 2.5}, Spot{-3, -5.4}, Spot{4, -5.4}})
        c.oval(salt.x, salt.y, 0.8, 0.8).fill(ink::white);
}

void berryBun(Canvas& c) {
    c.shape({{-8, -1}, {8, -1}, {5.5, 5}, {-5.5, 5}}).fill(ink::butter, ink::crust).outline(ink::walnut, 1.6);
    // The oval covers the upper edge of the bun, and the berries come last because they lie on it.
    c.oval(0, -1, 8, 3).fill(ink::milk).outline(ink::walnut, 1.4);
    for (const Spot& at : {Spot{-4, -2.4}, Spot{0, -3.6}, Spot{4, -2.4}})
        c.oval(at.x, at.y, 2.7, 2.6).fill(ink::tomato.light(0.2), ink::tomato).outline(ink::walnut, 1);
}

void swirl(Canvas& c) {
    c.oval(0, 0, 8, 6.6).fill(ink::butter, ink::crust).outline(ink::walnut, 1.6);
    c.path("M 6 0 C 6 5 -5 5.5 -5 0 C -5 -4 3.4 -4 3.4 0 C 3.4 2.4 -1.6 2.4 -1.6 0").outline(ink::walnut, 1.5);
}

void plait(Canvas& c) {
    // The pieces stand at x = -6, -2, 2 and 6, leaning in turn to one side and the other. Each is
    // 8 wide but only 4 from the next, so it overlaps the one before and looks woven.
    for (int i = 0; i < 4; ++i)
        c.placed(-6 + i * 4, i % 2 ? 1 : -1, 1, i % 2 ? -28 : 28, [&] {
            c.oval(0, 0, 4, 3.2).fill(ink::butter, ink::crust).outline(ink::walnut, 1.4);
            c.oval(-1, -1, 0.6, 0.6).fill(ink::cocoa);
        });
}

// The outline takes on a little of the crust's own dark shade, so that one drawing suits both the
// light and the black loaf.
void loaf(Canvas& c, Ink crust) {
    c.box(-9, -4.5, 18, 10, 4.5)
        .fill(crust.light(0.1), crust.dark(0.15))
        .outline(ink::walnut.towards(crust.dark(), 0.3), 1.6);
    c.path("M -6 -2 L 6 2 M -6 2 L 6 -2").outline(ink::milk, 1.5);
}
void farmhouseLoaf(Canvas& c) { loaf(c, ink::crust); }
void blackBread(Canvas& c) { loaf(c, ink::walnut.dark(0.35)); }

void carrotBun(Canvas& c) {
    // The leaves come before the bun, which hides their lower ends: the upright one reaches down
    // to y = -4, while the bun begins at -5.2.
    for (const double turn : {-32., 0., 32.})
        c.placed(0, -5, 1, turn, [&] { c.box(-1.2, -6, 2.4, 7, 1.2).fill(ink::leaf).outline(ink::forest, 0.8); });
    c.oval(0, 0.6, 7.6, 5.8).fill(ink::orange.light(0.35), ink::orange).outline(ink::walnut, 1.6);
    c.path("M -5 -1.4 L -1.6 -0.4 M 5.4 0.6 L 2 1.4 M -4 3.2 L -1.4 3.6").outline(ink::walnut.clear(0.6), 1.2);
}

// Two strands around each other, with holes where the cheese is best.
void cheeseTwist(Canvas& c) {
    c.path("M -6.6 -3 C -4.4 5.6 -2.6 5.6 0 0 C 2.6 -5.6 4.4 -5.6 6.6 3")
        .outline(ink::walnut, 6.4)
        .outline(ink::crust, 3.8);
    // This strand is the first one with every y negated, and it lies on top where they cross. As
    // in the pretzel, the narrower stroke leaves a dark edge, here 1.3 wide.
    c.path("M -6.6 3 C -4.4 -5.6 -2.6 -5.6 0 0 C 2.6 5.6 4.4 5.6 6.6 -3")
        .outline(ink::walnut, 6.4)
        .outline(ink::butter, 3.8);
    // The holes have the colour of the lower strand and would vanish on it, so they sit on the
    // butter one.
    for (const Spot& hole : {Spot{-3.8, -2.8}, Spot{-1.2, -1.2}, Spot{3.6, 3.2}})
        c.oval(hole.x, hole.y, 0.9, 0.9).fill(ink::crust);
}

void applePocket(Canvas& c) {
    c.path("M -9 4 C -9 -9 9 -9 9 4 Q 0 7 -9 4 Z").fill(ink::butter, ink::crust).outline(ink::walnut, 1.5);
    // A crimped edge of six dabs. The first and the last (i = 0 and 5) stay at 4.6 and the four
    // between them drop to 5.2, following the curve of the pocket.
    for (int i = 0; i < 6; ++i)
        c.oval(-7.4 + i * 3, 4.6 + (i % 5 ? 0.6 : 0), 1.5, 1.4).fill(ink::butter).outline(ink::walnut, 0.9);
    c.path("M 0 -3 C -5 -6 -4 2.4 0 1.6 C 4 2.4 5 -6 0 -3 Z").fill(ink::tomato).outline(ink::walnut, 1);
    c.path("M 0 -3 Q 1 -5.4 3 -5.4").outline(ink::forest, 1.3);
}

// Not a cake.
void fishPie(Canvas& c) {
    // The tail starts at x = 3 and the body, drawn after it, reaches to 5, so no gap shows between
    // them.
    c.path("M 3 0 L 8.6 -5.4 Q 7 0 8.6 5.4 Z").fill(ink::honey, ink::crust).outline(ink::walnut, 1.4);
    c.path("M -9 0 C -6.4 -8 2.4 -7 5 0 C 2.4 7 -6.4 8 -9 0 Z").fill(ink::butter, ink::crust).outline(ink::walnut, 1.5);
    c.path("M -3 -3.4 Q -1 0 -3 3.4 M 0 -3.2 Q 1.8 0 0 3.2").outline(ink::walnut.clear(0.7), 1.1);
    c.oval(-5.6, -1.4, 1.1, 1.1).fill(ink::cocoa);
}

void midnightRoll(Canvas& c) {
    c.oval(0, 0, 7.6, 5.9).fill(ink::plum, ink::plum.dark(0.5)).outline(ink::cocoa, 1.6);
    c.path("M 1 -4.4 C -5.4 -4.6 -5.4 3.6 1 3 C -2.2 1.6 -2.2 -3 1 -4.4 Z").fill(ink::butter);
    c.star(3.9, -0.8, 2.1).fill(ink::cream);
}

// What stands in a paper cup.
void cup(Canvas& c, Ink paper) {
    c.shape({{-6, 0}, {6, 0}, {4.2, 7}, {-4.2, 7}}).fill(paper.light(0.3), paper).outline(ink::walnut, 1.4);
    // The pleats lean inwards because the cup narrows towards its foot: the one at x = 2.4 ends at
    // 1.8.
    for (const double x : {-2.4, 0., 2.4}) c.shape({{x, 1.2}, {x * 0.75, 6}}).outline(ink::white.clear(0.6), 0.9);
}

void muffin(Canvas& c) {
    // The cup comes first here, so that the muffin's top bulges over its rim.
    cup(c, ink::sky);
    c.path("M -8 0 C -9 -9 9 -9 8 0 Q 0 2.6 -8 0 Z").fill(ink::butter, ink::crust).outline(ink::walnut, 1.5);
    for (const Spot& at : {Spot{-3.4, -3}, Spot{1, -4.8}, Spot{4, -2}})
        c.oval(at.x, at.y, 1.2, 1.1).fill(ink::plum.dark());
}

// A slice, its point to the left.
void slice(Canvas& c, Ink cake, Ink icing) {
    // The cut side and its stripe of icing come before the top, which covers their upper edge.
    c.shape({{-9, -1}, {8, -5}, {8, 3}, {-9, 6}}).fill(cake.light(0.2), cake).outline(ink::walnut, 1.5);
    c.shape({{-8, 2}, {7.4, -1.4}}).outline(icing, 1.5);
    c.shape({{-9, -1}, {2, -7}, {8, -5}}).fill(icing).outline(ink::walnut, 1.5);
}
void cheesecake(Canvas& c) { slice(c, ink::butter, ink::cream); }
void strawberrySlice(Canvas& c) {
    slice(c, ink::cream, ink::rose);
    c.path("M 1 -12 C 7 -12 5 -5.5 2 -5 C -1 -5.5 -4 -12 1 -12 Z").fill(ink::tomato).outline(ink::walnut, 1.2);
}

// A cloud of beaten egg on a lemon tart, browned where the sun was.
void lemonCloud(Canvas& c) {
    c.shape({{-7, 1}, {7, 1}, {5, 6.4}, {-5, 6.4}}).fill(ink::butter, ink::honey).outline(ink::walnut, 1.5);
    // The three puffs are outlined before anything is filled. The fills below then hide the inner
    // half of the 2.6 wide strokes, and one edge of 1.3 is left around the whole cloud; outlining
    // each puff after its fill would draw lines across it.
    for (const auto& [x, y, size] : {std::array{-4.6, -1., 3.8}, {4.6, -1., 3.8}, {0., -4.4, 4.8}})
        c.oval(x, y, size, size * 0.9).outline(ink::walnut, 2.6);
    // The fourth oval has no outline: it closes the gap between the puffs and the tart.
    for (const auto& [x, y, size] : {std::array{-4.6, -1., 3.8}, {4.6, -1., 3.8}, {0., -4.4, 4.8}, {0., -0.4, 4.}})
        c.oval(x, y, size, size * 0.9).fill(ink::white, ink::cream);
    c.path("M -2.4 -7 Q 0 -9.4 2.4 -7").outline(ink::honey.clear(0.8), 1.3);
}

void cherryCushion(Canvas& c) {
    c.path("M -9 -5 Q 0 -3.4 9 -5 Q 7.4 1 9 6 Q 0 4.6 -9 6 Q -7.4 1 -9 -5 Z")
        .fill(ink::butter, ink::crust)
        .outline(ink::walnut, 1.5);
    c.path("M -6.2 -2.4 Q 0 -1.2 6.2 -2.4 M -6.2 3.4 Q 0 2.4 6.2 3.4").outline(ink::cream, 1);
    // The stems come first so that the cherries cover their lower ends.
    c.path("M -2.2 0.6 Q -0.6 -6 2.6 -6.6 Q 2 -3 2.4 0.6").outline(ink::forest, 1.1);
    for (const double x : {-2.4, 2.6})
        c.oval(x, 0.9, 2.5, 2.4).fill(ink::tomato.light(0.15), ink::tomato.dark(0.1)).outline(ink::walnut, 1);
}

void honeyTower(Canvas& c) {
    // Spot serves as a pair here: a layer's top edge and half its width. The layers are 4.8 high
    // but 4.4 apart, so each one sits 0.4 deep on the one below it, which has to be drawn first.
    for (const auto& [y, wide] : {Spot{2.4, 7}, Spot{-2, 5.6}, Spot{-6.4, 4.2}})
        c.box(-wide, y, 2 * wide, 4.8, 2.2).fill(ink::cream, ink::butter).outline(ink::walnut, 1.3);
    c.path("M -4 -6 Q 0 -11 4 -6 L 4.4 -2.6 Q 3.4 -1 2.6 -3 L 1.6 2.4 Q 0.4 4.4 -0.4 2 L -1 -3 Q -3.4 1 -4.4 -3 Z");
    c.fill(ink::honey, ink::orange).outline(ink::walnut, 1);
}

void doughnut(Canvas& c) {
    c.oval(0, 0, 8, 6.4).fill(ink::crust).outline(ink::walnut, 1.6);
    c.oval(0, -0.8, 6.9, 5).fill(ink::rose.light(0.2), ink::rose);
    // The hole is painted rather than left open, so it stays milky whatever lies behind the
    // doughnut.
    c.oval(0, 0, 2.5, 1.8).fill(ink::milk).outline(ink::walnut, 1.3);
    const Ink sugar[] = {ink::butter, ink::white, ink::sky, ink::leaf};
    for (int i = 0; i < 4; ++i) c.oval(-4.6 + i * 3, i % 2 ? 2.7 : -3.6, 0.9, 0.8).fill(sugar[i]);
}

void chocolateCake(Canvas& c) {
    // The cake is walnut itself, so cocoa has to make the outline.
    c.box(-7.5, -4, 15, 9, 2).fill(ink::walnut, ink::cocoa).outline(ink::cocoa, 1.4);
    c.oval(0, -4, 7.5, 3).fill(ink::walnut.light(0.15)).outline(ink::cocoa, 1.4);
    c.oval(0, -5.6, 2, 2).fill(ink::tomato).outline(ink::cocoa, 1);
    c.shape({{-7, 1}, {7, 1}}).outline(ink::cream, 1.4);
}

void macarons(Canvas& c) {
    // The order matters: the third one rests on the two below, reaching down to y = -0.6 where
    // their tops are at -1.4.
    const std::pair<Spot, Ink> shells[] = {{{-4.6, 2}, ink::mint}, {{4.6, 2}, ink::rose}, {{0, -4}, ink::butter}};
    for (const auto& [at, ink] : shells) {
        c.box(at.x - 4.6, at.y - 3.4, 9.2, 6.8, 3).fill(ink.light(0.3), ink).outline(ink::walnut, 1.3);
        c.shape({{at.x - 4, at.y}, {at.x + 4, at.y}}).outline(ink::milk, 1.5);
    }
}

void weddingCake(Canvas& c) {
    // As in the honey tower, each pair is a top edge and half a width. Tiers 5 high start at 2, -3
    // and -8, so they meet exactly; another height needs other starts.
    for (const auto& [y, wide] : {Spot{2, 8}, Spot{-3, 5.4}, Spot{-8, 3}}) {
        c.box(-wide, y, 2 * wide, 5, 1).fill(ink::milk, ink::cream).outline(ink::walnut, 1.2);
        c.shape({{-wide, y + 3.4}, {wide, y + 3.4}}).outline(ink::rose, 1.2);
    }
    c.heart(0, -10, 5).fill(ink::tomato);
}

// Everybody who ever came in is on it; from afar they look like sugar pearls.
void sunnyCornerCake(Canvas& c) {
    for (const auto& [y, wide, icing] : {std::tuple{0.4, 8.6, ink::rose}, {-5., 5.6, ink::mint}}) {
        c.box(-wide, y, 2 * wide, 6, 1.4).fill(ink::milk, ink::butter).outline(ink::walnut, 1.3);
        c.shape({{-wide + 0.6, y + 1.2}, {wide - 0.6, y + 1.2}}).outline(icing, 1.9);
        // The pearls start 2 inside the left edge and go on in steps of 2.8: six on the lower
        // tier, from -6.6 to 7.4, and four on the upper, from -3.6 to 4.8.
        for (double x = -wide + 2; x < wide; x += 2.8) c.oval(x, y + 4, 0.8, 0.8).fill(ink::tomato);
    }
    c.star(0, -9.4, 5, 9, 0.62).fill(ink::honey).outline(ink::walnut, 0.9);
    c.oval(0, -9.4, 2.6, 2.6).fill(ink::butter);
}

// The place given is the middle of the scoop, which reaches 4.4 below it; the drawings that use it
// rely on this to hide its foot or let it overlap a cone.
void scoop(Canvas& c, double x, double y, Ink ink) {
    c.oval(x, y, 4.6, 4.4).fill(ink.light(0.35), ink).outline(ink::walnut, 1.4);
    c.oval(x - 1.6, y - 1.8, 1.2, 0.8).fill(ink::white.clear(0.8));
}

void cone(Canvas& c) {
    c.shape({{-4, -1}, {4, -1}, {0, 9}}).fill(ink::honey, ink::crust).outline(ink::walnut, 1.4);
    scoop(c, 0, -4, ink::cream);
}
void sorbet(Canvas& c) {
    scoop(c, -2.6, -2, ink::rose);
    scoop(c, 2.8, -2.6, ink::plum);
    // Unlike the muffin's, this cup comes last, so the scoops sink into it.
    cup(c, ink::mint);
}
void icePop(Canvas& c, Ink ink) {
    // The stick starts at y = 3 and the ice, drawn over it, ends at 4, so the stick seems to go
    // inside.
    c.box(-1, 3, 2, 7, 1).fill(ink::wood).outline(ink::walnut, 1);
    c.box(-4.4, -9, 8.8, 13, 4).fill(ink.light(0.1), ink).outline(ink::cocoa, 1.4);
    c.shape({{-2, -5.6}, {-2, 0}}).outline(ink::white.clear(0.5), 1.4);
}
void chocolatePop(Canvas& c) { icePop(c, ink::walnut); }
void plumPop(Canvas& c) { icePop(c, ink::plum); }
void strawberrySnow(Canvas& c) {
    c.path("M -7 0.4 C -7 -11 7 -11 7 0.4 Z").fill(ink::white, ink::rose).outline(ink::walnut, 1.4);
    for (const Spot& at : {Spot{-3.4, -2.6}, Spot{0.4, -5.4}, Spot{3.6, -2}})
        c.oval(at.x, at.y, 0.8, 0.8).fill(ink::white);
    // The cup hides the flat lower edge of the snow; the strawberry follows so that nothing covers
    // it.
    cup(c, ink::sky);
    c.path("M 2.6 -13 C 7 -13 5.6 -7.6 3 -7.4 C 0.6 -7.6 -0.8 -13 2.6 -13 Z").fill(ink::tomato).outline(ink::walnut, 1);
}
void sundae(Canvas& c) {
    for (const auto& [at, ink] :
         {std::pair{Spot{-3, -3}, ink::cream}, {Spot{3, -3}, ink::rose}, {Spot{0, -7}, ink::butter}})
        scoop(c, at.x, at.y, ink);
    // The glass comes after the scoops and covers what hangs below its rim at y = -1.
    c.path("M -7.6 -1 L 7.6 -1 Q 5 5 1 5 L 1 7.6 L 4 9 L -4 9 L -1 7.6 L -1 5 Q -5 5 -7.6 -1 Z");
    c.fill(ink::sky.light(0.5), ink::sky).outline(ink::walnut, 1.3);
    c.oval(0, -11.4, 1.7, 1.7).fill(ink::tomato).outline(ink::walnut, 0.9);
}
void iceBombe(Canvas& c) {
    c.path("M -8 4 C -8 -9 8 -9 8 4 Z").fill(ink::milk, ink::sky).outline(ink::walnut, 1.5);
    c.path("M -7.4 0 Q -4 3 -2.6 0 Q 0 3.6 2.6 0 Q 5 3 7.4 0").outline(ink::rose, 1.8);
    // The plate is drawn over the foot of the bombe, whose flat edge at y = 4 would show
    // otherwise.
    c.oval(0, 4.4, 9, 2).fill(ink::stone.light(0.4)).outline(ink::walnut, 1.2);
    c.star(0, -6.4, 3).fill(ink::butter);
}

// The recipe number also decides the kind of stand and whether a piece gets machine pictures, so a
// new one has to stay in the range of its kind. The part number cannot be worked out from it (509
// has part 21) and has to be unique, since the pictures in people's hands are told apart by it.
constexpr Good goods[]{{501, 1, roll},           {502, 2, baguette},         {503, 3, croissant},
                       {504, 4, pretzel},        {505, 5, berryBun},        {506, 6, swirl},
                       {507, 7, plait},          {508, 8, farmhouseLoaf},    {701, 9, muffin},
                       {702, 10, cheesecake},    {703, 11, strawberrySlice}, {704, 12, doughnut},
                       {705, 13, chocolateCake}, {706, 14, macarons},        {707, 15, weddingCake},
                       {901, 16, cone},          {902, 17, sorbet},          {903, 18, chocolatePop},
                       {904, 19, sundae},        {905, 20, iceBombe},        {509, 21, carrotBun},
                       {510, 22, cheeseTwist},   {511, 23, applePocket},     {512, 24, blackBread},
                       {513, 25, fishPie},       {514, 26, midnightRoll},    {708, 27, lemonCloud},
                       {709, 28, cherryCushion}, {710, 29, honeyTower},      {711, 30, sunnyCornerCake},
                       {906, 31, plumPop},       {907, 32, strawberrySnow}};

void drawIcon(Canvas& c, const Good& good) {
    c.oval(49, 78, 40, 11).fill(Ink(0x4A2340, 0.14));
    c.path("M 10 55 L 17 80 Q 49 92 81 80 L 88 55 Z").fill(ink::wood.light(0.25), ink::oak).outline(ink::walnut, 3);
    c.path("M 14 65 Q 49 77 84 65").outline(ink::walnut.clear(0.5), 2);
    // The two pieces at the back come first, so that the three in front overlap them. At 2.1 times
    // its size a piece is about 32 pixels wide.
    for (const Spot& at : {Spot{34, 36}, Spot{62, 35}, Spot{25, 50}, Spot{49, 47}, Spot{73, 50}})
        c.placed(at.x, at.y, 2.1, 0, [&] { good.draw(c); });
}

// On a stand of two tiers: full, half and empty, as seen from the stand's lower edge.
void drawOnStand(Canvas& c, const Good& good) {
    c.frames(3, 1, [&](int state) {
        const Cell cell(c);
        cell.sheet(0.13, 0.14, 0.32, 0.72, 42).fill(ink::milk).outline(ink::tomato.light(0.2), 1.6);
        cell.sheet(0.53, 0.14, 0.32, 0.72, 24).fill(ink::milk).outline(ink::tomato.light(0.2), 1.6);
        // Pieces 0 to 4 lie on the upper tier and 5 to 9 on the lower. The half-full state skips
        // the odd ones, which leaves 0, 2 and 4 above and 6 and 8 below.
        for (int i = 0; i < 10; ++i) {
            const bool upper = i < 5;
            if (state == 2 || (state == 1 && i % 2)) continue;
            // The last number is 4 more than that of the sheet underneath, 46 over 42 and 28 over
            // 24, so the pieces rest on top of it. The crumbs use the lower sheet's own 24 and lie
            // flat.
            const Spot at = cell.at(upper ? 0.29 : 0.69, 0.22 + i % 5 * 0.14, upper ? 46 : 28);
            c.placed(at.x, at.y, 0.95, 0, [&] { good.draw(c); });
        }
        for (int i = 0; state == 2 && i < 6; ++i) {
            const Spot crumb = cell.at(0.58 + i % 3 * 0.1, 0.22 + i * 0.11, 24);
            c.oval(crumb.x, crumb.y, 1.3, 0.9).fill(ink::crust);
        }
    });
}

const Part pictures([](Pack& pack) {
    for (const Good& good : goods) {
        // The stand's canvas holds the three states side by side, each 264 / 3 = 88 wide.
        Canvas icon(98, 98), stand(264, 100);
        drawIcon(icon, good);
        drawOnStand(stand, good);
        pack.add("/Icon_Resources/Recipe/recipe_" + std::to_string(good.recipe) + ".png", icon);
        Canvas story(216, 196);  // of the quest that asks for it
        // The icon is drawn again at the larger scale, not enlarged from its pixels. Its 98 pixels
        // become about 157, so a left edge at 30 centres it in the 216.
        story.placed(30, 16, 1.6, 0, [&] { drawIcon(story, good); });
        pack.add("/UI_Resources/story_image/story_" + std::to_string(good.recipe) + ".png", story);
        // Whole division does the sorting: 514 / 200 is 2 and gives 1, 711 / 200 is 3 and gives 2,
        // 907 / 200 is 4 and gives 3.
        const int subKind = good.recipe / 200 - 1;  // of its stand: 1 bread, 2 cakes, 3 ices
        pack.add(
            "/Icon_Resources/Stand/dp_recipe_" + std::to_string(subKind) + "_" + std::to_string(good.part) + ".png",
            stand);
    }
});

// On a plate before a guest, or waiting at the counter: the game shows the second of eight equal pictures.
const Part served([](Pack& pack) {
    char name[64];
    for (const Good& good : goods) {
        Canvas sheet(4 * 112, 2 * 44);
        // Each of the eight cells is 112 by 44, and (56, 22) is its middle.
        sheet.frames(4, 2, [&](int) { sheet.placed(56, 22, 1.8, 0, [&] { good.draw(sheet); }); });
        // The part is padded to three digits, as in /Images/recipe_501_s_recipe_001.png; such a
        // path has 35 characters and fits the buffer.
        std::snprintf(name, sizeof name, "/Images/recipe_%d_s_recipe_%03d.png", good.recipe, good.part);
        pack.add(name, sheet);
    }
});
// Its places are made for a higher table, so it stands at its lower edge.
const Picture plate("/Images/jangban_02", 56, 60, [](Canvas& c) {
    // With its middle at 44 and a radius of 13, the plate reaches down to 57 of the 60 pixels.
    c.oval(28, 44, 25, 13).fill(ink::milk, ink::cream).outline(ink::walnut, 2);
    c.oval(28, 43, 17, 8).outline(ink::wood.clear(0.6), 1.6);
});

// Ices come out of their machine one after another.
const Part onMachine([](Pack& pack) {
    // For breads and cakes the test on the recipe fails at once, so the inner loop makes no
    // picture for them.
    for (const Good& good : goods)
        for (int stage = 0; good.recipe > 900 && stage < 3; ++stage) {
            Canvas picture(62, 47);
            // Stage 0 shows one ice and stage 2 shows three, at x = 14, 31 and 48, with the middle
            // one 6 higher.
            for (int i = 0; i <= stage; ++i)
                picture.placed(14 + i * 17, 28 - i % 2 * 6, 1.1, 0, [&] { good.draw(picture); });
            pack.add("/Icon_Resources/Farm_Stand/recipe/dp_farm_recipe_" + std::to_string(good.recipe) + "_" +
                         std::to_string(stage) + ".png",
                     picture);
        }
});

// Runs while the program starts; the bool exists just so that the loop has something to
// initialise. The table is constexpr and therefore ready before this, and it outlives the loop, so
// the drawings can keep references to its entries.
const bool inHands = [] {
    for (const Good& good : goods)
        Held(15, good.part, 30, 24, [&good](Canvas& c, int) {
            // At 0.8 a piece is about 12 wide, so the two at the bottom, 10 apart, overlap
            // slightly and the third lies on top of both.
            for (const Spot& at : {Spot{10, 15}, Spot{20, 15}, Spot{15, 11}})
                c.placed(at.x, at.y, 0.8, 0, [&] { good.draw(c); });
        });
    return true;
}();

}  // namespace

}  // namespace pack
