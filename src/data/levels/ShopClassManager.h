// The classes of the shop, with their stars.
#pragma once

#include "core/NotBuilt.h"

class ShopClassManager {
public:
    static ShopClassManager* getInstance() {
        static ShopClassManager* const manager = new ShopClassManager;
        return manager;
    }
    int getMaxStarNumByLevel(int level) const NOT_BUILT(0);
};
