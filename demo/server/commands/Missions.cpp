// Daily and weekly missions, and achievements.
#include <algorithm>
#include <vector>

#include "server/Achievements.h"
#include "server/Ending.h"
#include "server/Reward.h"

namespace demo {
namespace {

// One line of the table below. The period is 0 for a day and 1 for a week, and it also serves as
// an index into allDone and into the lists of allMissions. Ids must differ across both periods,
// because updateMission searches by id alone.
struct Mission {
    int id, period, kind, target, goal, cashToFinish;
    RewardType reward;
    int amount;   // of cash, or of gold and experience what so many minutes of play bring
};

// The kinds are those that the game counts: see what its quest book reports.
constexpr Mission missions[] = {
    {1, 0, 2, 0, 3, 5, goldReward, 2},          // bake three times
    {2, 0, 15, 33, 5, 5, goldReward, 2},        // collect from five bread stands
    {3, 0, 90, 0, 5, 5, experienceReward, 2},    // fill five stands
    {4, 0, 16, 1, 5, 3, goldReward, 1},         // sweep up: there is one kind of litter
    {9, 0, 75, 0, 5, 3, goldReward, 1},         // pick five things on the farm: the game reports each by itself
    {10, 0, 46, 0, 2, 5, experienceReward, 2},  // send heroes out twice
    {5, 1, 2, 0, 20, 20, goldReward, 20},
    {6, 1, 15, 33, 40, 20, goldReward, 20},
    {7, 1, 52, 1, 5, 20, experienceReward, 20},     // order flour five times, as much as he likes
    {8, 1, 61, 0, 5, 20, goldReward, 20},           // guests' orders
    {11, 1, 91, 0, 5, 20, goldReward, 20},          // win in the arena
};
// The prize for finishing a whole period, found by its number: 3 cash for the day, 15 for the
// week. Their id 0 is the key under which the taken mark is kept.
constexpr Mission allDone[] = {{0, 0, 0, 0, 0, 0, cashReward, 3}, {0, 1, 0, 0, 0, 0, cashReward, 15}};

// Who has reached the last level has no use for experience.
RewardType rewardOf(Call& call, const Mission& mission) {
    // The last level is known by the table having no row for the next one.
    const bool isLastLevel = call.tables.find("level_xp", {{"level", call.player["level"] + 1}}).empty();
    return mission.reward == experienceReward && isLastLevel ? goldReward : mission.reward;
}

// Gold is easily earned in a grown shop; there a week's task doesn't bring ever more of it.
int64_t amountOf(Call& call, const Mission& mission) {
    constexpr int64_t mostForWeek = 20;
    const int64_t minute = call.player["level"] + 1,
                  goldMinute = mission.period ? std::min(minute, mostForWeek) : minute;
    const RewardType reward = rewardOf(call, mission);
    // A daily mission of amount 2 at level 9 brings 2 * 60 * 10 = 1200 gold or 2 * 10 * 10 = 200
    // experience. A weekly one of 20 gold at level 29 counts 20 instead of 30, so 20 * 60 * 20 =
    // 24000. Cash would be the plain amount.
    return mission.amount * (reward == goldReward ? 60 * goldMinute : reward == experienceReward ? 10 * minute : 1);
}

// Weeks begin on Mondays.
int64_t currentPeriod(int period, int64_t now) { return period ? weekOf(now) : now / kDay; }
// The first moment of the next period. Exactly on a boundary a full period is still left, not
// zero.
int64_t periodEnd(int period, int64_t now) {
    return period ? startOfWeek(weekOf(now) + 1) : (now / kDay + 1) * kDay;
}

// One object for each period, keyed by mission id. Beside the ids it holds the entry "period",
// written by endPeriods.
Value& countsOf(Call& call, int period) { return call.player.more["missions"][std::to_string(period)]; }

// Creates [0, 0] on first use and returns a reference, so callers change the stored numbers
// directly.
Value& count(Call& call, int period, int id) {
    Value& count = countsOf(call, period)[std::to_string(id)];   // [progress, reward taken]
    if (count.isNull()) count = list(0, 0);
    return count;
}

// The game's view of one mission. Progress is shown no higher than the goal, and the reward is
// worked out from the present level, so it can grow until it is taken.
Value row(Call& call, const Mission& mission) {
    const Value& done = count(call, mission.period, mission.id);
    return list(mission.id, std::to_string(mission.kind) + "_" + std::to_string(mission.target), mission.target,
                mission.goal, std::min<int64_t>(mission.goal, numberOf(done[0])), mission.cashToFinish,
                list(list(rewardOf(call, mission), 0, 0, 0, 0), list(amountOf(call, mission), 0, 0, 0, 0)), done[1]);
}

Value allMissions(Call& call) {
    // The lists are day, week, and the two prizes for everything done; a mission's period picks
    // its list.
    Value periods = list(list(), list(), list());
    for (const Mission& mission : missions) periods[mission.period].append(row(call, mission));
    for (const Mission& all : allDone) {
        // The rest is split into days, hours and minutes: 100000 seconds become 1 day, 3 hours and
        // 46 minutes.
        const int64_t left = periodEnd(all.period, call.now) - call.now;
        periods[2].append(list(all.reward, all.amount, 0, 0, left / kDay, left % kDay / 3600, left % 3600 / 60,
                               count(call, all.period, all.id)[1]));
    }
    return periods;
}

Value payAllDone(Call& call, int period) {
    // The period arrives as a plain number from the game and indexes allDone below, so it has to
    // be 0 or 1.
    call.need(period == 0 || period == 1);
    Value& taken = count(call, period, 0)[1];
    // Reaching the goals isn't enough here: the reward of each mission in the period must have
    // been taken as well.
    for (const Mission& mission : missions)
        call.need(mission.period != period || count(call, period, mission.id)[1] == 1);
    // A repeated request gets the same answer but no second payment.
    if (taken == 0) pay(call.player, allDone[period].reward, std::to_string(allDone[period].amount));
    taken = 1;
    return list(0, 0, 0, 0, 0, 0, 0, 0, 0, std::to_string((period + 1) * 10));
}

Value updateMission(Call& call) {
    enum { counted, finishForCash, takeReward, takeAllDone };
    const int64_t action = call.number(1), id = call.number(2);
    // For this action the second argument is a period and not a mission id, so it must branch off
    // before the search.
    if (action == takeAllDone) return payAllDone(call, static_cast<int>(id));
    const auto mission = std::ranges::find(missions, id, &Mission::id);
    call.need(mission != std::end(missions));
    Value& done = count(call, mission->period, mission->id);
    // Each report adds one, and progress stops at the goal.
    if (action == counted) done[0] = std::min<int64_t>(mission->goal, numberOf(done[0]) + 1);
    // Nothing is charged when the goal has been reached already.
    if (action == finishForCash && done[0] < mission->goal) {
        call.pay("cash", mission->cashToFinish);
        done[0] = mission->goal;
    }
    // Once taken, the reward is passed over quietly and the row is answered as it stands.
    if (action == takeReward && done[1] == 0) {
        call.need(done[0] >= mission->goal);
        pay(call.player, rewardOf(call, *mission), std::to_string(amountOf(call, *mission)));
        done[1] = 1;
    }
    return row(call, *mission);
}

// --- The day's points: each daily mission brings some, and five boxes wait for them. Four missions open all.
constexpr int pointsEach = 25, pointsOfBox = 20;
// Entry 100 holds [points, boxes opened]. Entry 200 plus a mission's id uses just its second
// number, as the mark that its points were taken: mission 9 has "209". Mission ids must stay clear
// of both ranges.
constexpr int boxesId = 100, pointsId = 200;      // of their counts, beside those of the missions

// Box n opens at n * 20 points, so the five lie at 20, 40, 60, 80 and 100. Their order is the
// order of opening.
const Prizes boxes[] = {{{goldReward, "300"}},
                        {{experienceReward, "60"}},
                        {{itemReward, "[1,1,20]"}},
                        {{goldReward, "600"}, {experienceReward, "120"}},
                        {{cashReward, "3"}, {ticketReward, "1"}}};

Value dailyPoints(Call& call) {
    const Value& opened = count(call, 0, boxesId);
    Value tasks = list(), steps = list();
    for (const Mission& mission : missions)
        if (mission.period == 0)
            tasks.append(list(mission.id, std::to_string(mission.kind) + "_" + std::to_string(mission.target),
                              mission.goal, count(call, 0, mission.id)[0], pointsEach,
                              count(call, 0, pointsId + mission.id)[1], "", ""));
    // Types and values are joined in step, so the game can match them by position: the fourth box
    // sends its two values as "600^120".
    for (int step = 1; const auto& box : boxes) {
        std::string types, values;                // "1^9" and "300^[[1,1,20]]"
        for (const Prize& prize : box) {
            const std::string between = types.empty() ? "" : "^";
            types += between + std::to_string(prize.type);
            values += between + (prize.type == itemReward ? "[" + prize.value + "]" : prize.value);
        }
        steps.append(list(step, step * pointsOfBox, types, values));
        ++step;
    }
    return list(list(opened[0], opened[1]), tasks, steps);
}

Value takeDailyPoints(Call& call) {
    enum { takePoints = 2, openBox = 3 };
    const int64_t action = call.number(1), id = call.number(2);
    call.need(action == takePoints || action == openBox);
    if (action == takePoints) {
        const auto mission = std::ranges::find(missions, id, &Mission::id);
        call.need(mission != std::end(missions) && mission->period == 0 &&
                  count(call, 0, mission->id)[0] >= mission->goal);
        Value& taken = count(call, 0, pointsId + mission->id)[1];
        // Unlike updateMission, a second try is refused here.
        call.need(taken == 0);
        taken = 1;
        Value& points = count(call, 0, boxesId)[0];
        points = numberOf(points) + pointsEach;
    } else {
        Value& opened = count(call, 0, boxesId);
        // Boxes open strictly in turn, and points aren't spent by it: 50 points allow box 1 and
        // then 2, while box 3 needs 60. The upper bound also protects the index below.
        call.need(id == numberOf(opened[1]) + 1 && id <= static_cast<int64_t>(std::size(boxes)) &&
                  numberOf(opened[0]) >= id * pointsOfBox);
        opened[1] = id;
        for (const Prize& prize : boxes[id - 1]) pay(call.player, prize.type, prize.value);
    }
    return dailyPoints(call);
}

// --- A period ends, and the next one begins with nothing done

void addBoxes(Call& call, Prizes& prizes) {
    const Value& opened = count(call, 0, boxesId);
    // Points that were earned but not taken count too. With 25 taken, two more missions done and
    // one box opened, the sum is 75: boxes 2 and 3 are added, and box 4, at 80, is not.
    int64_t points = numberOf(opened[0]);
    for (const Mission& mission : missions)
        if (mission.period == 0 && count(call, 0, mission.id)[0] >= mission.goal &&
            count(call, 0, pointsId + mission.id)[1] == 0)
            points += pointsEach;
    // The number of boxes opened is also the index of the first unopened one.
    for (auto step = static_cast<size_t>(numberOf(opened[1])); step < std::size(boxes); ++step)
        if (points >= static_cast<int64_t>(step + 1) * pointsOfBox)
            prizes.insert(prizes.end(), boxes[step].begin(), boxes[step].end());
}

// Gathers what was earned and not fetched. For the prize of the whole period the goals suffice
// here, even if single rewards were left, since those are sent along too.
Prizes untaken(Call& call, int period) {
    Prizes prizes;
    bool isAllDone = true;
    for (const Mission& mission : missions) {
        if (mission.period != period) continue;
        const Value done = count(call, period, mission.id);
        const bool isDone = done[0] >= mission.goal;
        isAllDone = isAllDone && isDone;
        if (isDone && done[1] == 0)
            prizes.push_back({rewardOf(call, mission), std::to_string(amountOf(call, mission))});
    }
    if (isAllDone && count(call, period, 0)[1] == 0)
        prizes.push_back({allDone[period].reward, std::to_string(allDone[period].amount)});
    if (period == 0) addBoxes(call, prizes);
    return prizes;
}

void endPeriods(Call& call) {
    for (const int period : {0, 1}) {
        Value& counts = countsOf(call, period);
        const int64_t current = currentPeriod(period, call.now);
        if (counts.isObject() && numberOf(counts["period"]) == current) continue;
        // A player without earlier counts has nothing to be sent. The prizes must be worked out
        // before the counts are replaced below, as that wipes both progress and marks.
        if (counts.isObject())
            sendUntaken(call, period ? "Tasks of the week" : "Tasks of the day", untaken(call, period));
        counts = Value(Json::objectValue);
        counts["period"] = current;
    }
}

const Ending periods{endPeriods};

// Positions in one stored achievement; the index comes first, as findRow looks rows up by it.
enum Achieved { achievedIndex, achievedProgress, achievedReward };

// [index, progress, reward taken] of all that there are.
Value& achievements(Call& call) {
    Value& known = call.player.more["achievements"];
    if (known.isNull()) known = list();
    // Adds a row for each achievement in the table that the player lacks, so new table entries
    // appear for old players. Fame isn't counted step by step but copied from the player each
    // time.
    for (const TableRow& row : call.tables.all("Achievement")) {
        Value* one = findRow(known, row.number("index"));
        if (!one) one = &known.append(list(row.number("index"), 0, 0));
        if (row.number("achieve_kind") == achievedFame) (*one)[achievedProgress] = call.player["fame"];
    }
    return known;
}

Value rewardAchievement(Call& call) {
    const int64_t index = call.number(1);
    const TableRow& row = call.needRow("Achievement", {{"index", index}});
    // Going through achievements first makes sure that the row exists and that fame is up to date
    // before it is compared.
    Value& done = call.need(findRow(achievements(call), index));
    call.need(numberOf(done[achievedProgress]) >= row.number("achieve_value"));
    // Pays the three numbered pairs of type and value once; a repeated request just gets the empty
    // answer.
    if (done[achievedReward] == 0)
        for (const char* n : {"1", "2", "3"})
            pay(call.player, row.number(std::string("reward_type") + n),
                std::to_string(row.number(std::string("reward_value") + n)));
    done[achievedReward] = 1;
    return list();
}

const Commands mission{
    {"dwminfo", allMissions},
    {"dwmupdate", {Is::number, Is::number}, updateMission},
    {"achievement_log", [](Call& call) { return achievements(call); }},
    {"achievement_reward", {Is::number}, rewardAchievement},
    {"dailyquest_list", dailyPoints},
    {"dailyquest_update", {Is::number, Is::number}, takeDailyPoints},
};

}  // namespace

// Adds one to each unfinished achievement of this kind. A wanted target of 0 fits whatever target
// is given; otherwise the two must be equal.
void countAchievement(Call& call, AchievementKind kind, int64_t target) {
    bool isNews = false;
    Value& known = achievements(call);
    for (const TableRow& row : call.tables.all("Achievement")) {
        // The pointer can be followed without a check because achievements has just made a row for
        // each table entry.
        Value& progress = (*findRow(known, row.number("index")))[achievedProgress];
        const int64_t wanted = row.number("achieve_target");
        if (row.number("achieve_kind") != kind || (wanted != 0 && wanted != target)) continue;
        if (numberOf(progress) >= row.number("achieve_value")) continue;
        progress = numberOf(progress) + 1;
        isNews = true;
    }
    // The whole list rides along in the answer to the command being handled, and just when
    // something moved.
    if (isNews) call.answer["sdata"]["achievement_log"] = known;
}

}  // namespace demo
