// Shows a piece of equipment that the player has got.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupEquipGet : public NotBuiltScreen {
public:
    // With the serial of one whose awakening may be tried again; 0: it may not.
    explicit PopupEquipGet(int equipment, int again = 0) : NotBuiltScreen("PopupEquipGet") {}
};
