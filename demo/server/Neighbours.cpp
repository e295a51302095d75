#include "server/Neighbours.h"

#include <algorithm>
#include <cctype>
#include <utility>

#include "server/Furnishing.h"
#include "server/Heroes.h"
#include "server/PlayerStates.h"
#include "server/Rooms.h"

namespace demo {

const std::vector<Neighbour>& neighbours() {
    static const std::vector<Neighbour> all{
        {2001, "Bora", 6, "New here, and covered in flour already.", 24, female},
        {2002, "Leon", 4, "Back soon. I only rest my eyes.", 19, male},
        {2003, "Ines", 9, "Never ask how many I have eaten.", 26, female},
        {2004, "Otto", 12, "Taste first, talk later.", 63, male},
        {2005, "Lotte", 16, "Up before the sun. Are you?", 38, female},
        {2006, "Kiri", 21, "I bake what the weather feels like.", 29, female},
        {2007, "Malik", 28, "Three floors and one broom.", 45, male}};
    return all;
}

const std::vector<Neighbour>& everybody() {
    static const std::vector<Neighbour> all = [] {
        std::vector<Neighbour> all{{mina, "Mina", 4, "I have burnt it all once, so you needn't.", 34, female}};
        all.insert(all.end(), neighbours().begin(), neighbours().end());
        for (const Neighbour& one : std::initializer_list<Neighbour>{
                 {2101, "Nuri", 7, "Looking for a guild with good butter.", 23, female},
                 {2102, "Pepe", 8, "I know a joke about salt. Later.", 33, male},
                 {2201, "Wilma", 22, "Ask me about the year of the big cake.", 68, female},
                 {2202, "Hugo", 18, "My oven snores. Don't wake it.", 41, male},
                 {2203, "Jule", 11, "The corner seat is for the cat.", 27, female},
                 {2301, "Gregor", 27, "Slow dough, long talks.", 52, male},
                 {2302, "Vera", 25, "Somebody took my spoon. I know who.", 47, female},
                 {2303, "Lou", 20, "Everything with sprinkles, please.", 22, female},
                 {2401, "Milo", 14, "Half baker, half asleep.", 20, male},
                 {2402, "Frida", 12, "Songs at five, rolls at six.", 35, female},
                 {2501, "Oona", 30, "I was here before the street was.", 74, female},
                 {2502, "Jasper", 24, "Come hungry.", 31, male},
                 {2503, "Tilda", 16, "Crooked cakes taste better.", 30, female},
                 {2504, "Knut", 9, "Please knock. Then knock again.", 28, male}})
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

bool isSeen(const std::string& name) {
    // From one letter to another, in the order of their bytes.
    constexpr std::pair<std::string_view, std::string_view> unseen[] = {
        {"\x01", " "},        {"\u00A0", "\u00A0"}, {"\u115F", "\u1160"}, {"\u2000", "\u200F"},
        {"\u2028", "\u202F"}, {"\u205F", "\u206F"}, {"\u2800", "\u2800"}, {"\u3000", "\u3000"},
        {"\u3164", "\u3164"}, {"\uFE00", "\uFE0F"}, {"\uFEFF", "\uFEFF"}};
    const auto beginsLetter = [](char byte) { return (byte & 0xC0) != 0x80; };
    for (auto at = name.begin(); at != name.end();) {
        const auto next = std::find_if(at + 1, name.end(), beginsLetter);
        const std::string_view letter(at, next);
        const auto hasIt = [letter](const auto& range) { return range.first <= letter && letter <= range.second; };
        if (std::ranges::none_of(unseen, hasIt)) return true;
        at = next;
    }
    return false;
}

namespace {

// Each has some to lend from level 9 on, every day others. Heroes' keys differ from player to player, and from day to
// day.
void lendHeroes(Player& shop, const Neighbour& host, int64_t now) {
    constexpr int fromLevel = 9, kinds = 4;
    if (host.level < fromLevel) return;
    if (const int64_t day = now / kDay; roster(shop).empty())
        for (const int64_t taste : {day % 2, 2 + day % 2}) {
            const int64_t no = 1 + taste * kinds + (host.level + day) % kinds,
                          grade = std::min<int64_t>(1 + host.level / 6, taste < 2 ? 3 : 4);
            Value& hero = *findHero(shop, recruit(shop, 10 * no + grade));
            hero[heroLevel] = host.level;
            hero[heroArranged] = 1;
            hero[heroKey] = numberOf(hero[heroKey]) + day % 90 * 10;
        }
    for (Value& hero : roster(shop)) hero[heroKey] = 1000 * host.id + numberOf(hero[heroKey]);
}

// Guests of the shop see its owner, and who waits at the tables.
void hireWaiters(Player& shop, const Neighbour& host) {
    constexpr int waiter = 20, nowhere = -1, helperFrom = 12, level = 10, minasFace = 1;
    constexpr Worker people[]{{6, "Hana", waiter, 1, nowhere},
                              {10, "Anton", waiter, 0, nowhere},
                              {7, "Greta", waiter, 1, nowhere},
                              {5, "Emil", waiter, 0, nowhere},
                              {9, "Pia", waiter, 1, nowhere}};
    hire(shop, {host.id == mina ? minasFace : static_cast<int>(host.id), host.name.c_str(), waiter, 1, nowhere});
    shop.clerks[0][level] = host.level;
    if (host.level >= helperFrom) hire(shop, people[host.id % std::ssize(people)]);
}

// The further they are, the more grows and walks about there.
void farm(Player& shop, const Neighbour& host, int64_t now) {
    using namespace furniture;
    constexpr int beeGardenSize = 33, largeFrom = 7, small = 1, large = 6, crops = 6, mostFields = 8;
    const std::vector<std::pair<int, Planted>> stock{
        {4, {{6, 2, appleTree, 44}, 11, -10}},        {8, {{6, 4, cherryTree, 44}, 12, 1500}},
        {12, {{6, 6, lemonTree, 44}, 13, -10}},       {7, {{5, 10, beeGarden, 45, beeGardenSize}}},
        {7, {{4, 9, honeybee, 46}, 21, 2400}},        {10, {{10, 10, cowMeadow, 45, beeGardenSize}}},
        {10, {{9, 9, cow, 46}, 22, -10}},             {13, {{10, 5, goatHill, 45, beeGardenSize}}},
        {13, {{9, 4, goat, 46}, 23, 900}}};
    std::vector<Planted> grows;
    for (int i = 0; i < std::min(mostFields, 2 + host.level / 3); ++i)
        grows.push_back({{2 + i % 2, 2 + i / 2, field, 43},
                         1 + static_cast<int>(host.id + i) % crops,
                         (i * 997 + host.id * 131) % 1800 - 600});
    for (const auto& [fromLevel, piece] : stock)
        if (fromLevel <= host.level) grows.push_back(piece);
    shop.farm = "[]";
    shop.farmLevel = host.level < largeFrom ? small : large;
    plant(shop, now, grows);
}

}  // namespace

Player shopOf(const Neighbour& neighbour, int64_t now) {
    constexpr int asRichAsCanBe = 28;
    Player shop = neighbour.level >= asRichAsCanBe ? playerIn("grown", now) : Player(now);
    shop.id = neighbour.id;
    shop.name = neighbour.name;
    shop["level"] = neighbour.level;
    shop.clerks = list();
    shop.pieces = list();
    farm(shop, neighbour, now);
    moveIn(shop, neighbour, now);
    hireWaiters(shop, neighbour);
    lendHeroes(shop, neighbour, now);
    return shop;
}

// --- What they do by themselves

namespace {

bool isAsleep(const Neighbour& one) { return one.name == "Leon"; }

}  // namespace

int64_t lastPlayed(const Neighbour& one, int64_t now) {
    if (isAsleep(one)) return now - 9 * kDay;
    const int64_t everySeconds = 120 * one.level;
    return now - (now + 997 * one.id) % everySeconds;
}

bool isShutOut(const Player& player, const Neighbour& one) {
    return player.more["friends"][std::to_string(one.id)].isMember("shutOut");
}

const Neighbour* passerBy(const Player& player, int64_t number, int64_t now) {
    constexpr size_t few = 3;
    std::vector<const Neighbour*> all;
    for (const Neighbour& one : neighbours())
        if (!isShutOut(player, one)) all.push_back(&one);
    std::ranges::sort(all, std::ranges::greater(), [now](const Neighbour* one) { return lastPlayed(*one, now); });
    return all.empty() ? nullptr : all[static_cast<size_t>(number) % std::min(few, all.size())];
}

bool wasInGuild(const Neighbour& one, int64_t now) {
    constexpr int64_t mostDays = 4;  // of them he forgets one
    return dayOf(lastPlayed(one, now)) == dayOf(now) && (one.id + now / kDay) % mostDays != 0;
}

namespace {

// What comes together from `begin` until the week ends. In its last second it is whole.
int64_t soFar(int64_t whole, int64_t week, int64_t begin, int64_t now) {
    return whole * std::clamp<int64_t>(now + 1 - startOfWeek(week) - begin, 0, kWeek - begin) / (kWeek - begin);
}

}  // namespace

// Whoever packs boxes begins right after Monday. Early birds bake early, but not much.
int64_t guildPoints(const Neighbour& one, int64_t week, int64_t now) {
    if (isAsleep(one) || now < startOfWeek(week) + kDay) return 0;
    const int64_t eagerness = one.id / 100 == neighbours().front().id / 100 ? 2 : 4;
    return soFar(one.level * (eagerness + (one.id + week) % 3), week, 0, now);
}

// Some weeks go well, and who bakes best is not the best pilot.
int64_t orderPoints(const Neighbour& one, int64_t week, int64_t now) {
    return soFar((10 + one.level) * (3 + (3 * one.id + 2 * week) % 5), week, 0, now);
}

int64_t dronePoints(const Neighbour& one, int64_t week, int64_t now) {
    return soFar((25 + one.level) * (1 + 2 * (one.id + week) % 5), week, kDay / 2, now);
}

bool cameToday(const Player& player, const Neighbour& one, int64_t now) {
    return !isShutOut(player, one) && dayOf(lastPlayed(one, now)) == dayOf(now) && (one.id + now / kDay) % 2 == 0;
}

int64_t visitorsToday(const Player& player, int64_t now) {
    if (player.wallet.at("level") < 2) return 0;   // nobody knows the shop yet
    return std::ranges::count_if(neighbours(), [&](const Neighbour& one) { return cameToday(player, one, now); });
}

const Neighbour* bakerOf(Call& call, int64_t recipe) {
    const TableRow& row = call.tables.find("recipe", {{"RecipeNum", recipe}, {"lv", 1}});
    std::vector<const Neighbour*> able;
    for (const Neighbour& one : neighbours())
        if (!row.empty() && one.level >= row.number("limit_level")) able.push_back(&one);
    if (row.empty()) return nullptr;
    if (able.empty()) return &*std::ranges::max_element(neighbours(), {}, &Neighbour::level);   // who tries them all
    return able[static_cast<size_t>(recipe + call.now / kDay) % able.size()];
}

int64_t guestsToday(const Neighbour& host, int64_t now) { return (host.level + host.id % 7) * (now % kDay) / kDay; }

bool hasBoard(const Neighbour& one) { return one.level >= 7; }

bool asksForHelp(const Call& call, const Neighbour& one) { return hasBoard(one) && !isHelped(call, one); }

namespace {

constexpr int64_t orderTime = 1800;

// Their orders don't all end at the same moment.
int64_t orderNumber(const Neighbour& one, int64_t now) { return (now + 311 * one.id) / orderTime; }

}  // namespace

int64_t orderEnds(const Neighbour& one, int64_t now) { return (orderNumber(one, now) + 1) * orderTime - 311 * one.id; }

WantedBox wantedBy(const Neighbour& neighbour, int64_t now) {
    constexpr int64_t firstBread = 501, kinds = 6;
    const int64_t number = (neighbour.id + orderNumber(neighbour, now)) % kinds;
    return number % 2 ? WantedBox{goods, firstBread + number, 10} : WantedBox{material, 1 + number, 15};
}

bool isHelped(const Call& call, const Neighbour& neighbour) {
    const Value& last = std::as_const(call.player.more)["helpedOrders"][std::to_string(neighbour.id)];
    return !last.isNull() && orderNumber(neighbour, timeOf(textOf(last))) == orderNumber(neighbour, call.now);
}

int64_t countToday(const Call& call, const char* what) {
    const Value& counted = std::as_const(call.player.more)[what];
    return counted["day"] == dayOf(call.now) ? numberOf(counted["count"]) : 0;
}

void addToday(Call& call, const char* what) {
    const int64_t count = countToday(call, what) + 1;
    call.player.more[what]["day"] = dayOf(call.now);
    call.player.more[what]["count"] = count;
}

void noteHelp(Call& call, const Neighbour& neighbour) {
    addToday(call, "helps");
    call.player.more["helpedOrders"][std::to_string(neighbour.id)] = dateText(call.now);
}

}  // namespace demo
