/*
 * Asks how many of an item to give to one box of a guild order, and sends that number on yes. The
 * constructor works out the limit and sets the picker to it; deliver() reads the picker and closes
 * the window.
 */
#include "screens/orders/PopupGuildOrderSlider.h"

#include <algorithm>

#include "commands/orders/KivoSendDataFourniture.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/Buttons.h"

PopupGuildOrderSlider::PopupGuildOrderSlider(const GuildOrderSubMission& box)
    : CommonPopup(kYesNo, kWide), m_box(box.id), m_missing(box.info.required - box.delivered) {
    using Bag = InventoryItemDataManager;
    const int kind = box.info.itemKind, item = box.info.itemId;
    // Neither more than the box lacks nor more than the player holds: 20 required, 12 delivered
    // and 5 held give 5. With none held, the picker starts and ends at 0.
    const int most = std::min(m_missing, Bag::getInstance()->getItemTotalCount(kind, item));
    addText(this, Bag::getItemNameString(kind, item), part(0.5, 0.87), {.size = 15, .maxWidth = 260});
    put(KivoUtility::createDownloadSprite(Bag::getFileCDNPathByItemType(kind), Bag::getFileNameString(kind, item),
                                          {56, 56}, {0.5f, 0.5f}),
        this, part(0.25, 0.69));
    addText(this, textOf("SCRIPT_GUILD_ORDER_41") + " " + KivoUtility::progressText(box.delivered, box.info.required),
            part(0.6, 0.74));
    addText(this, textOf("GUILD_ORDER_HELD", Bag::getInstance()->getItemTotalCount(kind, item)), part(0.6, 0.66));
    m_amount = addAmountPicker(this, std::min(1, most), most, part(0.5, 0.47));
    m_amount->isFor(element<cUIButton>("btn_ok"));
    m_yesCallback = {this, &PopupGuildOrderSlider::deliver};
}

void PopupGuildOrderSlider::deliver() {
    const int count = m_amount ? m_amount->value() : 0;
    if (count < 1) return;
    // The last argument tells whether this fills the box: with 8 missing, 8 does and 7 does not.
    KivoSendDataFourniture::callGuildOrderSend(m_box, count, false, count >= m_missing);
    BackToGamePlay();
}
