// Puts an item up for sale on the player's stall: how many, and for how much each.
#pragma once

#include "ui/NotBuiltScreen.h"

struct InventoryItemData;

class PopupDoubleSlider : public NotBuiltScreen {
public:
    explicit PopupDoubleSlider(const InventoryItemData& item) : NotBuiltScreen("PopupDoubleSlider") {}
};
