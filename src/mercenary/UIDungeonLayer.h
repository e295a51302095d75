// The lobby of a dungeon.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIDungeonLayer : public NotBuiltScreen {
public:
    UIDungeonLayer() : NotBuiltScreen("UIDungeonLayer") {}
    void updataSweepLabel() NOT_BUILT();
};
