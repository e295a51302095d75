// A fruit tree.
#pragma once

#include "map/farm/CFurnitureHarvest.h"

class CFurnitureTree : public CFurnitureHarvest {
protected:
    // Reads the task's time, so m_task must be set before it is called.
    eHARVEST_FUR_STATE stateByTime(int64_t left) override;
    int look() const override;
    void show(GCharacter& character) override;
};
