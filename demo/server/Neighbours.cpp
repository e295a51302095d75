#include "server/Neighbours.h"

#include <algorithm>
#include <cctype>
#include <utility>

#include "server/Furnishing.h"
#include "server/Heroes.h"
#include "server/PlayerStates.h"

namespace demo {

const std::vector<Neighbour>& neighbours() {
    static const std::vector<Neighbour> all = {{2001, "Bora", 6},  {2002, "Teo", 4},    {2003, "Ines", 9}, {2004, "Otto", 12},
                                                {2005, "Lotte", 16}, {2006, "Kiri", 21}, {2007, "Malik", 28}};
    return all;
}

const std::vector<Neighbour>& everybody() {
    static const std::vector<Neighbour> all = [] {
        std::vector<Neighbour> all{{mina, "Mina", 4}};
        all.insert(all.end(), neighbours().begin(), neighbours().end());
        for (const Neighbour& one : std::initializer_list<Neighbour>{
                 {2101, "Nuri", 7},   {2102, "Pepe", 8},   {2201, "Greta", 22}, {2202, "Hugo", 18},  {2203, "Pia", 11},
                 {2301, "Anton", 27}, {2302, "Vera", 25},  {2303, "Lou", 20},   {2401, "Milo", 14},  {2402, "Frida", 12},
                 {2501, "Oona", 30},  {2502, "Emil", 24},  {2503, "Tilda", 16}, {2504, "Knut", 9}})
            all.push_back(one);
        return all;
    }();
    return all;
}

const Neighbour* neighbour(int64_t id) {
    const auto found = std::ranges::find(everybody(), id, &Neighbour::id);
    return found == everybody().end() ? nullptr : &*found;
}

std::string photoOf(const Call& call, int64_t id) {
    return id == mina ? "" : call.files + "/Photos/" + std::to_string(id) + ".jpg";
}

const Neighbour& needNeighbour(const Call& call, int64_t id) {
    const Neighbour* found = neighbour(id);
    call.need(found != nullptr);
    return *found;
}

bool isFoundBy(const std::string& name, const std::string& text) {
    const auto isSame = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    return !std::ranges::search(name, text, isSame).empty() || text.empty();
}

namespace {

// Each has some to lend from level 9 on. Heroes' keys differ from player to player.
void lendHeroes(Player& shop, const Neighbour& host) {
    constexpr int fromLevel = 9, mostGrade = 4, kinds = 4;
    if (host.level < fromLevel) return;
    if (roster(shop).empty())
        for (const int taste : {0, 2}) {
            const int no = 1 + taste * kinds + host.level % kinds, grade = std::clamp(host.level / 6, 2, 3);
            Value& hero = *findHero(shop, recruit(shop, 10 * no + std::min(grade, mostGrade)));
            hero[heroLevel] = host.level;
            hero[heroArranged] = 1;
        }
    for (Value& hero : roster(shop)) hero[heroKey] = 1000 * host.id + numberOf(hero[heroKey]);
}

// --- Their shops: what they sell grows with their level, and all is in their own colours.

struct Taste {
    int tile, wall, colour;  // of decoration: cherry, mint, sky
};
constexpr Taste tastes[]{{10007, 10503, 0}, {10008, 10507, 1}, {10009, 10508, 0}, {21062, 10509, 2}, {21063, 10510, 2}, {10007, 10507, 1}};

struct Piece {
    int fromLevel;
    Place place;
    int sells = 0;  // a recipe
};

// What earns, in two ways to arrange it; all fits into the smallest of these shops.
using namespace furniture;
const std::vector<Piece> arrangements[]{{{1, {2, 1, stairs, 6, 32}},
                                         {1, {6, 0, door, 0}},
                                         {1, {7, 4, baskets, 8}},
                                         {1, {3, 3, counter, 52}},
                                         {1, {1, 3, bakeryOven, 13}},
                                         {1, {6, 6, breadStand, 33}, 501},
                                         {5, {8, 6, breadStand, 33}, 503},
                                         {6, {1, 6, cakeOven, 15}},
                                         {6, {6, 8, cakeStand, 35}, 701},
                                         {12, {8, 8, cakeStand, 35}, 703},
                                         {14, {4, 8, iceStand, 37}, 901}},
                                        {{1, {2, 1, stairs, 6, 32}},
                                         {1, {5, 0, door, 0}},
                                         {1, {7, 2, baskets, 8}},
                                         {1, {4, 3, counter, 52}},
                                         {1, {3, 6, bakeryOven, 13}},
                                         {1, {8, 5, breadStand, 33}, 502},
                                         {5, {8, 7, breadStand, 33}, 504},
                                         {6, {3, 8, cakeOven, 15}},
                                         {6, {6, 5, cakeStand, 35}, 702},
                                         {12, {6, 7, cakeStand, 35}, 704},
                                         {14, {1, 8, iceStand, 37}, 902}}};

// Three colours of each follow one another; the last ones are for those who have been there long.
constexpr struct {
    int fromLevel, type, a, b;
} ornaments[]{{1, 40204, 8, 0}, {2, 40225, 4, 5}, {2, 40207, 3, 0}, {3, 40210, 0, 4}, {5, 40222, 9, 9},
              {5, 40213, 9, 3}, {6, 40216, 0, 9}, {7, 40228, 8, 1}, {8, 40219, 0, 6}};

Player ownShop(const Neighbour& host, int64_t now) {
    constexpr int small = 3, large = 5, largeFrom = 12;
    const Taste& taste = tastes[host.id % std::ssize(tastes)];
    const auto& arrangement = arrangements[host.id / 2 % std::ssize(arrangements)];
    Player shop(now);
    shop.floors = {{0, {.level = host.level < largeFrom ? small : large}}};
    shop.pieces = shop.clerks = list();
    std::vector<Place> places;
    for (const Piece& one : arrangement)
        if (one.fromLevel <= host.level) places.push_back(one.place);
    for (const auto& one : ornaments)
        if (one.fromLevel <= host.level) places.push_back({one.a, one.b, one.type + taste.colour, 2});
    decorate(shop, 0, taste.tile, taste.wall);
    furnish(shop, 0, places);
    for (const Piece& one : arrangement)
        for (Value& stand : shop.pieces)
            if (const Value cell = rowOf(one.place); one.sells && stand[pieceX] == cell[0] && stand[pieceY] == cell[1])
                stand[pieceState] = list(one.sells, 1, 10, 10, 90, dateText(now), -1);
    // Guests of the shop see those who wait at its tables.
    constexpr int waiter = 20, nowhere = -1;
    constexpr Worker people[]{{6, "Hana", waiter, 1, nowhere}, {10, "Anton", waiter, 0, nowhere}, {7, "Greta", waiter, 1, nowhere},
                              {5, "Emil", waiter, 0, nowhere}, {9, "Pia", waiter, 1, nowhere}};
    if (host.id == mina) hire(shop, {1, "Mina", waiter, 1, nowhere});
    else hire(shop, people[host.id % std::ssize(people)]);
    if (host.level >= largeFrom) hire(shop, people[(host.id + 2) % std::ssize(people)]);
    return shop;
}

}  // namespace

Player shopOf(const Neighbour& neighbour, int64_t now) {
    constexpr int asRichAsCanBe = 28, upstairsFrom = 9;
    Player shop = neighbour.level >= asRichAsCanBe ? playerIn("grown", now) : ownShop(neighbour, now);
    shop.id = neighbour.id;
    shop.name = neighbour.name;
    shop["level"] = neighbour.level;
    lendHeroes(shop, neighbour);
    if (neighbour.level >= upstairsFrom) shop.floors.try_emplace(1);   // an upper floor, still without furniture
    return shop;
}

// --- What they do by themselves

int64_t lastPlayed(const Neighbour& one, int64_t now) {
    if (one.name == "Teo") return now - 9 * kDay;  // he sleeps
    const int64_t everySeconds = 600 * one.level;
    return now - (now + 997 * one.id) % everySeconds;
}

bool wasInGuild(const Neighbour& one, int64_t now) {
    constexpr int64_t mostDays = 4;  // of them he forgets one
    return dayOf(lastPlayed(one, now)) == dayOf(now) && (one.id + now / kDay) % mostDays != 0;
}

namespace {

// What comes together from `begin` until the week ends.
int64_t soFar(int64_t whole, int64_t week, int64_t begin, int64_t now) {
    return whole * std::clamp<int64_t>(now - startOfWeek(week) - begin, 0, kWeek - begin) / (kWeek - begin);
}

}  // namespace

// The guild's boxes are chosen on Mondays. Early birds bake early, but not much.
int64_t guildPoints(const Neighbour& one, int64_t week, int64_t now) {
    const int64_t eagerness = one.id / 100 == neighbours().front().id / 100 ? 2 : 4;
    return soFar(one.level * (eagerness + (one.id + week) % 3), week, kDay, now);
}

int64_t orderPoints(const Neighbour& one, int64_t week, int64_t now) {
    return soFar(one.level * (8 + (one.id + week) % 3), week, 0, now);
}

bool cameToday(const Neighbour& one, int64_t now) {
    return dayOf(lastPlayed(one, now)) == dayOf(now) && (one.id + now / kDay) % 2 == 0;
}

int64_t visitorsToday(const Player& player, int64_t now) {
    if (player.wallet.at("level") < 2) return 0;   // nobody knows the shop yet
    return std::ranges::count_if(neighbours(), [now](const Neighbour& one) { return cameToday(one, now); });
}

bool hasBoard(const Neighbour& one) { return one.level >= 7; }

bool asksForHelp(const Call& call, const Neighbour& one) {
    constexpr int64_t everyFewDays = 3;
    return hasBoard(one) && (one.id + call.now / kDay) % everyFewDays == 0 && !isHelped(call, one);
}

WantedBox wantedBy(const Neighbour& neighbour) {
    constexpr int64_t firstBread = 501, kinds = 6;
    const int64_t number = neighbour.id % kinds;
    return number % 2 ? WantedBox{goods, firstBread + number, 10} : WantedBox{material, 1 + number, 15};
}

bool isHelped(const Call& call, const Neighbour& neighbour) {
    const Value& last = std::as_const(call.player.more)["helpedOrders"][std::to_string(neighbour.id)];
    return textOf(last).starts_with(dayOf(call.now));
}

void noteHelp(Call& call, const Neighbour& neighbour) {
    call.player.more["helpedOrders"][std::to_string(neighbour.id)] = dateText(call.now);
}

}  // namespace demo
