// The guided tutorials: which one runs, and at which step.
#pragma once

#include "core/NotBuilt.h"

class GuideTutorialManager {
public:
    static GuideTutorialManager* getInstance() {
        static GuideTutorialManager* const manager = new GuideTutorialManager;
        return manager;
    }
    bool isRunning(int type) const NOT_BUILT(false);
    int getType() const NOT_BUILT(0);   // 9 recruitment, 10 the way to the battle zone
    int getStep() const NOT_BUILT(0);
    bool getIsRun() const NOT_BUILT(false);
    bool isNull() const NOT_BUILT(true);
};
