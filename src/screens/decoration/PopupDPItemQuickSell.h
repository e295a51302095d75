// What is left on a display stand, and how to sell it at once.
#pragma once

#include "ui/NotBuiltScreen.h"

class FurnitureFuncStand;

class PopupDPItemQuickSell : public NotBuiltScreen {
public:
    explicit PopupDPItemQuickSell(FurnitureFuncStand*) : NotBuiltScreen("PopupDPItemQuickSell") {}
    PopupDPItemQuickSell(int64_t secondsLeft, int64_t salePeriod, int remaining, int recipe)
        : NotBuiltScreen("PopupDPItemQuickSell") {}
};
