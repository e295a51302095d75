// Of these, one is enough for a whole shop. They cost ten minutes of play, and people come to look at them.
#include <array>
#include <tuple>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// Draws around the middle of the cell's ground.
template <class Draw>
void standing(Canvas& c, double wide, const Draw& draw) {
    Cell cell(c);
    // The shadow is a square of side wide around the middle of the cell: 0.86 gives 0.07 to 0.93.
    // What draw paints has its 0, 0 on the ground there, so everything that stands up has a
    // negative y.
    cell.shadow(0.5 - wide / 2, 0.5 - wide / 2, wide, wide);
    const Spot foot = cell.at(0.5, 0.5);
    c.placed(foot.x, foot.y, 1, 0, draw);
}

void lemonSlice(Canvas& c, double x, double y, double wide, double high) {
    c.oval(x, y, wide, high).fill(ink::butter.light(0.2)).outline(ink::honey, wide * 0.2);
    // Three lines through the middle, 60 degrees apart, make six segments.
    for (const double turn : {0., 60., 120.})
        c.placed(x, y, 1, 0, [&] {
            c.placed(0, 0, 1, 0, [&] {
                // Cairo applies the later call first: the line is turned as on a round slice and
                // then pressed flat. For a slice of 7 by 3 the end of the 60 degree line goes from
                // 2.8, 4.85 to 2.8, 2.08, right on the flattened circle. In the other order the
                // lines would only turn without fitting the oval. The calls change the canvas
                // itself, so they rely on placed to undo them before the next turn.
                cairo_scale(c.cairo(), 1, high / wide);
                cairo_rotate(c.cairo(), turn * 0.01745);
                c.shape({{-wide * 0.8, 0}, {wide * 0.8, 0}}).outline(ink::white, wide * 0.14);
            });
        });
}

const Picture lemonadeFountain("/Furniture/Furniture40251", 88, 150, [](Canvas& c) {
    standing(c, 0.86, [&] {
        // Draws a bowl whose rim has its middle at 0, y, with the body path written downwards from
        // 0. The lemonade lies inside the rim by 4 across and 2.4 in height: for the bowl of 38
        // that is 34 by 11.28 within 38 by 13.68.
        const auto bowl = [&](double y, double wide, const char* body) {
            c.placed(0, y, 1, 0, [&] {
                c.path(body).fill(ink::milk, ink::sky.light(0.1)).outline(ink::walnut, 2);
                c.oval(0, 0, wide, wide * 0.36).fill(ink::milk).outline(ink::walnut, 2);
                c.oval(0, 1, wide - 4, wide * 0.36 - 2.4).fill(ink::butter.light(0.25), ink::butter);
            });
        };
        bowl(-14, 38, "M -38 0 C -37 18 -24 28 0 28 C 24 28 37 18 38 0 Z");
        lemonSlice(c, -20, -12, 7, 3);
        lemonSlice(c, 17, -7, 6, 2.6);
        c.box(-5, -58, 10, 46, 3).fill(ink::milk, ink::stone).outline(ink::walnut, 1.8);
        for (const double side : {-1., 1.})
            c.placed(0, 0, 1, 0, [&] {
                // A scale of -1 mirrors the one path for the left side. It has to stay inside
                // placed, or all that follows would be mirrored as well.
                cairo_scale(c.cairo(), side, 1);
                c.path("M 17 -62 C 30 -60 26 -30 25 -13").outline(ink::honey, 6).outline(ink::butter.light(0.4), 3.4);
            });
        // The upper bowl comes after the column and the two jets. Its rim at -62 hides where the
        // jets begin, at 17 to each side, and its body hides the column's end at -58.
        bowl(-62, 21, "M -21 0 C -20 9 -11 16 0 16 C 11 16 20 9 21 0 Z");
        c.path("M 0 -66 C -3 -92 -14 -88 -13 -66 M 0 -66 C 3 -92 14 -88 13 -66")
            .outline(ink::honey, 4.4)
            .outline(ink::butter.light(0.5), 2.4);
        lemonSlice(c, 0, -88, 12, 12);
        c.placed(4, -100, 1, 22, [&] {
            c.box(-2, -14, 4, 26, 1).fill(ink::milk);
            for (const double y : {-12., -4.}) c.box(-2, y, 4, 4).fill(ink::tomato);
            // The outline waits until the stripes are on, since they reach to the very edge of the
            // straw.
            c.box(-2, -14, 4, 26, 1).outline(ink::walnut, 1);
        });
    });
});

