#include "server/Furnishing.h"

namespace demo {
namespace {

bool works(int kind) {
    return kind == 7 || (kind >= 11 && kind <= 19) || (kind >= 31 && kind <= 39) || kind == 52 || kind == 53 ||
           kind == 217 || kind == 223;
}

}  // namespace

Value rowOf(const Place& p, int originX) {
    const int half = p.b - p.a, x = originX + (half >= 0 ? half / 2 : (half - 1) / 2), y = 50 + p.a + p.b;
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

void decorate(Player& player, int number, int tile, int wall) {
    constexpr int wallKind = 4, smallest = 7;
    Floor& floor = player.floors[number];
    const int size = floor.level + smallest;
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
        player.pieces.append(list(std::to_string(nextKey(player.pieces)), one.place.type, one.place.kind, piece[0],
                                  piece[1], list(one.task, one.task < 0 ? -1 : now + one.seconds), -1, 0, 0, 0, 0));
    }
    player.farm = writeJson(rows);
}

void hire(Player& player, const Worker& one) {
    const int64_t key = nextKey(player.clerks);
    player.clerks.append(list(key, one.npc, one.name, one.job, one.sex, list(), 0, 1, 0, "0", 1, 0, 1));
    for (Value& piece : player.pieces)
        if (numberOf(piece[pieceType]) == one.type && numberOf(piece[pieceClerk]) < 0)
            return void(piece[pieceClerk] = key);
}

}  // namespace demo
