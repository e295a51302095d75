// What lies in the reward boxes.
#pragma once

#include "core/NotBuilt.h"

class BoxItemsDataManager {
public:
    static BoxItemsDataManager* getInstance() {
        static auto* const manager = new BoxItemsDataManager;
        return manager;
    }
    int getBoxIdByItemId(int item) const NOT_BUILT(-1);  // -1: none holds it
};
