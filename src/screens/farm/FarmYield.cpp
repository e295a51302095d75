#include "screens/farm/FarmYield.h"

#include "data/furniture/FurnitureKind.h"
#include "data/recipes/TaskMtrlManager.h"
#include "state/items/LaboratoryManager.h"

float farmBoost(const TaskMtrlData& task) {
    constexpr struct {
        int kind, research;
    } kBoosts[] = {{kindField, 1}, {kindTree, 2}, {kindLivestock, 3}, {kindBoat, 4}};
    for (const auto& boost : kBoosts)
        if (boost.kind == task.furnitureKind) return LaboratoryManager::getInstance()->getBuffRate(boost.research);
    return 0;
}

int farmYield(const TaskMtrlData& task) {
    return task.rewardCount + static_cast<int>(farmBoost(task) / 100 * static_cast<float>(task.rewardCount));
}
