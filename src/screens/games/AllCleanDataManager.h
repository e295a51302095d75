// What keeps the shop clean for a while.
#pragma once

#include <string>

#include "core/NotBuilt.h"

struct AutoTrashBought {};  // news

class AllCleanDataManager {
public:
    static AllCleanDataManager* getInstance() {
        static auto* const instance = new AllCleanDataManager;
        return instance;
    }
    void startAutoTrash(const std::string& nextDate) NOT_BUILT();  // counts down to it: YYMMDDhhmmss
    void UpdateAutoTrash() NOT_BUILT();
    void UpdateAutoTrashBackSide() NOT_BUILT();  // while it is not shown
};
