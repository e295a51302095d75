// A field of the farm.
#pragma once

#include "map/furniture/CFurnitureHarvest.h"

class CFurnitureField : public CFurnitureHarvest {
public:
    void checkState() override NOT_BUILT();
    void changeState(eHARVEST_FUR_STATE state) override NOT_BUILT();
    void makeClonCharac() NOT_BUILT();   // shows the crop while there are no people on the map

private:
    Ptr<CkivoCharacter> m_clone;
};
