// What grows on the farm: tasks with their material, time and price.
#pragma once

#include <array>
#include <string>

#include "data/TableStore.h"

struct TaskMtrlData {
    int index = -1, taskNum = 0, limitLevel = 10;
    int mtrlNum = 0;                               // what it gives
    int furnitureType = 1500, furnitureKind = 43;  // where it grows
    int costType = 0, costValue = 0;               // 0 gold, else cash; for one field
    int rewardExp = 0, rewardCount = 1;
    int time = 10000;  // seconds
    int sortNum = 0, harvestToRemove = 0;
    std::string explain;
    std::array<int, 6> actions{-1, -1, -1, -1, -1, -1};  // animations of its steps
};

class TaskMtrlManager : public TableStore<TaskMtrlData> {
public:
    static TaskMtrlManager* getInstance();

    const TaskMtrlData* getItemByTaskNum(int task) const { return find(&TaskMtrlData::taskNum, task); }
    const TaskMtrlData* getItemByFurnitureType(int type) const { return find(&TaskMtrlData::furnitureType, type); }
    const TaskMtrlData* getRandomItemByMtrlIndex(int material) const { return find(&TaskMtrlData::mtrlNum, material); }
    std::vector<const TaskMtrlData*> getListByFurKind(int kind) const;  // as they are listed

private:
    TaskMtrlManager();
};
