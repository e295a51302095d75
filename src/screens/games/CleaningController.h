// The dirt in the shop, and the game of cleaning it away.
#pragma once

#include "core/NotBuilt.h"

class CleaningController {
public:
    void showDirtyThingsByFloor() NOT_BUILT();  // that of the floor shown alone
};
