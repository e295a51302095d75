#include "server/Player.h"

#include <algorithm>
#include <string_view>

#include "server/Clock.h"

namespace demo {
namespace {

// The shop on its map: door, carts, counter, four bread stands, an oven and a workbench; the tap, the party table and
// its chairs; then what makes it homely. The last stand is still empty.
constexpr char firstFurniture[] =
    "[[22,56,1201,0,1,0,0],[21,61,23001,8,1,0,0],[25,56,24013,52,1,0,0],"
    "[25,62,22006,33,1,0,0],[23,65,22006,33,1,0,0],[26,65,22006,33,1,0,0],[25,68,22006,33,1,0,0],"
    "[28,60,12003,13,1,0,0],[23,60,7301,7,1,0,0],"
    "[23,53,20001,200,2,0,0],[27,65,22501,225,2,0,0],[27,63,22601,226,1,0,1],[27,64,22601,226,1,0,1],"
    "[28,65,22601,226,1,0,3],[28,66,22601,226,1,0,3],"
    "[25,51,40216,2,1,0,0],[26,52,40219,2,1,0,0],[27,54,40222,2,1,0,0],[27,55,40225,2,1,0,0],[28,56,40222,2,1,0,0],"
    "[29,58,40210,2,1,0,0],[29,59,40207,2,1,0,0],[21,58,40201,2,1,0,0],[20,59,40204,2,1,0,1],"
    "[19,61,23302,2,1,0,0],[26,69,40228,2,1,0,0],[25,72,40203,2,1,0,0],[27,68,23301,2,1,0,0]]";

Value firstPieces(const std::string& now) {
    const auto onSale = [&](int recipe) { return list(recipe, 1, 10, 10, 90, now, -1); };
    return list(list("1", 24013, 52, 25, 56, list(), 1, 0, 0, 0, 0),
                list("2", 22006, 33, 25, 62, onSale(501), -1, 0, 0, 0, 0),
                list("3", 22006, 33, 23, 65, onSale(502), -1, 0, 0, 0, 0),
                list("4", 22006, 33, 26, 65, onSale(503), -1, 0, 0, 0, 0),
                list("5", 22006, 33, 25, 68, idleState(33), -1, 0, 0, 0, 0),
                list("6", 12003, 13, 28, 60, idleState(13), 2, 0, 0, 0, 0),
                list("7", 7301, 7, 23, 60, idleState(7), -1, 0, 0, 0, 0),
                list("8", 44301, 43, 125, 54, idleState(43), -1, 0, 0, 0, 0),
                list("9", 44301, 43, 125, 55, idleState(43), -1, 0, 0, 0, 0),
                list("10", 44301, 43, 124, 55, idleState(43), -1, 0, 0, 0, 0));
}

// Until then he may use what he has paid for, or take what is his: that doesn't get shorter.
bool lastsUntilADay(const std::string& name) {
    constexpr std::string_view all[] = {"vipEnd",     "lessonsEnd",  "spending", "hired", "passes",
                                        "researches", "realTickets", "posts",    "event"};
    return std::ranges::find(all, name) != std::end(all);
}

// Moments are kept as seconds or as dates, in numbers and texts. Nothing takes longer than a year.
void setBack(Value& value, int64_t now, int64_t by) {
    if (value.isArray() || value.isObject()) {
        for (auto one = value.begin(); one != value.end(); ++one)
            if (!lastsUntilADay(one.name())) setBack(*one, now, by);
        return;
    }
    if (!value.isString() && !value.isIntegral()) return;
    constexpr int64_t kYear = 366 * kDay;
    const std::string text = textOf(value);
    const auto isAhead = [=](int64_t moment) { return moment > now && moment <= now + by + kYear; };
    if (const int64_t date = timeOf(text); isAhead(date))
        value = dateText(date - by);
    else if (const int64_t seconds = numberOf(value); isAhead(seconds) && text == std::to_string(seconds))
        value = value.isString() ? Value(std::to_string(seconds - by)) : Value(seconds - by);
}

constexpr char firstFields[] = "[[125,54,44301,43,1,0,0],[125,55,44301,43,1,0,0],[124,55,44301,43,1,0,0]]";

}  // namespace

Player::Player(int64_t now)
    : wallet{{"gold", 5000}, {"cash", 50}, {"exp", 0}, {"level", 4}, {"ap", 30}, {"pvpap", 5}, {"heart", 10}},
      lastApTime(now),
      floors{{0, {.level = 5, .furniture = firstFurniture}}},
      farm(firstFields),
      pieces(firstPieces(dateText(now))),
      inventory(list(list(1, goods, 501, 100), list(2, material, 1, 50), list(3, material, 2, 20),
                     list(4, ticket, 108, 5), list(5, idea, 137, 10), list(6, idea, 138, 6))),
      clerks(list(list(1, 1, "Mina", 0, 1, list(), 0, 1, 0, "0", 1, 0, 1),
                  list(2, 3, "Sora", 3, 1, list(), 0, 1, 0, "0", 1, 0, 1),
                  list(3, 4, "Yuna", 20, 1, list(), 0, 1, 0, "0", 1, 0, 1))),
      recipes(list(list("501", "1", "0"))),
      more(Json::objectValue) {
    more["order_grade"] = 1;
    more["episode"] = 4;   // all of the story is told
    more["order_inven"] = 2;
    for (const char* board : {"attendance", "firstWeek"}) more[board]["last"] = dayOf(now);  // he was here today
    activityCipher = drawKey(32);
    renewActivityKey();
}

void Player::renewActivityKey() { activityVector = drawKey(32); }

void Player::see(int64_t now) {
    constexpr int64_t kAway = 600;  // seconds; whoever only watches his shop is silent for half as long
    // While the title waits for him his night away isn't forgotten.
    if (lastSeen != 0 && now - lastSeen >= std::max(kAway, awayUntil - awayFrom)) {
        awayFrom = lastSeen;
        awayUntil = now;
    }
    constexpr int64_t kFirstYear = 1'577'836'800;   // no clock is right that tells an earlier one than 2020
    if (lastSeen - now > kClocksApart && now >= kFirstYear) setClockBack(now, lastSeen - now);
    lastSeen = now;
}

void Player::setClockBack(int64_t now, int64_t by) {
    for (int64_t* moment : {&lastApTime, &awayFrom, &awayUntil}) *moment = std::min(*moment, now);
    for (Value* all : {&pieces, &more}) setBack(*all, now, by);
}

// What else reads like his name stays: his guild may have it, too, and so may somebody's words.
void Player::rename(const std::string& to) {
    constexpr Json::ArrayIndex inBook = 2;
    constexpr std::pair<const char*, Json::ArrayIndex> inGuild[] = {
        {"members", 1}, {"board", 2}, {"history", 0}, {"everHistory", 0}};
    const auto sign = [&](Value& rows, Json::ArrayIndex place) {
        for (Value& row : rows)
            if (row[place] == name) row[place] = to;
    };
    if (more["guild"].isObject())
        for (const auto& [rows, place] : inGuild) sign(more["guild"][rows], place);
    for (Value& book : more["guestBooks"]) sign(book, inBook);
    name = to;
}

int64_t Player::nextArenaPoint(int64_t now) {
    constexpr int64_t most = 5;
    int64_t &points = wallet["pvpap"], next = numberOf(more["arena"]["nextPoint"]);
    for (; points < most && next > 0 && next <= now; next += kArenaRecharge) ++points;
    if (points >= most) next = 0;
    more["arena"]["nextPoint"] = next;
    return next;
}

Value* Player::piece(int64_t key) { return findRow(pieces, key); }

int64_t Player::count(int type, int64_t id) const {
    int64_t count = 0;
    for (const Value& item : inventory)
        if (item[1] == type && item[2] == id) count += numberOf(item[3]);
    return count;
}

Value& Player::add(int type, int64_t id, int64_t count) {
    for (Value& item : inventory) {
        if (item[1] != type || item[2] != id) continue;
        item[3] = numberOf(item[3]) + count;
        return item;
    }
    return inventory.append(list(nextKey(inventory), type, id, count));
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

int64_t Player::believe(Found what, int64_t amount, int64_t now) {
    constexpr int64_t hours = 24;
    const int64_t play = 60 * (wallet["level"] + 1);   // what an hour of it is worth, by the level
    const int64_t most[] = {60 * play, 10 * play, 50, 50, 1, 1, 1000};
    Value& counted = more["found"];
    if (counted["day"] != now / kDay) counted = Value(Json::objectValue), counted["day"] = now / kDay;
    Value& sum = counted[std::to_string(what)];
    if (amount < 0 || amount > most[what]) return 0;
    const int64_t counts = std::min(amount, hours * most[what] - numberOf(sum));
    sum = numberOf(sum) + counts;
    return counts;
}

void Player::countForBonus(const char* what, int64_t cash) {
    if (Value& bonus = more["spending"]; !bonus.isNull()) bonus[what] = numberOf(bonus[what]) + cash;
}

Value& Player::owned(int64_t type) {
    Value& owned = more["owned"];
    const auto add = [&](const std::string& layout) {
        for (const Value& row : parseJson(layout).value_or(list())) {
            Value& count = owned[textOf(row[2])];
            count = numberOf(count) + 1;
        }
    };
    if (owned.isNull())   // at first all that stands in the shop
        for (const auto& [number, floor] : floors) add(floor.furniture);
    if (!more.isMember("ownsFarm")) add(farm);
    more["ownsFarm"] = 1;
    return owned[std::to_string(type)];
}

bool isStand(const Value& piece) { return piece[pieceKind] >= 31 && piece[pieceKind] <= 39; }
bool isOven(const Value& piece) { return piece[pieceKind] >= 11 && piece[pieceKind] <= 19; }

Value idleState(int64_t kind) {
    if (kind >= 31 && kind <= 39) return list(-1, -1, -1, -1, -1, "-1", -1);
    if (kind >= 11 && kind <= 19) return list(-1, -1, -1, -1, -1, -1, -1);
    switch (kind) {
        case 7: return list("-1", "0", "0");                          // special recipe, level, end
        case 53: return list(-1, -1, "-1", 0);                        // play zone: state, seconds, since, password
        case 217: return list(-1, -1, -1);                            // training
        case 223: return list(-1, -1, -1, -1);                        // a shop in the shop
        case 43: case 44: case 46: case 47: return list(-1, -1);      // farm: task, end
        case 202: case 203: case 204: case 205: case 206: return list("-1", "0", "0", "0");   // storage
        default: return list();
    }
}

int64_t nextKey(const Value& rows) {
    int64_t last = 0;
    for (const Value& row : rows) last = std::max(last, numberOf(row[0]));
    return last + 1;
}

Value* findRow(Value& rows, int64_t key) {
    for (Value& row : rows)
        if (numberOf(row[0]) == key) return &row;
    return nullptr;
}

void removeRow(Value& rows, int64_t key) {
    Value others = list();
    for (const Value& row : rows)
        if (numberOf(row[0]) != key) others.append(row);
    rows = others;
}

}  // namespace demo
