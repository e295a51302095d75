// Shows a piece of equipment that the player has got.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupEquipGet : public NotBuiltScreen {
public:
    explicit PopupEquipGet(int equipment) : NotBuiltScreen("PopupEquipGet") {}
};
