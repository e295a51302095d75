/*
 * Wraps an ItemSale panel in a yes-or-no dialog; the panel does the choosing and the selling.
 */
#include "screens/inventory/PopupRegistItem.h"

#include "screens/inventory/ItemSale.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupRegistItem::PopupRegistItem(const InventoryItemData& item) : CommonPopup(kYesNo, kWide) {
    // The panel becomes a child of the dialog and the target of its yes button, so no pointer to
    // it is kept.
    m_yesCallback = {put(make<ItemSale>(*this, item), this, points(0, 0), {0, 0}), &ItemSale::sell};
}

static TourStop sale{"sell an item", []() -> Node* {
                         const auto goods =
                             InventoryItemDataManager::getInstance()->getInventoryList(InventoryItemData::kGoods);
                         return goods.empty() ? nullptr : openPopup(new PopupRegistItem(*goods.front()));
                     }};
