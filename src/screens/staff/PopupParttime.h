// Sends a friend's part-timer to a piece of furniture.
#pragma once

#include "ui/NotBuiltScreen.h"

class CIconCare;

class PopupParttime : public NotBuiltScreen {
public:
    explicit PopupParttime(CIconCare* icon) : NotBuiltScreen("PopupParttime") {}
};
