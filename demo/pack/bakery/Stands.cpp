// Where breads, cakes and ices are sold: the first of each kind, and larger ones. The goods lie on it as a picture of
// their own, so all have the same two tiers.
#include <string>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// Every stand calls this first. What follows relies on its measures: signs, posts and masts start
// at 42, the top of the upper tier, and the front faces start at 0.9, where the lower one ends.
void tiers(Canvas& c, Ink ink) {
    Cell cell(c);
    cell.shadow(0.1, 0.1, 0.84, 0.84);
    cell.block(0.1, 0.1, 0.8, 0.8, 0, 24, ink);
    cell.block(0.1, 0.1, 0.38, 0.8, 24, 42, ink);
}

// On the lower front, towards the guests on the right.
template <class Draw>
void onFront(Canvas& c, const Draw& draw) {
    // The corner where the lower tier ends in both directions, 6 above the ground. Callers draw
    // with x running along the front and negative y going up.
    c.onFace(Cell(c).at(0.9, 0.9, 6), 0.5, draw);
}

// --- For breads, with a sign on a pole at the far end

void breadStand(Canvas& c, Ink wood, const char* icon) {
    Cell cell(c);
    tiers(c, wood);
    // Dark ink at an opacity of 0.12, so the panels take on the colour of whatever wood lies under
    // them.
    for (const double b : {0.18, 0.42, 0.66})
        c.onFace(cell.at(0.9, b, 5), -0.5, [&] { c.box(0, -13, 8.5, 12, 1.5).fill(Ink(0x4A2340, 0.12)); });
    onFront(c, [&] {
        c.box(7, -14, 21, 13, 3).fill(ink::milk).outline(ink::walnut, 1.2);
        // The middle of the plate: 7 plus half of 21 is 17.5, and -14 plus half of 13 is -7.5.
        // Move the plate and the icon has to move with it.
        drawIcon(c, icon, 17.5, -7.5, 11);
    });
}

void roundSign(Canvas& c) {
    const Spot sign = Cell(c).at(0.14, 0.14, 42);
    // The pole runs from 22 above the spot to 4 below it. The oval drawn next reaches down to 16.5
    // above, so it covers the pole's upper end.
    c.box(sign.x - 1.5, sign.y - 22, 3, 26).fill(ink::oak).outline(ink::walnut, 1);
    c.oval(sign.x, sign.y - 26, 13, 9.5).fill(ink::milk, ink::cream).outline(ink::walnut, 2);
    c.oval(sign.x, sign.y - 25.5, 7.5, 4.5).fill(ink::butter, ink::crust).outline(ink::walnut, 1.2);
}

// Only 124 high, since the sign stays low. The stands with a roof, mast or poles need 150 or 160.
const Picture first("/Furniture/Furniture22006", 88, 124, [](Canvas& c) {
    breadStand(c, ink::wood, "bread");
    roundSign(c);
});

// An awning at the back edge, over two posts.
void awning(Canvas& c, Ink roof, Ink post = ink::milk) {
    Cell cell(c);
    for (const double b : {0.14, 0.86}) {
        const Spot foot = cell.at(0.14, b, 42);
        c.box(foot.x - 1.5, foot.y - 44, 3, 44).fill(post).outline(ink::walnut, 1);
    }
    // Reaches from 0.04 to 0.96 while the posts stand at 0.14 and 0.86, so the roof juts out
    // beyond them at both ends. Its height 86 is the tier's 42 and the post's 44 together.
    const Spot left = cell.at(0.14, 0.04, 86), right = cell.at(0.14, 0.96, 86);
    for (int i = 0; i < 6; ++i) {
        const auto at = [&](double part) {
            return Spot{left.x + (right.x - left.x) * part, left.y + (right.y - left.y) * part};
        };
        const Spot from = at(i / 6.), to = at((i + 1) / 6.);
        // Even stripes take the roof's ink and odd ones milk, so with six of them the two ends
        // differ. The cloth is drawn after the posts and hides their tops.
        c.shape({from, to, {to.x - 9, to.y + 17}, {from.x - 9, from.y + 17}})
            .fill(i % 2 ? ink::milk : roof)
            .outline(ink::walnut, 1.2);
    }
}

