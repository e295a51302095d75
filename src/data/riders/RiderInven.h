// The player's riders.
#pragma once

#include <cstdint>
#include <vector>

#include "core/Engine.h"
#include "core/NotBuilt.h"

struct RiderData;

struct InvenRiderInfo : Ref {
    enum State { kIdle = 0, kWorking = 1, kFinished = 2 };
    int key = -1;
    bool isPlaced = false;                    // he waits on the map
    int task = 0;                             // 0: none
    int64_t taskEnd = 0;                      // the server's second; 0 without a task
    int gold = 0, exp = 0;                    // that the task brings
    int state = kIdle;                        // of the task
    const RiderData* rider = nullptr;
};

class RiderInven {
public:
    static RiderInven* getInstance() {
        static auto* const instance = new RiderInven;
        return instance;
    }
    InvenRiderInfo* getRider(int number) NOT_BUILT(nullptr);
    InvenRiderInfo* getInvenRiderByDBKey(int key) NOT_BUILT(nullptr);
    const std::vector<Ptr<InvenRiderInfo>>& getList() const { return m_riders; }

private:
    std::vector<Ptr<InvenRiderInfo>> m_riders;
};
