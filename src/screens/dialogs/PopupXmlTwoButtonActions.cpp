// What yes and no do, by kind.
#include "commands/account/KivoSendDataUser.h"
#include "commands/farm/KivoSendDataRider.h"
#include "commands/friends/KivoSendDataSocial.h"
#include "commands/staff/KivoSendDataClerk.h"
#include "commands/staff/KivoSendDataTraining.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "data/staff/LoveDegreeManager.h"
#include "data/staff/NpcManager.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "platform/MobileKivoImplAndroid.h"
#include "platform/RWLumoMain.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "screens/farm/UIRider.h"
#include "screens/farm/UIRiderTask.h"
#include "screens/friends/PopupLumoMsg.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/player/PlayerClock.h"
#include "state/riders/RiderInven.h"
#include "state/staff/ClerkInven.h"
#include "ui/Tags.h"
#include "ui/dialogs/Notices.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

void openShop(int tab) {
    // Does nothing when there is no game scene to open the shop on.
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStartAddCashGold(tab);
}

}  // namespace

void PopupXmlTwoButton::onClose() {
    // No is more than closing for two kinds. After the rejoin question it unregisters the player,
    // as the button there is captioned as leaving the game; after the delivery question it also
    // closes the task screen.
    if (m_kind == kRejoin) RWLumoMain::getInstance()->lumoUnregister();
    if (m_kind == kFinishDelivery)
        if (auto* tasks = findOnFloor<UIRiderTask>()) tasks->BackToGamePlay();
    BackToGamePlay();
}

// --- The shop

bool PopupXmlTwoButton::openGoldShop() {
    openShop(CPannelAddCashGoldNew::kGold);
    return true;
}

// Another screen makes room for it.
bool PopupXmlTwoButton::openCashShop() {
    // The rider screen may or may not be open; only an open one is closed before the shop appears.
    if (auto* riders = findOnFloor<UIRider>()) riders->BackToGamePlay();
    openShop(CPannelAddCashGoldNew::kCash);
    return true;
}

bool PopupXmlTwoButton::buyGold() {
    KivoSendDataUser::callBuyGold();
    return true;
}

bool PopupXmlTwoButton::buyBuff() {
    // The purchase is sent for the stand that getStandObjEquipBuffItem() names. Without one
    // nothing is sent, but the popup closes all the same.
    if (const FurnitureFuncStand* stand = CFurnitureMng::sharedMng()->getStandObjEquipBuffItem())
        KivoSendDataUser::callBuyFitemBuff(stand->getKeyForDB(), stand->getM_objectID(), m_values.id);
    return true;
}

// --- Clerks. The popup stays until the server has answered; its button rests as long.

bool PopupXmlTwoButton::hire() {
    // Here id is the NPC's. The last argument tells the server call whether the hiring tutorial is
    // running. The news ClerkHired later leads to empOk().
    KivoSendDataClerk::callClerkHire(m_values.id, m_values.index, static_cast<int>(m_values.key),
                                     GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kClerkHire));
    return false;
}

bool PopupXmlTwoButton::fire() {
    KivoSendDataClerk::callDataClerkFire(static_cast<int>(m_values.key), m_values.index, m_values.id);
    return false;
}

bool PopupXmlTwoButton::raiseClerk() {
    const ClerkData* clerk = ClerkInven::getInstance()->getClerkDataByClerkID(m_values.id);
    const NpcData* npc = clerk ? NpcManager::getInstance()->getItemByNpcID(clerk->m_npcId) : nullptr;
    // Unlike hiring and dismissal, this closes the popup at once. The number of gifts is read from
    // the clerk's present level, and without a clerk or his NPC no request is made.
    if (npc)
        KivoSendDataClerk::callNpcLevelup(m_values.id, npc->likedItem,
                                          LoveDegreeManager::getInstance()->getMaxPoint(clerk->m_loveLevel),
                                          m_values.price.amount, m_values.index);
    return true;
}

bool PopupXmlTwoButton::giveGifts() {
    // Sends the points and the gifts they come from: 4 gifts at 5 points each go out as 20 and 4.
    // With none chosen nothing is sent, and the popup stays open in either case.
    if (m_gifts > 0)
        KivoSendDataClerk::callAddNpcLoveDegree(m_values.id, m_gifts * m_values.index, m_gifts, m_values.key2);
    return false;
}

bool PopupXmlTwoButton::learnTraining() {
    constexpr int kLearnSound = 5;
    playSound(kLearnSound);
    KivoSendDataTraining::callDataTrainingBuy(m_values.id);
    return true;
}

bool PopupXmlTwoButton::moreRequests() {
    KivoSendDataTraining::callDataTrainingOrderExpand();
    return true;
}

// --- Friends

bool PopupXmlTwoButton::rejoin() {
    KivoSendDataSocial::callGameRejoingame();
    return true;
}

bool PopupXmlTwoButton::writeMessage() {
    enum Message { kFirst = 1, kSecond = 2 };
    // kMessage opens the first message, kMessage2 the second. The message popup opens before this
    // one closes, which happens when onBuyYes() gets the true below.
    openPopup(new PopupLumoMsg(m_kind == kMessage ? kFirst : kSecond, m_values.key, m_values.index),
              {.tag = Tag::message, .z = Z::hud});
    return true;
}

bool PopupXmlTwoButton::sendRecommender() {
    // The answer comes back as RecommenderRefused or RecommenderAnswered, so the popup has to stay
    // open to hear it.
    MobileKivoImplAndroid::getInstance()->SendRecommender();
    return false;
}

// --- Riders

bool PopupXmlTwoButton::buyRider() {
    KivoSendDataRider::callRiderBuy(m_values.id);
    return true;
}

bool PopupXmlTwoButton::sellRider() {
    KivoSendDataRider::callRiderSell(static_cast<int>(m_values.key));
    return true;
}

bool PopupXmlTwoButton::placeRider() {
    // Serves two kinds: the flag is true for kPlaceRider and false for kKeepRider.
    KivoSendDataRider::callRiderPlace(static_cast<int>(m_values.key), m_kind == kPlaceRider);
    return true;
}

bool PopupXmlTwoButton::finishDelivery() {
    const InvenRiderInfo* rider = RiderInven::getInstance()->getInvenRiderByDBKey(static_cast<int>(m_values.key));
    // The time may have run out while the question was open. If the end is now or earlier, or the
    // rider is gone, the popup closes without sending a request, so nothing is paid.
    if (!rider || rider->taskEnd <= PlayerClock::sharedData()->get_totalsecond()) return true;  // he is back already
    if (m_values.price.canPay()) {
        KivoSendDataRider::callRiderTaskCollect(static_cast<int>(m_values.key), 1, m_values.key2);
        return true;
    }
    // Too little money leads to a second question while this popup stays open. Only its yes closes
    // the task screen and this popup, and then opens the cash shop.
    ask(textOf("SCRIPT_RIDER_NEED_CASH"), {this, [this] {
            if (auto* tasks = findOnFloor<UIRiderTask>()) tasks->BackToGamePlay();
            BackToGamePlay();
            openShop(CPannelAddCashGoldNew::kCash);
        }});
    return false;
}
