// An animal on a farm plot.
#pragma once

#include "map/furniture/CFurnitureHarvest.h"

class CFurnitureLivestock : public CFurnitureHarvest {
public:
    void checkState() override NOT_BUILT();
    void changeState(eHARVEST_FUR_STATE state) override NOT_BUILT();
};
