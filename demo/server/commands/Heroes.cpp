// Heroes: who has come, who may stay, and the boxes out of which they are drawn.
#include "server/Heroes.h"

#include <algorithm>
#include <random>

#include "server/Neighbours.h"
#include "server/Reward.h"

namespace demo {
namespace {

enum Capacity { forRoster = 1, forArrangement = 2 };
enum BoxType { plainBox = 1, betterBox, themeBox, premiumBox };

struct Room {
    const char *kept, *total;   // under these names it is kept, and told with the totals
    int64_t atFirst, step, most;
};
constexpr Room rooms[]{{"heroRoom", "soldier_inven", 10, 5, 60}, {"heroPlaces", "deploy", 5, 1, 12}};

const Room& roomFor(Call& call, int64_t capacity) {
    call.need(capacity == forRoster || capacity == forArrangement);
    return rooms[capacity - 1];
}
int64_t sizeOf(Player& player, const Room& room) { return std::max(room.atFirst, numberOf(player.more[room.kept])); }
int64_t priceOf(Player& player, const Room& room) {
    return 5 * ((sizeOf(player, room) - room.atFirst) / room.step + 1);
}

// --- The roster

Value rosterOf(Call& call) {
    const Neighbour* host = neighbour(call.number(0));
    if (!host) return roster(call.player);
    Player shop = shopOf(*host, call.now);
    return roster(shop);
}

Value discharge(Call& call) {
    constexpr int better = 4;
    const Value hero = needIdleHero(call, call.number(1));
    call.need(numberOf(hero[heroArranged]) == 0);
    const TableRow& row = rowOf(call, hero);
    call.player[row.number("grade") < better ? "ticket" : "ticket2"] += row.number("sell_ticket");
    dismiss(call.player, call.number(1));
    return list();
}

Value extendInfo(Call& call) {
    const Room& room = roomFor(call, call.number(1));
    const int64_t next = sizeOf(call.player, room) + room.step;
    return list(next <= room.most, call.number(1), next, priceOf(call.player, room));
}

Value extend(Call& call) {
    const Room& room = roomFor(call, call.number(1));
    const int64_t next = sizeOf(call.player, room) + room.step;
    call.need(next <= room.most);
    call.pay("cash", priceOf(call.player, room));
    call.player.more[room.kept] = call.player[room.total] = next;
    return list();
}

// One leaves his place, another one comes; -1 for nobody.
Value arrange(Call& call) {
    const int64_t leaves = call.number(1), comes = call.number(2);
    if (leaves != -1) {
        Value& hero = needHero(call, leaves);
        call.need(numberOf(hero[heroWorking]) == 0);
        hero[heroArranged] = 0;
    }
    if (comes == -1) return list();
    Value& hero = needHero(call, comes);
    call.need(numberOf(hero[heroWorking]) == 0 && rowOf(call, hero).number("kind") == 0);
    hero[heroArranged] = 1;
    const auto placed =
        std::ranges::count_if(roster(call.player), [](const Value& one) { return numberOf(one[heroArranged]) == 1; });
    call.need(placed <= sizeOf(call.player, rooms[1]));
    return list();
}

// --- Recruiting

// [type, paid in, gold for one, for ten, gems for one, for ten, tickets for one, for ten, lowest grade, -]
Value boxes(Call& call) {
    const int64_t minute = 60 * (numberOf(call.player.more["boxLevel"], call.player["level"]) + 1);
    return list(list(plainBox, 1, 5 * minute, 45 * minute, 10, 90, 1, 10, 1, 0),
                list(betterBox, 2, 0, 0, 10, 90, 1, 10, 3, 0), list(themeBox, 2, 0, 0, 20, 180, 1, 10, 3, 0),
                list(premiumBox, 2, 0, 0, 30, 270, 1, 10, 5, 0));
}

// The game asks as it starts, and shows these prices from then on.
Value tellBoxes(Call& call) {
    call.player.more["boxLevel"] = call.player["level"];
    return boxes(call);
}

constexpr int64_t premium[]{175, 185, 195, 205, 176, 186, 196, 206};

// Who comes together: each taste has its week, one after another. Rows of [[start, end], [heroes]], this week's first.
constexpr int64_t tastes = 5;

std::vector<int64_t> ofTaste(Call& call, int64_t taste) {
    constexpr int64_t least = 3, most = 5;  // the grades in the box
    std::vector<int64_t> heroes;
    for (const TableRow& row : call.tables.all("NPC_soldier"))
        if (row.number("properties") == taste && row.number("gacha") == 1 && row.number("kind") == 0 &&
            row.number("grade") >= least && row.number("grade") <= most)
            heroes.push_back(row.number("npc_id"));
    return heroes;
}

int64_t tasteOf(int64_t week) { return week % tastes + 1; }

Value themes(Call& call) {
    Value rows = list();
    for (int64_t week = call.now / kWeek, last = week + tastes; week < last; ++week) {
        Value heroes = list();
        for (const int64_t npc : ofTaste(call, tasteOf(week))) heroes.append(npc);
        rows.append(list(list(week * kWeek, (week + 1) * kWeek - 1), heroes));
    }
    return rows;
}

// How often each grade comes out of a box, in percent. The boxes tell it (heroes.texts).
constexpr int chances[][7]{{0, 55, 33, 12, 0, 0, 0}, {0, 0, 0, 65, 30, 5, 0}, {0, 0, 0, 65, 30, 5, 0}};

int64_t drawGrade(Call& call, int64_t box) {
    const auto& row = chances[std::clamp<int64_t>(box, plainBox, themeBox) - 1];
    return std::discrete_distribution<int64_t>(std::begin(row), std::end(row))(call.player.luck);
}

// Not each taste has heroes of each grade.
int64_t drawFromTheme(Call& call) {
    const std::vector<int64_t> heroes = ofTaste(call, tasteOf(call.now / kWeek));
    std::vector<int> weights;
    for (const int64_t npc : heroes) weights.push_back(chances[themeBox - 1][npc % 10]);
    call.need(!heroes.empty());
    return heroes[std::discrete_distribution<size_t>(weights.begin(), weights.end())(call.player.luck)];
}

int64_t drawHero(Call& call, int64_t box, bool isFirst) {
    const auto one = [&](const auto& all) {
        return all[std::uniform_int_distribution<size_t>(0, std::size(all) - 1)(call.player.luck)];
    };
    if (box == premiumBox) return one(premium);
    if (box == themeBox) return drawFromTheme(call);
    constexpr int64_t lastUseful = 5;   // kind of sprite, out of the plain box only; nobody can break limits yet
    const int64_t grade = isFirst ? 1 : drawGrade(call, box);
    std::vector<int64_t> all;
    for (const TableRow& row : call.tables.all("NPC_soldier"))
        if (row.number("grade") == grade && row.number("gacha") == 1 &&
            row.number("kind") <= (!isFirst && box == plainBox ? lastUseful : 0))
            all.push_back(row.number("npc_id"));
    call.need(!all.empty());
    return one(all);
}

// With tickets as long as there are enough, and some boxes with nothing else.
void payDraws(Call& call, const Value& box, int64_t draws) {
    constexpr const char* tickets[]{"ticket", "ticket2", "gacha_ticket", "ticket3"};
    const int64_t type = numberOf(box[0]);
    const bool many = draws == 10;
    const char* mine = tickets[type - 1];
    const int64_t needed = numberOf(box[many ? 7 : 6]);
    const bool ticketsOnly = type >= themeBox || (type == plainBox && !many);
    if (ticketsOnly || (needed > 0 && call.player[mine] >= needed)) return call.pay(mine, needed);
    const bool inGold = numberOf(box[1]) == 1;
    call.pay(inGold ? "gold" : "cash", numberOf(box[(inGold ? 2 : 4) + many]));
}

// Whoever finds no room comes by post.
Value welcome(Call& call, int64_t npc, int shownOnlyAt) {
    const bool fits = hasBed(call.player);
    Value row = list();
    row.resize(shownOnlyAt + 1);
    row[0] = npc;
    row[1] = fits ? recruit(call.player, npc) : 0;
    row[shownOnlyAt] = fits ? 0 : 1;
    if (!fits)
        sendPost(call, heroReward, std::to_string(npc),
                 call.needRow("NPC_soldier", {{"npc_id", npc}}).text("nickname") + " is at the door",
                 "There was no bed left, so I wait here.");
    return row;
}

struct Step {
    int64_t draws, type;
    const char *value, *name;
};
constexpr Step steps[]{{10, highTicketReward, "1", "Fine ticket"},
                       {20, ticketReward, "3", "Plain ticket"},
                       {30, cashReward, "30", "Gems"},
                       {50, premiumTicketReward, "1", "Gold ticket"}};
constexpr int64_t cycle = 50;

// Draws count for rewards, which come by post, and after the last one they begin anew.
void countDraws(Call& call, int64_t box, int64_t draws) {
    Value& counted = call.player.more["draws"][std::to_string(box)];
    const int64_t before = numberOf(counted), now = before + draws;
    for (const Step& step : steps)
        if (before < step.draws && now >= step.draws)
            sendPost(call, step.type, step.value, "Full house", "So many new faces! This is for you.");
    counted = now % cycle;
}

Value draw(Call& call, int64_t draws, int64_t type, bool isFree, int shownOnlyAt) {
    call.need((draws == 1 || draws == 10) && type >= plainBox && type <= premiumBox);
    if (!isFree) payDraws(call, boxes(call)[static_cast<Json::ArrayIndex>(type - 1)], draws);
    Value drawn = list();
    for (int64_t i = 0; i < draws; ++i) drawn.append(welcome(call, drawHero(call, type, isFree), shownOnlyAt));
    if (type != themeBox) countDraws(call, type, draws);
    return drawn;
}

// The tutorial's first draw is a present: somebody who can have a place in the shop, and for whom the first dungeon is
// made.
Value randomDraw(Call& call) {
    constexpr int shownOnly = 13;
    constexpr int64_t recruited = 21;
    const bool isFree = call.number(3) != 0 && call.player.tutorial < recruited && call.number(1) == 1;
    call.need(call.number(2) != premiumBox);
    return draw(call, call.number(1), call.number(2), isFree, shownOnly);
}

Value premiumOffers(Call&) {
    Value offers = list();
    for (const int64_t npc : premium) offers.append(list(npc, npc % 10 == 6));
    return offers;
}

// All values are texts.
Value events(Call& call) {
    const std::string year = "20" + dateText(call.now).substr(0, 2);
    Value rewards = list(), all = list();
    for (const Step& step : steps)
        rewards.append(list("0", std::to_string(step.draws), std::to_string(step.type), step.value, step.name));
    for (const int box : {plainBox, betterBox, premiumBox})
        all.append(list(std::to_string(box), year + "-01-01", year + "-12-31", std::to_string(cycle),
                        std::to_string(numberOf(call.player.more["draws"][std::to_string(box)])), rewards));
    return all;
}

// One that a baker found, the gift of a level, or a tester's wish.
Value getGear(Call& call) {
    constexpr int64_t topEnchant = 15;
    const int64_t number = call.needRow("gear", {{"index", call.number(1)}}).number("index"), enchant = call.number(3);
    call.need(enchant >= 0 && enchant <= topEnchant && call.believe(Player::gear, 1) > 0);
    obtainGear(call.player, number, enchant);
    return list();
}

// [hero, level, [awakened, enchant, gauge], places of his gear]
Value describeHero(Call& call) {
    const Value& hero = needHero(call, call.number(0));
    return list(hero[heroNpc], hero[heroLevel], list(hero[heroAwakened], hero[heroEnchant], hero[heroGauge]),
                hero[heroGear]);
}

// The cleaning game finds one now and then.
Value findTicket(Call& call) {
    call.need(call.number(1) == 1);
    call.player["ticket"] += call.believe(Player::tickets, 1);
    return list();
}

const Commands heroes{
    {"mercenaryinvenlist", rosterOf},
    {"discharge", {Is::hero}, discharge},
    {"extendinfo", {Is::number}, extendInfo},
    {"extend", {Is::number}, extend},
    {"mercenaryarrange", {Is::number, Is::number}, arrange},
    {"mercenarymetalist", noted},
    {"sol_collect", [](Call& call) { return heroBook(call.player); }},
    {"get_merc_info", describeHero},
    {"equipmentget", {Is::number, Is::flag, Is::number}, getGear},
    {"equipment_list",
     [](Call& call) { return call.player.more["gear"].isArray() ? call.player.more["gear"] : list(); }},
    {"boxlistdata", tellBoxes},
    {"randombuy", {Is::count, Is::number, Is::gift}, randomDraw},
    {"premium_gacha_list", premiumOffers},
    {"premium_gacha", {Is::count}, [](Call& call) { return draw(call, call.number(1), premiumBox, false, 2); }},
    {"themegachalist", {Is::flag}, themes},
    {"sol_gacha", events},
    {"my_solgacha", noted},
    {"soldierticket", {Is::count}, findTicket},
};

}  // namespace

bool hasBed(Player& player) { return static_cast<int64_t>(roster(player).size()) < sizeOf(player, rooms[0]); }
}  // namespace demo
