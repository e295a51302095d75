/*
 * Turns an item from the bag into a sale: the picker's count drives the total, and selling asks
 * for a yes before anything is sent. Name, key and price are copied out of the item at the start,
 * so later steps don't depend on the reference still being valid.
 */
#include "screens/inventory/ItemSale.h"

#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "screens/inventory/PopupItemInfo.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/AmountPicker.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

ItemSale::ItemSale(UIBasePopup& popup, const InventoryItemData& item)
    : m_name(InventoryItemDataManager::getItemNameString(item.type, item.id)),
      m_itemKey(item.dbKey),
      m_price(item.sellPrice()) {
    using Bag = InventoryItemDataManager;
    setSize(popup.size());
    if (Sprite* place = addPicture(this, "UI_Resources_Q/Image_Inventory/place", part(0.22, 0.7)))
        put(KivoUtility::createDownloadSprite(Bag::getFileCDNPathByItemType(item.type),
                                              Bag::getFileNameString(item.type, item.id), {44, 44}, {0.5f, 0.5f}),
            place, part(0.5, 0.5));
    // Type and ID are captured by value, since the tap comes long after the constructor's
    // reference to the item may have ended.
    popup.addPictureButton(this, "UI_Resources_Q/Image_Recipe/btn_question", "", part(0.1, 0.82),
                           {this, [kind = item.type, id = item.id] { openPopup(new PopupItemInfo(false, id, kind)); }});
    addText(this, textOf("POPUP_SELL_ITEM", m_name), part(0.62, 0.74), {.size = 14, .maxWidth = 220});
    addText(this, textOf("POPUP_SELL_HELD", item.quantity), part(0.62, 0.64), {.size = 11});
    // The picker starts at 0, which matches the "0" the total is created with below. That label
    // doesn't exist yet at this point, so showTotal checks for it.
    m_amount = addAmountPicker(this, 0, item.quantity, part(0.5, 0.47), {this, &ItemSale::showTotal});
    m_amount->isFor(popup.element<cUIButton>("btn_ok"));
    addPicture(this, "UI_Resources_Q/Image_Common/icon_gold_1", part(0.4, 0.33));
    m_total = addText(this, "0", part(0.47, 0.33), {.size = 14, .anchor = {0, 0.5f}});
}

int ItemSale::count() const { return m_amount ? m_amount->value() : 0; }

void ItemSale::showTotal(int count) {
    // Widened before multiplying, as 30,000 times 100,000 would overflow a 32-bit int.
    if (m_total) m_total->setText(KivoUtility::getPriceString(int64_t{m_price} * count));
}

void ItemSale::sell(CommonPopup* popup) {
    if (count() < 1) return;
    // The count is fixed when the question is asked, so what is sent is the number the player
    // agreed to. On a no, nothing is sent from here and this code leaves the popup open.
    ask(textOf("ORDER_MTRL_SELL_STR", m_name, count(), KivoUtility::getPriceString(int64_t{m_price} * count())),
        {popup, [popup, key = m_itemKey, count = count()] {
             KivoSendDataItem::callInventoryItemSell(key, count);
             popup->BackToGamePlay();
         }});
}
