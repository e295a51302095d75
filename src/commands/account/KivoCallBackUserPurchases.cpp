// The answers about what costs money: a larger shop, store purchases and what cash buys, sales and gifts of cash.
#include <algorithm>

#include "commands/KivoCallBack.h"
#include "commands/account/KivoCallBackUser.h"
#include "commands/account/KivoSendDataUser.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/quests/QuestKind.h"
#include "data/shop/CashDataManager.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "platform/TrackingSDK.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/hud/GameSceneUI.h"
#include "state/KivoGameData.h"
#include "state/PlayerNews.h"
#include "state/friends/cFriendManager.h"
#include "state/furniture/StandBuffDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/shop/AllCleanDataManager.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/Popups.h"

namespace {

// Books what the server confirms about purchases, sales and gifts, and shows the player the
// result. Each method checks the reply before changing the player's state, and most then tell news
// or open a popup. Balances come either through updateUserData or through setCash, which ignores a
// missing value. The sales form a chain: the month sale's answer may ask for the daily sale. The
// gifts form another, where an empty list of thanks leads on to the gifts received.
KivoGameData& player() { return *KivoGameData::sharedData(); }

void setCash(int64_t cash) {
    // Callers pass -1 as the default for a reply without a balance, and that must not touch the
    // cash. A 0 is a real balance and is stored.
    if (cash >= 0) player().setCash(static_cast<int>(cash));
}

// What the store calls it counts, for an older payment may come while the player chooses something else. ONE store has
// names of its own.
std::string boughtProduct(const std::string& sold) {
    const std::string& chosen = player().purchaseProduct;
    const bool isKnown = PackageItemDataManager::getInstance()->getPackageDataByString(sold) ||
                         CashDataManager::getInstance()->getItemData(sold);
    // The player's choice counts only if the sold name is neither a package nor a cash item and a
    // choice exists; an empty text or "0" is none.
    return isKnown || chosen.empty() || chosen == "0" ? sold : chosen;
}

// How much the player's bags, rosters and stalls hold now.
void readSizes(Row sizes) {
    enum { kInventory, kEquipment, kMercenaries, kDeployed };
    // The four sizes are taken together or not at all: a row of three values ends here and the old
    // sizes stay.
    if (sizes.size() <= kDeployed) return;
    player().set_iInventoryGrade(sizes.integer(kInventory));
    player().setInventoryData();
    player().setEquipInventoryGrade(sizes.integer(kEquipment));
    CMercenaryDataManager::Instance()->setMaxInvenSlotCount(sizes.integer(kMercenaries));
    CMercenaryDataManager::Instance()->setMaxArrangedSlotCount(sizes.integer(kDeployed));
}

}  // namespace

// --- A larger shop

void KivoCallBackUser::callBackExtendMap(CommonMap reply) {
    if (!reply->ok()) return;
    KivoCallBack::updateUserData(reply);
    news::tell(Deed{questLargerShop, reply->data().integer(0)});
}

void KivoCallBackUser::callBackDeliveryZoneBuy(CommonMap reply) {
    if (!reply->ok()) return;
    // No zone number is read from this reply, so the count is stepped by one here. readOffers
    // replaces it with the server's number the next time one comes.
    player().setRecentOpenDeliveryZone(player().getRecentOpenDeliveryZone() + 1);
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->riderCreate();
}

// --- Purchases

void KivoCallBackUser::callBackBuyExpTicket(CommonMap reply) {
    if (!reply->ok()) return;
    PackageItemDataManager::getInstance()->readExpTickets(reply->data());
    KivoCallBack::updateUserData(reply);
    news::tell(ExpTicketsChanged{});
}

void KivoCallBackUser::callBackBuyGold(CommonMap reply) {
    if (reply->ok()) KivoCallBack::updateUserData(reply);
}

