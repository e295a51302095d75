// The daily dungeons: stages of a group, which are open on some days. A contest can be visited so many times a day.
#include <algorithm>
#include <functional>
#include <random>
#include <ranges>
#include <vector>

#include "server/Heroes.h"
#include "server/Reward.h"
#include "server/Town.h"
#include "server/Wire.h"

namespace demo {
namespace {

constexpr int64_t passPrice = 200, passDays = 3, fightTime = 120;

// {"cleared": {"group_stage": {times, deck}}, "run": {group, stage, start, deck, fought}, "passes": {group: until},
// "visits": {...}, "deck": the last one}
Value& daily(Player& player) { return player.more["daily"]; }

std::string nameOf(int64_t group, int64_t stage) { return std::to_string(group) + "_" + std::to_string(stage); }

Value& visits(Call& call) {
    Value& counted = daily(call.player)["visits"];
    if (counted["day"] != call.now / kDay) counted = Value(Json::objectValue), counted["day"] = call.now / kDay;
    return counted;
}

Value visitRow(int64_t group, int64_t stage, int64_t times, const Value& deck) {
    Value row = list(group, stage, times);
    for (Json::ArrayIndex i = 0; i < 4; ++i) row.append(deck[i]);
    row.append(-1);
    return row;
}

// Heroes who have fought come home when their time is over, whether the game tells of it or not.
void comeHome(Call& call) {
    Value& run = daily(call.player)["run"];
    if (run.isObject() && numberOf(run["fought"]) != 0 && numberOf(run["start"]) + fightTime <= call.now) run = Value();
}

bool isCleared(Call& call, int64_t group, int64_t stage) {
    return daily(call.player)["cleared"].isMember(nameOf(group, stage));
}

// [stages that he can visit, the run, passes], and behind them what an answer adds
Value standing(Call& call) {
    Value stages = list(), runs = list(), passes = list();
    const Value& all = daily(call.player);
    for (const TableRow& row : call.tables.all("event_dungeon")) {
        const int64_t group = row.number("group"), stage = row.number("stage");
        if (isCleared(call, group, stage)) {
            const Value& one = all["cleared"][nameOf(group, stage)];
            stages.append(visitRow(group, stage, numberOf(one["times"]), one["deck"]));
        } else if (stage == 0 || isCleared(call, group, stage - 1)) {
            stages.append(visitRow(group, stage, 0, all["deck"].isArray() ? all["deck"] : list(-1, -1, -1, -1)));
        }
    }
    if (const Value& run = all["run"]; run.isObject()) {
        runs.append(visitRow(numberOf(run["group"]), numberOf(run["stage"]), 0, run["deck"]));
        runs[0].append(run["start"]);
        runs[0].append(numberOf(run["fought"]));
    }
    if (all["passes"].isObject())
        for (const std::string& group : all["passes"].getMemberNames())
            passes.append(list(std::stoi(group), all["passes"][group]));
    for (const TableRow& row : call.tables.all("event_dungeon"))
        if (row.number("stage") == 0 && row.number("kind") != 0 && isPlayed(row, call.now))
            passes.append(list(row.number("group"), contestEnds(call.now)));
    return list(stages, runs, passes);
}

Value counts(Call& call) {
    Value rows = list();
    for (int group = 1; group <= 6; ++group) rows.append(list(group, numberOf(visits(call)[std::to_string(group)])));
    return rows;
}

Value all(Call& call) {
    Value data = standing(call);
    data.append(counts(call));
    return data;
}

bool isOpen(Call& call, const TableRow& row, int64_t group) {
    return isPlayed(row, call.now) ||
           (row.number("kind") == 0 && numberOf(daily(call.player)["passes"][std::to_string(group)]) > call.now);
}

// Some contests shut out heroes of a taste, a kind or a grade: "[1,5],[2,3]".
bool mayGo(const TableRow& place, const TableRow& hero) {
    constexpr const char* columns[] = {"", "properties", "job", "grade", "grade"};
    const auto shutOut = parseJson("[" + place.text("blockCondition") + "]").value_or(list());
    return std::ranges::none_of(shutOut, [&](const Value& one) {
        return one.isArray() && hero.number(columns[numberOf(one[0])]) == numberOf(one[1]);
    });
}

// What a hero's taste makes of his strength there, as the game reckons it: against one after another of the others.
double strengthAt(Call& call, const TableRow& place, const TableRow& hero) {
    const TableRow& rules = call.tables.all("gameData").front();
    const auto atHome = place.numbers("buff_Npc"),
               tastes = call.needRow("Synastry", {{"MecenaryElement", hero.number("properties")}}).numbers("Value");
    const bool isAtHome = std::ranges::find(atHome, hero.number("npc_id")) != atHome.end();
    const double more = std::stod(rules.text("Daily_amplificationRate")) +
                        (isAtHome ? std::stod(rules.text("Buff_Soldier_Rate")) : 0);
    double strength = 0;
    for (const int64_t other : place.numbers("monster")) {
        const int64_t taste = place.number("kind") == 0
                                  ? call.needRow("Monster", {{"ID", other}}).number("Element")
                                  : call.needRow("NPC_soldier", {{"npc_id", other}}).number("properties");
        const int64_t gain = tastes.at(static_cast<size_t>(taste - 1));
        strength += 1 + gain / 100. + (gain > 0 ? more : gain < 0 ? -more : 0);
    }
    return strength;
}

void payForVisit(Call& call, const TableRow& row, int64_t visits) {
    const TableRow& rules = call.tables.all("gameData").front();
    const int64_t bought = visits - rules.number("Event_Dungeon_Ticket");
    if (row.number("kind") == 0 || bought < 0) return;
    call.need(bought < rules.number("Event_Dungeon_Buy"));
    call.pay("cash", rules.numbers("Event_Dungeon_Cash").at(static_cast<size_t>(bought)));
}

Value go(Call& call) {
    const int64_t group = call.number(1), stage = call.number(2);
    const TableRow& row = call.needRow("event_dungeon", {{"group", group}, {"stage", stage}});
    Value& count = visits(call)[std::to_string(group)];
    call.need(isOpen(call, row, group) && (stage == 0 || isCleared(call, group, stage - 1)));
    comeHome(call);
    call.need(!daily(call.player)["run"].isObject());
    Value deck = list();
    for (const Value& key : call.rows(3)) {
        const int64_t hero = numberOf(key, -1);
        if (hero > 0)
            call.need(numberOf(needHero(call, hero)[heroWorking]) == 0 && !isLent(call, hero) &&
                      mayGo(row, rowOf(call, needHero(call, hero))) &&
                      std::ranges::find(deck, Value(hero)) == deck.end());
        deck.append(hero);
    }
    call.need(deck.size() == 4 && std::ranges::any_of(deck, [](const Value& hero) { return numberOf(hero) > 0; }));
    call.pay("ap", row.number("ap"));
    payForVisit(call, row, numberOf(count));
    count = numberOf(count) + 1;
    Value run(Json::objectValue);
    run["group"] = group, run["stage"] = stage, run["start"] = call.now, run["deck"] = deck;
    daily(call.player)["run"] = run;
    daily(call.player)["deck"] = deck;
    return all(call);
}

// [kind, id, count], as rewards by post are numbered: the box of the stage has gear and things.
Value find(Call& call, int64_t box) {
    constexpr int thing = 9, gear = 11, gearInside = 8;
    const Value found = openBox(call, box);
    return list(numberOf(found[0]) == gearInside ? gear : thing, found[1], found[2]);
}

// What an answer about the end of a run tells.
Value settled(Call& call, const Value& heroes, const Value& rewards) {
    Value data = standing(call);
    for (const Value& more : {heroes, rewards, counts(call)}) data.append(more);
    return data;
}

// After the fight heroes stay away until their time is over, or until somebody pays for it. A run that nobody has
// watched is fought and settled at once.
Value complete(Call& call) {
    const int64_t group = call.number(1), stage = call.number(2), hurry = call.number(5);
    const bool won = call.number(3) != 0, settles = call.number(4) != 0;
    const Value run = daily(call.player)["run"];
    if (!run.isObject() || run["group"] != group || run["stage"] != stage)
        return settled(call, list(), list());  // it was before
    const bool isOver = numberOf(run["start"]) + fightTime <= call.now, isFought = numberOf(run["fought"]) != 0;
    call.need(hurry >= 0 && (!settles || hurry > 0 || !won || isOver));
    call.pay("cash", hurry);
    if (settles) daily(call.player)["run"] = Value();
    else daily(call.player)["run"]["fought"] = 1;
    Value heroes = list(), rewards = list();
    if (!isFought) {
        const TableRow& row = call.needRow("event_dungeon", {{"group", group}, {"stage", stage}});
        for (const Value& key : run["deck"])
            if (Value* hero = findHero(call.player, numberOf(key, -1))) {
                teachByPractice(call, *hero, row.number(won ? "rewardExpSuccess" : "rewardExpFail") / 4);
                heroes.append(list(key, (*hero)[heroLevel], (*hero)[heroExp]));
            }
        if (!won && !isOpen(call, row, group)) call.player["ap"] += row.number("ap");  // it closed under their feet
        constexpr int64_t consolation = 5;   // the part of the gold that the losers get
        call.player["gold"] += row.number("rewardGold") / (won ? 1 : consolation);
        if (won) {
            for (const int64_t box : row.numbers("rewardBox")) rewards.append(find(call, box));
            Value& cleared = daily(call.player)["cleared"][nameOf(group, stage)];
            cleared["deck"] = run["deck"];
            cleared["times"] = numberOf(cleared["times"]) + 1;
        }
    }
    return settled(call, heroes, rewards);
}

Value buyPass(Call& call) {
    const std::string group = std::to_string(call.number(1));
    call.needRow("event_dungeon", {{"group", call.number(1)}, {"stage", 0}, {"kind", 0}});
    call.pay("cash", passPrice);
    Value& until = daily(call.player)["passes"][group];
    until = std::max(numberOf(until), call.now) + passDays * kDay;
    return list(list(call.number(1), until));
}

// In how many percent of the decks that won there somebody was. Everybody sends the four who are strongest there, and
// nobody has taught all his heroes alike. Those who begin at a high grade come late.
Value favourites(Call& call) {
    constexpr int decks = 1000, most = 15, lateStages = 2;
    const int64_t group = call.number(1), stage = call.number(2);
    const TableRow& place = call.needRow("event_dungeon", {{"group", group}, {"stage", stage}});
    struct Hero {
        int64_t number;
        double strength, taught = 0;
        int decks = 0;
    };
    std::vector<Hero> heroes;
    for (const TableRow& row : call.tables.all("NPC_soldier"))
        if (row.number("kind") == 0 && row.number("grade") == row.number("gradeMIN") &&
            row.number("grade") <= stage + lateStages && mayGo(place, row))
            heroes.push_back({row.number("NO"), strengthAt(call, place, row)});
    std::mt19937 luck(static_cast<unsigned>(10 * group + stage));
    for (int i = 0; i < decks; ++i) {
        for (Hero& hero : heroes) hero.taught = hero.strength * (100 + luck() % 100);
        std::ranges::partial_sort(heroes, heroes.begin() + 4, std::greater(), &Hero::taught);
        for (int sent = 0; sent < 4; ++sent) ++heroes[sent].decks;
    }
    std::ranges::sort(heroes, std::greater(), &Hero::decks);
    Value rows = list();
    for (const Hero& hero : heroes | std::views::take(most))
        rows.append(list(hero.number, 0, 100. * hero.decks / decks));
    return rows;
}

const Commands dungeons{
    {"event_dungeon_list", all},
    {"event_dungeon_go", {Is::number, Is::number, Is::rows}, go},
    {"event_dungeon_compete", {Is::number, Is::number, Is::flag, Is::flag, Is::amount}, complete},
    {"event_dungeon_open_group", [](Call& call) { return standing(call); }},
    {"event_dungeon_winlog", {Is::number, Is::number}, favourites},
    {"daily_pass_buy", {Is::number}, buyPass},
};

}  // namespace

bool isInDailyDungeon(Call& call, int64_t key) {
    comeHome(call);
    const Value& run = daily(call.player)["run"];
    return std::ranges::any_of(run["deck"], [=](const Value& one) { return numberOf(one) == key; });
}

}  // namespace demo
