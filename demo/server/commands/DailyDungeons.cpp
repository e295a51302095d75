// The daily dungeons: stages of a group, which are open on some days, and three times a day.
#include <algorithm>

#include "server/Heroes.h"
#include "server/Reward.h"

namespace demo {
namespace {

constexpr int64_t day = 24 * 3600, visitsADay = 3, passPrice = 20, fightTime = 120;

// {"cleared": {"group_stage": {times, deck}}, "run": {group, stage, start, deck}, "passes": {group: until}, "visits": {...}}
Value& daily(Player& player) { return player.more["daily"]; }

std::string nameOf(int64_t group, int64_t stage) { return std::to_string(group) + "_" + std::to_string(stage); }

Value& visits(Call& call) {
    Value& counted = daily(call.player)["visits"];
    if (counted["day"] != call.now / day) counted = Value(Json::objectValue), counted["day"] = call.now / day;
    return counted;
}

Value visitRow(int64_t group, int64_t stage, int64_t times, const Value& deck) {
    Value row = list(group, stage, times);
    for (Json::ArrayIndex i = 0; i < 4; ++i) row.append(deck[i]);
    row.append(-1);
    return row;
}

// [stages that were cleared, the run, passes], and behind them what an answer adds
Value standing(Call& call) {
    Value cleared = list(), runs = list(), passes = list();
    const Value& all = daily(call.player);
    if (all["cleared"].isObject())
        for (const Value& one : all["cleared"])
            cleared.append(visitRow(numberOf(one["group"]), numberOf(one["stage"]), numberOf(one["times"]), one["deck"]));
    if (const Value& run = all["run"]; run.isObject()) {
        runs.append(visitRow(numberOf(run["group"]), numberOf(run["stage"]), 0, run["deck"]));
        runs[0].append(run["start"]);
        runs[0].append(1);
    }
    if (all["passes"].isObject())
        for (const std::string& group : all["passes"].getMemberNames()) passes.append(list(std::stoi(group), all["passes"][group]));
    return list(cleared, runs, passes);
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
    constexpr int64_t thursday = 4;   // the first day of Unix time; Sunday is 0
    const int64_t today = (call.now / day + thursday) % 7;
    const auto days = row.numbers("openDay");
    if (row.number("kind") != 0) {
        const int64_t date = std::stoll(dateText(call.now).substr(0, 6));
        return row.number("startDay") <= date && date <= row.number("endDay");
    }
    return std::ranges::find(days, today) != days.end() || numberOf(daily(call.player)["passes"][std::to_string(group)]) > call.now;
}

Value go(Call& call) {
    const int64_t group = call.number(1), stage = call.number(2);
    const TableRow& row = call.needRow("event_dungeon", {{"group", group}, {"stage", stage}});
    Value& count = visits(call)[std::to_string(group)];
    call.need(stage > 0 && isOpen(call, row, group) && numberOf(count) < visitsADay);
    call.need(stage == 1 || daily(call.player)["cleared"].isMember(nameOf(group, stage - 1)));
    call.need(!daily(call.player)["run"].isObject());
    Value deck = list();
    for (const Value& key : call.rows(3)) {
        const int64_t hero = numberOf(key, -1);
        if (hero > 0) call.need(numberOf(needHero(call, hero)[heroWorking]) == 0 && std::ranges::find(deck, Value(hero)) == deck.end());
        deck.append(hero);
    }
    call.need(deck.size() == 4 && std::ranges::any_of(deck, [](const Value& hero) { return numberOf(hero) > 0; }));
    call.pay("ap", row.number("ap"));
    count = numberOf(count) + 1;
    Value run(Json::objectValue);
    run["group"] = group, run["stage"] = stage, run["start"] = call.now, run["deck"] = deck;
    daily(call.player)["run"] = run;
    return all(call);
}

// [kind, id, count], as rewards by post are numbered: the box of the stage has gear and things.
Value find(Call& call, int64_t box) {
    constexpr int thing = 9, gear = 11, gearInside = 8;
    const Value found = openBox(call, box);
    if (numberOf(found[0]) != gearInside) return list(thing, found[1], 1);
    Value& pieces = call.player.more["gear"];
    if (!pieces.isArray()) pieces = list();
    pieces.append(list(nextKey(pieces), found[1], 0, 0));
    return list(gear, found[1], 1);
}

// With the flag the run is settled without a fight to its end; whoever hurries pays for it.
Value complete(Call& call) {
    const int64_t group = call.number(1), stage = call.number(2), hurry = call.number(5);
    const Value run = daily(call.player)["run"];
    if (!run.isObject() || run["group"] != group || run["stage"] != stage) return all(call);   // settled before
    const TableRow& row = call.needRow("event_dungeon", {{"group", group}, {"stage", stage}});
    call.need(hurry >= 0 && (call.number(4) == 0 || hurry > 0 || !call.number(3) || numberOf(run["start"]) + fightTime <= call.now));
    call.pay("cash", hurry);
    const bool won = call.number(3) != 0;
    daily(call.player)["run"] = Value();
    Value heroes = list(), rewards = list();
    for (const Value& key : run["deck"])
        if (Value* hero = findHero(call.player, numberOf(key, -1))) {
            teach(call, *hero, row.number(won ? "rewardExpSuccess" : "rewardExpFail") / 4);
            heroes.append(list(key, (*hero)[heroLevel], (*hero)[heroExp]));
        }
    if (won) {
        call.player["gold"] += row.number("rewardGold");
        for (const int64_t box : row.numbers("rewardBox")) rewards.append(find(call, box));
        Value& cleared = daily(call.player)["cleared"][nameOf(group, stage)];
        cleared["group"] = group, cleared["stage"] = stage, cleared["deck"] = run["deck"];
        cleared["times"] = numberOf(cleared["times"]) + 1;
    }
    Value data = standing(call);
    for (const Value& more : {heroes, rewards, counts(call)}) data.append(more);
    return data;
}

Value buyPass(Call& call) {
    const std::string group = std::to_string(call.number(1));
    call.needRow("event_dungeon", {{"group", call.number(1)}, {"stage", 0}, {"kind", 0}});
    call.pay("cash", passPrice);
    Value& until = daily(call.player)["passes"][group];
    until = std::max(numberOf(until), call.now) + day;
    return list(list(call.number(1), until));
}

// The rate is a fraction.
Value favourites(Call&) {
    Value rows = list();
    for (int i = 0; i < 8; ++i) rows.append(list(1 + (7 * i) % 20, 0, 62.5 - 6.25 * i));
    return rows;
}

const Commands dungeons{
    {"event_dungeon_list", all},
    {"event_dungeon_go", go},
    {"event_dungeon_compete", complete},
    {"event_dungeon_open_group", [](Call& call) { return standing(call); }},
    {"event_dungeon_winlog", favourites},
    {"daily_pass_buy", buyPass},
};

}  // namespace
}  // namespace demo
