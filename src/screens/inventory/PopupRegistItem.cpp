#include "screens/inventory/PopupRegistItem.h"

#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/AmountPicker.h"
#include "ui/dialogs/Notices.h"

PopupRegistItem::PopupRegistItem(const InventoryItemData& item)
    : CommonPopup(kYesNo, kWide), m_name(InventoryItemDataManager::getItemNameString(item.type, item.id)), m_itemKey(item.dbKey), m_price(item.sellPrice()) {
    using Bag = InventoryItemDataManager;
    if (Sprite* place = addPicture(this, "UI_Resources_Q/Image_Inventory/place", part(0.22, 0.7)))
        put(KivoUtility::createDownloadSprite(Bag::getFileCDNPathByItemType(item.type),
                                              Bag::getFileNameString(item.type, item.id), {44, 44}, {0.5f, 0.5f}),
            place, part(0.5, 0.5));
    addText(this, textOf("POPUP_SELL_ITEM", m_name), part(0.62, 0.74),
            {.size = 14, .maxWidth = 220});
    addText(this, textOf("POPUP_SELL_HELD", item.quantity), part(0.62, 0.64), {.size = 11});
    m_amount = addAmountPicker(this, 0, item.quantity, part(0.5, 0.47), {this, &PopupRegistItem::setLabelUpdate});
    addPicture(this, "UI_Resources_Q/Image_Common/icon_gold_1", part(0.4, 0.33));
    m_total = addText(this, "", part(0.47, 0.33), {.size = 14, .anchor = {0, 0.5f}});
    setLabelUpdate();
    m_yesCallback = {this, &PopupRegistItem::onBtnSellItem};
}

void PopupRegistItem::setLabelUpdate() {
    if (m_total && m_amount) m_total->setText(KivoUtility::getPriceString(int64_t{m_price} * m_amount->value()));
}

void PopupRegistItem::onBtnSellItem() {
    const int count = m_amount ? m_amount->value() : 0;
    if (count < 1) return;
    ask(textOf("ORDER_MTRL_SELL_STR", m_name, count, KivoUtility::getPriceString(int64_t{m_price} * count)), {this, [this, count] {
            KivoSendDataItem::callInventoryItemSell(m_itemKey, count);
            BackToGamePlay();
        }});
}
