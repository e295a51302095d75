#include "data/riders/RiderTaskDataManager.h"

#include "data/Player.h"
#include "state/items/InventoryItemDataManager.h"

using D = RiderTaskData;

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

std::vector<const D*> RiderTaskDataManager::getRiderTaskDataByID(int rider) const {
    const int level = player::level();
    const auto* items = InventoryItemDataManager::getInstance();
    auto tasks = findAllIf([=](const D& row) { return row.rider == rider && row.level <= level; });
    sortBy(tasks, [items](const D* task) {
        return items->getItemTotalCount(task->type1, task->material1) >= task->count1 &&
               items->getItemTotalCount(task->type2, task->material2) >= task->count2;
    });
    return tasks;
}

bool RiderTaskDataManager::isChainShopOpenCheckByItem(int rider, int type, int id) const {
    const bool any = type == -1 && id == -1;
    return findIf([=](const D& row) {
        return row.rider == rider && (any || (row.rewardType == type && row.rewardId == id));
    });
}
