// Floors and walls of the shop. A floor fills its 88 × 44 diamond to the very edge, so that no seam shows.
#include <array>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// Four tiles a cell, light and dark in turn.
void checkered(Canvas& c, Ink light, Ink dark) {
    // The whole cell gets a light coat first, outlined in the same ink, so that a hairline between
    // the four tiles or at the rim shows light instead of whatever lies behind.
    const Cell cell(c);
    cell.sheet(0, 0, 1, 1, 0).fill(light).outline(light, 2);
    for (int i = 0; i < 4; ++i) {
        // Integer division and remainder turn i into a corner: 0 gives (0, 0), 1 gives (0, 0.5), 2
        // gives (0.5, 0) and 3 gives (0.5, 0.5). So 0 and 3 lie diagonally opposite and share the
        // light ink.
        const double a = i / 2 * 0.5, b = i % 2 * 0.5;
        const Ink ink = i == 0 || i == 3 ? light : dark;
        cell.sheet(a, b, 0.5, 0.5, 0).fill(ink).outline(ink, 1);
    }
    // The pale inner lines need a loop of their own, after all four tiles, or the outline of a
    // later tile could run over them. The inset is even: 0.03 + 0.44 + 0.03 makes the half cell.
    for (int i = 0; i < 4; ++i) {
        const double a = i / 2 * 0.5, b = i % 2 * 0.5;
        cell.sheet(a + 0.03, b + 0.03, 0.44, 0.44, 0).outline(Ink(0xFFFFFF, 0.28), 1);
    }
}

// Boards that run along a, each in a tone of its own.
void boards(Canvas& c, Ink ink) {
    const Cell cell(c);
    cell.sheet(0, 0, 1, 1, 0).fill(ink).outline(ink, 2);
    const double tones[] = {0, 0.12, 0.04, 0.16};
    for (int i = 0; i < 4; ++i) {
        // Joints alternate between 0.2 and 0.7, so two boards side by side never break at the same
        // place. The last board has 0.7 and the first 0.2, which keeps the change going into the
        // next cell across the boards.
        const double b = i * 0.25, joint = i % 2 ? 0.7 : 0.2;
        const Ink board = ink.light(tones[i]);
        cell.sheet(0, b, 1, 0.25, 0).fill(board).outline(board, 0.8);
        // The groove lies on the board's own starting edge, so it has to follow the board's fill
        // and outline.
        cell.sheet(0, b, 1, 0.01, 0).fill(ink.dark(0.3).clear(0.5));
        cell.sheet(joint, b, 0.015, 0.25, 0).fill(ink.dark(0.3).clear(0.5));
    }
}

// A wall panel on the cell's lower-right edge: paper above, boards below, a rail at the top. It reaches a little behind
// its neighbour, so that no seam shows.
void wall(Canvas& c, Ink paper, Ink wood) {
    // The origin is the middle of the picture's bottom edge, the front corner of the cell, and
    // heights are negative. At a slope of 0.5 the face rises 22 over its 44 pixels, so a panel 162
    // high just fills the picture: 162 + 22 = 184.
    c.onFace({44, 184}, 0.5, [&] {
        c.box(-2, -162, 46, 162).fill(paper.light(0.35), paper);
        // Strips start at 5.5 and 27.5 and are 11 wide, which leaves 5.5 free at either end. Two
        // panels side by side thus make a gap of 11, the same as inside one panel.
        for (int i = 0; i < 2; ++i) c.box(5.5 + i * 22, -152, 11, 100).fill(Ink(0xFFFFFF, 0.32));
        for (int row = 0; row < 3; ++row)
            for (int i = 0; i < 2; ++i)
                c.heart(11 + i * 22, -136 + row * 32 + i * 16, 6).fill(wood.light(0.2).clear(0.55));
        c.box(-2, -52, 46, 52).fill(wood.light(0.62), wood.light(0.42));
        // Joints stand at 0, 11, 22 and 33; the one at 44 would be the first of the next panel.
        for (int i = 0; i < 4; ++i) c.box(i * 11, -46, 1.5, 38).fill(wood.clear(0.35));
        c.box(-2, -55, 46, 6).fill(wood.light(0.3), wood);
        c.box(-2, -8, 46, 8).fill(wood.light(0.1), wood.dark(0.15));
        // The rails come after the paper and boards because they cover their edges. The thin
        // shadow below this one starts at -153 and has to lie over the strips, which start at
        // -152.
        c.box(-2, -162, 46, 9).fill(wood.light(0.35), wood);
        c.box(-2, -153, 46, 3).fill(Ink(0x4A2340, 0.14));
    });
}

