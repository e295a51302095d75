// What keeps the shop clean for a while.
#pragma once

#include "core/NotBuilt.h"

class AllCleanDataManager {
public:
    static AllCleanDataManager* getInstance() {
        static auto* const instance = new AllCleanDataManager;
        return instance;
    }
    void UpdateAutoTrash() NOT_BUILT();
    void UpdateAutoTrashBackSide() NOT_BUILT();  // while it is not shown
};
