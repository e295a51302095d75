/*
 * Answers a lack of money: hearts get a plain notice, other currencies a question whose yes leads
 * to the shop.
 */
#include "ui/dialogs/Offers.h"

#include "data/StringDefineDataManager.h"
#include "scene/GameScene.h"
#include "scene/KivoUtilityScene.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "ui/dialogs/Notices.h"
#include "ui/dialogs/PopupXmlTwoButton.h"

void offerMoney(Currency currency, Callback<> goes) {
    if (currency == Currency::hearts) return tell(textOf("COMMON_ALERT_HEART_LACK"));  // the shop has none
    // Whatever is neither hearts nor cash is treated as gold.
    const bool isCash = currency == Currency::cash;
    GameScene* floor = KivoUtility::getGameScenePtr();
    openPopup(new PopupXmlTwoButton(isCash ? PopupXmlTwoButton::kNeedCash : PopupXmlTwoButton::kNeedGold,
                                    {.yes = {floor, [floor, isCash, goes] {
                                         // Runs only on yes, before the shop's page is opened; the
                                         // notice about hearts does not call it.
                                         goes();
                                         floor->onStartAddCashGold(isCash ? CPannelAddCashGoldNew::kCash
                                                                          : CPannelAddCashGoldNew::kGold);
                                     }}}),
              {.tag = Tag::question});
}
