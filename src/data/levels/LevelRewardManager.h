// The small rewards of what happens on the shop floor, by level.
#pragma once

#include "data/TableStore.h"

// Keeps a row of small payments per level and hands them out one amount at a time. The getters for
// single amounts pass a member pointer to reward(), which finds the row by level and reads that
// field, so a new kind takes a field, a column in the constructor and a getter. Party gold and
// experience have no getter here and are read from the row that getCurrentLevelData() returns.
struct LevelRewardData {
    int level = -1;
    int cleaning = 1, fullCleaning = 1, intruder = 1, dragAccident = 1, accident = 1, goodCounselling = 1,
        middlingCounselling = 1;
    int partyGold = 0, partyExp = 0, care = 0, beer = 0;
};

class LevelRewardManager : public TableStore<LevelRewardData> {
public:
    static LevelRewardManager* getInstance();

    const LevelRewardData* getCurrentLevelData(int level) const { return find(&LevelRewardData::level, level); }

    // 1 for a level that the table lacks.
    int getCleanRewardGold(int level) const { return reward(level, &LevelRewardData::cleaning); }
    int getAllcleanRewardGold(int level) const { return reward(level, &LevelRewardData::fullCleaning); }
    int getIntruderRewardGold(int level) const { return reward(level, &LevelRewardData::intruder); }
    int getDragAccidentRewardGold(int level) const { return reward(level, &LevelRewardData::dragAccident); }
    int getAccidentRewardGold(int level) const { return reward(level, &LevelRewardData::accident); }
    int getCounselingGoodRewardGold(int level) const { return reward(level, &LevelRewardData::goodCounselling); }
    int getCounselingSosoRewardGold(int level) const { return reward(level, &LevelRewardData::middlingCounselling); }
    int getCareReward(int level) const { return reward(level, &LevelRewardData::care); }
    int getBeerReward(int level) const { return reward(level, &LevelRewardData::beer); }

private:
    LevelRewardManager();
    // The fallback of 1 holds for care and beer too, although their fields start at 0.
    int reward(int level, int LevelRewardData::*kind) const { return value(&LevelRewardData::level, level, kind, 1); }
};
