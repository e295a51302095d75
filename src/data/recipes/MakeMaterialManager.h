// The materials that the storage places produce.
#pragma once

#include <string>

#include "data/TableStore.h"

struct MakeMaterialData {
    int index = 0;
    int mtrlNum = 0, kind = 0;           // what it gives
    int seconds = 0, gold = 0, level = 0;
    int cash = 1, secPerCash = 0;        // seconds that each cash saves
    std::string name, image;
};

class MakeMaterialManager : public TableStore<MakeMaterialData> {
public:
    static MakeMaterialManager* getInstance();

    // The row of this material, or of the next higher number; null when there is none.
    const MakeMaterialData* getItemByBpMtrl(int material) const;

protected:
    void complete(MakeMaterialData& record, const QZStrDict& row) const override;

private:
    MakeMaterialManager();
};
