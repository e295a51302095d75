// The street around the shop, in three frame sheets: the ground, what stands behind the people, and what stands in
// front of them.
//
// Which picture a scenery piece shows goes by its type: the remainder by 8 picks from the list `scenery`, so that a
// street can be laid out by choosing numbers. Types up to 2012 and from 2722 on are in the front sheet, the others in
// the back one; 2758 to 2766 are the fixed pieces along the pavement.
#include <algorithm>
#include <cmath>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "pack/Sheet.h"

namespace pack {

namespace {

// The grass tiles and the farm's field both take `lawn`, so that they match where they meet.
constexpr Ink lawn{0xB5D585}, lawnDark{0x95BF68}, paving{0xEADCC6};

// Both ends of a range count: {{119, 120}} gives Tile119 and Tile120, and a single number is
// written as a range from itself to itself.
std::vector<std::string> numbered(const std::string& name, std::initializer_list<std::pair<int, int>> ranges) {
    std::vector<std::string> names;
    for (const auto& [first, last] : ranges)
        for (int i = first; i <= last; ++i) names.push_back(name + std::to_string(i));
    return names;
}

// ---- the ground ----

void tuft(Canvas& c, Spot at) {
    c.placed(at.x, at.y, 1, 0, [&] { c.path("M -3 -4 L -1 0 M 0 -5.5 L 0 0 M 3 -4 L 1 0").outline(lawnDark, 1.4); });
}

// Nothing here is random: `kind` alone decides the picture, so a tile looks the same on each run.
// Kind 117 gets one tuft, as 117 % 3 is 0, at the third place, as 117 % 5 is 2, and one white
// flower, as 117 % 4 is 1. Kinds 0, 2 and 3, which other tiles ask for, have no flowers.
void grass(Canvas& c, int kind) {
    const Cell cell(c);
    // The outline has the colour of the fill, so it widens the tile a little instead of drawing an
    // edge around it.
    cell.sheet(0, 0, 1, 1, 0).fill(lawn).outline(lawn, 2);
    const Spot tufts[] = {{0.25, 0.6}, {0.7, 0.3}, {0.55, 0.75}, {0.35, 0.25}, {0.8, 0.65}};
    for (int i = 0; i < 1 + kind % 3; ++i) {
        const Spot& place = tufts[(i + kind) % 5];
        tuft(c, cell.at(place.x, place.y));
    }
    const Ink petals[] = {ink::white, ink::butter, ink::rose};
    for (int i = 0; i < (kind % 4 == 1 ? 1 + kind % 3 : 0); ++i) {
        const Spot at = cell.at(0.3 + 0.35 * i, 0.45 + 0.13 * (kind % 3));
        // Petals 0 and 1 lie 2 to the left and right of the middle, petals 2 and 3 lie 1.5 above
        // and below it. The honey dot comes afterwards to cover where they meet.
        for (int leaf = 0; leaf < 4; ++leaf)
            c.oval(at.x + (leaf < 2 ? leaf * 4 - 2 : 0), at.y + (leaf > 1 ? leaf * 3 - 7.5 : 0), 1.7, 1.3)
                .fill(petals[(kind + i) % 3]);
        c.oval(at.x, at.y, 1.1, 0.9).fill(ink::honey);
    }
}

void flagstones(Canvas& c) {
    grass(c, 0);
    Cell cell(c);
    // Each stone is y, x, height and width as parts of the cell, which is why the box below takes
    // them in swapped pairs. The first becomes x 8, y 6, 36 wide and 40 high, as the flat cell is
    // drawn in hundredths.
    const double stones[][4] = {
        {0.06, 0.08, 0.4, 0.36}, {0.52, 0.06, 0.4, 0.42}, {0.08, 0.52, 0.36, 0.4}, {0.5, 0.56, 0.42, 0.36}};
    cell.flat(0, [&] {
        for (const auto& s : stones)
            c.box(s[1] * 100, s[0] * 100, s[3] * 100, s[2] * 100, 12)
                .fill(paving.light(0.2), paving)
                .outline(Ink(0xC9B596), 2);
    });
}

// Paving in a running bond; `tone` tells neighbours apart a little.
void pavement(Canvas& c, int tone, bool kerb = false) {
    const Cell cell(c);
    // Only three shades exist: tone 3 gives the same stone as tone 0.
    const Ink stone = paving.towards(ink::crust, 0.06 * (tone % 3));
    cell.sheet(0, 0, 1, 1, 0).fill(stone).outline(stone, 2);
    // Two rows of stones, each a cell long and half a cell wide. Their cross joints lie at 0.75 in
    // the first row and 0.25 in the second, half a stone apart, and the pattern goes on unbroken
    // into the next cell because every cell has the same joints.
    for (int row = 0; row < 2; ++row) {
        cell.sheet(row * 0.5, 0, 0.012, 1, 0).fill(Ink(0xBFA88A, 0.6));
        cell.sheet(row * 0.5, row ? 0.25 : 0.75, 0.5, 0.012, 0).fill(Ink(0xBFA88A, 0.6));
        cell.sheet(row * 0.5 + 0.04, row ? 0.31 : 0.06, 0.03, 0.3, 0).fill(Ink(0xFFFFFF, 0.35));
    }
    // Drawn last, since the kerb has to cover the joints that run to this edge.
    if (kerb) cell.sheet(0, 0, 1, 0.14, 0).fill(ink::stone.light(0.4)).outline(Ink(0xBFA88A), 1);
}

// The step that ends the shop's floor, on the side where the cell meets it.
void shopEdge(Canvas& c, bool alongA, bool alongB) {
    grass(c, 0);
    const Cell cell(c);
    if (alongB) cell.sheet(0, 0, 0.16, 1, 0).fill(ink::wood).outline(ink::oak, 1);
    if (alongA) cell.sheet(0, 0, 1, 0.16, 0).fill(ink::wood.dark(0.08)).outline(ink::oak, 1);
    // A cell that touches the floor only with its corner gets just a small square, which closes
    // the gap between the steps of its two neighbours.
    if (!alongA && !alongB) cell.sheet(0, 0, 0.16, 0.16, 0).fill(ink::wood).outline(ink::oak, 1);
}

void field(Canvas& c) {
    c.box(0, 0, c.width(), c.height()).fill(lawn);
    // Multiples of these two fall evenly, and in no rows.
    const auto spread = [](double part, double size) { return 12 + (part - std::floor(part)) * (size - 24); };
    // The margin of 12 in `spread` keeps whole tufts inside the picture. In a field 440 wide, tuft
    // 1 stands at 12 + 0.754878 * 416, about 326, and tuft 2 at about 224, from the fraction
    // 0.509756.
    for (int i = 0; i < 90; ++i) tuft(c, {spread(i * 0.754878, c.width()), spread(i * 0.569840, c.height())});
}

// The farm's ground is one picture in pieces, 6 across and 3 up, numbered from the lower left. Behind the farm lies the
// sea: a boat sails nine cells out, from wherever it is moored.
const Ink water = ink::sky.towards(ink::sea, 0.2);
// The whole picture is thus 2640 × 1518, in pieces 0 to 17. The three sheets share them out: 0 is
// in the back one, 12 in the front one and the others with the ground.
constexpr int farmAcross = 6, farmUp = 3, farmWidth = 440, farmHeight = 506;

// Paints in the coordinates of the whole farm picture, not of one piece. Each piece moves the
// canvas and draws all of it again, so the shoreline and the ripples join up across the pieces, as
// long as nothing in here depends on the piece.
void shore(Canvas& c) {
    constexpr Spot corner{1320, 418};                // the farm's back corner
    constexpr double length = 1500, wide = 40;       // cells: further than the picture
    // So far along the farm's edge, and so many cells away from it.
    const auto at = [&](double along, double away) {
        // One cell away from the farm is 44 to the right and 22 up, while `along` is in pixels and
        // falls by half as it goes right. The picture's upper right corner is 24.5 cells away,
        // well within `wide`.
        return Spot{corner.x + along + 44 * away, corner.y + along / 2 - 22 * away};
    };
    const auto from = [&](double away) -> Canvas& {
        return c.shape({at(-length, away), at(length, away), at(length, wide), at(-length, wide)});
    };
    // All three reach out to `wide`, and each covers the one before except for a strip at its near
    // edge. So paving shows from 0.25 to 0.6, shallow sea from 0.6 to 0.9 and open water beyond;
    // another order would hide the strips.
    from(0.25).fill(paving.light(0.2));
    from(0.6).fill(ink::sea.towards(ink::sky, 0.45));
    from(0.9).fill(water);
    for (int i = 0; i < 200; ++i) {                  // ripples; multiples of these two fall evenly
        const auto part = [i](double step) { return i * step - std::floor(i * step); };
        // The first part is stretched to run from one end of the shore to the other. The second
        // gives 1.4 to 39.4 cells, so ripples start beyond the paler strip and stay on the water.
        const Spot ripple = at((2 * part(0.754878) - 1) * length, 1.4 + part(0.569840) * (wide - 2));
        c.placed(ripple.x, ripple.y, 1, 0,
                 [&] { c.path("M -20 0 Q -10 -7 0 0 Q 10 7 20 0").outline(ink::white.clear(0.7), 2.4); });
    }
}

// Follows from the line that `shore` draws: it enters the picture at the top in column 1, passes
// into the middle row in column 3 and into the lowest in column 5. Moving the corner or resizing
// the pieces means working this out again, or pieces would lack their sea.
bool isAtTheShore(int number) {
    const int column = number % farmAcross, row = number / farmAcross;
    return row == 2 ? column > 0 : row == 1 ? column > 2 : column == farmAcross - 1;
}

// Pieces without sea look alike, so they are gathered and share a single frame under many names.
// Each piece at the shore needs a frame of its own.
void addFarm(Sheet& sheet, std::initializer_list<std::pair<int, int>> pieces) {
    std::vector<std::string> plain;
    for (const auto& [first, last] : pieces)
        for (int number = first; number <= last; ++number) {
            const std::string name = "farm_bg_" + std::to_string(number);
            if (!isAtTheShore(number)) {
                plain.push_back(name);
                continue;
            }
            sheet.frame({name}, farmWidth, farmHeight, [number](Canvas& c) {
                field(c);
                // Moves the wanted piece to the canvas's origin. Rows count from below but y runs
                // down, hence the reversal: piece 9, in column 3 of row 1, shifts by -1320 and
                // -506, and piece 17 by -2200 and 0.
                c.placed(-farmWidth * (number % farmAcross), -farmHeight * (farmUp - 1 - number / farmAcross), 1, 0,
                         [&] { shore(c); });
            });
        }
    if (!plain.empty()) sheet.frame(plain, farmWidth, farmHeight, field);
}

const Part ground([](Pack& pack) {
    Sheet sheet;
    sheet.frame({"Tile50"}, 88, 44, [](Canvas& c) { grass(c, 0); });
    sheet.frame({"Tile110"}, 88, 44, flagstones);
    // The function holds `kind` by reference, so it has to be called before the loop moves on. The
    // same goes for `tone` and `letter` below.
    for (int kind = 111; kind <= 118; ++kind)
        sheet.frame({"Tile" + std::to_string(kind)}, 88, 44, [&](Canvas& c) { grass(c, kind); });
    sheet.frame(numbered("Tile", {{119, 120}}), 88, 44, [](Canvas& c) { pavement(c, 0, true); });
    sheet.frame(numbered("Tile", {{121, 123}, {132, 132}, {171, 175}}), 88, 44, [](Canvas& c) { pavement(c, 0); });
    // Each tone serves two tiles four numbers apart: tone 1 is Tile125 and Tile129.
    for (int tone = 0; tone < 4; ++tone)
        sheet.frame(numbered("Tile", {{124 + tone, 124 + tone}, {128 + tone, 128 + tone}}), 88, 44,
                    [&](Canvas& c) { pavement(c, tone); });
    // Together with the other calls this gives every number from 111 to 205 exactly one frame.
    // When a tile gets a look of its own, take its number out of the range here.
    sheet.frame(numbered("Tile", {{133, 170}, {176, 192}}), 88, 44, [](Canvas& c) { grass(c, 2); });
    sheet.frame(numbered("Tile", {{194, 205}}), 88, 44, [](Canvas& c) { grass(c, 3); });
    // Uses the colour of the farm's open water, so that the sea goes on evenly where these tiles
    // take over.
    sheet.frame({"Tile193"}, 88, 44, [](Canvas& c) { Cell(c).sheet(0, 0, 1, 1, 0).fill(water).outline(water, 2); });
    sheet.frame(numbered("Tile", {{340, 340}, {343, 343}}), 88, 44, [](Canvas& c) { shopEdge(c, false, true); });
    sheet.frame({"Tile341"}, 88, 44, [](Canvas& c) { shopEdge(c, true, false); });
    sheet.frame(numbered("Tile", {{342, 342}, {344, 344}}), 88, 44, [](Canvas& c) { shopEdge(c, false, false); });
    addFarm(sheet, {{1, 11}, {13, 17}});
    sheet.addTo(pack, "Background/garosu/garosu_tile");
});

// ---- what stands on it ----

void crown(Canvas& c, double x, double y, double size, Ink leaves) {
    // Each puff is x, y and radius, around the crown's middle.
    const double puffs[][3] = {{-24, 10, 19}, {24, 10, 19}, {0, 15, 20}, {-15, -12, 20}, {16, -11, 20}, {0, -2, 26}};
    c.placed(x, y, size, 0, [&] {
        // All outlines come before all fills, so the fills hide the lines between puffs and only
        // the contour of the whole crown remains. Dividing by `size` undoes the scaling: at 0.66
        // the line is set to 6.8 and still comes out 4.5 thick.
        for (const auto& p : puffs) c.oval(p[0], p[1], p[2], p[2] * 0.92).outline(leaves.dark(0.5), 4.5 / size);
        for (const auto& p : puffs) c.oval(p[0], p[1], p[2], p[2] * 0.92).fill(leaves.light(0.12), leaves.dark(0.08));
        for (const auto& p : puffs)
            c.oval(p[0] - p[2] * 0.25, p[1] - p[2] * 0.35, p[2] * 0.42, p[2] * 0.3)
                .fill(leaves.light(0.45).clear(0.55));
    });
}

void tree(Canvas& c, Ink leaves, bool apples) {
    // The foot of the trunk, from which everything else is measured upwards. In the 120 × 150
    // picture it is at 60, 126.
    const double x = c.width() / 2., y = c.height() - 24;
    c.oval(x, y, 34, 13).fill(Ink(0x3A5A2A, 0.2));
    c.shape({{x - 7, y}, {x - 4, y - 52}, {x + 4, y - 52}, {x + 7, y}, {x, y + 3}});
    c.fill(ink::oak.light(0.1), ink::walnut).outline(ink::walnut.dark(0.3), 2);
    crown(c, x, y - 78, 1, leaves);
    if (apples)
        for (const Spot& at : {Spot{-18, -70}, Spot{10, -62}, Spot{20, -84}, Spot{-6, -92}, Spot{-28, -84}})
            c.oval(x + at.x, y + at.y, 4.5, 4.5).fill(ink::tomato.light(0.3), ink::tomato).outline(ink::walnut, 1.2);
}

void bush(Canvas& c) {
    const double x = c.width() / 2., y = c.height() - 20;
    c.oval(x, y, 32, 11).fill(Ink(0x3A5A2A, 0.2));
    crown(c, x, y - 15, 0.66, Ink(0x7DB56A));
    for (const Spot& at : {Spot{-16, -12}, Spot{4, -20}, Spot{17, -8}, Spot{-4, -4}})
        c.oval(x + at.x, y + at.y, 3.2, 3.2).fill(ink::rose.light(0.3)).outline(ink::tomato, 1);
}

void flowerBed(Canvas& c) {
    Cell cell(c);
    cell.block(0.12, 0.12, 0.76, 0.76, 0, 8, ink::wood);
    cell.sheet(0.18, 0.18, 0.64, 0.64, 8).fill(ink::walnut);
    const Ink petals[] = {ink::tomato, ink::butter, ink::rose, ink::white, ink::plum};
    for (int i = 0; i < 16; ++i) {
        // Four rows of four, 0.16 apart, at the height of the soil. The farther rows come first,
        // so that nearer flowers overlap them.
        const Spot at = cell.at(0.26 + i / 4 * 0.16, 0.26 + i % 4 * 0.16, 8);
        c.shape({{at.x, at.y}, {at.x, at.y - 9}}).outline(ink::forest, 2);
        // Steps of 7 through five colours give 0, 2, 4, 1, 3 and so on. Neighbours in a row differ
        // by 2 and those in the next row by 3, so no flower has the colour of the one beside it.
        c.oval(at.x, at.y - 11, 4.2, 3.8).fill(petals[i * 7 % 5]).outline(ink::walnut.clear(0.6), 1);
        c.oval(at.x, at.y - 11, 1.3, 1.1).fill(ink::honey);
    }
}

void lamp(Canvas& c) {
    const double x = c.width() / 2., y = c.height() - 22;
    c.oval(x, y, 12, 5).fill(Ink(0x3A5A2A, 0.2));
    // The glow goes first, to lie behind the post and the lantern. The cap's tip is 120 above the
    // foot, at y 8 in a picture 150 high, so a taller lamp needs a taller picture.
    c.oval(x, y - 100, 26, 24).glow(Ink(0xFFE9A0, 0.7), Ink(0xFFE9A0, 0));
    c.box(x - 2.5, y - 86, 5, 86).fill(Ink(0x5C6B66)).outline(ink::line, 1.4);
    c.box(x - 7, y - 7, 14, 8, 3).fill(Ink(0x5C6B66)).outline(ink::line, 1.4);
    c.shape({{x - 8, y - 86}, {x - 11, y - 108}, {x + 11, y - 108}, {x + 8, y - 86}});
    c.fill(Ink(0xFFF6CF), ink::butter).outline(ink::line, 1.8);
    c.shape({{x - 14, y - 107}, {x, y - 120}, {x + 14, y - 107}}).fill(Ink(0x5C6B66)).outline(ink::line, 1.8);
}

void bench(Canvas& c) {
    Cell cell(c);
    cell.shadow(0.24, 0.08, 0.5, 0.84);
    for (const double b : {0.14, 0.78}) cell.block(0.32, b, 0.34, 0.08, 0, 12, ink::slate);
    cell.block(0.28, 0.08, 0.44, 0.84, 12, 16, ink::wood);
    // The back begins at 18, just above the seat's top at 16, and can therefore be drawn after it
    // although it stands farther away.
    cell.block(0.22, 0.08, 0.08, 0.84, 18, 36, ink::wood);
}

// A cottage of 2 × 2 cells; its door looks at the street on the left, its windows to the right.
void house(Canvas& c, Ink wall, Ink roof) {
    // The cell is 88 wide, so 44 puts it in the middle of the 176 wide picture, with room for the
    // parts of the house that reach beyond it.
    Cell cell(c, 44);
    constexpr double eaves = 84, ridge = 142;
    cell.shadow(-0.9, -0.9, 1.9, 1.9);
    cell.block(-0.85, -0.85, 1.7, 1.7, 0, eaves, wall);
    c.shape({cell.at(0.85, -0.85, eaves), cell.at(0.85, 0.85, eaves), cell.at(0.85, 0, ridge - 6)});
    c.fill(wall, wall.dark(0.06)).outline(ink::line, 2);
    c.shape({cell.at(-1, 0, ridge), cell.at(1, 0, ridge), cell.at(1, 1.02, eaves - 8), cell.at(-1, 1.02, eaves - 8)});
    c.fill(roof.light(0.15), roof.dark(0.1)).outline(roof.dark(0.6), 2.4);
    for (int row = 1; row < 5; ++row) {
        // Height and distance from the ridge use the same `part`, which keeps each line on the
        // slope: row 2 lies at 0.408 cells and a height of 115.6.
        const double part = row / 5., h = ridge + (eaves - 8 - ridge) * part;
        c.shape({cell.at(-1, 1.02 * part, h), cell.at(1, 1.02 * part, h)}).outline(roof.dark(0.35).clear(0.6), 1.6);
    }
    // Of the far slope only this edge is visible. The broad dark line under a narrower light one
    // makes a board with a dark rim, here and on the near edge.
    c.shape({cell.at(1, -1.02, eaves - 8), cell.at(1, 0, ridge)})
        .outline(roof.dark(0.6), 8)
        .outline(roof.light(0.2), 4.5);
    c.shape({cell.at(1, 0, ridge), cell.at(1, 1.02, eaves - 8)})
        .outline(roof.dark(0.6), 8)
        .outline(roof.light(0.2), 4.5);
    const auto window = [&](double x) {
        c.box(x, -62, 22, 27, 3).fill(Ink(0xFFF3C4), Ink(0xFFD98A)).outline(ink::walnut, 2.4);
        c.box(x + 10.2, -61, 1.6, 25).fill(ink::walnut);
        c.box(x + 1, -49.5, 20, 1.6).fill(ink::walnut);
        c.box(x - 3, -35, 28, 7, 2).fill(ink::oak).outline(ink::walnut, 1.4);
        const Ink petals[] = {ink::tomato, ink::butter, ink::rose};
        for (int i = 0; i < 5; ++i) c.oval(x + i * 5.5, -37 - i % 2 * 2, 3, 3).fill(petals[i % 3]);
    };
    // On a face, x runs right from the given corner and heights are negative. The wall of 1.7
    // cells is about 75 wide, which holds the door here and two windows on the other face.
    c.onFace(cell.at(0.85, -0.85), -0.5, [&] {
        c.box(24, -46, 25, 46, 11).fill(ink::sea.light(0.1), ink::sea).outline(ink::walnut, 2.2);
        c.oval(43, -21, 2, 2).fill(ink::butter);
        c.box(18, -3, 37, 3).fill(ink::stone);
        c.oval(37, -78, 8, 9).fill(Ink(0xFFF3C4), Ink(0xFFD98A)).outline(ink::walnut, 2.2);
    });
    c.onFace(cell.at(0.85, 0.85), 0.5, [&] {
        window(8);
        window(43);
    });
}

// One kind of scenery: the size of its picture, and the function that fills a canvas of that size.
struct Piece {
    int width, height;
    std::function<void(Canvas&)> draw;
};

// The order and the number of entries both matter. A type's remainder by the list's size is its
// index, so 2013 is a flower bed (5), and adding an entry would change what nearly all types show.
// `behind` also picks entries by index. Being built on the first call, the list is ready for
// whichever sheet asks first.
const std::vector<Piece>& scenery() {
    static const std::vector<Piece> pieces{
        {176, 240, [](Canvas& c) { house(c, ink::cream, ink::tomato); }},
        {176, 240, [](Canvas& c) { house(c, ink::mint.light(0.4), ink::oak); }},
        {120, 150, [](Canvas& c) { tree(c, ink::leaf, false); }},
        {120, 150, [](Canvas& c) { tree(c, Ink(0x86B866), true); }},
        {88, 70, [](Canvas& c) { bush(c); }},
        {88, 80, [](Canvas& c) { flowerBed(c); }},
        {88, 150, [](Canvas& c) { lamp(c); }},
        {88, 90, [](Canvas& c) { bench(c); }},
    };
    return pieces;
}

void addScenery(Sheet& sheet, std::initializer_list<std::pair<int, int>> types) {
    // One frame for each piece, with all its types as names. Both callers give a run of at least
    // eight types in a row, so no piece is left without a name.
    for (size_t i = 0; i < scenery().size(); ++i) {
        std::vector<std::string> names;
        for (const auto& [first, last] : types)
            for (int type = first; type <= last; ++type)
                if (type % scenery().size() == i) names.push_back("Furniture" + std::to_string(type));
        sheet.frame(names, scenery()[i].width, scenery()[i].height, scenery()[i].draw);
    }
}

// A hedge along b; with flowers for every third piece.
void hedge(Canvas& c, bool flowers) {
    Cell cell(c);
    cell.shadow(0.3, 0, 0.42, 1);
    cell.block(0.32, 0, 0.38, 1, 0, 26, Ink(0x7DB56A), ink::forest.dark(0.3));
    for (int i = 0; i < 9; ++i) {
        // Places the dots on the front face, where 0.32 + 0.38 ends. The heights jump about (5,
        // 12, 19, 9, 16 and so on) and stay below the hedge's top at 26.
        const Spot at = cell.at(0.7, 0.06 + i * 0.11, 5 + i * 7 % 17);
        c.oval(at.x, at.y, 3, 2.4).fill(flowers ? ink::rose : ink::leaf.light(0.2).clear(0.7));
    }
}

// White boards on posts, along a or along b, on a line across the cell: 0 and 1 are its edges.
void fence(Canvas& c, bool alongA, double line = 0.5, double length = 1) {
    constexpr double kPost = 0.06, kBoard = 0.04;
    Cell cell(c);
    const auto put = [&](double from, double across, double along, double thick, double low, double high) {
        // Callers write their measures as if the fence ran along a; for b, position and size each
        // swap their two directions.
        if (!alongA) std::swap(from, across), std::swap(along, thick);
        cell.block(from, across, along, thick, low, high, ink::milk, ink::line.clear(0.7));
    };
    // Keeps posts and boards inside the cell when the line is one of its edges: 0 puts the posts
    // at 0, and 1 puts them at 0.9 with the boards ending at 0.98.
    const double post = std::clamp(line - kBoard, 0., 1 - kPost - kBoard);
    // A whole side gets four posts, at 0.06, 0.31, 0.56 and 0.81. One cut off at 0.7 gets the
    // first three.
    for (double at = 0.06; at < length; at += 0.25) put(at, post, 0.1, kPost, 0, 30);
    for (const double h : {9., 20.}) put(0, post + kBoard, length, kBoard, h, h + 5);
}

// Fields lie before the farm's fence where they meet: in front it stands so far off that its top reaches up to them.
constexpr double kFarmEdge = 0.7;

// The post that ends a back wall, where the cell's left, lower or right corner meets it.
void wallEnd(Canvas& c, double a, double b) {
    const Cell cell(c, 8);
    // The post rises from this corner of the cell, so 0, 1 and 1, 0 are the side corners and 1, 1
    // the lower one. The cell has 8 spare on either side, as the post reaches out over it.
    const Spot foot = cell.at(a, b);
    c.box(foot.x - 5, foot.y - 164, 10, 164, 2)
        .fill(ink::wood.light(0.35), ink::wood)
        .outline(ink::oak.dark(0.15), 1.6);
    c.box(foot.x - 2.5, foot.y - 156, 2.5, 146).fill(Ink(0xFFFFFF, 0.4));
    c.box(foot.x - 7, foot.y - 168, 14, 8, 2).fill(ink::oak.light(0.2), ink::oak).outline(ink::walnut, 1.6);
    c.box(foot.x - 7, foot.y - 10, 14, 10, 2).fill(ink::oak.light(0.2), ink::oak).outline(ink::walnut, 1.6);
}

// One board of the sign where the shop can grow: five of them, along b, say GROW!
void growSign(Canvas& c, int letter) {
    Cell cell(c);
    cell.block(0.84, 0.44, 0.08, 0.12, 0, 24, ink::oak);
    // Starts at 22, below the post's top at 24, so that the board hides the end of the post.
    cell.block(0.82, 0.02, 0.1, 0.96, 22, 58, ink::butter);
    // `letter` has to be 0 to 4, the places of the characters in the word.
    c.onFace(cell.at(0.92, 0.02, 22), -0.5, [&] { c.text(std::string(1, "GROW!"[letter]), 21, -18, 26, ink::walnut); });
}

const Part behind([](Pack& pack) {
    Sheet sheet;
    addScenery(sheet, {{2013, 2721}});
    addFarm(sheet, {{0, 0}});
    for (int letter = 0; letter < 5; ++letter)
        sheet.frame({"expand" + std::to_string(letter)}, 88, 110, [&](Canvas& c) { growSign(c, letter); });
    sheet.frame({"Furniture2758"}, 88, 76, [](Canvas& c) { hedge(c, false); });
    sheet.frame({"Furniture2759"}, 88, 76, [](Canvas& c) { hedge(c, true); });
    const std::vector<Piece>& all = scenery();
    // These numbers do not follow the remainder rule: 2760 would be a house but is a tree. The
    // ranges given to `addScenery` leave out 2758 to 2766 for this reason, so none of them gets
    // two frames.
    sheet.frame({"Furniture2760", "Furniture2761", "Furniture2762"}, all[2].width, all[2].height, all[2].draw);
    sheet.frame({"Furniture2763", "Furniture2764"}, all[4].width, all[4].height, all[4].draw);
    sheet.frame({"Furniture2765", "Furniture2977"}, all[6].width, all[6].height, all[6].draw);
    sheet.frame({"Furniture2766"}, all[7].width, all[7].height, all[7].draw);
    sheet.frame({"Furniture2984"}, all[5].width, all[5].height, all[5].draw);
    // The farm's fence: the corner in front, the ends of the sides before, the sides before and those behind.
    sheet.frame({"Furniture2970"}, 88, 90, [](Canvas& c) {
        for (const bool alongA : {false, true}) fence(c, alongA, kFarmEdge, kFarmEdge);
        // Higher than the fence's 30 and drawn last, to cover the place where both sides meet.
        Cell(c).block(kFarmEdge, kFarmEdge, 0.14, 0.14, 0, 36, ink::milk);
    });
    sheet.frame({"Furniture2971"}, 88, 90, [](Canvas& c) {
        // The side at the cell's far edge comes first, so that the nearer one overlaps it.
        // Furniture2972 is the same with a and b exchanged.
        fence(c, false, 0, kFarmEdge);
        fence(c, true, kFarmEdge);
    });
    sheet.frame({"Furniture2972"}, 88, 90, [](Canvas& c) {
        fence(c, true, 0, kFarmEdge);
        fence(c, false, kFarmEdge);
    });
    sheet.frame({"Furniture2973"}, 88, 90, [](Canvas& c) { fence(c, true, kFarmEdge); });
    sheet.frame({"Furniture2974"}, 88, 90, [](Canvas& c) { fence(c, false, kFarmEdge); });
    sheet.frame({"Furniture2976"}, 88, 90, [](Canvas& c) { fence(c, true, 1); });
    sheet.frame({"Furniture2975"}, 88, 90, [](Canvas& c) { fence(c, false, 1); });
    // Around the part of a higher floor that is still to be built, and the signs that offer it.
    sheet.frame({"fence"}, 88, 90, [](Canvas& c) { fence(c, false); });
    sheet.frame({"fence_center"}, 88, 90, [](Canvas& c) {
        for (const bool alongA : {false, true}) fence(c, alongA);
    });
    sheet.frame({"expand", "expand_B1"}, 88, 110, [](Canvas& c) {
        Cell cell(c);
        cell.block(0.44, 0.44, 0.12, 0.12, 0, 40, ink::oak);
        // The board is drawn straight on the canvas, not on a face of the cell, so it looks at the
        // viewer. Its middle is 44, 26, where the icon goes.
        c.box(16, 4, 56, 44, 10).fill(ink::butter.light(0.3), ink::honey).outline(ink::line, 2.4);
        drawIcon(c, "plus", 44, 26, 36);
    });
    sheet.frame({"Furniture2985"}, 104, 200, [](Canvas& c) { wallEnd(c, 0, 1); });
    sheet.frame({"Furniture2986"}, 104, 200, [](Canvas& c) { wallEnd(c, 1, 0); });
    sheet.frame({"Furniture2998"}, 104, 200, [](Canvas& c) { wallEnd(c, 1, 1); });
    sheet.addTo(pack, "Background/garosu/garosu_back");
});

// The same drawing as in the back sheet, offered as a picture of its own; keep the size and the
// corner alike in both.
const Picture backCorner("/Furniture/Furniture2998", 104, 200, [](Canvas& c) { wallEnd(c, 1, 1); });

const Part inFront([](Pack& pack) {
    Sheet sheet;
    // Leaves out the fixed pieces, which `behind` draws itself.
    addScenery(sheet, {{2002, 2012}, {2722, 2757}, {2767, 2769}});
    addFarm(sheet, {{12, 12}});
    sheet.addTo(pack, "Background/garosu/garosu_front");
});

}  // namespace

}  // namespace pack
