// The clothes that can be worn.
#pragma once

#include "core/NotBuilt.h"

class CostumeManager {
public:
    static CostumeManager* getInstance() {
        static auto* const instance = new CostumeManager;
        return instance;
    }
    int getPopularPoint(int kind, int type) const NOT_BUILT(0);
};
