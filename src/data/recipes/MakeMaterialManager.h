// The materials that the storage places produce.
#pragma once

#include "core/NotBuilt.h"

struct MakeMaterialData {
    int seconds = 0;
};

class MakeMaterialManager {
public:
    static MakeMaterialManager* getInstance() {
        static auto* const instance = new MakeMaterialManager;
        return instance;
    }
    const MakeMaterialData* getItemByBpMtrl(int material) const NOT_BUILT(nullptr);
};
