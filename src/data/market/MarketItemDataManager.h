// What the player sells at the stall.
#pragma once

#include "core/NotBuilt.h"

class MarketItemDataManager {
public:
    static MarketItemDataManager* getInstance() {
        static auto* const instance = new MarketItemDataManager;
        return instance;
    }
    bool checkSoldOutItem() const NOT_BUILT(false);
};
