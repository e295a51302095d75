/*
 * Answers level and price questions from fixed tables, with no state of its own. Limits that rise
 * at certain levels go through reached, which looks for the last step not above the level; lists
 * by position go through entry, which clamps the index. Several tables mirror one another: each
 * limit has a list of the levels at which it rises, and getLevelUpPopupState repeats those levels
 * as bits. A change to one of them has to be carried into the others.
 */
#include "state/player/PlayerTables.h"

#include <algorithm>
#include <initializer_list>
#include <iterator>

namespace {

struct Step {
    int from, value;
};

// The value of the last step that begins at or before the level; levels past the table read like its last one.
int reached(std::initializer_list<Step> steps, int level) {
    // Starting from the first step means that a level below the table gets that step's value. The
    // loop keeps the last match, so the steps must be in ascending order: for machines, level 9
    // passes 1, 2, 5 and 8 and gives 4.
    int value = steps.begin()->value;
    for (const Step& step : steps)
        if (step.from <= level) value = step.value;
    return value;
}

template <size_t N>
int entry(const int (&table)[N], int index) {
    // Clamping keeps the read inside the array for whatever index the caller brings.
    return table[std::clamp(index, 0, static_cast<int>(N) - 1)];
}

constexpr int kLastLevel = 60;  // of these tables

}  // namespace

int PlayerTables::getExchangeRate(int level) { return reached({{0, 0}, {1, 2819}}, level); }

int PlayerTables::getMachineLimit(int level) {
    return reached({{0, 0}, {1, 1}, {2, 2}, {5, 3}, {8, 4}, {15, 5}, {30, 6}, {50, 7}}, level);
}
// The inverse of getMachineLimit, counted from 0: a limit of 2 gives level 5, where the limit
// becomes 3. At the highest limit it stays at 50.
int PlayerTables::getLevelMachine(int limit) {
    static constexpr int levels[] = {1, 2, 5, 8, 15, 30, 50};
    return entry(levels, limit);
}
int PlayerTables::getLevelMannequin(int index) {
    static constexpr int levels[] = {1, 3, 7, 13, 25, 37, 48};
    return entry(levels, index);
}

int PlayerTables::getClerkLimit(int level) {
    return reached({{0, 0}, {1, 2}, {2, 3}, {5, 4}, {8, 5}, {10, 6}, {15, 7}, {30, 8}, {42, 9}, {50, 10}}, level);
}
// Unlike the machine list, this one is indexed by the limit to be reached: 3 gives level 2, where
// getClerkLimit first answers 3. Level 1 stands twice because it brings two clerks at once.
int PlayerTables::getLevelClerk(int index) {
    static constexpr int levels[] = {0, 1, 1, 2, 5, 8, 10, 15, 30, 42, 50};
    return entry(levels, index);
}

int PlayerTables::getDressRoomLimit(int level) {
    return reached({{0, 0}, {1, 1}, {3, 2}, {9, 3}, {24, 4}, {39, 5}}, level);
}
int PlayerTables::getLevelDressRoom(int limit) {
    static constexpr int levels[] = {1, 3, 9, 24, 39};
    return entry(levels, limit);
}

int PlayerTables::getHangerLimit(int level) {
    return reached({{0, 0}, {1, 1}, {2, 2}, {5, 3}, {10, 4}, {15, 5}, {30, 6}, {50, 7}}, level);
}
int PlayerTables::getLevelHanger(int limit) {
    static constexpr int levels[] = {1, 2, 5, 10, 15, 30, 50};
    return entry(levels, limit);
}

int PlayerTables::getAmountLimitBase(int level) { return reached({{0, 0}, {1, 100}}, level); }

// The wait is not monotonic: ten minutes at level 1, two at level 2, then one more per level up to
// five, and ten again from level 6.
int PlayerTables::getAddAPWaitTime(int level) {
    return reached({{0, 9999999}, {1, 600000}, {2, 120000}, {3, 180000}, {4, 240000}, {5, 300000}, {6, 600000}}, level);
}

int PlayerTables::getPopularityMax(int level) { return level < 1 ? 0 : std::min(level, kLastLevel) + 5; }