const Picture market("/Furniture/Furniture43301", 88, 150, [](Canvas& c) {
    breadStand(c, ink::leaf.light(0.25), "clover");
    awning(c, ink::leaf);
});

// A lifebelt, and a mast for the flag.
const Picture harbour("/Furniture/Furniture43302", 88, 150, [](Canvas& c) {
    breadStand(c, ink::sea.light(0.15), "fish");
    const Spot mast = Cell(c).at(0.14, 0.14, 42);
    // Two longer than its height above the spot, so that the foot sinks a little into the tier.
    c.box(mast.x - 1.7, mast.y - 54, 3.4, 56, 1).fill(ink::wood).outline(ink::walnut, 1.1);
    c.shape({{mast.x + 2, mast.y - 53}, {mast.x + 27, mast.y - 45}, {mast.x + 2, mast.y - 36}})
        .fill(ink::tomato)
        .outline(ink::walnut, 1.5);
    c.oval(mast.x, mast.y - 56, 3, 3).fill(ink::butter).outline(ink::walnut, 1.1);
    const Spot belt = Cell(c).at(0.14, 0.72, 56);
    // An outline without a fill, so the hole stays open. White at 5.4 over walnut at 8 leaves a
    // dark line of 1.3 on both the inner and the outer edge.
    c.oval(belt.x, belt.y, 10, 11).outline(ink::walnut, 8).outline(ink::white, 5.4);
    // Four bands a quarter turn apart, starting at 45. Each box lies from 8 to 13.2 away from the
    // middle, across the ring.
    for (int i = 0; i < 4; ++i)
        c.placed(belt.x, belt.y, 1, 45 + i * 90, [&] { c.box(-2.4, -13.2, 4.8, 5.2).fill(ink::tomato); });
});

// Hangs a cord between two points and five flags on it. The cord is a parabola: 36 * part * (1 -
// part) adds nothing at the ends and 9 in the middle, so it always meets both points, whatever
// their distance.
void bunting(Canvas& c, Spot from, Spot to) {
    const Ink inks[] = {ink::tomato, ink::butter, ink::sea, ink::rose, ink::leaf};
    const auto at = [&](double part) {
        return Spot{from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part + 36 * part * (1 - part)};
    };
    // Ten short straight pieces are enough to look like a curve.
    for (int i = 0; i < 10; ++i) c.shape({at(i / 10.), at((i + 1) / 10.)}).outline(ink::walnut, 1.3);
    for (int i = 0; i < 5; ++i) {
        // Each flag takes the middle 0.6 of its fifth: the third one goes from 0.44 to 0.56. Both
        // corners lie on the cord, so flags tilt with it.
        const Spot one = at((i + 0.2) / 5), other = at((i + 0.8) / 5);
        c.shape({one, other, {(one.x + other.x) / 2, (one.y + other.y) / 2 + 12}})
            .fill(inks[i])
            .outline(ink::walnut, 1.1);
    }
}

const Picture festival("/Furniture/Furniture43303", 88, 160, [](Canvas& c) {
    Cell cell(c);
    breadStand(c, ink::butter, "heart");
    Spot tops[2];
    for (int i = 0; i < 2; ++i) {
        const Spot foot = cell.at(0.14, i ? 0.9 : 0.1, 42);
        // Kept for after the loop, since the bunting needs the tops of both poles.
        tops[i] = {foot.x, foot.y - 54};
        // Nine rings of 6 make up the 54 of the pole, counted from the foot. With an odd number of
        // rings, both ends are red.
        for (int ring = 0; ring < 9; ++ring)
            c.box(foot.x - 2, foot.y - 6 - ring * 6, 4, 6).fill(ring % 2 ? ink::milk : ink::tomato);
        c.box(foot.x - 2, foot.y - 54, 4, 54, 1).outline(ink::walnut, 1.2);
    }
    bunting(c, tops[0], tops[1]);
    // The stars come after the bunting and cover the ends of its cord.
    for (const Spot& top : tops) c.star(top.x, top.y - 3, 8).fill(ink::butter, ink::honey).outline(ink::walnut, 1.4);
});

