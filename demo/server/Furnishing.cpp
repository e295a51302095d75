/*
 * Places furniture on the floors and the farm of a player and puts clerks to it. Cells (a, b)
 * become the x and y of the game through rowOf, and covers turns them back to see what stands on a
 * cell. Layouts are JSON text that is parsed, extended and written back, while pieces that work
 * also get an entry in player.pieces. hire looks for a free piece there, so furnish or plant has
 * to come first.
 */
#include "server/Furnishing.h"

#include <algorithm>
#include <utility>

namespace demo {
namespace {

constexpr int smallestShop = 7, shopOriginY = 50;

bool works(int kind) {
    return kind == 7 || (kind >= 11 && kind <= 19) || (kind >= 31 && kind <= 39) || kind == 52 || kind == 53 ||
           kind == 217 || kind == 223;
}

// Pieces reach from their cell towards the far corner, doors to both sides.
bool covers(const Value& row, int a, int b) {
    constexpr int block = 10;  // from here on a size is the columns and the rows, a digit each
    const int64_t down = numberOf(row[1]) - shopOriginY, size = numberOf(row[4]);
    // This undoes rowOf: b - a is odd exactly when a + b is, so the parity of y restores the half
    // that rounding dropped.
    const int64_t half = 2 * (numberOf(row[0]) - shopOriginX) + (down % 2 != 0);
    // A size of 32 is 3 columns and 2 rows, a size of 2 is 2 columns and 1 row; an odd direction
    // swaps them.
    int64_t columns = size > block ? size / block : size, rows = size > block ? size % block : 1;
    if (numberOf(row[6]) % 2) std::swap(columns, rows);
    const int64_t wing = numberOf(row[3]) == 0, left = (down - half) / 2 + wing - a, front = (down + half) / 2 - b;
    return left >= 0 && left < columns + 2 * wing && front >= 0 && front < rows;
}

}  // namespace

// Negative halves are rounded down, not towards zero: otherwise the cells (0, 1) and (1, 0) would
// both be at x 25, y 51. So the second one gets x 24.
Value rowOf(const Place& p, int originX) {
    const int half = p.b - p.a, x = originX + (half >= 0 ? half / 2 : (half - 1) / 2), y = shopOriginY + p.a + p.b;
    return list(x, y, p.type, p.kind, p.size, 0, p.direction);
}

void furnish(Player& player, int number, const std::vector<Place>& places) {
    Floor& floor = player.floors[number];
    Value rows = *parseJson(floor.furniture);
    for (const Place& place : places) {
        const Value piece = rowOf(place);
        rows.append(piece);
        if (works(place.kind))
            player.pieces.append(list(std::to_string(nextKey(player.pieces)), place.type, place.kind, piece[0],
                                      piece[1], idleState(place.kind), -1, 0, 0, 0, number));
    }
    floor.furniture = writeJson(rows);
}

// Changes nothing if there is a tap already, or if no spot along the wall is free.
void hangSodaTap(Player& player) {
    using furniture::sodaTap;
    const Value rows = *parseJson(player.floors[0].furniture);
    for (const Value& row : rows)
        if (numberOf(row[2]) == sodaTap) return;
    const auto isFree = [&](int a, int b) {
        return std::ranges::none_of(rows, [=](const Value& row) { return covers(row, a, b); });
    };
    constexpr int besideLessons = 3;  // they put an oven near the corner
    for (int a = besideLessons; a < player.floors[0].level + smallestShop; ++a) {
        if (!isFree(a, 0) || !isFree(a - 1, 0) || !isFree(a, 1) || !isFree(a - 1, 1)) continue;  // one stands before it
        Value& owned = player.owned(sodaTap);
        owned = numberOf(owned) + 1;
        return furnish(player, 0, {{a, 0, sodaTap, 200, 2}});
    }
}

// Level 1 gives 8 by 8 tiles and 16 pieces of wall. The tiles are replaced but the walls are added
// to the furniture, so call it once for a floor.
void decorate(Player& player, int number, int tile, int wall) {
    constexpr int wallKind = 4;
    Floor& floor = player.floors[number];
    const int size = floor.level + smallestShop;
    Value tiles = list(), rows = *parseJson(floor.furniture);
    for (int a = 0; a < size; ++a) {
        for (int b = 0; b < size; ++b) {
            const Value cell = rowOf({a, b, tile, 0});
            tiles.append(list(cell[0], cell[1], tile));
        }
        rows.append(rowOf({a, -1, wall, wallKind}));
        rows.append(rowOf({-1, a, wall, wallKind}));
    }
    floor.tiles = writeJson(tiles);
    floor.furniture = writeJson(rows);
}

void plant(Player& player, int64_t now, const std::vector<Planted>& pieces) {
    constexpr int farmOriginX = 125;
    Value rows = *parseJson(player.farm);
    for (const Planted& one : pieces) {
        const Value piece = rowOf(one.place, farmOriginX);
        rows.append(piece);
        if (one.place.kind == 45) continue;   // a plot carries its animals
        // The entry keeps the moment when the task is done, not how long it takes; an empty field
        // has -1 for both.
        player.pieces.append(list(std::to_string(nextKey(player.pieces)), one.place.type, one.place.kind, piece[0],
                                  piece[1], list(one.task, one.task < 0 ? -1 : now + one.seconds), -1, 0, 0, 0, 0));
    }
    player.farm = writeJson(rows);
}

// The clerk is added even if no piece of his type is free; otherwise he gets the first one whose
// clerk is negative.
void hire(Player& player, const Worker& one) {
    const int64_t key = nextKey(player.clerks);
    player.clerks.append(list(key, one.npc, one.name, one.job, one.sex, list(), 0, 1, 0, "0", 1, 0, 1));
    for (Value& piece : player.pieces)
        if (numberOf(piece[pieceType]) == one.type && numberOf(piece[pieceClerk]) < 0)
            return void(piece[pieceClerk] = key);
}

}  // namespace demo
