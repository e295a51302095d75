// The old map of the coast: the sea, and the islands that come back to it piece by piece.
#include <string>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// Everything is placed for a picture of 1280 by 720, the size asked for below; the canvas is not
// measured, so another size needs new numbers here.
void sea(Canvas& c) {
    c.box(0, 0, 1280, 720).fill(ink::butter.light(0.55), ink::wood.light(0.5));
    c.box(56, 48, 1168, 624, 40).fill(ink::sky.light(0.45), ink::sea.light(0.35)).outline(ink::oak, 6);
    for (int i = 0; i < 18; ++i) {
        // Whole-number division makes three rows of six waves, each row 40 further right. Wave 7
        // is the second of the second row, at 350, 330.
        const double x = 120 + i % 6 * 190 + i / 6 * 40, y = 130 + i / 6 * 200;
        c.placed(x, y, 1, 0, [&] { c.path("M 0 0 Q 12 -12 24 0 Q 36 -12 48 0").outline(ink::milk.clear(0.8), 4); });
    }
    c.placed(1110, 560, 1, 0, [&] {
        c.star(0, 0, 62, 4, 0.28).fill(ink::tomato.light(0.2), ink::tomato).outline(ink::walnut, 4);
        c.text("N", 0, -82, 30);
    });
}

// Some pieces are land, and others stand on it.
struct Piece {
    // Empty for land with nothing on it.
    const char* landmark;
    double width, height;
    // Read for land alone, so the others can leave it out.
    Ink ground{};
    bool isLand = false;
};
constexpr Piece kPieces[] = {{"house", 190, 130, ink::mint, true},
                             {"clover", 170, 130, ink::grass, true},
                             {"", 250, 150, ink::butter, true},
                             {"bell", 90, 130},
                             {"sprout", 90, 130},
                             {"bread", 200, 150, ink::grass, true},
                             {"spark", 130, 100, ink::rose, true},
                             {"bear", 150, 120, ink::mint, true},
                             {"cake", 140, 110, ink::honey, true},
                             {"fish", 80, 80},
                             {"star", 190, 140, ink::plum, true}};

void draw(Canvas& c, const Piece& piece) {
    if (piece.isLand)
        c.placed(0, 0, 1, 0, [&] {
            // The outline is drawn for about 150 by 120 and stretched to the piece. It happens
            // inside placed so that the icon below keeps its shape.
            cairo_scale(c.cairo(), piece.width / 150, piece.height / 120);
            c.path("M 14 66 C 4 30 40 10 74 16 C 104 4 140 26 136 60 C 142 92 96 112 70 104 C 44 114 18 96 14 66 Z");
            c.fill(piece.ground.light(0.3), piece.ground).outline(ink::walnut, 4);
        });
    // Icons are 60 pixels on any piece: in the middle of land, otherwise 46 from the top.
    if (*piece.landmark) drawIcon(c, piece.landmark, piece.width / 2, piece.isLand ? piece.height / 2 : 46, 60);
}

const Part islands([](Pack& pack) {
    // A piece's place in the table is its number, Map0.png to Map10.png, so new pieces belong at
    // the end.
    for (int i = 0; const Piece& piece : kPieces) {
        Canvas picture(static_cast<int>(piece.width), static_cast<int>(piece.height));
        draw(picture, piece);
        pack.add("UI_Resources_Q/Image_World/Map" + std::to_string(i++) + ".png", picture);
    }
});
const Picture map("UI_Resources_Q/Image_World/bg_lose", 1280, 720, sea);

}  // namespace

}  // namespace pack
