// On a popup that sells some of one item to the game: what it is, how many the player has, a slider for how many he
// sells, and what they bring.
//
//     m_sale = put(make<ItemSale>(*this, item), this, points(0, 0), {0, 0});
//     m_yesCallback = {m_sale, &ItemSale::sell};
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Node.h"

class AmountPicker;
class CommonPopup;
class UIBasePopup;
struct InventoryItemData;

class ItemSale : public Node {
public:
    ItemSale(UIBasePopup& popup, const InventoryItemData& item);
    int count() const;
    void sell(CommonPopup* popup);     // asks first; then the popup closes

private:
    void showTotal(int count);

    const std::string m_name;
    const int m_itemKey, m_price;      // the price of one
    AmountPicker* m_amount = nullptr;  // these are children
    Label* m_total = nullptr;
};
