/*
 * Takes in the answers about packages, coupons, reviews and the bonus for spending cash, and opens
 * the screens that follow from them. The bonus runs in a circle: a state answer is stored in
 * VIPSystemManager and PlayerOffers, then leads to a lock, an unlock or the bonus window. Both the
 * reward answer and the reset answer ask for the state again, which starts the next round.
 */
#include "commands/shop/KivoCallBackEvent.h"

#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/shop/VIPSystemManager.h"
#include "engine/Settings.h"
#include "map/GameScene.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/options/GameSceneOptionNewCoupon.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "screens/shop/PopupConsumeBonus.h"
#include "screens/shop/PopupFirstBuyEvent.h"
#include "screens/shop/UIHitPackageShop.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/PlayerNews.h"
#include "state/furniture/FurnitureInven.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerOffers.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"

namespace {

PlayerOffers& player() { return *PlayerOffers::sharedData(); }
PlayerMoney& money() { return *PlayerMoney::sharedData(); }
VIPSystemManager& spending() { return *VIPSystemManager::getInstance(); }

// Gives null when the shop is already open, so a caller can steer only a shop that it has just
// opened.
CPannelAddCashGoldNew* openCashShop(int tab, int packageTab = 0) {
    if (findOnFloor<CPannelAddCashGoldNew>()) return nullptr;
    return openPopup(new CPannelAddCashGoldNew(tab, packageTab),
                     {.tag = Tag::cashShop, .z = Z::screen, .move = tUiMove::fromLeft});
}

void openPackage() {
    const PackageItemDataManager& packages = *PackageItemDataManager::getInstance();
    const int id = packages.getFindPackageItemId();
    if (id == -1) return;
    const PackageItemData* package = packages.getPackageData(id);
    // An id without package data still opens the shop, with 0 as the package tab, but nothing is
    // scrolled to.
    CPannelAddCashGoldNew* shop = openCashShop(CPannelAddCashGoldNew::kPackages, package ? package->tab : 0);
    if (shop && package) shop->movePackage();
}

void openPackageOffer() {
    if (!findOnFloor<UIHitPackageShop>())
        openPopup(new UIHitPackageShop, {.tag = Tag::packageOffer, .z = Z::hud, .move = tUiMove::fromLeft});
}

void openFirstOffer() {
    if (findOnFloor<PopupFirstBuyEvent>()) return;
    openPopup(new PopupFirstBuyEvent, {.tag = Tag::firstOffer});
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->setVisibleFairySecretShop(false);
}

// --- The bonus for spending cash. While it is locked, the player opens it again by buying cash.

void resetSpending(bool isLocked) {
    // The lock has to be set first: callConsumeBonusReset reads it from PlayerOffers while it
    // builds the request.
    player().setm_bConsumeBonusLock(isLocked);
    KivoSendData::callConsumeBonusReset();
}

void readSpending(Row state) {
    // Places in the state row: kSpent is 3, kCharged 4, kTaken 5 and kLock 6; place 1 is not read.
    enum { kEvent, kEnd = 2, kSpent, kCharged, kTaken, kLock };
    constexpr int kAllTaken = 3;
    player().setm_bConsumeBonusLock(state.integer(kLock));
    // An event of -1 stores 0 as the end, which goOnSpending takes as having no end to check.
    spending().eventEndTime = state.number(kEvent) == -1 ? 0 : state.number(kEnd);
    spending().consumedCash = state.integer(kSpent);
    spending().progressCount = state.integer(kCharged);
    spending().setSteps(state.number(kSpent), state.number(kTaken));
    if (state.number(kTaken) != kAllTaken) return;
    resetSpending(true);
    // goOnSpending runs right after this. With the old progress left in place it could find the
    // threshold reached and undo the new lock at once.
    spending().progressCount = 0;
}

// Decides the next step from the stored state, and the order of the checks matters: unlocking goes
// ahead even under an open popup, while locking an ended event and showing the window wait until
// no popup is left.
void goOnSpending() {
    const bool isLocked = player().getm_bConsumeBonusLock() == 1;
    const int toUnlock = KivoRuleData::sharedData()->m_resetChargingCash;
    // With a threshold of 100, a locked bonus opens at a progress of 100 or more. A threshold of 0
    // or below switches this way of unlocking off.
    if (isLocked && toUnlock > 0 && spending().progressCount >= toUnlock) return resetSpending(false);
    if (UIBasePopup::popupCount > 0) return;
    const int64_t end = spending().eventEndTime;
    // An end of 0 never counts as past, and a bonus that is locked already is not locked a second
    // time.
    if (end != 0 && end < KivoUtility::getCurrentTimeSecond() && !isLocked) return resetSpending(true);
    openPopup(new PopupConsumeBonus, {.tag = PopupConsumeBonus::kTag});
}

}  // namespace

