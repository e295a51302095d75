#include "server/Player.h"

#include "server/Clock.h"

namespace demo {
namespace {

// The shop on its map: door, carts, counter and four bread stands. The last is still empty.
constexpr char firstFurniture[] =
    "[[22,56,1201,0,1,0,0],[21,61,23001,8,1,0,0],[25,56,24013,52,1,0,0],"
    "[25,62,22006,33,1,0,0],[23,65,22006,33,1,0,0],[26,65,22006,33,1,0,0],[25,68,22006,33,1,0,0]]";

Value firstPieces(const std::string& now) {
    const Value onSale = list(501, 1, 10, 10, 90, now, -1);   // recipe, level, left, displayed, seconds, since, maker
    const Value empty = list(-1, -1, -1, -1, -1, "-1", -1);
    return list(list("1", 24013, 52, 25, 56, list(), 1, 0, 0, 0, 0),
                list("2", 22006, 33, 25, 62, onSale, -1, 0, 0, 0, 0),
                list("3", 22006, 33, 23, 65, onSale, -1, 0, 0, 0, 0),
                list("4", 22006, 33, 26, 65, onSale, -1, 0, 0, 0, 0),
                list("5", 22006, 33, 25, 68, empty, -1, 0, 0, 0, 0));
}

}  // namespace

Player::Player(int64_t now)
    : wallet{{"gold", 5000}, {"cash", 50}, {"exp", 0}, {"level", 4}, {"ap", 30}},
      lastApTime(now),
      floors{{0, {.level = 5, .furniture = firstFurniture}}},
      pieces(firstPieces(dateText(now))),
      inventory(list(list(1, goods, 501, 100), list(2, material, 1, 50))),
      clerks(list(list(1, 1, "Mina", 0, 1, list(), 0, 1, 0, "0", 1, 0, 1))),
      recipes(list(list("501", "1", "0"))),
      more(Json::objectValue) {}

Value* Player::piece(int64_t key) {
    for (Value& piece : pieces)
        if (numberOf(piece[0]) == key) return &piece;
    return nullptr;
}

int64_t Player::count(int type, int64_t id) const {
    int64_t count = 0;
    for (const Value& item : inventory)
        if (item[1] == type && item[2] == id) count += numberOf(item[3]);
    return count;
}

void Player::add(int type, int64_t id, int64_t count) {
    int64_t last = 0;
    for (Value& item : inventory) {
        if (item[1] == type && item[2] == id) {
            item[3] = numberOf(item[3]) + count;
            return;
        }
        last = std::max(last, numberOf(item[0]));
    }
    inventory.append(list(last + 1, type, id, count));
}

bool Player::take(int type, int64_t id, int64_t count) {
    if (count < 0 || this->count(type, id) < count) return false;
    Value left = list();
    for (Value& item : inventory) {
        if (item[1] == type && item[2] == id) {
            const int64_t taken = std::min(count, numberOf(item[3]));
            count -= taken;
            item[3] = numberOf(item[3]) - taken;
        }
        if (numberOf(item[3]) > 0) left.append(item);
    }
    inventory = left;
    return true;
}

}  // namespace demo
