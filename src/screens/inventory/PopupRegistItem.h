// Sells some of one item to the game, for gold.
#pragma once

#include "ui/dialogs/CommonPopup.h"

struct InventoryItemData;

class PopupRegistItem : public CommonPopup {
public:
    explicit PopupRegistItem(const InventoryItemData& item);
};
