// How long something on the farm still takes.
#pragma once

#include "ui/NotBuiltScreen.h"

class CFurnitureHarvest;

class UIFarmRemainTime : public NotBuiltScreen {
public:
    explicit UIFarmRemainTime(CFurnitureHarvest*) : NotBuiltScreen("UIFarmRemainTime") {}
    void initGuideTutorial() NOT_BUILT();
};
