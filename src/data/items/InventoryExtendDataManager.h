// How many slots each grade of the inventory has.
#pragma once

#include "core/NotBuilt.h"

class InventoryExtendDataManager {
public:
    static InventoryExtendDataManager* getInstance() {
        static InventoryExtendDataManager* const manager = new InventoryExtendDataManager;
        return manager;
    }
    int slotsOf(int grade) const NOT_BUILT(-1);  // -1 for a grade that the table lacks
};
