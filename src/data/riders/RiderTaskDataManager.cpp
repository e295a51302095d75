/*
 * Fills the deliveries from deliverylist.plist and answers whether a rider can bring a certain
 * reward. The constructor maps columns to fields once, when getInstance first makes the object;
 * after that the check is a plain search over the rows.
 */
#include "data/riders/RiderTaskDataManager.h"

using D = RiderTaskData;

// The column names mislead: mtrl_type and mtrl2_type fill the materials, while mtrl_type1 and
// mtrl2_type2 fill their types.
RiderTaskDataManager::RiderTaskDataManager()
    : TableStore("deliverylist.plist", {{"Task_Num", &D::number},
                                        {"Name", &D::name},
                                        {"Task_Time", &D::seconds},
                                        {"mtrl_type", &D::material1},
                                        {"Task_mtrl", &D::count1},
                                        {"mtrl_type1", &D::type1},
                                        {"mtrl2_type", &D::material2},
                                        {"Task_mtrl2", &D::count2},
                                        {"mtrl2_type2", &D::type2},
                                        {"reward_ID", &D::rewardId},
                                        {"reward_type", &D::rewardType},
                                        {"reward_count", &D::rewardCount},
                                        {"gold", &D::gold},
                                        {"xp", &D::exp},
                                        {"rider_num", &D::rider},
                                        {"level", &D::level},
                                        {"character_info", &D::customer},
                                        {"finish_cash", &D::finishCash}}) {}

RiderTaskDataManager* RiderTaskDataManager::getInstance() {
    static auto* const instance = new RiderTaskDataManager;
    return instance;
}

bool RiderTaskDataManager::isChainShopOpenCheckByItem(int rider, int type, int id) const {
    // Both must be -1 to mean anything; then one row of the rider is enough. With type 2 and id
    // -1, a row must hold exactly these two values.
    const bool any = type == -1 && id == -1;
    return findIf([=](const D& row) {
        return row.rider == rider && (any || (row.rewardType == type && row.rewardId == id));
    });
}
