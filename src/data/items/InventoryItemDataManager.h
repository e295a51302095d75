// The player's goods, by kind and number.
#pragma once

#include "core/NotBuilt.h"

class InventoryItemDataManager {
public:
    static InventoryItemDataManager* getInstance() {
        static InventoryItemDataManager* const manager = new InventoryItemDataManager;
        return manager;
    }
    int getItemTotalCount(int category, int id) const NOT_BUILT(0);
};
