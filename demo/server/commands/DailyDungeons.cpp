// The daily dungeons: stages of a group, which are open on some days. A contest can be visited so many times a day.
#include <algorithm>
#include <utility>
#include <vector>

#include "server/Heroes.h"
#include "server/Reward.h"
#include "server/Town.h"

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
                teachByFight(call, *hero, row.number(won ? "rewardExpSuccess" : "rewardExpFail") / 4);
                heroes.append(list(key, (*hero)[heroLevel], (*hero)[heroExp]));
            }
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

// How many of a hundred decks that won there had whom, as a fraction: four heroes in each. Whoever is stronger there
// leads.
Value favourites(Call& call) {
    constexpr size_t named = 8;
    const int64_t group = call.number(1), stage = call.number(2);
    std::vector<int64_t> heroes;
    const auto add = [&](int64_t hero) {
        if (hero > 0 && heroes.size() < named && std::ranges::find(heroes, hero) == heroes.end())
            heroes.push_back(hero);
    };
    for (const int64_t row : call.needRow("event_dungeon", {{"group", group}, {"stage", stage}}).numbers("buff_Npc"))
        add(row / 10);
    for (int64_t i = 0; heroes.size() < named; ++i) add(1 + (7 * i + 3 * group + 5 * stage) % 20);
    Value rows = list();
    for (double share = 95.5; const int64_t hero : heroes) rows.append(list(hero, 0, std::exchange(share, share - 13)));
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
}  // namespace demo
