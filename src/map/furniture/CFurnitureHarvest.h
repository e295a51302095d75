// A piece of the farm on which something grows: a field, a fruit tree, an animal or a fishing boat.
#pragma once

#include "map/furniture/FurnitureFunc.h"

class GCharacter;
struct TaskMtrlData;

enum class eHARVEST_FUR_STATE {
    unset = -1,        // the next check decides
    empty = 0,         // a field without a crop
    growing = 1,       // of a boat: at sea
    halfGrown = 2,     // fields and trees
    ripe = 3,
    busy = 4,          // somebody plants or harvests
};

class CFurnitureHarvest : public FurnitureFunc {
public:
    bool init(const Plan& plan) override NOT_BUILT(false);
    void takeSaved(const SavedPiece& row) override NOT_BUILT();

    virtual void changeState(eHARVEST_FUR_STATE state) {}
    eHARVEST_FUR_STATE getMakeState() const { return m_makeState; }
    void setMakeState(eHARVEST_FUR_STATE state) { m_makeState = state; }
    const TaskMtrlData* getTaskData() const { return m_task; }   // what grows; null: nothing
    void setTaskData(const TaskMtrlData* task) { m_task = task; }
    int getRemainCount() const { return m_remainCount; }
    void setRemainCount(int count) { m_remainCount = count; }
    bool isActionRunning() const { return m_isActionRunning; }

    // Plays one of the task's animations: 0 plants a field; 4 harvests it, 3 a tree, 5 an animal or a boat.
    void playActionAni(int action) NOT_BUILT();
    void setLuckyBonusDropAction(int material, int count) NOT_BUILT();

protected:
    eHARVEST_FUR_STATE m_makeState = eHARVEST_FUR_STATE::unset;
    const TaskMtrlData* m_task = nullptr;
    bool m_isActionRunning = false;
    int m_remainCount = -1;
};
