// What serving a car at the drive-through window pays, by the player's level.
#pragma once

#include <algorithm>
#include <array>

#include "data/TableStore.h"

// What one level pays: a sum without the game, and a row of sums by the number of successes in it.
struct DriveRewardData {
    int level = -1;
    int withoutGame = -1;
    int success = -1;                                       // carried along
    std::array<int, 6> successes{-1, -1, -1, -1, -1, -1};  // for 1 to 6 of them

    // Three successes read slot 2, which the column success_3 fills. A count of 0 or less is
    // raised to 1 and so pays as one success. A count above 6 gives an index past the last slot,
    // and it is left to nearest to deal with that.
    int rewardFor(int count) const { return nearest(successes, std::max(1, count) - 1); }
};

class DriveRewardDataManager : public TableStore<DriveRewardData> {
public:
    static DriveRewardDataManager* getInstance() {
        static auto* const instance = new DriveRewardDataManager;
        return instance;
    }
    // Looks for a row with exactly this level; it does not fall back to a lower one.
    const DriveRewardData* getDataByLv(int level) const { return find(&DriveRewardData::level, level); }

private:
    // The number in a column's name is one more than its slot, which rewardFor relies on when it
    // subtracts 1.
    DriveRewardDataManager()
        : TableStore("drive_reward.plist", {{"level", &DriveRewardData::level},
                                            {"nogame", &DriveRewardData::withoutGame},
                                            {"success", &DriveRewardData::success},
                                            {"success_1", &DriveRewardData::successes, 0},
                                            {"success_2", &DriveRewardData::successes, 1},
                                            {"success_3", &DriveRewardData::successes, 2},
                                            {"success_4", &DriveRewardData::successes, 3},
                                            {"success_5", &DriveRewardData::successes, 4},
                                            {"success_6", &DriveRewardData::successes, 5}}) {}
};
