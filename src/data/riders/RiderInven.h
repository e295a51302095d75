// The player's riders.
#pragma once

#include "core/NotBuilt.h"

struct InvenRiderInfo {
    enum State { kIdle = 0, kWorking = 1, kFinished = 2 };
    int key = -1;
    int state = kIdle;                        // of the task
};

class RiderInven {
public:
    static RiderInven* getInstance() {
        static auto* const instance = new RiderInven;
        return instance;
    }
    InvenRiderInfo* getRider(int number) NOT_BUILT(nullptr);
};
