// A field of the farm.
#pragma once

#include "map/farm/CFurnitureHarvest.h"

class CFurnitureField : public CFurnitureHarvest {
public:
    void makeClonCharac();  // shows the crop while there are no people on the map

protected:
    eHARVEST_FUR_STATE stateByTime(int64_t left) override;
    int look() const override;
    void show(GCharacter& character) override;

private:
    Ptr<CkivoCharacter> m_clone;
};
