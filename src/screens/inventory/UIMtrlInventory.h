// What the player keeps: materials and other items.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIMtrlInventory : public NotBuiltScreen {
public:
    explicit UIMtrlInventory(int tab) : NotBuiltScreen("UIMtrlInventory") {}
};
