// Picks the goods for an empty display stand.
#pragma once

#include "ui/NotBuiltScreen.h"

class FurnitureFuncStand;

class UIDisplay : public NotBuiltScreen {
public:
    explicit UIDisplay(FurnitureFuncStand*) : NotBuiltScreen("UIDisplay") {}
    bool isListEmpty() const NOT_BUILT(false);       // the player has nothing that fits the stand
    void initGuideTutorial() NOT_BUILT();
};
