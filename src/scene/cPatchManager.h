// Brings the downloaded data up to date.
#pragma once

#include "core/NotBuilt.h"

class cPatchManager {
public:
    static cPatchManager* getInstance() {
        static cPatchManager* const manager = new cPatchManager;
        return manager;
    }
    void initPatchVersion() NOT_BUILT();
};