// --- For cakes and ices, under a roof of the goods' colour

void hearts(Canvas& c, Ink ink) {
    onFront(c, [&] {
        for (int i = 0; i < 4; ++i) c.heart(6 + i * 8, -8, 6).fill(ink);
    });
}

// The hearts go on the tier's front, so the tier has to be there first; the awning comes last,
// over everything else.
void roofed(Canvas& c, Ink ink, Ink roof) {
    tiers(c, ink);
    hearts(c, ink::milk);
    awning(c, roof);
}

const Picture cakes("/Furniture/Furniture43501", 88, 150,
                    [](Canvas& c) { roofed(c, ink::rose.light(0.2), ink::rose); });
const Picture lilac("/Furniture/Furniture43502", 88, 150,
                    [](Canvas& c) { roofed(c, ink::plum.light(0.45), ink::plum); });
const Picture ices("/Furniture/Furniture43701", 88, 150, [](Canvas& c) { roofed(c, ink::sky.light(0.2), ink::sea); });

// Velvet, gold, and a crown that is not quite straight.
const Picture royal("/Furniture/Furniture43503", 88, 160, [](Canvas& c) {
    Cell cell(c);
    tiers(c, ink::tomato.dark(0.12));
    hearts(c, ink::butter);
    awning(c, ink::honey, ink::butter);
    // 8 above the awning's edge at 86 and halfway between its ends. The crown has to follow the
    // awning to sit on top of it.
    const Spot top = cell.at(0.14, 0.5, 94);
    c.placed(top.x, top.y, 1, 9, [&] {
        c.path("M -15 0 L -17 -17 L -8 -9 L 0 -21 L 8 -9 L 17 -17 L 15 0 Q 0 5 -15 0 Z")
            .fill(ink::butter, ink::honey)
            .outline(ink::walnut, 1.8);
        // The same three points as the tips in the path above, so a change to one needs the other.
        for (const Spot& at : {Spot{-17, -17}, Spot{0, -21}, Spot{17, -17}})
            c.oval(at.x, at.y, 2.6, 2.6).fill(ink::tomato).outline(ink::walnut, 1);
        for (const double x : {-8., 0., 8.}) c.oval(x, -3, 1.8, 1.8).fill(x == 0 ? ink::sea : ink::rose);
    });
});

// Most of it is below.
const Picture iceberg("/Furniture/Furniture43702", 88, 160, [](Canvas& c) {
    Cell cell(c);
    tiers(c, ink::sky.light(0.45));
    onFront(c, [&] {
        for (int i = 0; i < 5; ++i) c.box(i * 7, -17, 7, i % 2 ? 13 : 8, 3.5).fill(ink::white);
    });
    const Spot top = cell.at(0.2, 0.5, 42);
    c.placed(top.x, top.y, 1, 0, [&] {
        // The right foot at 10 lies lower than the left at -10, as the line of the tier runs down
        // to the right.
        c.shape({{-20, -10}, {-15, -33}, {-8, -29}, {2, -64}, {10, -40}, {15, -44}, {20, 10}})
            .fill(ink::white, ink::sky)
            .outline(ink::walnut, 1.8);
        // Half clear, so the shading of the ice still shows through the two facets.
        c.shape({{2, -62}, {-2, -4}, {10, -38}}).fill(ink::sky.clear(0.45));
        c.shape({{15, -42}, {11, 4}, {19, 8}}).fill(ink::sky.clear(0.45));
        // Somebody has come to look.
        c.oval(-14, -37, 6, 7).fill(ink::slate.dark(0.3)).outline(ink::cocoa, 1.2);
        // White belly over the dark body, then the head over both; in another order the belly
        // would paint over the chin.
        c.oval(-14.6, -35.6, 3.6, 5).fill(ink::white);
        c.oval(-14, -46, 5, 4.8).fill(ink::slate.dark(0.3)).outline(ink::cocoa, 1.2);
        c.shape({{-18, -46}, {-22.6, -44}, {-18, -43}}).fill(ink::orange).outline(ink::walnut, 0.8);
        c.oval(-16, -47, 1.1, 1.3).fill(ink::white);
    });
});

}  // namespace

}  // namespace pack
