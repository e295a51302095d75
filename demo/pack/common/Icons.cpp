// Icons by name, drawn around (0, 0) about 100 pixels wide. "icon NAME" makes a picture of one; other designs take
// "@NAME" in place of a text.
#include "common/Icons.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "pack/Pack.h"

namespace pack {

namespace {

using Draw = void (*)(Canvas&);

// The shades of body, rim and inner ring are derived from the ink handed in, so another metal
// needs just another ink. The gleam is half-clear white and comes last, to lie over both rings.
void disc(Canvas& c, Ink ink) {
    c.oval(0, 0, 45, 45).fill(ink.light(0.3), ink.dark(0.06)).outline(ink.dark(0.55), 6);
    c.oval(0, 0, 32, 32).outline(ink.dark(0.25), 4);
    c.path("M -31 -16 Q -22 -33 -4 -35").outline(Ink(0xFFFFFF, 0.75), 6);
}

// The shape points right at turn 0. Turns are degrees and go clockwise, as y grows downwards: 90
// points down, 180 left and 270 up, which is how the four entries in icons() use it.
void arrow(Canvas& c, double turn) {
    c.placed(0, 0, 1, turn, [&] {
        c.path("M -40 -17 L 4 -17 L 4 -40 L 44 0 L 4 40 L 4 17 L -40 17 Z");
        c.fill(ink::butter.light(0.2), ink::honey).outline(ink::walnut, 6);
    });
}

// Far along, where `arrow` leads only to the next.
void leap(Canvas& c, double turn) {
    c.placed(0, 0, 1, turn, [&] {
        // The triangles run from -44 to 0 and from 0 to 44, so the tip of the first touches the
        // back of the second, which is painted later and lies on top there.
        for (const double x : {-22., 22.}) {
            // The inner placement shifts just the points of the path. The path outlives it and is
            // painted afterwards, under the outer turn.
            c.placed(x, 0, 1, 0, [&] { c.path("M -22 -40 L 22 0 L -22 40 Z"); });
            c.fill(ink::butter.light(0.2), ink::honey).outline(ink::walnut, 6);
        }
    });
}

// Both strokes of a cross are one path, so the wide dark pass lies completely under the narrow one
// and no rim cuts through the middle. The widths 28 and 17 leave a dark edge of 5.5 on either
// side; in the other order the dark pass would hide the colour. Without `both` one level bar is
// left.
void bars(Canvas& c, double turn, Ink ink, bool both) {
    c.placed(0, 0, 1, turn, [&] {
        for (const auto& [shade, width] : {std::pair{ink.dark(0.5), 28.}, std::pair{ink, 17.}}) {
            c.path(both ? "M -32 0 L 32 0 M 0 -32 L 0 32" : "M -32 0 L 32 0").outline(shade, width);
        }
    });
}

// The curves bite a notch into either short side: with ends at x = 46 and control points at 34,
// the deepest point is 46 / 4 + 34 * 3 / 4 = 37, so it is 9 deep. The negative turn lifts the
// right end. The star is milk unless told otherwise; paper that is itself light needs another ink,
// as the plain ticket has with its orange.
void ticket(Canvas& c, Ink light, Ink dark, Ink star = ink::milk) {
    c.placed(0, 0, 1, -14, [&] {
        c.path("M -46 -26 L 46 -26 L 46 -9 C 34 -9 34 9 46 9 L 46 26 L -46 26 L -46 9 C -34 9 -34 -9 -46 -9 Z");
        c.fill(light, dark).outline(ink::walnut, 6);
        c.path("M 22 -18 L 22 -12 M 22 -3 L 22 3 M 22 12 L 22 18").outline(ink::walnut.clear(0.6), 4);
        c.star(-8, 1, 17).fill(star);
    });
}

void face(Canvas& c, bool isGlad) {
    c.oval(0, 0, 44, 44).fill(ink::butter.light(0.4), ink::butter).outline(ink::walnut, 6);
    for (const double x : {-16., 16.}) c.oval(x, -9, 6, 8).fill(ink::walnut);
    // A sad mouth is the glad one turned upside down around (0, 17), so both keep the same width
    // and place. The path is stored here, turned already, and drawn by the outline after it.
    c.placed(0, 17, 1, isGlad ? 0 : 180, [&] { c.path("M -20 -5 Q 0 18 20 -5"); });
    c.outline(ink::walnut, 7);
}

// The table is built at the first call and kept, so it is ready even for a caller that runs before
// main. Its entries are lambdas without captures, because Draw is a plain function pointer. They
// draw around (0, 0); reaching somewhat further than 50 does no harm, since drawWithin shrinks
// them by what fitting() has measured. A name entered twice would leave one entry, without a
// message.
const std::map<std::string, Draw>& icons() {
    static const std::map<std::string, Draw> all{
        {"coin",
         [](Canvas& c) {
             disc(c, ink::butter);
             // Fill and rim share one ink, so the rim does not show as a line but just makes the
             // star larger.
             c.star(0, 0, 22).fill(ink::honey.dark(0.1)).outline(ink::honey.dark(0.1), 4);
         }},
        {"gem",
         [](Canvas& c) {
             c.path("M -44 -12 L -24 -38 L 24 -38 L 44 -12 L 0 42 Z").fill(ink::rose.light(0.3), ink::plum);
             // The facets are laid on before the rim, which thus covers their ends. A new path
             // takes the place of the old one, so the outer shape has to be given a second time.
             c.path("M -44 -12 L 44 -12 M -18 -12 L 0 42 L 18 -12 L 0 -38 Z").outline(Ink(0xFFFFFF, 0.55), 4);
             c.path("M -44 -12 L -24 -38 L 24 -38 L 44 -12 L 0 42 Z").outline(ink::plum.dark(0.5), 6);
         }},
        {"heart",
         [](Canvas& c) {
             c.heart(0, 4, 84).fill(ink::rose, ink::tomato).outline(ink::tomato.dark(0.5), 6);
             c.oval(-18, -16, 9, 7).fill(Ink(0xFFFFFF, 0.7));
         }},
        {"star", [](Canvas& c) { c.star(0, 4, 46).fill(ink::butter.light(0.3), ink::honey).outline(ink::walnut, 7); }},
        {"bread",
         [](Canvas& c) {
             c.oval(0, 4, 45, 31).fill(ink::butter, ink::crust).outline(ink::walnut, 6);
             for (const double x : {-20., 0., 20.})
                 c.placed(x, 0, 1, 20, [&] { c.oval(0, 0, 5, 14).fill(ink::cream).outline(ink::oak, 2.5); });
         }},
        {"flour",
         [](Canvas& c) {
             c.path("M -30 -22 C -42 8 -40 34 -30 42 L 30 42 C 40 34 42 8 30 -22 Z");
             c.fill(ink::milk, ink::stone).outline(ink::walnut, 6);
             // The gathered neck lies over the upper edge of the sack, whose rim at y = -22 would
             // otherwise run across it.
             c.path("M -34 -40 Q 0 -30 34 -40 L 28 -20 Q 0 -12 -28 -20 Z").fill(ink::milk).outline(ink::walnut, 6);
             c.path("M 0 34 L 0 -2 M 0 8 Q -14 4 -13 -8 M 0 8 Q 14 4 13 -8 M 0 22 Q -14 18 -13 6 M 0 22 Q 14 18 13 6");
             c.outline(ink::crust, 5);
         }},
        {"butter",
         [](Canvas& c) {
             c.path("M -42 -4 L 2 -24 L 44 -8 L 44 18 L 0 40 L -42 22 Z").fill(ink::butter.light(0.3), ink::butter);
             c.outline(ink::walnut, 6);
             // Three edges meet in the corner (0, 12) and turn the flat outline into a block.
             c.path("M -42 -4 L 0 12 L 44 -8 M 0 12 L 0 40").outline(ink::honey.dark(0.15), 4);
         }},
        {"salt",
         [](Canvas& c) {
             c.path("M -20 -18 L -32 40 L 32 40 L 20 -18 Z")
                 .fill(ink::milk, ink::sky.light(0.3))
                 .outline(ink::walnut, 6);
             c.path("M -20 -18 C -20 -44 20 -44 20 -18 Z")
                 .fill(ink::slate.light(0.3), ink::slate)
                 .outline(ink::walnut, 6);
             for (const double x : {-8., 0., 8.}) c.oval(x, -27, 2.5, 2.5).fill(ink::cocoa);
             c.text("S", 0, 14, 34, ink::sea);
         }},
        {"berries",
         [](Canvas& c) {
             c.path("M 0 -20 C -8 -44 -30 -44 -40 -34 C -30 -20 -14 -18 0 -20 Z")
                 .fill(ink::leaf)
                 .outline(ink::forest, 4);
             c.path("M 0 -20 C 8 -44 30 -44 40 -34 C 30 -20 14 -18 0 -20 Z").fill(ink::leaf).outline(ink::forest, 4);
             // The order decides what lies in front. The upper two berries, 40 apart with a radius
             // of 20, just touch; the lower one is about 30 from either and overlaps both, so it
             // comes last.
             for (const Spot& at : {Spot{-20, 0}, Spot{20, 0}, Spot{0, 22}}) {  // blue ones, for cherries are red
                 c.oval(at.x, at.y, 20, 20).fill(ink::plum.light(0.2), ink::plum).outline(ink::walnut, 6);
                 c.oval(at.x - 6, at.y - 7, 5, 4).fill(Ink(0xFFFFFF, 0.8));
             }
         }},
        {"basket",
         [](Canvas& c) {
             // Two strokes on one path make a coloured line with a rim: 13 of walnut, then 5 of
             // wood in its middle, which leaves 4 on either side. Other shapes below do the same,
             // and it depends on the wide stroke coming first. The basket then covers the ends of
             // the handle.
             c.path("M -30 -8 C -26 -50 26 -50 30 -8").outline(ink::walnut, 13).outline(ink::wood.light(0.1), 5);
             c.path("M -42 -8 L -30 38 L 30 38 L 42 -8 Z").fill(ink::wood.light(0.2), ink::oak).outline(ink::walnut, 6);
             c.path("M -36 8 L 36 8 M -32 23 L 32 23").outline(ink::walnut.clear(0.5), 4);
         }},
        {"clock",
         [](Canvas& c) {
             c.oval(0, 0, 44, 44).fill(ink::milk, ink::cream).outline(ink::oak, 10).outline(ink::walnut, 2);
             // It is four o'clock: the long hand goes straight up, and the short one to (17, 10),
             // about 120 degrees from the top.
             c.path("M 0 -24 L 0 0 L 17 10").outline(ink::cocoa, 7);
         }},
        {"bell",
         [](Canvas& c) {
             // The clapper goes first: its circle spans y = 24 to 44, and the bell, which ends at
             // 28, hides the top of it.
             c.oval(0, 34, 11, 10).fill(ink::honey).outline(ink::walnut, 5);
             c.path("M -40 28 C -26 14 -30 -38 0 -40 C 30 -38 26 14 40 28 Z").fill(ink::butter.light(0.3), ink::honey);
             c.outline(ink::walnut, 6);
         }},
        {"letter",
         [](Canvas& c) {
             c.box(-44, -30, 88, 60, 8).fill(ink::milk, ink::cream).outline(ink::walnut, 6);
             c.path("M -40 -24 L 0 8 L 40 -24").outline(ink::walnut, 5);
             c.heart(0, 12, 20).fill(ink::tomato);
         }},
        {"pencil",
         [](Canvas& c) {
             // Drawn lying down with its point to the left and then turned as a whole; by -45 the
             // point comes to the lower left. The parts share their borders at x = -22 and 28, so
             // whoever changes the length of one has to move its neighbour too.
             c.placed(0, 0, 1, -45, [&] {
                 c.path("M -46 0 L -22 -14 L -22 14 Z").fill(ink::cream).outline(ink::walnut, 6);
                 c.box(-22, -14, 50, 28, 2).fill(ink::butter, ink::honey).outline(ink::walnut, 6);
                 c.box(28, -14, 16, 28, 5).fill(ink::rose).outline(ink::walnut, 6);
             });
         }},
        {"gift",
         [](Canvas& c) {
             c.box(-36, -10, 72, 50, 6).fill(ink::tomato.light(0.15), ink::tomato).outline(ink::walnut, 6);
             c.box(-42, -24, 84, 20, 5).fill(ink::tomato.light(0.3), ink::tomato).outline(ink::walnut, 6);
             // The ribbon has no rim of its own and runs across box and lid alike, so it comes
             // after both.
             c.box(-8, -22, 16, 60).fill(ink::butter);
             c.path("M 0 -24 C -36 -54 -34 -16 0 -24 C 36 -54 34 -16 0 -24 Z")
                 .fill(ink::butter)
                 .outline(ink::walnut, 5);
         }},
        {"lock",
         [](Canvas& c) {
             c.path("M -20 -6 L -20 -20 C -20 -46 20 -46 20 -20 L 20 -6")
                 .outline(ink::walnut, 18)
                 .outline(ink::stone, 8);
             // The body is painted after the shackle to cover its open ends, which reach down to y
             // = -6, 4 below the body's upper edge.
             c.box(-34, -10, 68, 50, 10).fill(ink::butter.light(0.2), ink::honey).outline(ink::walnut, 6);
             c.oval(0, 10, 7, 7).fill(ink::walnut);
             c.box(-3.5, 10, 7, 18, 3).fill(ink::walnut);
         }},
        {"person",
         [](Canvas& c) {
             c.path("M -38 42 C -38 6 38 6 38 42 Z").fill(ink::sea.light(0.2), ink::sea).outline(ink::walnut, 6);
             c.oval(0, -14, 25, 25).fill(ink::skin).outline(ink::walnut, 6);
             // The hair starts and ends on the sides of the head, 25 from the middle at y = -14;
             // if the circle of the head changes, these points have to go with it.
             c.path("M -25 -14 C -28 -48 28 -48 25 -14 C 12 -18 4 -22 -4 -28 C -8 -20 -16 -16 -25 -14 Z");
             c.fill(ink::walnut).outline(ink::walnut, 3);
         }},
        {"key",
         [](Canvas& c) {
             // Shaft and teeth are one path, stroked wide and dark first, then narrow in honey.
             // Painted one part after the other, the dark rim of the teeth would cut across the
             // shaft. The ring comes afterwards and covers the upper end.
             for (const auto& [ink, width] : {std::pair{ink::walnut, 22.}, {ink::honey, 11.}})
                 c.path("M -10 -10 L 34 34 M 18 18 L 32 4 M 32 32 L 42 22").outline(ink, width);
             c.oval(-19, -19, 23, 23).fill(ink::butter.light(0.3), ink::honey).outline(ink::walnut, 6);
             c.oval(-21, -21, 8, 8).fill(ink::cream).outline(ink::walnut, 5);
         }},
        {"stamp",
         [](Canvas& c) {
             c.box(-36, -42, 72, 84, 4).fill(ink::cream).outline(ink::walnut, 6);
             // Five dots down either side, from y = -31 to -31 + 15.5 * 4 = 31, sit on the rim in
             // the rim's own ink, which makes the edge look toothed.
             for (int i = 0; i < 5; ++i)
                 for (const double x : {-36., 36.}) c.oval(x, -31 + 15.5 * i, 4.5, 4.5).fill(ink::walnut);
             c.box(-24, -31, 48, 62, 3).fill(ink::sky.light(0.2), ink::sky).outline(ink::sea, 3);
             c.placed(0, 2, 1, -0.6, [&] {
                 c.oval(0, 0, 20, 11).fill(ink::butter, ink::honey).outline(ink::walnut, 5);
                 c.path("M -7 -5 L -3 5 M 3 -6 L 7 4").outline(ink::walnut, 3.5);
             });
         }},
        {"medal",
         [](Canvas& c) {
             c.path("M -26 -44 L -4 -4 L 16 -12 L -4 -44 Z").fill(ink::sea).outline(ink::walnut, 5);
             c.path("M 26 -44 L 4 -4 L -16 -12 L 4 -44 Z").fill(ink::tomato).outline(ink::walnut, 5);
             c.oval(0, 18, 26, 26).fill(ink::butter.light(0.3), ink::honey).outline(ink::walnut, 6);
             c.star(0, 18, 14).fill(ink::cream);
         }},
        {"laurel",
         [](Canvas& c) {
             c.path("M -8 42 C -44 34 -50 -6 -30 -40 M 8 42 C 44 34 50 -6 30 -40").outline(ink::forest, 6);
             // The left side mirrors the right, for `side` changes the sign of both place and
             // turn. On the right the leaves stand at x = 32, 36, 36 and 32, bulging like the
             // branch, and climb from y = 28 to -35 in steps of 21. Their turn goes from 62
             // through 40 and 18 to -4, so they straighten up towards the top.
             for (const double side : {-1., 1.})
                 for (int i = 0; i < 4; ++i)
                     c.placed(side * (38 - 4 * std::abs(i - 1.5)), 28 - 21 * i, 1, side * (62 - 22 * i), [&] {
                         c.oval(0, 0, 8, 14).fill(ink::grass, ink::leaf).outline(ink::forest.dark(0.3), 4.5);
                     });
             c.star(0, -4, 24).fill(ink::butter.light(0.3), ink::honey).outline(ink::walnut, 6);
         }},
        {"tulip",
         [](Canvas& c) {
             c.path("M 0 20 L 0 -8").outline(ink::forest, 8);
             c.path("M 0 14 C -10 -6 -30 -8 -38 -4 C -34 10 -18 18 0 14 Z")
                 .fill(ink::grass, ink::leaf)
                 .outline(ink::forest.dark(0.3), 5);
             c.path("M -22 -44 L -10 -34 L 0 -46 L 10 -34 L 22 -44 C 28 -16 14 -6 0 -6 C -14 -6 -28 -16 -22 -44 Z");
             c.fill(ink::rose.light(0.2), ink::tomato).outline(ink::walnut, 6);
             // The pot comes last and swallows the end of the stalk, which reaches down to y = 20,
             // below the pot's edge at 16.
             c.path("M -24 16 L 24 16 L 18 44 L -18 44 Z").fill(ink::wood, ink::oak).outline(ink::walnut, 6);
         }},
        {"broom",
         [](Canvas& c) {
             // The broom that sweeps in the cleaning pictures is this same icon, so a change of
             // its slant or its middle shows in that swing, too.
             c.path("M 34 -42 L 2 0").outline(ink::walnut, 15).outline(ink::wood, 7);
             c.path("M -10 -8 L 14 12 L -4 40 L -42 12 Z").fill(ink::butter, ink::honey).outline(ink::walnut, 6);
             c.path("M -8 6 L -26 22 M 2 14 L -12 32").outline(ink::walnut.clear(0.6), 4);
         }},
        {"menu",
         [](Canvas& c) {
             for (const double y : {-26., 0., 26.})
                 c.box(-36, y - 8, 72, 16, 8).fill(ink::milk, ink::cream).outline(ink::walnut, 5);
         }},
        {"sprout",
         [](Canvas& c) {
             c.path("M 0 40 Q 2 10 0 -6").outline(ink::forest, 9);
             c.path("M 0 -2 C -8 -36 -34 -36 -44 -30 C -40 -6 -22 4 0 -2 Z").fill(ink::grass, ink::leaf);
             c.outline(ink::forest.dark(0.3), 5);
             c.path("M 0 8 C 6 -24 30 -26 42 -20 C 40 4 22 14 0 8 Z").fill(ink::grass, ink::leaf);
             c.outline(ink::forest.dark(0.3), 5);
             // Earth comes last and hides the foot of the stalk, which ends at y = 40, inside the
             // mound's 34 to 50.
             c.oval(0, 42, 30, 8).fill(ink::oak).outline(ink::walnut, 5);
         }},
        {"house",
         [](Canvas& c) {
             c.box(-32, -8, 64, 48, 4).fill(ink::milk, ink::cream).outline(ink::walnut, 6);
             c.path("M -46 -4 L 0 -42 L 46 -4 Z").fill(ink::tomato.light(0.15), ink::tomato).outline(ink::walnut, 6);
             c.box(-10, 12, 20, 28, 3).fill(ink::oak).outline(ink::walnut, 5);
         }},
        {"book",
         [](Canvas& c) {
             c.path("M 0 -26 C -14 -38 -34 -36 -44 -32 L -44 30 C -30 26 -12 28 0 38 Z").fill(ink::milk, ink::cream);
             c.outline(ink::walnut, 6);
             c.path("M 0 -26 C 14 -38 34 -36 44 -32 L 44 30 C 30 26 12 28 0 38 Z").fill(ink::milk, ink::cream);
             c.outline(ink::walnut, 6);
             c.path("M -34 -16 L -12 -12 M -34 0 L -12 4 M 12 -12 L 34 -16 M 12 4 L 34 0").outline(ink::crust, 5);
         }},
        {"sofa",
         [](Canvas& c) {
             // From back to front: the back rest, the arms over its ends, and then the cushion,
             // which overlaps the inner edges of the arms by 2.
             c.box(-34, -30, 68, 44, 12).fill(ink::rose, ink::tomato).outline(ink::walnut, 6);
             c.box(-46, -8, 22, 42, 9).fill(ink::rose).outline(ink::walnut, 6);
             c.box(24, -8, 22, 42, 9).fill(ink::rose).outline(ink::walnut, 6);
             c.box(-26, 8, 52, 24, 6).fill(ink::rose.light(0.4), ink::rose).outline(ink::walnut, 5);
         }},
        {"gear",
         [](Canvas& c) {
             // A star with eight points does for the teeth. The 0.72 keeps the dents between them
             // shallow, while the 0.28 of the spark cuts deep.
             c.star(0, 0, 46, 8, 0.72).fill(ink::stone.light(0.4), ink::slate).outline(ink::walnut, 6);
             c.oval(0, 0, 15, 15).fill(ink::cream).outline(ink::walnut, 6);
         }},
        {"new",
         [](Canvas& c) {
             c.oval(0, 0, 44, 44).fill(ink::tomato.light(0.2), ink::tomato).outline(ink::milk, 9);
             c.text("N", 0, 0, 52, ink::white);
         }},
        {"alert",
         [](Canvas& c) {
             c.oval(0, 0, 44, 44).fill(ink::tomato.light(0.2), ink::tomato).outline(ink::milk, 9);
             c.text("!", 0, 0, 60, ink::white);
         }},
        {"shield",
         [](Canvas& c) {
             c.path(
                 "M 0 -44 C 14 -34 30 -32 40 -32 C 42 6 28 30 0 44 C -28 30 -42 6 -40 -32 C -30 -32 -14 -34 0 -44 Z");
             c.fill(ink::sky.light(0.2), ink::sea).outline(ink::walnut, 6);
             c.star(0, 0, 22).fill(ink::butter);
         }},
        {"clover",
         [](Canvas& c) {
             c.path("M 0 8 Q 4 30 16 42").outline(ink::forest, 7);
             // One leaf, a heart with its tip at the middle, is drawn four times, a quarter turn
             // apart. Starting at 45 leaves a gap straight below, where the stalk comes out.
             for (const double turn : {45., 135., 225., 315.})
                 c.placed(0, 0, 1, turn, [&] {
                     c.heart(0, -22, 42).fill(ink::grass, ink::leaf).outline(ink::forest.dark(0.3), 5);
                 });
         }},
        {"lantern",
         [](Canvas& c) {
             c.path("M -13 -34 Q 0 -54 13 -34").outline(ink::walnut, 6);
             c.box(-27, -25, 54, 52, 18).fill(ink::butter.light(0.4), ink::honey).outline(ink::walnut, 6);
             c.path("M -9 -20 L -9 22 M 9 -20 L 9 22").outline(ink::walnut.clear(0.45), 3);
             // The caps come last, for they hide the upper and lower edge of the glass and the
             // feet of the handle.
             for (const double y : {-35., 26.}) c.box(-20, y, 40, 10, 4).fill(ink::tomato).outline(ink::walnut, 5);
         }},
        {"spark", [](Canvas& c) { c.star(0, 0, 46, 4, 0.28).fill(ink::milk, ink::butter); }},
        {"bolt",
         [](Canvas& c) {
             c.path("M 10 -46 L -30 6 L -4 6 L -12 46 L 30 -10 L 4 -10 Z").fill(ink::butter.light(0.3), ink::honey);
             c.outline(ink::walnut, 6);
         }},
        {"turn",
         [](Canvas& c) {
             // A head follows directly after its arc, to cover the blunt end. The strokes of 20
             // and 10 leave a rim of 5, as wide as the outline of the heads.
             c.path("M -30 -12 C -22 -44 28 -46 34 -8").outline(ink::sea.dark(0.5), 20).outline(ink::milk, 10);
             c.path("M 34 18 L 14 -10 L 48 -12 Z").fill(ink::milk).outline(ink::sea.dark(0.5), 5);
             c.path("M 30 14 C 22 46 -28 46 -34 10").outline(ink::sea.dark(0.5), 20).outline(ink::milk, 10);
             c.path("M -34 -16 L -14 12 L -48 14 Z").fill(ink::milk).outline(ink::sea.dark(0.5), 5);
         }},
        {"tiles",
         [](Canvas& c) {
             // The test for x == 0 gives butter to the upper and the lower tile and cream to the
             // outer two. It can be exact, because the zeros stand literally in this list.
             for (const Spot& at : {Spot{0, -24}, Spot{-26, 0}, Spot{26, 0}, Spot{0, 24}})
                 c.shape({{at.x, at.y - 20}, {at.x + 24, at.y}, {at.x, at.y + 20}, {at.x - 24, at.y}})
                     .fill(at.x == 0 ? ink::butter : ink::cream)
                     .outline(ink::walnut, 5);
         }},
        {"chair",
         [](Canvas& c) {
             // The back post is the hind leg as well: 88 high, it goes from the top of the chair
             // down to y = 44, where the front leg ends, too. The seat is painted over both.
             c.box(-30, -44, 12, 88, 4).fill(ink::wood, ink::oak).outline(ink::walnut, 6);
             c.box(20, 6, 11, 38, 4).fill(ink::wood, ink::oak).outline(ink::walnut, 6);
             c.box(-32, -4, 66, 17, 6).fill(ink::tomato.light(0.2), ink::tomato).outline(ink::walnut, 6);
         }},
        {"table",
         [](Canvas& c) {
             for (const double x : {-32., 22.})
                 c.box(x, -2, 11, 42, 4).fill(ink::wood, ink::oak).outline(ink::walnut, 6);
             // The top reaches down to y = 2 and the legs begin at -2, so painting it after them
             // hides where they start.
             c.box(-46, -16, 92, 18, 6).fill(ink::wood, ink::oak).outline(ink::walnut, 6);
             c.box(-10, -40, 22, 22, 5).fill(ink::milk, ink::cream).outline(ink::walnut, 5);
         }},
        {"notice",
         [](Canvas& c) {
             c.box(-44, -38, 88, 76, 8).fill(ink::wood, ink::oak).outline(ink::walnut, 6);
             c.box(-32, -24, 40, 50, 3).fill(ink::milk).outline(ink::walnut, 4);
             c.path("M -24 -4 L 0 -4 M -24 8 L 0 8").outline(ink::walnut.clear(0.6), 4);
             c.box(14, -14, 20, 28, 3).fill(ink::butter).outline(ink::walnut, 4);
             // Here x is the middle of a note, -32 + 40 / 2 = -12 and 14 + 20 / 2 = 24, and the
             // pin sits just under that note's upper edge. A note that is moved needs its pin
             // moved here as well.
             for (const double x : {-12., 24.})
                 c.oval(x, x < 0 ? -22 : -13, 6, 6).fill(ink::tomato).outline(ink::walnut, 3);
         }},
        {"map",
         [](Canvas& c) {
             c.path("M -46 -28 L -16 -38 L 16 -28 L 46 -38 L 46 28 L 16 38 L -16 28 L -46 38 Z")
                 .fill(ink::milk, ink::cream);
             c.outline(ink::walnut, 6);
             // The folds join corners of the zigzag outline at x = -16 and 16; they have to follow
             // when those corners move.
             c.path("M -16 -38 L -16 28 M 16 -28 L 16 38").outline(ink::walnut.clear(0.5), 4);
             c.path("M -34 20 L -22 8 L -6 14 L 8 2").outline(ink::leaf, 6);
             c.path("M 26 16 C 6 -8 16 -26 26 -26 C 36 -26 46 -8 26 16 Z").fill(ink::tomato).outline(ink::walnut, 5);
             c.oval(26, -12, 5, 5).fill(ink::milk);
         }},
        {"stall",
         [](Canvas& c) {
             c.path("M -34 -12 L -34 42 M 34 -12 L 34 42").outline(ink::walnut, 9);
             c.box(-42, 8, 84, 30, 4).fill(ink::wood.light(0.2), ink::oak).outline(ink::walnut, 6);
             c.oval(-16, 4, 13, 10).fill(ink::tomato).outline(ink::walnut, 4);
             c.oval(12, 4, 13, 10).fill(ink::honey).outline(ink::walnut, 4);
             // The awning is painted last, over the tops of the posts. Its four strips of 22 run
             // from -44 to 44, the even ones tomato and the odd ones milk.
             for (int i = 0; i < 4; ++i)
                 c.box(-44 + i * 22, -42, 22, 32, 8).fill(i % 2 ? ink::milk : ink::tomato).outline(ink::walnut, 4);
         }},
        {"order",
         [](Canvas& c) {
             c.box(-34, -36, 68, 80, 8).fill(ink::wood, ink::oak).outline(ink::walnut, 6);
             c.box(-24, -24, 48, 58, 3).fill(ink::milk);
             c.box(-16, -46, 32, 18, 6).fill(ink::stone).outline(ink::walnut, 5);
             // The rows are 18 apart. The test y < 20 gives the first two a mark of leaf and the
             // last, at 26, one of stone, so the list looks partly done.
             for (const double y : {-10., 8., 26.}) {
                 c.box(-2, y - 3, 20, 6, 3).fill(ink::walnut.clear(0.6));
                 c.oval(-13, y, 6, 6).fill(y < 20 ? ink::leaf : ink::stone);
             }
         }},
        {"pin",
         [](Canvas& c) {
             c.placed(0, 0, 1, -45, [&] {
                 // One long bar serves for both handles: it runs from -48 to 48, and the roller
                 // covers its middle from -28 to 28.
                 c.box(-48, -6, 96, 12, 6).fill(ink::oak).outline(ink::walnut, 6);
                 c.box(-28, -16, 56, 32, 9).fill(ink::wood.light(0.25), ink::wood).outline(ink::walnut, 6);
             });
         }},
        {"baguette",
         [](Canvas& c) {
             c.placed(0, 0, 1, -45, [&] {
                 c.box(-46, -15, 92, 30, 15).fill(ink::honey, ink::crust).outline(ink::walnut, 6);
                 // Turns add up: the cuts lean by 25 within a loaf turned by -45, so in the
                 // picture they stand at -20.
                 for (const double x : {-24., 0., 24.})
                     c.placed(x, 0, 1, 25, [&] { c.box(-3, -10, 6, 20, 3).fill(ink::cream); });
             });
         }},
        {"whisk",
         [](Canvas& c) {
             c.placed(0, 0, 1, 45, [&] {
                 c.box(-6, 10, 12, 38, 6).fill(ink::tomato).outline(ink::walnut, 5);
                 // The fill is partly clear, so the ground still shows between the wires. The path
                 // stays after it and takes the two strokes that follow; the inner loop goes the
                 // same way.
                 c.path("M 0 12 C -34 -6 -24 -48 0 -48 C 24 -48 34 -6 0 12 Z").fill(ink::milk.clear(0.6));
                 c.outline(ink::walnut, 8).outline(ink::stone, 3);
                 c.path("M 0 12 C -13 -10 -10 -46 0 -48 C 10 -46 13 -10 0 12 Z").outline(ink::walnut, 5);
                 c.outline(ink::stone, 2);
             });
         }},
        {"ladle",
         [](Canvas& c) {
             c.placed(0, 0, 1, 45, [&] {
                 c.box(-5, -14, 10, 62, 5).fill(ink::stone).outline(ink::walnut, 5);
                 c.oval(0, -26, 20, 23).fill(ink::milk, ink::stone).outline(ink::walnut, 6);
                 c.path("M -9 -30 Q -7 -39 1 -41").outline(ink::white, 4);
             });
         }},
        {"ticket", [](Canvas& c) { ticket(c, ink::milk, ink::cream, ink::orange); }},
        {"voucher", [](Canvas& c) { ticket(c, ink::plum.light(0.5), ink::plum); }},  // for real things
        {"heroticket", [](Canvas& c) { ticket(c, ink::sky.light(0.4), ink::sea); }},
        {"orderticket", [](Canvas& c) { ticket(c, ink::mint.light(0.3), ink::leaf); }},
        {"goldticket", [](Canvas& c) { ticket(c, ink::butter, ink::honey); }},
        {"apron",
         [](Canvas& c) {
             c.path("M -16 -44 L -34 -14 M 16 -44 L 34 -14").outline(ink::walnut, 8);
             c.path("M -18 -44 L 18 -44 L 18 -20 Q 24 -10 36 -6 L 32 42 Q 0 50 -32 42 L -36 -6 Q -24 -10 -18 -20 Z");
             c.fill(ink::tomato.light(0.3), ink::tomato).outline(ink::walnut, 6);
             c.box(-15, 6, 30, 20, 6).fill(ink::milk).outline(ink::walnut, 5);
         }},
        {"cake",
         [](Canvas& c) {
             // The candles are painted before the cake, whose upper edge at y = -14 is where they
             // end, so that they seem to stand behind its rim.
             for (const double x : {-16., 0., 16.}) {
                 c.box(x - 3, -34, 6, 20, 2).fill(ink::sky).outline(ink::walnut, 3);
                 c.oval(x, -40, 4, 6).fill(ink::honey);
             }
             c.box(-38, -14, 76, 52, 10).fill(ink::butter.light(0.4), ink::honey.light(0.2)).outline(ink::walnut, 6);
             // The icing takes the sides and the top of the cake, x = -38 to 38 and y = -14, and
             // then returns from right to left in four bows that hang down to about y = 11, like
             // drips. If the box of the cake changes, these points have to follow.
             c.path(
                 "M -38 2 L -38 -6 Q -38 -14 -30 -14 L 30 -14 Q 38 -14 38 -6 L 38 2 Q 30 16 20 4 Q 10 18 0 4 Q -10 18 "
                 "-20 4 Q -30 16 -38 2 Z");
             c.fill(ink::milk, ink::rose.light(0.3)).outline(ink::walnut, 5);
             c.box(-46, 34, 92, 10, 5).fill(ink::milk).outline(ink::walnut, 5);
         }},
        {"ice",
         [](Canvas& c) {
             c.path("M -24 2 L 24 2 L 0 46 Z").fill(ink::honey.light(0.3), ink::honey).outline(ink::walnut, 6);
             c.path("M -12 4 L 6 34 M 12 4 L -6 34").outline(ink::crust, 3);
             // The scoop reaches down to y = 10 and so covers the cone's upper edge at 2 and the
             // beginnings of the waffle lines.
             c.oval(0, -16, 29, 26).fill(ink::milk, ink::rose.light(0.3)).outline(ink::walnut, 6);
             c.oval(-9, -26, 7, 5).fill(ink::milk);
         }},
        {"biscuits",
         [](Canvas& c) {
             // The crumbs are placed relative to their biscuit, so one pattern serves for the
             // three. A biscuit gets its crumbs before the next one is drawn, and where two
             // overlap the later lies on top.
             for (const Spot& at : {Spot{-19, -16}, Spot{20, -10}, Spot{-2, 19}}) {
                 c.oval(at.x, at.y, 23, 23).fill(ink::honey.light(0.4), ink::crust).outline(ink::walnut, 6);
                 for (const Spot& drop : {Spot{-8, -6}, Spot{7, -8}, Spot{8, 7}, Spot{-6, 9}})
                     c.oval(at.x + drop.x, at.y + drop.y, 3, 3).fill(ink::walnut);
             }
         }},
        {"fish",
         [](Canvas& c) {
             // The tail starts at x = 20 and the body ends at 28; painted second, the body hides
             // the joint.
             c.path("M 20 0 L 46 -22 L 42 0 L 46 22 Z").fill(ink::sky, ink::sea).outline(ink::walnut, 6);
             c.path("M -46 2 C -28 -32 10 -32 28 0 C 10 32 -28 34 -46 2 Z").fill(ink::sky.light(0.3), ink::sea);
             c.outline(ink::walnut, 6);
             c.path("M -14 -18 Q -4 0 -14 19").outline(ink::walnut.clear(0.6), 4);
             c.oval(-27, -4, 4.5, 4.5).fill(ink::cocoa);
         }},
        {"shell",
         [](Canvas& c) {
             c.path("M -14 38 L 14 38 L 10 26 C 50 18 50 -40 0 -40 C -50 -40 -50 18 -10 26 Z");
             c.fill(ink::rose.light(0.5), ink::rose).outline(ink::walnut, 6);
             c.path("M 0 26 L 0 -28 M -5 24 L -24 -20 M 5 24 L 24 -20").outline(ink::walnut.clear(0.5), 4);
         }},
        {"bear",
         [](Canvas& c) {
             for (const double x : {-27., 27.}) c.oval(x, -26, 14, 14).fill(ink::wood).outline(ink::walnut, 6);
             c.oval(0, 4, 39, 36).fill(ink::wood.light(0.2), ink::wood).outline(ink::walnut, 6);
             c.oval(0, 16, 16, 12).fill(ink::cream);
             for (const double x : {-15., 15.}) c.oval(x, -4, 4.5, 5.5).fill(ink::cocoa);
             c.oval(0, 10, 5.5, 4).fill(ink::cocoa);
         }},
        {"cow",
         [](Canvas& c) {
             for (const double x : {-34., 34.})
                 c.oval(x, -16, 14, 9).fill(ink::milk, ink::cream).outline(ink::walnut, 6);
             for (const double x : {-18., 18.}) c.oval(x, -34, 5, 10).fill(ink::butter).outline(ink::walnut, 5);
             c.oval(0, 0, 28, 34).fill(ink::white, ink::milk).outline(ink::walnut, 6);
             c.oval(13, -14, 10, 12).fill(ink::walnut);
             c.oval(0, 22, 24, 16).fill(ink::rose.light(0.5), ink::rose.light(0.2)).outline(ink::walnut, 5);
             for (const double x : {-8., 8.}) c.oval(x, 21, 3.5, 4.5).fill(ink::cocoa);
             // The right eye lies on the dark patch, an oval around (13, -14) with radii of 10 and
             // 12, where cocoa would be lost; hence the cream. If the patch moves, this choice has
             // to be looked at again.
             for (const double x : {-12., 12.}) c.oval(x, -5, 4.5, 5.5).fill(x < 0 ? ink::cocoa : ink::cream);
         }},
        {"bicycle",
         [](Canvas& c) {
             for (const double x : {-27., 27.}) c.oval(x, 20, 17, 17).outline(ink::walnut, 8).outline(ink::stone, 2);
             // The whole frame is one path, so its tubes join without dark rims between them. Its
             // ends at (-27, 20) and (27, 20) are the middles of the wheels and have to stay
             // there.
             c.path("M -27 20 L -12 -12 L 16 -12 L 0 20 L -27 20 M 0 20 L -15 -20 M 27 20 L 14 -26 L 24 -30");
             c.outline(ink::walnut, 12).outline(ink::tomato, 6);
             c.path("M -25 -22 L -7 -22").outline(ink::walnut, 9);
             c.box(18, -22, 28, 20, 4).fill(ink::wood.light(0.2), ink::wood).outline(ink::walnut, 5);
         }},
        {"smile", [](Canvas& c) { face(c, true); }},
        {"sad", [](Canvas& c) { face(c, false); }},
        {"sleep", [](Canvas& c) { c.text("z z", 0, 0, 62, ink::sea, 5, ink::walnut); }},
        {"note", [](Canvas& c) { c.text("!", 0, 0, 92, ink::tomato, 7, ink::walnut); }},
        {"question", [](Canvas& c) { c.text("?", 0, 0, 92, ink::sea, 7, ink::walnut); }},
        {"check",
         [](Canvas& c) {
             c.path("M -34 2 L -10 28 L 34 -26").outline(ink::forest.dark(0.5), 27).outline(ink::leaf, 16);
         }},
        {"cross", [](Canvas& c) { bars(c, 45, ink::tomato, true); }},
        {"plus", [](Canvas& c) { bars(c, 0, ink::leaf, true); }},
        {"minus", [](Canvas& c) { bars(c, 0, ink::tomato, false); }},
        {"end", [](Canvas& c) { leap(c, 0); }},
        {"start", [](Canvas& c) { leap(c, 180); }},
        {"right", [](Canvas& c) { arrow(c, 0); }},
        {"down", [](Canvas& c) { arrow(c, 90); }},
        {"left", [](Canvas& c) { arrow(c, 180); }},
        {"up", [](Canvas& c) { arrow(c, 270); }},
    };
    return all;
}

// How much smaller a drawing has to be, for nothing of it to reach over its 100 pixels and be cut off there.
double fitting(Draw draw) {
    // The probe gives a drawing 80 pixels to every side, well over the 50 it should keep to, so
    // that what reaches too far can be measured. Whatever goes beyond 80 is cut off here and
    // counts as 80. The limit is 49 instead of 50, which leaves one pixel to spare at the edge.
    constexpr int kMiddle = 80, kHalf = 49;
    Canvas probe(2 * kMiddle, 2 * kMiddle);
    probe.placed(kMiddle, kMiddle, 1, 0, [&] { draw(probe); });
    cairo_surface_t* surface = cairo_get_target(probe.cairo());
    // Cairo may still hold back drawing; without the flush the bytes read below need not be up to
    // date. They belong to the surface, so `probe` has to live until the loop is over.
    cairo_surface_flush(surface);
    const unsigned char* pixels = cairo_image_surface_get_data(surface);
    // Rows can be longer in memory than their pixels need, so the step from one to the next has to
    // come from cairo, not from the width.
    const int stride = cairo_image_surface_get_stride(surface);
    // Counts pixels from the middle, which lies between 79 and 80: both of these give 1, and the
    // outermost, 0 and 159, both give 80. Without the + 1 the right and lower half would come out
    // one short.
    const auto away = [](int at) { return at < kMiddle ? kMiddle - at : at - kMiddle + 1; };
    // Starting at the limit keeps the result at 1 or below: a small drawing is left as it is and
    // not blown up.
    int reach = kHalf;
    // The fourth byte of a pixel is its alpha where the low byte comes first, so even the faintest
    // edge counts, whatever its colour. The larger of both distances is taken, because the picture
    // is cut off as a square and not as a circle.
    for (int y = 0; y < 2 * kMiddle; ++y)
        for (int x = 0; x < 2 * kMiddle; ++x)
            if (pixels[y * stride + x * 4 + 3]) reach = std::max({reach, away(x), away(y)});
    // The cast keeps this from being a division of whole numbers, which would give 0 as soon as
    // something reaches too far. A reach of 53 gives 49 / 53, about 0.92.
    return static_cast<double>(kHalf) / reach;
}

// The shorter side sets the size, so the icon stays whole and undistorted: on 200 x 80 it is 80
// wide around (100, 40). Words after the name are ignored.
const Design icon("icon", [](Canvas& c, const Words& words) {
    if (words.empty()) throw std::runtime_error("icon needs a name");
    drawIcon(c, words[0], c.width() / 2., c.height() / 2., std::min(c.width(), c.height()));
});

}  // namespace

// Measuring means painting a whole probe and looking at its pixels, so the result is kept for the
// rest of the run, by function. A drawing therefore has to come out the same whenever it is
// called. With a size of 50 and a fit of 0.92 the scale is 50 / 100 * 0.92 = 0.46.
void drawWithin(Canvas& c, double x, double y, double size, void (*draw)(Canvas&)) {
    static std::map<Draw, double> known;
    const auto found = known.find(draw);
    // The assignment belongs to the last branch alone: a known drawing is just looked up, a new
    // one is measured, stored, and its value handed on.
    const double fit = found != known.end() ? found->second : known[draw] = fitting(draw);
    c.placed(x, y, size / 100 * fit, 0, [&] { draw(c); });
}

// An unknown name ends in an exception that quotes it, before anything is painted, so a slip in a
// list of pictures does not pass as an empty spot.
void drawIcon(Canvas& c, const std::string& name, double x, double y, double size) {
    const auto found = icons().find(name);
    if (found == icons().end()) throw std::runtime_error("no icon is called \"" + name + "\"");
    drawWithin(c, x, y, size, found->second);
}

// A word that starts with @ is an icon, 1.4 times as high as text would be, but no wider than
// `widest`: a height of 20 gives 28. An empty word is allowed, for its [0] is the closing zero,
// and goes on as text. A lone @ asks for an icon without a name and throws.
void drawLabel(Canvas& c, const std::string& word, double x, double y, double height, double widest, Ink ink) {
    if (word[0] == '@') return drawIcon(c, word.substr(1), x, y, std::min(height * 1.4, widest));
    // Text that is too wide shrinks in proportion, and short text is not enlarged: at height 30, a
    // width of 200 with room for 150 gives 30 * 0.75 = 22.5. The lower bound of 1 keeps an empty
    // word from dividing by zero.
    const double size = height * std::min(1., widest / std::max(c.textWidth(word, height), 1.));
    c.text(word, x, y, size, ink);
}

}  // namespace pack
