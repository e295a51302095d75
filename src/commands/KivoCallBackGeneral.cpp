// The answers to the general requests. Those to the oldest ones say "OK" under "return" when all is well.
#include <algorithm>

#include "commands/KivoCallBack.h"
#include "commands/account/KivoCallBackUser.h"
#include "commands/account/KivoSendDataUser.h"
#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "data/Refill.h"
#include "engine/Containers.h"
#include "engine/Log.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/CFurnitureData.h"
#include "network/KivoSendData.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/games/CleaningController.h"
#include "screens/hud/GameSceneUI.h"
#include "state/KivoGameData.h"
#include "state/KivoUtilityTime.h"
#include "state/friends/cFriendManager.h"
#include "state/friends/tFriendInfo.h"

namespace {

KivoGameData& player() { return *KivoGameData::sharedData(); }

// Looks at the text under "return", not at the code that reply->ok() stands for; handlers here use
// one or the other, depending on their request.
bool isOK(CommonMap reply) { return reply->text("return") == "OK"; }

void alert(unsigned kind) { PopupManager::getInstance()->pushPopupOneButton(kind); }

// Replaces the whole list with the orders of the answer. A refusal returns before the clear, so
// the old orders stay.
void readOrders(CommonMap reply, std::vector<ShopOrder>& orders) {
    if (!isOK(reply)) return;
    if (const std::string date = reply->text("servertime"); !date.empty()) player().setM_todayDate(date);
    constexpr int kWhole = 18;
    orders.clear();
    for (Row row : reply->data()) {
        // The last place read is 17, so a row needs 18 entries; a shorter one is left out as a
        // whole instead of giving a half-filled order. Places 6, 12 and 13 are not read.
        if (row.size() < kWhole) continue;
        orders.push_back({.id = row.integer(0), .state = row.integer(1), .from = row.integer(2), .to = row.integer(3),
                          .license = row.integer(4), .count = row.integer(5), .gold = row.integer(7),
                          .exp = row.integer(8), .confirmed = row.integer(9), .orderPoints = row.integer(10),
                          .receivePoints = row.integer(11), .makingSince = row.text(14), .makingType = row.text(15),
                          .nickname = row.text(16), .siteId = row.text(17)});
    }
}

}  // namespace

// --- What was earned

// The dispatcher books it; here the player hears of a refusal, and the screen opens that he wanted to see next.
void KivoCallBack::callBackSaveActivity(CommonMap reply) {
    enum Result { kOtherDevice = 6, kServerRests = 98 };
    enum Alert : unsigned { kDatabaseAlert = 16, kOtherDeviceAlert = 19, kServerRestsAlert = 22 };
    // A refusal ends here with one alert, and the next screen is not asked for. A code without an
    // alert of its own shows the database alert.
    if (!reply->ok())
        return alert(reply->code() == kOtherDevice   ? kOtherDeviceAlert
                     : reply->code() == kServerRests ? kServerRestsAlert
                                                     : kDatabaseAlert);
    // The wish for the next screen travels with the request and is read back from it: place 0 is
    // the menu, 1 to 3 its arguments. With fewer than 5 places there is no such wish, and nothing
    // more happens.
    const Row next = reply->asked();
    if (next.size() >= 5)
        KivoSendDataUser::callSaveActivityToServer(static_cast<tActivityNextMenuType>(next.number(0)), next.integer(1),
                                                   next.integer(2), next.integer(3));
}

void KivoCallBack::callBackSaveActivityNotLevelUp(CommonMap reply) {
    const Row data = reply->data();
    // Without the check for size, an empty list would still overwrite gold and experience with
    // whatever absent places read as.
    if (!isOK(reply) || data.size() == 0) return;
    player().setGold(data.number(0));
    player().setEXP(data.number(1));
}

void KivoCallBack::callBackLeveleventrewardlist(CommonMap reply) {
    enum Reward { kCash = 1, kGold = 2, kHearts = 3 };
    constexpr Point kStart{240, 150};
    const Row data = reply->data();
    const int amount = data.integer(1);
    GameScene* const floor = KivoUtility::getGameScenePtr();
    if (!reply->ok()) return;
    auto* effects = EffectManager::sharedMng();
    // Place 0 tells the kind and place 1 the amount; an unknown kind gives nothing. The balance
    // changes even when no floor is shown, as only the flying effect needs one.
    switch (data.number(0)) {
        case kCash:
            player().addCash(amount);
            if (floor) effects->addEffectActionCash(floor, amount, kStart);
            break;
        case kGold:
            player().addGold(amount);
            if (floor) effects->addEffectActionGold(floor, amount, kStart);
            break;
        case kHearts:
            // The sum is kept at 0 or above: 5 hearts and an amount of -8 leave 0, not -3.
            player().setM_socialHeart(std::max(0, player().getM_socialHeart() + amount));
            if (floor) effects->addEffectActionHeart(floor, amount, kStart);
    }
}