int PlayerTables::getCreateClientTimeBase(int level) {
    static constexpr int times[] = {
        0,     13357, 12826, 12384, 12009, 11539, 11150, 10925, 10628, 10370, 10142, 9877, 9700, 9490, 9303, 9135,
        8948,  8812,  8659,  8493,  8368,  8232,  8108,  7994,  7873,  7762,  7646,  7540, 7443, 7342, 7250, 7155,
        7067,  6978,  6889,  6806,  6724,  6648,  6571,  6495,  6421,  6347,  6279,  6208, 6142, 6074, 6009, 5945,
        5883,  5823,  5763,  5704,  5646,  5588,  5533,  5478,  5424,  5371,  5319,  5268, 5217};
    // One entry for each level from 0 to 60, so that the level is the index; a dropped or added
    // number stops the build.
    static_assert(std::size(times) == kLastLevel + 1);
    return entry(times, level);
}

int PlayerTables::getFitemPrice(int index) {
    static constexpr int prices[] = {99999, 6,   9,   15,  0,   0,   10,  20,  40,  80,  150, 280, 60,  99,  34,  60,
                                     99,    999, 999, 999, 999, 999, 999, 999, 999, 999, 999, 999, 999, 999, 999, 999,
                                     999,   999, 999, 999, 999, 999, 999, 999, 999, 2,   8,   15,  50,  70,  100};
    static_assert(std::size(prices) == 47);
    return entry(prices, index);
}

// Bit 8 marks a rise of the clerk limit, 16 a mannequin level, 32 the dress rooms, 64 the machines
// and 128 the hangers; 2 goes with any of them. Level 3 brings a mannequin and a dress room: 16 +
// 32 + 2 = 50. A level from 2 up that unlocks nothing answers 1.
int PlayerTables::getLevelUpPopupState(int level) {
    switch (std::min(level, kLastLevel)) {
        case 2: case 5: case 15: case 30: case 50: return 202;
        case 3: return 50;
        case 7: case 13: case 25: case 37: case 48: return 18;
        case 8: return 74;
        case 9: case 24: case 39: return 34;
        case 10: return 138;
        case 42: return 10;
        default: return level <= 1 ? 0 : 1;
    }
}

int PlayerTables::shopCityLevel(int index) {
    static constexpr int levels[] = {16, 31, 46};
    return entry(levels, index);
}

int PlayerTables::getTotalAPLimitWithLevel(int level) {
    return reached({{0, 0},      {1, 400},   {2, 700},   {5, 1150},  {8, 1500},  {10, 1700}, {15, 2350}, {20, 2600},
                    {25, 2850},  {30, 3700}, {35, 4000}, {40, 4300}, {45, 4600}, {50, 5700}, {55, 6050}, {60, 6400}},
                   level);
}

int PlayerTables::getDPGameLevelExpTable(int level) {
    static constexpr int exp[] = {0, 3, 14, 24, 32, 39, 47, 54, 63, 71, 81};
    return entry(exp, level);
}
// Grows by 80 a level and stops at level 10: level 5 gives 720, level 10 and above 1120.
int PlayerTables::getDPGameRewardExp(int level) {
    return level < 1 ? 0 : 400 + 80 * (std::min(level, 10) - 1);
}
int PlayerTables::getDPGameRewardGold(int level) {
    return level < 1 ? 0 : 200 + 40 * (std::min(level, 10) - 1);
}

int PlayerTables::getAllCleanReward(int level) { return level <= kLastLevel ? 400 : 0; }
int PlayerTables::getAllCleanGoldReward(int level) { return level <= kLastLevel ? 100 : 0; }

// Steps 0, 1 and 2 give 4, 8 and 12; other steps give 0.
int PlayerTables::getOrderManageTime(int step) { return step >= 0 && step <= 2 ? 4 * step + 4 : 0; }

// Each kind pays its base at step 0 and a quarter of it more at each further step.
int PlayerTables::getOrderManageViral(int kind, int step) {
    return kind >= 1 && kind <= 4 && step >= 0 && step <= 2 ? kind * (4 + step) : 0;
}
// Pays like the next higher kind of getOrderManageViral: kind 2 gives 12, 15 and 18.
int PlayerTables::getOrderManageCashViral(int kind, int step) {
    return kind >= 1 && kind <= 4 && step >= 0 && step <= 2 ? (kind + 1) * (4 + step) : 0;
}
