#include "ui/dialogs/Offers.h"

#include "data/StringDefineDataManager.h"
#include "data/items/InventoryExtendDataManager.h"
#include "scene/GameScene.h"
#include "scene/KivoUtilityScene.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/dialogs/Notices.h"
#include "ui/dialogs/PopupXmlTwoButton.h"

void offerMoney(Currency currency, Callback<> goes) {
    if (currency == Currency::hearts) return tell(textOf("COMMON_ALERT_HEART_LACK"));  // the shop has none
    const bool isCash = currency == Currency::cash;
    GameScene* floor = KivoUtility::getGameScenePtr();
    openPopup(new PopupXmlTwoButton(isCash ? PopupXmlTwoButton::kNeedCash : PopupXmlTwoButton::kNeedGold,
                                    {.yes = {floor, [floor, isCash, goes] {
                                         goes();
                                         floor->onStartAddCashGold(isCash ? CPannelAddCashGoldNew::kCash
                                                                          : CPannelAddCashGoldNew::kGold);
                                     }}}),
              {.tag = Tag::question});
}

bool hasRoomForReward() {
    const bool hasRoom = InventoryItemDataManager::getInstance()->getM_iRemainSpace() >= 1;
    const bool hasGearRoom = InventoryEquipExtendDataManager::getInstance()->getEmptyEquipSpace() >= 1;
    if (hasRoom && hasGearRoom) return true;
    tell(textOf(hasRoom       ? "POPUP_CANT_GET_REWARD_EQUIE"
                : hasGearRoom ? "POPUP_CANT_GET_REWARD_ITEM"
                              : "POPUP_CANT_GET_REWARD_BOTH"));
    return false;
}
