/*
 * Loads the farm's tasks and lists those of one kind of furniture in their display order. Lookups
 * by task, furniture type or material search the same rows.
 */
#include "data/recipes/TaskMtrlManager.h"

using D = TaskMtrlData;

// The column furniture_Index fills furnitureType, which finds a single task, while furniture_kind
// fills furnitureKind, by which whole lists are gathered.
TaskMtrlManager::TaskMtrlManager()
    : TableStore("task_mtrl.plist", {{"taskNum", &D::taskNum},
                                     {"limit_level", &D::limitLevel},
                                     {"mtrlNum", &D::mtrlNum},
                                     {"furniture_Index", &D::furnitureType},
                                     {"furniture_kind", &D::furnitureKind},
                                     {"cost_type", &D::costType},
                                     {"cost_value", &D::costValue},
                                     {"reward_exp", &D::rewardExp},
                                     {"reward_count", &D::rewardCount},
                                     {"time", &D::time},
                                     {"sort_Num", &D::sortNum},
                                     {"explain", &D::explain},
                                     {"harvestToRemove", &D::harvestToRemove},
                                     {"action_ANI", &D::actions}}) {}

TaskMtrlManager* TaskMtrlManager::getInstance() {
    static auto* const instance = new TaskMtrlManager;
    return instance;
}

std::vector<const TaskMtrlData*> TaskMtrlManager::getListByFurKind(int kind) const {
    auto list = findAll(&D::furnitureKind, kind);
    // Reorders the pointers in this list alone; the table's own rows stay where they are. A kind
    // without tasks gives an empty list.
    sortBy(list, &D::sortNum);
    return list;
}
