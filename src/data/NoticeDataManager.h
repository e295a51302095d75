// The notices of the notice board.
#pragma once

#include <string>
#include <vector>

#include "core/NotBuilt.h"

class NoticeDataManager {
public:
    static NoticeDataManager* getInstance() {
        static NoticeDataManager* const manager = new NoticeDataManager;
        return manager;
    }
    std::vector<std::string> picturesOfToday() const NOT_BUILT({});
};