void KivoCallBackUser::callBackBuyCash(CommonMap reply) {
    constexpr int kProduct = 2;
    // Product and price both come from the pending purchase, so they have to be read before
    // forgetPurchase below.
    const std::string sold = reply->asked().text(kProduct), bought = boughtProduct(sold);
    // The %g format drops trailing zeros: 4.50 becomes "4.5" and 1100 becomes "1100".
    const std::string price = MakeStr("%g", player().purchasePrice);
    PopupXmlOneButton::removeBuyWaitPopup();
    player().forgetPurchase();
    if (!reply->ok()) {
        // Only a refusal by the store brings up the error popup. Other failures end here without a
        // message.
        if (isRefusedByStore(reply->code()))
            PopupManager::getInstance()->pushPopupOneButton(PopupManager::kPurchaseError);
        return;
    }
    // Only what was credited is taken off the store's list. A refused purchase stays there for the next start.
    if (!sold.empty()) VXRManagerAndroid::getInstance()->BuyCompleted(sold);
    TrackingSDK::getInstance()->setAdjustRevenue(price);
    TrackingSDK::getInstance()->setFacebookRevenue(price);
    KivoCallBack::updateUserData(reply);

    const Row data = reply->data();
    enum { kCounters, kPackages, kSizes };
    PackageItemDataManager::getInstance()->readCounters(data.row(kCounters));
    PackageItemDataManager::getInstance()->readPurchases(data.row(kPackages));
    const PackageItemData* package = PackageItemDataManager::getInstance()->getPackageDataByString(bought);
    // On a visit the floors are the friend's; at home his own are told again.
    if (const int floor = package && !isVisiting() ? package->floor() : 0; floor != 0) {
        openFloor(floor, 1);
        // A floor may stand in the list only once, because the total below is the list's size.
        // With floors 1 and 2 open, buying 3 makes the total 3, and a repeated answer for 3 keeps
        // it there.
        if (!player().isOpenFloor(floor)) player().openFloors.push_back(floor);
        player().setUserTotFloor(static_cast<int>(player().openFloors.size()));
        KivoSendDataUser::callGetMapInfo(floor);
        news::tell(FloorsChanged{});
    }
    readSizes(data.row(kSizes));
    KivoSendDataUser::callGetGrowupPackage();
    // Ends the first offer after any credited purchase, without waiting for the flag that
    // readFirstOffer sets at the next opening.
    player().set_StateFirstBuy(false);
    news::tell(OffersChanged{});
    news::tell(FirstOfferChanged{});
    constexpr int kBoughtSound = 211;
    playSound(kBoughtSound);
}

// A confirmed payment is only consumed at the store here, and nothing is credited; that is the
// work of callBackBuyCash. If the check fails, the pending purchase is dropped.
void KivoCallBackUser::callBackCheckPayment(CommonMap reply) {
    if (reply->ok()) VXRManagerAndroid::getInstance()->purchase_consume();
    else player().forgetPurchase();
}

// --- Sales, gifts and paid items

void KivoCallBackUser::callBackIsMonthSale(CommonMap reply) {
    if (!reply->ok()) return;
    constexpr int kRunning = 1;
    if (reply->data().size() > 0) player().setMonthSaleState(reply->data().integer(0));
    // Only a request whose first value is 0 goes on to show a sale. The others just refresh the
    // state.
    if (reply->asked().number(0) != 0) return;
    GameScene* const floor = KivoUtility::getGameScenePtr();
    // The month sale comes first, and the daily one is asked for only if it is not running. A
    // running month sale that finds a popup open shows nothing and does not fall back to the daily
    // one.
    if (player().getMonthSaleState() != kRunning) KivoSendDataUser::callDailySale();
    else if (floor && UIBasePopup::popupCount == 0) floor->onStartMonthSale();
}

void KivoCallBackUser::callBackDailySale(CommonMap reply) {
    constexpr int kItems = 3;
    const int item = reply->data().integer(0);
    // Items run from 1 to 3. A 0 or a 4 leaves here, so no sale is marked as on without an item to
    // sell.
    if (!reply->ok() || item < 1 || item > kItems) return;
    player().setDailyItem(item);
    player().setIsDailySale(true);
    GameScene* const floor = KivoUtility::getGameScenePtr();
    // Item and flag are already stored, so the sale is on even if an open popup or a missing scene
    // keeps it from being shown now.
    if (floor && UIBasePopup::popupCount == 0) floor->onStartDailySale();
}

void KivoCallBackUser::callBackGetMonthlyCash(CommonMap reply) {
    constexpr int kCashADay = 15;
    enum PassState { kWaits = 0, kReceived = 1 };
    const Row data = reply->data();
    if (!reply->ok() || data.size() == 0) return;
    const int daysLeft = data.integer(0);
    const int64_t state = data.number(1);
    // The reply is read for the days and the state only, so the day's cash is added to the
    // player's own count here.
    player().addCash(kCashADay);
    player().setm_iMonthlyRemain(daysLeft);
    // With no days left the flag is cleared whatever the state says. Otherwise 0 clears it, 1 sets
    // it, and other states leave it as it was.
    if (daysLeft == 0 || state == kWaits) player().setm_bMonthlyCashReceived(false);
    else if (state == kReceived) player().setm_bMonthlyCashReceived(true);
    openPopup(new PopupXmlOneButton(PopupXmlOneButton::kMonthlyCash));
}

