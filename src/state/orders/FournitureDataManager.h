// The places for orders.
#pragma once

#include "core/NotBuilt.h"

class FournitureDataManager {
public:
    static FournitureDataManager* getInstance() {
        static auto* const instance = new FournitureDataManager;
        return instance;
    }
    bool checkOrderSlotOpen(int slot) const NOT_BUILT(false);  // 1 to 6
};
