#include "network/KivoSendDataItem.h"

#include "network/KivoCallBackItem.h"
#include "network/PlayerRequest.h"

void KivoSendDataItem::callMyShopDP(const DecorationSave& save, bool leaves) {
    PlayerRequest("myshopdp", Procedure::item,
                  {save.gold, save.cash, save.heart, engine::Value(save.changes), save.floor, save.tutorialStep},
                  leaves ? "exitDpMode_true" : "exitDpMode_false")
        .send(&KivoCallBackItem::callBackMyShopDP);
}

bool KivoSendDataItem::isSavingMyShop() { return KivoSendData::isOpen("myshopdp"); }

void KivoSendDataItem::callGetInventoryItemList() {
    PlayerRequest("inventoryitemlist", Procedure::item).send(&KivoCallBackItem::callBackGetInventoryItemList);
}
