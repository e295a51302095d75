#include "network/KivoSendDataItem.h"

#include "network/KivoCallBackItem.h"
#include "state/KivoGameData.h"

void KivoSendDataItem::callMyShopDP(const DecorationSave& save, bool leaves) {
    Request r("myshopdp", Procedure::item);
    r.data = {KivoGameData::sharedData()->userID(), save.gold, save.cash, save.heart, engine::Value(save.changes),
              save.floor, save.tutorialStep};
    r.more.emplace("rdata2", leaves ? "exitDpMode_true" : "exitDpMode_false");
    r.send(&KivoCallBackItem::callBackMyShopDP);
}

bool KivoSendDataItem::isSavingMyShop() { return KivoSendData::isOpen("myshopdp"); }

void KivoSendDataItem::callGetInventoryItemList() {
    Request r("inventoryitemlist", Procedure::item);
    r.data = {KivoGameData::sharedData()->userID()};
    r.send(&KivoCallBackItem::callBackGetInventoryItemList);
}
