/*
 * Turns a lack of money into a question whose yes leads to the gold or cash page of the shop.
 * Hearts end in a notice, and `goes` is not called for them.
 */
#include "screens/dialogs/Offers.h"

#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "map/GameScene.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "ui/dialogs/Notices.h"

void offerMoney(Currency currency, Callback<> goes) {
    if (currency == Currency::hearts) return tell(textOf("COMMON_ALERT_HEART_LACK"));  // the shop has none
    const bool isCash = currency == Currency::cash;
    GameScene* floor = KivoUtility::getGameScenePtr();
    openPopup(new PopupXmlTwoButton(isCash ? PopupXmlTwoButton::kNeedCash : PopupXmlTwoButton::kNeedGold,
                                    {.yes = {floor, [floor, isCash, goes] {
                                         // Held as a copy, because the answer comes after
                                         // offerMoney has returned.
                                         goes();
                                         floor->onStartAddCashGold(isCash ? CPannelAddCashGoldNew::kCash
                                                                          : CPannelAddCashGoldNew::kGold);
                                     }}}),
              {.tag = Tag::question});
}
