// The player's materials, in stacks and slots.
#pragma once

#include "core/NotBuilt.h"

class RecipeMtrlInven {
public:
    static RecipeMtrlInven* getInstance() {
        static RecipeMtrlInven* const inventory = new RecipeMtrlInven;
        return inventory;
    }
    int usedSlots() const NOT_BUILT(0);
};
