// The sets of recipes whose reward the player has taken.
#pragma once

#include <algorithm>
#include <vector>

#include "core/Lasting.h"

class NGameData : public Lasting<NGameData, Until::otherPlayer> {
public:
    std::vector<int> rewardedSetList;  // numbers of the sets

    bool isRewarded(int set) const {
        return std::find(rewardedSetList.begin(), rewardedSetList.end(), set) != rewardedSetList.end();
    }

    void forget() override { rewardedSetList.clear(); }
};