// --- Store purchases

void KivoCallBack::callBackGetPaymentKey(CommonMap reply) {
    const std::string key = reply->data().text(0);
    // An answer that is ok but has no key counts as failed, since the second step cannot start
    // without one. On success the waiting popup is left up for that step.
    if (reply->ok() && !key.empty()) return VXRManagerAndroid::getInstance()->reqBuyCashItemStep2(key);
    engine::log(MakeStr("getpaymentkey Error : errorCode %d", reply->code()));
    PopupXmlOneButton::removeBuyWaitPopup();
    // The alert is only for codes that mean a refusal by the store. The popup and the remembered
    // purchase are cleared after any failure, with or without an alert.
    if (isRefusedByStore(reply->code())) alert(PopupManager::kPurchaseError);
    player().forgetPurchase();
    player().set_SelectFirstBuy(false);
}

// --- Orders between players

void KivoCallBack::callBackOrderListO(int, CommonMap reply) { readOrders(reply, player().ordersSent); }

// Both lists are read by readOrders in the same way and differ only in where they are kept. The
// code passed in is ignored, as "return" decides.
void KivoCallBack::callBackOrderListR(int, CommonMap reply) { readOrders(reply, player().ordersReceived); }

// --- Visits, and coming back

// How long nobody was here tells how dirty the shop has become.
void KivoCallBack::callBackVisitTerm(CommonMap reply) {
    GameScene* const floor = KivoUtility::getGameScenePtr();
    // Without a floor nothing is stored, not even the date of the last visit.
    if (!isOK(reply) || !floor) return;
    const Row data = reply->data();
    const std::string date = data.text("dt");
    if (!isVisiting()) {
        floor->startCleaning();
        // In the player's own shop, cleaning is started before its controller is used. An absent
        // term is passed on as -1, which keeps it apart from a term of 0.
        floor->cleaningController()->MakeAllTrashWithTime(data.integer("visit_term", -1));
    } else if (tFriendInfo* host = cFriendManager::getInstance()->host(); host && host->bVisitOpen) {
        // bVisitOpen lets only the first answer of a visit write the host's times; later ones find
        // it false and leave them. The entry in friendVisits is the one that checkBonusFriend
        // compares.
        host->bVisitOpen = false;
        host->llVisitTime = engine::toInt64(date);
        player().friendVisits[player().visitedFriendNumber] = date;
    }
    player().setM_strLastVisitDate(date);
}

// Whether the visit to the shop that is shown earns the day's bonus. It counts as made from now on.
bool KivoCallBack::checkBonusFriend() {
    // A reference, so the assignment below changes the stored entry, and the comparison has to
    // come before it. Asking thus has an effect: once the entry holds today's date, a second call
    // gives false, so a caller should ask once and keep the result.
    std::string& last = player().friendVisits[player().visitedFriendNumber];
    // An entry of fewer than 3 characters counts as no visit yet and never gets as far as the
    // comparison of days.
    const bool isFirst = last.size() < 3 || !KivoUtility::IsSameTodayWithOtherDay(last);
    last = player().getM_strLastVisitDate();
    return isFirst;
}

void KivoCallBack::callBackAppEnterForeground(CommonMap reply) {
    // This is 2 hours and 1 minute. An interval of 7259 seconds is still a short absence, one of
    // 7260 a long one.
    constexpr int kLongAway = 7260;                  // seconds
    enum Alert : unsigned { kEarnedAlert = 47, kLongAwayAlert = 57 };
    const std::string last = reply->text("last_vdt");
    if (!isOK(reply) || last.empty()) return;
    const Row data = reply->data();
    // Stored in either case, but announced only after a short absence. Bonus amounts alone do not
    // bring up the alert, which looks at plain experience and gold.
    player().backgroundExp = data.integer("exp");
    player().backgroundGold = data.integer("gold");
    player().backgroundBonusGold = data.integer("bonus_gold");
    player().backgroundBonusExp = data.integer("bonus_exp");
    auto* popups = PopupManager::getInstance();
    if (KivoUtility::calcDateTimeInterval(last, player().getM_strLastVisitDate()) >= kLongAway) {
        popups->removeAllPopupWindow();
        alert(kLongAwayAlert);
    } else if ((player().backgroundExp != 0 || player().backgroundGold != 0) && popups->isShowBackgroundSalePopop()) {
        alert(kEarnedAlert);
    }
    // Has to follow the comparison above, which measures from the date stored before; set earlier,
    // the interval would come out as nothing.
    player().setM_strLastVisitDate(last);
}

