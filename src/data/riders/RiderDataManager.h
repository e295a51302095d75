// The riders: where they wait, what they wear, and the deliveries that they make.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/NotBuilt.h"
#include "data/TableStore.h"

struct RiderData {
    int number = 0, level = 0, priceType = 0, price = 0;
    int lockedAction = 0;                         // what he does before he can be hired
    std::array<int, 8> clothes{}, lockedClothes{};
    std::array<int, 2> place{}, lockedPlace{};    // cells
    std::string name;
};

class RiderDataManager : public TableStore<RiderData> {
public:
    static RiderDataManager* getInstance() {
        static auto* const instance = new RiderDataManager;
        return instance;
    }
    const RiderData* getDataById(int number) const { return find(&RiderData::number, number); }
    const RiderData* getDataByLevel(int level) const { return find(&RiderData::level, level); }

private:
    RiderDataManager()
        : TableStore("rider.plist", {{"rider_num", &RiderData::number},
                                     {"Name", &RiderData::name},
                                     {"level", &RiderData::level},
                                     {"Price_type", &RiderData::priceType},
                                     {"Price", &RiderData::price},
                                     {"Location", &RiderData::place},
                                     {"Location_lock", &RiderData::lockedPlace},
                                     {"parts", &RiderData::clothes, "^"},
                                     {"parts_lock", &RiderData::lockedClothes, "^"},
                                     {"PreLevelAni", &RiderData::lockedAction}}) {}
};

struct RiderTaskData {
    int number = -1, seconds = -1, rider = -1, level = 1, finishCash = 4;
    int material1 = -1, count1 = -1, type1 = -1, material2 = -1, count2 = -1, type2 = -1;
    int rewardId = -1, rewardType = -1, rewardCount = -1, gold = -1, exp = -1;
    std::string name;
    std::array<int, 13> customer{};
};

class RiderTaskDataManager : public TableStore<RiderTaskData> {
public:
    static RiderTaskDataManager* getInstance() {
        static auto* const instance = new RiderTaskDataManager;
        return instance;
    }
    const RiderTaskData* getDataByTaskNum(int number) const { return find(&RiderTaskData::number, number); }
    // The rider with this key has a task that needs the item; -1 and -1: any.
    bool isChainShopOpenCheckByItem(int riderKey, int itemType, int item) const NOT_BUILT(false);
    const RiderTaskData* getDataByRiderId(int rider) const { return find(&RiderTaskData::rider, rider); }

private:
    RiderTaskDataManager()
        : TableStore("deliverylist.plist", {{"Task_Num", &RiderTaskData::number},
                                            {"Name", &RiderTaskData::name},
                                            {"Task_Time", &RiderTaskData::seconds},
                                            {"mtrl_type", &RiderTaskData::material1},
                                            {"Task_mtrl", &RiderTaskData::count1},
                                            {"mtrl_type1", &RiderTaskData::type1},
                                            {"mtrl2_type", &RiderTaskData::material2},
                                            {"Task_mtrl2", &RiderTaskData::count2},
                                            {"mtrl2_type2", &RiderTaskData::type2},
                                            {"reward_ID", &RiderTaskData::rewardId},
                                            {"reward_type", &RiderTaskData::rewardType},
                                            {"reward_count", &RiderTaskData::rewardCount},
                                            {"gold", &RiderTaskData::gold},
                                            {"xp", &RiderTaskData::exp},
                                            {"rider_num", &RiderTaskData::rider},
                                            {"level", &RiderTaskData::level},
                                            {"character_info", &RiderTaskData::customer},
                                            {"finish_cash", &RiderTaskData::finishCash}}) {}
};