// Baked in one piece. He has had offers, and stays.
const Picture breadBear("/Furniture/Furniture40252", 88, 140, [](Canvas& c) {
    // The plinth has to be painted before the bear, whose feet stand on it, and so it lies outside
    // the drawing given to standing.
    Cell(c).block(0.14, 0.14, 0.72, 0.72, 0, 9, ink::oak);
    standing(c, 0.1, [&] {
        const auto baked = [&](double x, double y, double wide, double high) {
            c.oval(x, y, wide, high).fill(ink::butter, ink::crust).outline(ink::walnut, 2);
        };
        // Feet and ears come before belly and head, which then overlap them. The side of -1 or 1
        // mirrors every x.
        for (const double side : {-1., 1.}) {
            baked(side * 15, -13, 11, 8);
            c.oval(side * 16, -12, 5, 4).fill(ink::cream);
            baked(side * 17, -79, 8.6, 8.6);
            c.oval(side * 17, -79, 4.4, 4.4).fill(ink::crust);
        }
        baked(0, -32, 24, 25);
        // Three cuts in the crust, picked by y: -42 and -22 get the short ones, -32 the long one
        // across the widest part. Each path carries its own height, so a new y alone moves
        // nothing.
        for (const double y : {-42., -32., -22.})
            c.path(y < -40   ? "M -8 -43 Q 0 -47 8 -43"
                   : y < -30 ? "M -10 -33 Q 0 -37 10 -33"
                             : "M -8 -23 Q 0 -27 8 -23")
                .outline(ink::cream, 2.6);
        baked(0, -66, 25, 21);
        c.oval(0, -58, 10, 7.4).fill(ink::cream);
        c.oval(0, -61.4, 3.8, 2.8).fill(ink::cocoa);
        c.path("M 0 -59 L 0 -56 M -4 -55 Q 0 -52 4 -55").outline(ink::cocoa, 1.6);
        for (const double side : {-1., 1.}) {
            c.oval(side * 10, -69, 2.4, 3.2).fill(ink::cocoa);
            c.oval(side * 16, -61, 4, 2.6).fill(ink::rose);
            // The arms are turned by opposite angles around their own middles and lie on top of
            // the belly, which is why they come this late.
            c.placed(side * 21, -36, 1, side * -38, [&] { baked(0, 0, 7, 14); });
        }
        c.path("M -13 -50 L 0 -45 L 13 -50 L 13 -41 L 0 -45 L -13 -41 Z").fill(ink::tomato).outline(ink::walnut, 1.6);
        c.oval(0, -45.4, 3.4, 3.4).fill(ink::tomato.light(0.2)).outline(ink::walnut, 1.4);
    });
});

