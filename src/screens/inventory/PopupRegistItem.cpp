#include "screens/inventory/PopupRegistItem.h"

#include "screens/inventory/ItemSale.h"
#include "ui/MadeInCode.h"

PopupRegistItem::PopupRegistItem(const InventoryItemData& item) : CommonPopup(kYesNo, kWide) {
    m_yesCallback = {put(make<ItemSale>(*this, item), this, points(0, 0), {0, 0}), &ItemSale::sell};
}
