// The order board.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIFourniture : public NotBuiltScreen {
public:
    UIFourniture() : NotBuiltScreen("UIFourniture") {}
    void addEffectDropGold(int gold) NOT_BUILT();  // falls onto it
    void addEffectDropCash(int cash) NOT_BUILT();
};
