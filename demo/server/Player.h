#pragma once

#include <map>
#include <random>
#include <string>

#include "server/Wire.h"

namespace demo {

// The kinds of things in the bag, by the number that the game's lists give them.
enum ItemType { material = 1, goods = 6, specialGoods = 7, ticket = 10, idea = 14 };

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
    std::string name = "Shopkeeper";
    bool isNew = false;                      // has still to choose a name
    std::map<std::string, int64_t> wallet;   // by the names in "sdata": each answer tells what has changed
    int64_t tutorial = 27;                   // step; 27 is the end
    int64_t lastApTime = 0;
    int64_t lastSeen = 0;                    // when he asked for anything; 0: never
    int64_t awayFrom = 0, awayUntil = 0;     // the last time that the shop was alone, and he has not heard of it yet
    std::map<int, Floor> floors;             // -1 basement, 0 ground floor, 1, 2
    int farmLevel = 1;
    std::string farm = "[]";                 // as Floor::furniture

    Value pieces;      // working furniture: [key, type, kind, x, y, state, clerk, 0, 0, 0, floor]
    Value inventory;   // [key, item type, id, count]
    Value clerks;      // [key, npc, name, job, sex, clothes, 0, level, special, its end, like level, points, in shop]
    Value recipes;     // [recipe, level, times made], all texts
    Value more;
    std::minstd_rand luck{7};                // all that is drawn; whoever starts the game anew draws on
    std::string activityCipher, activityVector;

    int64_t& operator[](const char* money) { return wallet[money]; }   // player["gold"] += 12

    Value* piece(int64_t key);                                         // null without one
    int64_t count(int type, int64_t id) const;
    Value& add(int type, int64_t id, int64_t count);                   // the entry in the bag
    bool take(int type, int64_t id, int64_t count);  // false, and nothing taken, when there are too few

    // Under which the game keeps what it has earned and not reported yet: key, initialisation vector, and after how
    // many earnings it reports. The vector changes with each booked report, so that what the game has kept of it is
    // void.
    Value activityKey() const { return list(activityCipher, activityVector, 0); }
    void renewActivityKey();

    static constexpr int64_t kArenaRecharge = 600;   // seconds for one point
    // When the next point for the arena comes back; 0 when he has all.
    int64_t nextArenaPoint(int64_t now);
    void rename(const std::string& to);      // in all that he has written, too
    void see(int64_t now);                   // with each command: a long silence means that he was away
    // The machine's date was ahead: what was begun meanwhile doesn't take so much longer.
    void setClockBack(int64_t now, int64_t by);

    // The game itself counts what is earned and found on the floor, and is believed as far as a shop can earn so much:
    // in an hour with one report, and in a day with all of them. Answers how much counts.
    enum Found { gold, experience, hearts, actionPoints, tickets, gear, things };
    int64_t believe(Found what, int64_t amount, int64_t now);

    // Cash that was "spent" or "charged", for as long as the bonus for spenders runs or waits for more.
    void countForBonus(const char* what, int64_t cash);

    // The furniture that the player owns, placed or not, by its type.
    Value& owned(int64_t type);
};

// The places in a row of `pieces`, and in the state of a piece by its kind.
enum PieceColumn { pieceKey, pieceType, pieceKind, pieceX, pieceY, pieceState, pieceClerk, pieceFloor = 10 };
enum StandState { standRecipe, standLevel, standLeft, standShown, standPeriod, standSince, standMaker };
enum OvenState { ovenRecipe, ovenLevel, ovenTask, ovenCount, ovenSeconds, ovenEnd };

bool isStand(const Value& piece);
bool isOven(const Value& piece);
Value idleState(int64_t kind);               // of a piece that does nothing

// The next free number in the first column of a list.
int64_t nextKey(const Value& rows);
Value* findRow(Value& rows, int64_t key);    // by the first column; null without one
void removeRow(Value& rows, int64_t key);

}  // namespace demo
