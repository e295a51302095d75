// A fruit tree.
#pragma once

#include "map/furniture/CFurnitureHarvest.h"

// A harvest piece that overrides both the state check and change.
class CFurnitureTree : public CFurnitureHarvest {
public:
    void checkState() override NOT_BUILT();
    void changeState(eHARVEST_FUR_STATE state) override NOT_BUILT();
};
