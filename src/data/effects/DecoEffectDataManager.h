// The bird that sits on some pieces of decoration.
#pragma once

#include <vector>

#include "data/TableStore.h"

struct DecoEffectData {
    int type = -1, kind = -1;                     // the piece's item
    int x = 0, y = 0;                             // pixels from the piece's cell; x is mirrored on a turned piece
    int idleAction = 0, flyAction = 0, featherAction = 0;
    std::vector<int> freeFlights;                 // animations; a wider shop uses more of them
};

class DecoEffectDataManager : public TableStore<DecoEffectData> {
public:
    static DecoEffectDataManager* getInstance() {
        static auto* const instance = new DecoEffectDataManager;
        return instance;
    }
    const DecoEffectData* getDataByObjNum(int type) const { return find(&DecoEffectData::type, type); }
    std::vector<int> getFreeFlyAniByShopSize(int type, int width) const;

private:
    DecoEffectDataManager();
};
