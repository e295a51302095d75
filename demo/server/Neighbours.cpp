#include "server/Neighbours.h"

#include <algorithm>
#include <utility>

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

}  // namespace

Player shopOf(const Neighbour& neighbour, int64_t now) {
    Player shop = playerIn(neighbour.level >= 28 ? "grown" : "bakery", now);
    shop.id = neighbour.id;
    shop.name = neighbour.name;
    shop["level"] = neighbour.level;
    lendHeroes(shop, neighbour);
    if (neighbour.level >= 9) shop.floors.try_emplace(1);   // an upper floor, still without furniture
    return shop;
}

WantedBox wantedBy(const Neighbour& neighbour) {
    constexpr int64_t firstBread = 501, kinds = 6;
    const int64_t number = neighbour.id % kinds;
    return number % 2 ? WantedBox{goods, firstBread + number, 10} : WantedBox{material, 1 + number, 15};
}

bool isHelped(const Call& call, const Neighbour& neighbour) {
    constexpr size_t day = 6;   // YYMMDD
    const Value& last = std::as_const(call.player.more)["helpedOrders"][std::to_string(neighbour.id)];
    return textOf(last).substr(0, day) == dateText(call.now).substr(0, day);
}

void noteHelp(Call& call, const Neighbour& neighbour) {
    call.player.more["helpedOrders"][std::to_string(neighbour.id)] = dateText(call.now);
}

}  // namespace demo
