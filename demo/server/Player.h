#pragma once

#include <map>
#include <string>

#include "server/Wire.h"

namespace demo {

// The kinds of things in the bag, by the number that the game's lists give them.
enum ItemType { material = 1, goods = 6 };

struct Floor {
    int level = 1;                  // each level adds one cell to both sides
    std::string tiles = "[]";       // rows [x, y, type]
    std::string furniture = "[]";   // rows [x, y, type, kind, size, order, direction]
};

// Everything that the server keeps of the player. What only one family of commands needs lies in `more`, under a name
// of its own, so that a new family changes no shared file.
struct Player {
    explicit Player(int64_t now);   // the little bakery in which the demo begins

    int64_t id = 1001;
    std::map<std::string, int64_t> wallet;   // by the names in "sdata": each answer tells what has changed
    int64_t hearts = 10;
    int64_t tutorial = 27;                   // step; 27 is the end
    int64_t lastApTime = 0;
    std::map<int, Floor> floors;             // -1 basement, 0 ground floor, 1, 2
    int farmLevel = 1;
    std::string farm = "[]";                 // as Floor::furniture

    Value pieces;      // working furniture: [key, type, kind, x, y, state, clerk, 0, 0, 0, floor]
    Value inventory;   // [key, item type, id, count]
    Value clerks;      // [key, npc, name, job, sex, clothes, 0, level, special, its end, like level, points, in shop]
    Value recipes;     // [recipe, level, points], all texts
    Value more;

    int64_t& operator[](const char* money) { return wallet[money]; }   // player["gold"] += 12

    Value* piece(int64_t key);                                         // null without one
    int64_t count(int type, int64_t id) const;
    void add(int type, int64_t id, int64_t count);
    bool take(int type, int64_t id, int64_t count);                    // false, and nothing taken, when there are too few
};

}  // namespace demo