const Picture gumballs("/Furniture/Furniture40253", 88, 140, [](Canvas& c) {
    standing(c, 0.6, [&] {
        c.path("M -22 4 L -17 -36 L 17 -36 L 22 4 Q 0 14 -22 4 Z")
            .fill(ink::tomato.light(0.2), ink::tomato.dark(0.08))
            .outline(ink::walnut, 2);
        c.box(-9, -28, 18, 17, 4).fill(ink::milk, ink::stone).outline(ink::walnut, 1.6);
        c.oval(0, -20, 4.6, 4.6).fill(ink::butter, ink::honey).outline(ink::walnut, 1.3);
        c.shape({{0, -24}, {0, -16}}).outline(ink::walnut, 1.8);
        c.box(-6, -8, 12, 8, 3).fill(ink::cocoa.light(0.2)).outline(ink::walnut, 1.4);
        // The globe is filled here and outlined only after the balls, so that its edge runs over
        // them.
        c.oval(0, -63, 30, 30).fill(ink::white, ink::sky.light(0.4));
        const Ink inks[] = {ink::tomato, ink::butter, ink::leaf, ink::sea, ink::plum, ink::rose, ink::orange};
        int number = 0;
        // Rows from the bottom up, with height, start and number of balls. The widest has six,
        // from -24 to 24, and with a radius of 5 they stay within the globe's 30.
        for (const auto& [y, from, count] :
             {std::tuple{-40., -12., 3}, {-47., -19., 5}, {-55., -24., 6}, {-63., -19., 5}, {-71., -7., 2}})
            for (int i = 0; i < count; ++i) {
                // Steps of 3 through seven inks give 0, 3, 6, 2, 5, 1, 4 and then start again. As
                // 3 and 7 share no divisor, all inks come up before one returns, and the 3 + 5 + 6
                // + 5 + 2 = 21 balls use each three times. The count runs on across the rows.
                const Ink ink = inks[number++ * 3 % 7];
                c.oval(from + i * 9.6 + (count < 4 ? 2 : 0), y, 5, 5)
                    .fill(ink.light(0.35), ink)
                    .outline(ink::walnut.clear(0.7), 1);
            }
        c.oval(0, -63, 30, 30).outline(ink::walnut, 2.2);
        c.path("M -21 -68 Q -19 -82 -8 -86").outline(Ink(0xFFFFFF, 0.9), 4);
        c.path("M -15 -90 Q 0 -103 15 -90 Q 0 -84 -15 -90 Z")
            .fill(ink::tomato.light(0.15), ink::tomato)
            .outline(ink::walnut, 1.8);
        c.oval(0, -99, 4, 4).fill(ink::butter).outline(ink::walnut, 1.4);
    });
});

// It knows eleven songs, and likes nine of them.
const Picture singingPiano("/Furniture/Furniture40254", 88, 150, [](Canvas& c) {
    Cell cell(c);
    const Ink wood = ink::plum.light(0.08);
    cell.shadow(0.08, 0.02, 0.8, 0.96);
    cell.block(0.08, 0.04, 0.32, 0.92, 0, 70, wood);
    cell.block(0.04, 0.02, 0.4, 0.96, 70, 74, wood.dark(0.15));
    // The face sits on the front of the case, 0.08 + 0.32 = 0.4, and starts at 36, just above the
    // keyboard, whose top is at 34.
    c.onFace(cell.at(0.4, 0.04, 36), -0.5, [&] {
        for (const double x : {12., 28.})
            c.path(x < 20 ? "M 9 -20 Q 12 -25 15 -20" : "M 25 -20 Q 28 -25 31 -20").outline(ink::cocoa, 2.2);
        c.path("M 14 -14 Q 20 -3 26 -14 Z").fill(ink::tomato.dark(0.3)).outline(ink::cocoa, 1.6);
        for (const double x : {7., 33.}) c.oval(x, -14, 3, 2.2).fill(ink::rose);
    });
    // The legs end at 26, where the keyboard begins, and come before it so that it covers their
    // tops.
    for (const double b : {0.1, 0.84}) cell.block(0.66, b, 0.07, 0.07, 0, 26, ink::butter);
    cell.block(0.4, 0.04, 0.38, 0.92, 26, 34, wood);
    // The white keys float 0.5 above the wood and the dark ones at 35.2 a little higher still,
    // each layer drawn over the last.
    cell.sheet(0.5, 0.08, 0.25, 0.84, 34.5).fill(ink::milk).outline(ink::walnut, 1.1);
    // Eleven lines part the 0.84 into twelve white keys of 0.07 each, the first line at 0.15 and
    // the last at 0.85.
    for (int key = 1; key < 12; ++key) {
        const double b = 0.08 + key * 0.07;
        c.shape({cell.at(0.5, b, 34.5), cell.at(0.75, b, 34.5)}).outline(ink::walnut.clear(0.5), 0.8);
        if (key % 7 != 3 && key % 7 != 0) cell.sheet(0.5, b - 0.018, 0.15, 0.036, 35.2).fill(ink::cocoa);
    }
    const Spot top = cell.at(0.24, 0.5, 74);
    for (const auto& [x, y, ink] : {std::tuple{-22., -10., ink::tomato}, {4., -24., ink::sea}, {14., 0., ink::honey}})
        c.placed(top.x + x, top.y + y, 1.1, x / 2, [&] {
            c.path("M 4 0 L 4 -15 L 11 -11").outline(ink::cocoa, 4.4).outline(ink, 2);
            c.oval(0.4, 0.6, 4.6, 3.6).fill(ink).outline(ink::cocoa, 1.4);
        });
});

