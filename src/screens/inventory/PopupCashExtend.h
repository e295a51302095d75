// Buys for cash what the player lacks to get more room.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupCashExtend : public NotBuiltScreen {
public:
    PopupCashExtend(int kind, int number) : NotBuiltScreen("PopupCashExtend") {}  // 0: a craft slot
};
