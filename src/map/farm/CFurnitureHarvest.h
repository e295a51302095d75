// A piece of the farm on which something grows: a field, a fruit tree, an animal or a fishing boat.
//
// A farm character stands for the work. On a field he is the farmer; he takes the place of a tree, an animal or a boat,
// and shows how far it has grown.
#pragma once

#include "map/furniture/FurnitureFunc.h"

class GCharacter;
struct TaskMtrlData;

enum class eHARVEST_FUR_STATE {
    unset = -1,     // the next check decides
    empty = 0,      // a field without a crop
    growing = 1,    // of a boat: at sea
    halfGrown = 2,  // fields and trees
    ripe = 3,
    busy = 4,  // somebody plants or harvests
};

class CFurnitureHarvest : public FurnitureFunc {
public:
    bool init(const Plan& plan) override;
    void takeSaved(const SavedPiece& row) override;
    void checkState() override;

    // `getTimeForDB` is the server second at which it is ripe.
    void changeState(eHARVEST_FUR_STATE state);
    eHARVEST_FUR_STATE getMakeState() const { return m_makeState; }
    void setMakeState(eHARVEST_FUR_STATE state) { m_makeState = state; }
    const TaskMtrlData* getTaskData() const { return m_task; }  // what grows; null: nothing
    void setTaskData(const TaskMtrlData* task) { m_task = task; }
    int getRemainCount() const { return m_remainCount; }
    void setRemainCount(int count) { m_remainCount = count; }

    // Plays one of the task's animations: 0 plants a field; 4 harvests it, 3 a tree, 5 an animal or a boat.
    void playActionAni(int action);
    // More of the material drops, one after another.
    void setLuckyBonusDropAction(int material, int count);

protected:
    virtual eHARVEST_FUR_STATE stateByTime(int64_t left) = 0;  // seconds until it is ripe
    virtual int look() const = 0;                              // of the farm character
    virtual void show(GCharacter& character) = 0;              // how the piece looks in its present state

    bool hasMaterial() const;  // something grows that the tables know
    GCharacter* worker() const;
    void play(GCharacter& character, int action) const;  // one of the task's animations

    eHARVEST_FUR_STATE m_makeState = eHARVEST_FUR_STATE::unset;
    const TaskMtrlData* m_task = nullptr;

private:
    void addWorker(int look);
    void actionEnded(int action, const TaskMtrlData& task);

    bool m_isActionRunning = false;
    int m_remainCount = -1;
};