const Picture cakeCarousel("/Furniture/Furniture40255", 88, 170, [](Canvas& c) {
    standing(c, 0.86, [&] {
        c.path("M -39 -6 L -39 4 Q 0 26 39 4 L 39 -6 Z")
            .fill(ink::rose, ink::tomato.light(0.1))
            .outline(ink::walnut, 2);
        c.oval(0, -6, 39, 16).fill(ink::milk, ink::cream).outline(ink::walnut, 2);
        // The dots follow the curve of the rim: the middle one is at 8, and the outermost, three
        // steps away, at 8 - 9 * 0.9 = -0.1.
        for (int i = 0; i < 7; ++i) c.oval(-33 + i * 11, 8 - (i - 3) * (i - 3) * 0.9, 2.4, 2.4).fill(ink::butter);
        const auto cake = [&](double x, double y, double size, Ink icing) {
            c.placed(x, y, size, 0, [&] {
                c.box(-1.3, -62, 2.6, 62).fill(ink::butter).outline(ink::walnut, 0.9);
                c.box(-9, -17, 18, 11, 2.5).fill(ink::cream, ink::crust.light(0.3)).outline(ink::walnut, 1.5);
                c.path(
                     "M -9 -15 Q -9 -21 0 -21 Q 9 -21 9 -15 Q 7 -10 5 -14 Q 2 -9 0 -14 Q -3 -9 -5 -14 Q -7 -10 -9 -15 Z")
                    .fill(icing)
                    .outline(ink::walnut, 1.3);
                c.oval(0, -23, 3, 3).fill(ink::tomato).outline(ink::walnut, 1.1);
            });
        };
        // This cake rides behind the column and so is smaller and drawn before it. The other two
        // ride in front and come after it.
        cake(0, -12, 0.86, ink::sky);
        c.box(-6, -72, 12, 66, 3).fill(ink::butter, ink::honey).outline(ink::walnut, 1.6);
        for (const double y : {-56., -40., -24.}) c.heart(0, y, 6).fill(ink::tomato);
        cake(-23, 0, 1, ink::rose);
        cake(23, 0, 1, ink::mint);
        // Eight panels of 10.5 span -42 to 42. They share one peak, which the knob at the end
        // covers together with the foot of the flagpole.
        for (int i = 0; i < 8; ++i) {
            const double left = -42 + i * 10.5;
            const Ink ink = i % 2 ? ink::milk : ink::plum.light(0.15);
            c.shape({{0, -104}, {left, -68}, {left + 5.2, -62}, {left + 10.5, -68}})
                .fill(ink.light(0.15), ink)
                .outline(ink::walnut, 1.3);
        }
        c.shape({{0, -104}, {0, -118}}).outline(ink::walnut, 2.2);
        c.shape({{1, -118}, {15, -113}, {1, -108}}).fill(ink::tomato).outline(ink::walnut, 1.2);
        c.oval(0, -104, 3.6, 3.6).fill(ink::butter).outline(ink::walnut, 1.3);
    });
});

