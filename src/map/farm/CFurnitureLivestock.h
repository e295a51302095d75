// An animal on a farm plot. It walks about by itself until it is ripe.
#pragma once

#include "map/farm/CFurnitureHarvest.h"

class CFurnitureLivestock : public CFurnitureHarvest {
protected:
    eHARVEST_FUR_STATE stateByTime(int64_t left) override;
    int look() const override;
    void show(GCharacter& character) override;
};
