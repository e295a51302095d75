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
    bool getIsRun() const NOT_BUILT(false);
    bool isNull() const NOT_BUILT(true);
};
