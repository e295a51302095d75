/*
 * Turns the research boost into extra material on top of a task's plain reward.
 */
#include "screens/farm/FarmYield.h"

#include "data/recipes/TaskMtrlManager.h"
#include "state/items/LaboratoryManager.h"

float farmBoost(const TaskMtrlData& task) {
    return LaboratoryManager::getInstance()->harvestBoost(task.furnitureKind);
}

int farmYield(const TaskMtrlData& task) {
    // The cast drops fractions: 25 percent on 3 stays 3, on 4 gives 5.
    return task.rewardCount + static_cast<int>(farmBoost(task) / 100 * static_cast<float>(task.rewardCount));
}