// --- How a new shop looks

void KivoCallBack::callBackDefaultTileInfo(CommonMap reply) {
    GameScene* const floor = KivoUtility::getGameScenePtr();
    // The look of a new shop is loaded in a chain: tiles, then furniture, then callUInfo. Each
    // answer sends the next request, so a refusal or a missing floor stops the chain here.
    if (!isOK(reply) || !floor) return;
    // The answer itself brings only its "OK"; the tiles come from the floor's own data. Type 0 is
    // passed over and loads nothing.
    for (const tTILE_INFO& tile : floor->getM_tileData()->tiles(0))
        if (tile.type != 0) CIsometricMap::sharedMap()->loadTile(tile.type);
    KivoSendData::callDefaultFurnitureInfo();
}

void KivoCallBack::callBackDefaultFurnitureInfo(CommonMap reply) {
    GameScene* const floor = KivoUtility::getGameScenePtr();
    if (!isOK(reply) || !floor) return;
    // As with the tiles, the pieces are taken from the floor, and the next request goes out even
    // when there are none.
    for (const tFURNITURE_DATA& piece : floor->getM_furnitureData()->pieces(0))
        CIsometricMap::loadFurnitureDownloadResource(piece.num, piece.type, CFurnitureData::getImgNum(piece.type),
                                                     piece.size, false, {});
    KivoSendData::callUInfo();
}

// Some of these items let goods sell faster for a while.
void KivoCallBack::callBackPurchaseFunctionalItem(CommonMap reply) {
    constexpr unsigned kLacksCash = 53;
    constexpr int kFirstWing = 41;
    constexpr int kHours[] = {1, 8, 24, 7 * 24, 15 * 24, 30 * 24};
    // Has to be asked before isOK, which would drop this answer without a word to the player.
    if (reply->text("return") == "NOT_ENOUGH_CASH") return alert(kLacksCash);
    if (!isOK(reply)) return;
    const Row data = reply->data();
    // The default of -1 tells an absent balance from one of 0, which must be applied.
    if (data.number("gold", -1) >= 0) player().setGold(data.number("gold"));
    if (data.number("cash", -1) >= 0) player().setCash(data.integer("cash"));
    // The item's code chooses the duration: 43 - 41 is 2, which gives 24 hours, or 86400 seconds.
    // A code outside the table only updates the balances. Time is added to whatever ends later,
    // the running effect or now. With an end at 5000 and now at 2000, one hour gives 8600; with an
    // end at 1000 it gives 5600.
    if (const int* hours = at(kHours, data.number("fitem_cd") - kFirstWing))
        player().setM_remainWing(std::max(player().getM_remainWing(), KivoUtility::getCurrentTimeSecond()) +
                                 *hours * 3600);
}

// --- Letters, names and alerts

void KivoCallBack::callBackInbox(CommonMap reply) {
    if (!isOK(reply)) return;
    const Row letters = reply->data().row("li");
    // The kept letters are replaced, so an answer with an empty list leaves none. Only letters
    // whose "r" is 0 are taken over, and one without "r" reads as -1 and is left out.
    player().letters.clear();
    for (int i = 0; i < letters.size(); ++i)
        if (letters.row(i).number("r", -1) == 0) player().letters.push_back(getElementDictFromList(letters, i));
    GameSceneUI* const hud = KivoUtility::getGameSceneUI();
    // Counts the letters of the answer, not those kept, so the main UI is shown even if all were
    // left out.
    if (hud && letters.size() > 0) hud->showMainUI();
}

void KivoCallBack::callBackChangeNickName(CommonMap) {}  // the answer has nothing to tell

void KivoCallBack::callBackSystemAlert(CommonMap reply) {
    enum { kKind = 0, kTitle = 3, kText, kMore };
    const engine::ValueList& alerts = reply->data().value().list();
    GameScene* const floor = KivoUtility::getGameScenePtr();
    const engine::Value* chosen = isOK(reply) && floor ? pick(alerts) : nullptr;
    // Place 5 is the highest one read, so an alert needs at least 6 entries. A null here stands
    // for a refusal, a missing floor or nothing to pick.
    if (!chosen || chosen->size() <= kMore) return;
    const Row row = *chosen;
    floor->setEventSystemAlert(row.text(kTitle), row.text(kText), row.text(kMore), row.integer(kKind));
}