const Picture honeyFloor("/Tile/Furniture10007", 88, 44, [](Canvas& c) { checkered(c, Ink(0xFBE8C6), Ink(0xF4D6A4)); });
const Picture mintFloor("/Tile/Furniture10008", 88, 44, [](Canvas& c) { checkered(c, Ink(0xF4F6E4), Ink(0xCBE6CF)); });
const Picture roseFloor("/Tile/Furniture10009", 88, 44, [](Canvas& c) { checkered(c, Ink(0xFFF2E6), Ink(0xF7CFC4)); });
const Picture oakFloor("/Tile/Furniture1000", 88, 44, [](Canvas& c) { boards(c, Ink(0xE2AE72)); });
const Picture pineFloor("/Tile/Furniture499", 88, 44, [](Canvas& c) { boards(c, Ink(0xF0CB93)); });
const Picture skyFloor("/Tile/Furniture21062", 88, 44, [](Canvas& c) { checkered(c, Ink(0xF2F7F4), Ink(0xC6E0EA)); });
const Picture plumFloor("/Tile/Furniture21063", 88, 44, [](Canvas& c) { checkered(c, Ink(0xF7EFF2), Ink(0xDCC8E0)); });
const Picture leafFloor("/Tile/Furniture8105", 88, 44, [](Canvas& c) { checkered(c, Ink(0xF6F4DE), Ink(0xDDE3B4)); });
// For those who have stayed for a while
constexpr Ink night = Ink(0x4B4A78);
const Picture laterFloors[] = {
    {"/Tile/Furniture21064", 88, 44, [](Canvas& c) { checkered(c, Ink(0xF6F4DE), Ink(0xC9DDA0)); }},
    {"/Tile/Furniture21065", 88, 44, [](Canvas& c) { boards(c, Ink(0xF3D7A6)); }},
    {"/Tile/Furniture21066", 88, 44, [](Canvas& c) { boards(c, Ink(0xD9A066)); }},
    {"/Tile/Furniture21067", 88, 44, [](Canvas& c) { checkered(c, Ink(0xF3DFC4), Ink(0xCFA587)); }},
    {"/Tile/Furniture21068", 88, 44,
     [](Canvas& c) {
         checkered(c, night.light(0.22), night.light(0.1));
         Cell(c).flat(0, [&] {
             // Only the first triple names std::array; it settles the element type for the whole
             // list, and the other triples convert to it.
             for (const auto& [x, y, size] : {std::array{26., 26., 9.}, {74., 78., 7.}, {80., 22., 4.}, {22., 70., 4.}})
                 c.star(x, y, size).fill(ink::butter.light(0.3));
         });
     }},
};
const Picture plainFloor("/Tile/Tile20", 88, 44, [](Canvas& c) { boards(c, Ink(0xE8BC84)); });
const Picture darkFloor("/Tile/Tile21", 88, 44, [](Canvas& c) { boards(c, Ink(0xC98F58)); });

// Under a piece that is being placed: whether it may stand there.
void sign(Canvas& c, Ink ink) { Cell(c).sheet(0.04, 0.04, 0.92, 0.92, 0).fill(ink.clear(0.45)).outline(ink, 3); }
const Picture taken("UI_Resources_Q/Image_Legacy/Tile20", 88, 44, [](Canvas& c) { sign(c, ink::tomato); });
const Picture freeCell("UI_Resources_Q/Image_Legacy/Tile21", 88, 44, [](Canvas& c) { sign(c, ink::leaf); });

const Picture creamWall("/Furniture/Furniture10503", 88, 184, [](Canvas& c) { wall(c, Ink(0xFBE3BE), ink::wood); });
const Picture mintWall("/Furniture/Furniture10507", 88, 184, [](Canvas& c) { wall(c, Ink(0xCFE8D2), ink::wood); });
const Picture roseWall("/Furniture/Furniture10508", 88, 184, [](Canvas& c) { wall(c, Ink(0xF9D3CE), ink::oak); });
const Picture skyWall("/Furniture/Furniture10509", 88, 184, [](Canvas& c) { wall(c, Ink(0xCBE3EE), ink::oak); });
const Picture laterWalls[] = {
    {"/Furniture/Furniture40401", 88, 184, [](Canvas& c) { wall(c, Ink(0xDDE9B8), ink::wood); }},
    {"/Furniture/Furniture40402", 88, 184, [](Canvas& c) { wall(c, Ink(0xFBD98A), ink::oak); }},
    {"/Furniture/Furniture40403", 88, 184, [](Canvas& c) { wall(c, Ink(0xF2A08E), ink::oak); }},
    {"/Furniture/Furniture40404", 88, 184, [](Canvas& c) { wall(c, Ink(0xD3AE8C), ink::walnut); }},
    {"/Furniture/Furniture40405", 88, 184, [](Canvas& c) { wall(c, night.light(0.12), ink::honey); }},
};
const Picture plumWall("/Furniture/Furniture10510", 88, 184, [](Canvas& c) { wall(c, Ink(0xE2D1E6), ink::walnut); });

}  // namespace

}  // namespace pack