// It goes up a little every morning, to see who is awake.
const Picture balloonForOne("/Furniture/Furniture40256", 88, 180, [](Canvas& c) {
    standing(c, 0.5, [&] {
        for (const double side : {-1., 1.}) c.shape({{side * 9, -30}, {side * 20, -64}}).outline(ink::walnut, 1.4);
        c.path("M -38 -100 C -40 -142 40 -142 38 -100 C 36 -78 20 -68 12 -56 L -12 -56 C -20 -68 -36 -78 -38 -100 Z");
        c.fill(ink::tomato.light(0.25), ink::tomato).outline(ink::walnut, 2.2);
        c.path("M -15 -130 C -30 -108 -22 -80 -7 -56 L 7 -56 C 22 -80 30 -108 15 -130 Q 0 -135 -15 -130 Z")
            .fill(ink::milk, ink::cream)
            .outline(ink::walnut.clear(0.6), 1.3);
        c.heart(0, -99, 22).fill(ink::rose, ink::tomato).outline(ink::walnut, 1.6);
        c.path("M -30 -106 Q -29 -120 -20 -125").outline(Ink(0xFFFFFF, 0.75), 3.6);
        c.box(-13, -59, 26, 6, 3).fill(ink::butter).outline(ink::walnut, 1.5);
        // Somebody small has taken his seat.
        for (const double side : {-1., 1.}) c.oval(side * 7, -43, 3.6, 3.6).fill(ink::wood).outline(ink::walnut, 1.3);
        // The bear reaches down to -36 + 8.6 = -27.4, below the basket's rim at -30. The basket is
        // drawn after him, so he sits in it.
        c.oval(0, -36, 9.4, 8.6).fill(ink::wood.light(0.25), ink::wood).outline(ink::walnut, 1.6);
        c.oval(0, -33, 4, 3).fill(ink::cream);
        for (const double side : {-1., 1.}) c.oval(side * 3.8, -38, 1.1, 1.5).fill(ink::cocoa);
        c.oval(0, -34.4, 1.4, 1).fill(ink::cocoa);
        c.path("M -15 -30 L -12 -9 Q 0 -4 12 -9 L 15 -30 Z")
            .fill(ink::wood.light(0.15), ink::oak)
            .outline(ink::walnut, 2);
        c.path("M -13.6 -22 Q 0 -17 13.6 -22 M -12.8 -15 Q 0 -10 12.8 -15 M -5 -28 L -4 -7 M 5 -28 L 4 -7")
            .outline(ink::walnut.clear(0.5), 1.3);
        c.path("M -16 -31 Q 0 -25 16 -31").outline(ink::walnut, 5).outline(ink::wood.light(0.3), 2.4);
    });
});

// Here stood the oven in which it was baked.
const Picture firstRoll("/Furniture/Furniture40257", 88, 160, [](Canvas& c) {
    Cell cell(c);
    cell.shadow(0.06, 0.06, 0.9, 0.9);
    // Three blocks, each beginning where the last one ends, at 9 and at 56. The roll stands on the
    // top one, at 62.
    cell.block(0.06, 0.06, 0.88, 0.88, 0, 9, ink::stone);
    cell.block(0.2, 0.2, 0.6, 0.6, 9, 56, ink::milk);
    cell.block(0.14, 0.14, 0.72, 0.72, 56, 62, ink::stone);
    // Plaque and wreath lie on the two visible faces of the middle block. Its edge, 0.2 + 0.6 =
    // 0.8, is repeated in both places, and the sign of 0.5 says which way the face slopes.
    c.onFace(cell.at(0.8, 0.8, 20), 0.5, [&] {
        c.box(4, -24, 19, 18, 2).fill(ink::butter, ink::honey).outline(ink::walnut, 1.2);
        drawIcon(c, "medal", 13.5, -15, 15);
    });
    c.onFace(cell.at(0.8, 0.2, 22), -0.5, [&] {
        // Two mirrored branches of four leaves. From the lowest to the highest they move from 4 to
        // 9.4 away from the middle at 13, and their turn falls from 50 to 8, so the upper leaves
        // stand almost upright.
        for (const double side : {-1., 1.})
            for (int i = 0; i < 4; ++i)
                c.placed(13 + side * (4 + i * 1.8), -2 - i * 5, 1, side * (50 - i * 14),
                         [&] { c.oval(0, 0, 1.8, 3.6).fill(ink::forest); });
    });
    const Spot top = cell.at(0.5, 0.5, 62);
    c.placed(top.x, top.y, 1, 0, [&] {
        // The glow goes first, to shine from behind the roll and not over it.
        c.oval(0, -22, 46, 38).glow(ink::butter.clear(0.55), ink::butter.clear(0));
        c.oval(0, -17, 32, 22).fill(ink::butter.light(0.35), ink::honey).outline(ink::walnut, 2.2);
        c.path("M -17 -24 Q 0 -37 17 -24").outline(ink::honey.dark(0.2), 6).outline(ink::cream, 3.6);
        c.path("M -25 -16 Q -24 -24 -19 -28").outline(Ink(0xFFFFFF, 0.9), 3);
        for (const auto& [x, y, size] : {std::array{-34., -36., 7.}, {33., -42., 9.}, {36., -14., 5.}})
            c.star(x, y, size, 4, 0.28).fill(ink::white).outline(ink::honey, 1);
    });
});

}  // namespace

}  // namespace pack