// --- Packages

void KivoCallBackEvent::callBackGetPackageItem(CommonMap reply) {
    if (!reply->ok()) return;
    PackageItemDataManager::getInstance()->readPackages(reply->data());
    const Row echo = reply->asked();
    // The echo is what callGetPackageItem sent along: first the screen to open, then the tab for
    // the cash shop. The packages are read before this, since openPackage looks them up.
    switch (echo.number(0, kOpenNothing)) {
        case kOpenCashShop: openCashShop(echo.integer(1)); break;
        case kOpenPackageOffer: openPackageOffer(); break;
        case kOpenFirstOffer: openFirstOffer(); break;
        case kOpenPackage: openPackage(); break;
        default: break;
    }
}

// --- Coupons and reviews

void KivoCallBackEvent::callBackEventReward(CommonMap reply) {
    constexpr int kLeastGold = 2, kLeastCash = 3;
    const Row reward = reply->data();
    // Only a successful answer without values stops here. A failed one goes on, so that its code
    // reaches the coupon result and the news is still told.
    if (reply->ok() && reward.size() == 0) return;
    player().setCouponResult(reply->code());
    CouponAnswered brought;
    if (reply->ok()) {
        // Amounts below the least ones are left out of both the purse and the news: gold 1 with
        // cash 3 adds just the cash.
        if (const int64_t gold = reward.number(0); gold >= kLeastGold) money().addGold(brought.gold = gold);
        if (const int64_t cash = reward.number(1); cash >= kLeastCash)
            money().addCash(static_cast<int>(brought.cash = cash));
    }
    news::tell(brought);
}

void KivoCallBackEvent::callBackEvnetCheckSerial(CommonMap reply) {
    if (!reply->ok() || reply->data().asNumber() != 1) return;
    engine::settings::set("SERIAL", "B");  // the waiting one is used
    engine::settings::flush();
    player().setIsPromotionReward(true);
    // A missing total reads as -1 and leaves the cash alone, whereas 0 is a real balance and is
    // set.
    if (const int64_t cash = reply->totals().number("cash", -1); cash >= 0) money().setCash(static_cast<int>(cash));
}

// No reward waits: the player may be asked for a review, unless he has put it off today.
void KivoCallBackEvent::callBackEventRewardList(CommonMap reply) {
    if (!reply->ok() || reply->data().size() > 0) return;
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (floor && engine::settings::number("REVIEW_LATER") != KivoUtility::getCurrentDate())
        floor->onStartReviewPromotion();
}

void KivoCallBackEvent::callBackTnkReward(CommonMap) {}  // the answer has nothing to tell

// --- The bonus for spending cash

void KivoCallBackEvent::callBackEventConsumeBonus(CommonMap reply) {
    // A failed answer keeps the stored state and still goes on with it; a successful but empty one
    // ends here.
    if (reply->ok()) {
        if (reply->data().size() == 0) return;
        readSpending(reply->data());
    }
    goOnSpending();
}

void KivoCallBackEvent::callBackEventConsumeReward(CommonMap reply) {
    enum { kTaken, kFurniture, kGold };
    constexpr int kAllTaken = 3;
    const Row reward = reply->data();
    if (!reply->ok() || reward.size() == 0) return;
    if (reward.number(kTaken) >= 1) {
        money().addGold(reward.number(kGold));
        FurnitureInven::getInstance()->addAmount(reward.integer(kFurniture));
    }
    // The third reward closes the bonus at once, before the state that is asked for below has come
    // back.
    if (reward.number(kTaken) == kAllTaken) player().setm_bConsumeBonusLock(1);
    openPopup(new PopupXmlOneButton(PopupXmlOneButton::kEventTaken));
    KivoSendData::callConsumeBonusState();
}

void KivoCallBackEvent::callBackEventConsumeReset(CommonMap reply) {
    if (!reply->ok()) return;
    spending().progressCount = spending().consumedCash = 0;
    spending().eventEndTime = 0;
    // The lock was chosen by resetSpending before the request went out; here it is only brought
    // down to yes or no, with 1 alone counting as locked.
    player().setm_bConsumeBonusLock(player().getm_bConsumeBonusLock() == 1);
    KivoSendData::callConsumeBonusState();
}
