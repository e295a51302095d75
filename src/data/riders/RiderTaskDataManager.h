// The deliveries that the riders make.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/TableStore.h"

struct RiderTaskData {
    int number = 0, seconds = 0, rider = 0;
    int level = 0;                                // the player's, from which on it is offered
    int finishCash = 0;                           // to finish it at once
    int material1 = 0, count1 = 0, type1 = 0, material2 = 0, count2 = 0, type2 = 0;
    int rewardId = 0, rewardType = 0, rewardCount = 0, gold = 0, exp = 0;
    std::string name;
    std::array<int, 13> customer{};
};

class RiderTaskDataManager : public TableStore<RiderTaskData> {
public:
    static RiderTaskDataManager* getInstance();

    const std::vector<RiderTaskData>& getList() const { return all(); }
    const RiderTaskData* getDataByTaskNum(int number) const { return find(&RiderTaskData::number, number); }
    const RiderTaskData* getDataByRiderId(int rider) const { return find(&RiderTaskData::rider, rider); }
    // What this rider can be sent for. The tasks for which the player has all that is needed come last.
    std::vector<const RiderTaskData*> getRiderTaskDataByID(int rider) const;
    bool isChainShopOpenCheckByItem(int rider, int type, int id) const;  // he can bring it; -1 and -1: anything

private:
    RiderTaskDataManager();
};
