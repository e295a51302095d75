// The event for those who spend cash: three rewards, each from a sum on.
#pragma once

#include <array>
#include <cstdint>

#include "data/TableStore.h"

struct VIPSystem {
    int consumeLevel = -1, consumeCash = -1;
    std::array<int, 4> rewards{-1, -1, -1, -1};
};

class VIPSystemManager : public TableStore<VIPSystem> {
public:
    static VIPSystemManager* getInstance() {
        static auto* const manager = new VIPSystemManager;
        return manager;
    }
    const std::array<int, 4>* getRewardByIndex(int index) const {
        const VIPSystem* row = find(&VIPSystem::consumeLevel, index + 1);
        return row ? &row->rewards : nullptr;
    }
    int getUsedCashByIndex(int index) const {
        return value(&VIPSystem::consumeLevel, index + 1, &VIPSystem::consumeCash, 0);
    }

    enum StepState { kLocked = 0, kReached = 1, kTaken = 2 };
    std::array<int, 3> stepStates{};           // of the rewards
    int consumedCash = 0, progressCount = 0;
    int64_t eventEndTime = 0;                  // the server's second; 0: no event

    // By the cash that was spent, and the number of rewards that were taken.
    void setSteps(int64_t spent, int64_t taken);

private:
    VIPSystemManager()
        : TableStore("consumeBonus.plist", {{"consumeLevel", &VIPSystem::consumeLevel},
                                            {"consumeCash", &VIPSystem::consumeCash},
                                            {"reward", &VIPSystem::rewards, ","}}) {}
};
