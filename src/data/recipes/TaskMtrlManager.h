// What grows on the farm: tasks with their material, time and price.
#pragma once

#include "core/NotBuilt.h"

struct TaskMtrlData {
    int taskNum = -1, mtrlNum = -1, costType = 0, costValue = 0;
};

class TaskMtrlManager {
public:
    static TaskMtrlManager* getInstance() {
        static TaskMtrlManager* const manager = new TaskMtrlManager;
        return manager;
    }
    const TaskMtrlData* getItemByTaskNum(int task) const NOT_BUILT(nullptr);
};
