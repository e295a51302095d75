// Sells some of one item to the game, for gold.
#pragma once

#include "ui/dialogs/CommonPopup.h"

class AmountPicker;
struct InventoryItemData;

class PopupRegistItem : public CommonPopup {
public:
    explicit PopupRegistItem(const InventoryItemData& item);

private:
    void onBtnSellItem();
    void setLabelUpdate();

    const std::string m_name;
    const int m_itemKey, m_price;      // the price of one
    AmountPicker* m_amount = nullptr;  // these are children
    Label* m_total = nullptr;
};