void KivoCallBackUser::callBackGiftCashReceive(CommonMap reply) {
    const Row data = reply->data();
    // The row holds a count and then pairs of a text and a number. The count is capped by the
    // pairs that really came: a count of 3 in a row of 5 values gives (5 - 1) / 2 = 2.
    const int64_t count = std::min<int64_t>(data.number(0), (data.size() - 1) / 2);
    if (!reply->ok() || count < 1) return;
    auto* notice = openPopup(new PopupXmlOneButton(PopupXmlOneButton::kGiftReceived));
    for (int i = 0; i < count; ++i)
        notice->addGiftReceive(data.text(1 + 2 * i), data.integer(2 + 2 * i));
}

void KivoCallBackUser::callBackGiftCashThank(CommonMap reply) {
    if (!reply->ok()) return;
    const Row data = reply->data();
    // Here three values follow for each entry: member, text and photo. A row of 7 values holds (7
    // - 1) / 3 = 2 entries, whatever larger count it claims.
    const int64_t count = std::min<int64_t>(data.number(0), (data.size() - 1) / 3);
    if (count < 1) return KivoSendDataUser::callGiftCashReceive();  // else the notice asks for them when it closes
    auto* notice = openPopup(new PopupXmlOneButton(PopupXmlOneButton::kGiftThanks));
    cFriendManager* const friends = cFriendManager::getInstance();
    for (int i = 0; i < count; ++i) {
        const int64_t member = data.number(1 + 3 * i);
        const std::string photo = data.text(3 + 3 * i);
        // Only somebody with a photo who is in neither list is added, so that repeated thanks do
        // not enter the same member twice.
        if (!photo.empty() && !friends->GetFriendInfoByMemberNo(member) && !friends->GetNotFriendInfoByMemberNo(member))
            friends->AddNotFriend(member, photo);
        notice->addGiftThanks(data.text(2 + 3 * i), member);
    }
}

void KivoCallBackUser::callBackBuyAutoTrash(CommonMap reply) {
    enum { kCostType, kCash, kNextDate };
    constexpr int kForCash = 2;
    const Row data = reply->data();
    if (!reply->ok() || data.size() == 0) return;
    AllCleanDataManager::getInstance()->startAutoTrash(data.text(kNextDate));
    // The balance is taken over only if cash was the means of payment. If it is missing, the -1
    // makes setCash do nothing.
    if (data.number(kCostType) == kForCash) setCash(data.number(kCash, -1));
    news::tell(AutoTrashBought{});
}

void KivoCallBackUser::callBackBuyFitemBuff(CommonMap reply) {
    enum { kCash = 1, kEnd };
    const Row data = reply->data(), asked = reply->asked();
    if (!reply->ok() || data.size() == 0) return;
    // Stands before the early returns, so the balance is right even if no end came or the stand is
    // not found.
    setCash(data.number(kCash, -1));
    const std::string end = data.text(kEnd);
    if (end.empty()) return;
    // A request that names no stand gives -1. No furniture is touched then, and the news goes out
    // with that -1. A stand that cannot be found ends the method without news.
    const int standId = asked.integer(0, -1);
    if (standId >= 0) {
        FurnitureFunc* const piece = CFurnitureMng::sharedMng()->getFuncFurniture(standId);
        if (!piece) return;
        if (auto* stand = dynamic_cast<FurnitureFuncStand*>(piece)) {
            stand->setBuffItemIDForDB(asked.integer(1));
            stand->setBuffCompleteTimeForDB(end);
            stand->showBuffItemSprite();
        }
    }
    news::tell(StandBuffBought{standId});
}

void KivoCallBackUser::callBackUserMStarAdd(CommonMap reply) {
    if (reply->ok() && reply->data().size() > 0)
        player().setM_ShopRank(reply->data().integer(0));
}

void KivoCallBackUser::callBackAddNpcGift(CommonMap reply) {
    if (!reply->ok()) return;
    player().addM_npcGift(1);
    news::tell(Deed{questGuestGift});
    constexpr Point kMiddle{320, 180};
    const int gold = reply->data().integer(0);     // there may be some in it
    GameScene* floor = KivoUtility::getGameScenePtr();
    // The effect needs a scene to be drawn in. The gift itself is counted above either way.
    if (gold > 0 && floor) EffectManager::sharedMng()->addEffectGold(floor, gold, kMiddle);
}
