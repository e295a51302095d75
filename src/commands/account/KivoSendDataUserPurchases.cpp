// Requests about what costs money: store purchases and what cash buys, sales and gifts of cash.
#include "commands/account/KivoCallBackUser.h"
#include "commands/account/KivoSendDataUser.h"
#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "engine/Log.h"
#include "network/PlayerRequest.h"
#include "platform/VXRManagerAndroid.h"
#include "state/RWSocialUserData.h"
#include "state/player/PlayerOffers.h"
#include "state/shop/PackageItemDataManager.h"

namespace {

using Answers = KivoCallBackUser;

const std::string& socialId() { return RWSocialUserData::sharedRWSocialUserData()->getUserId(); }

// Keeps a field from going out blank: an empty text becomes "0", and other text is passed on
// unchanged.
std::string orZero(const std::string& text) { return text.empty() ? "0" : text; }

}  // namespace

void KivoSendDataUser::callBuyExpTicket(int number) {
    PlayerRequest("buy_exp", Procedure::user, {number}).send(&Answers::callBackBuyExpTicket);
}

void KivoSendDataUser::callBuyGold() {
    constexpr int kPackages = 6;
    // Packages 1 to 6 become "bs101" to "bs106", so 3 gives "bs103". A number outside that range
    // is logged and set to 0, which sends "bs000"; the request goes out in either case.
    int chosen = PlayerOffers::sharedData()->getM_selectGold();
    if (chosen < 1 || chosen > kPackages) {
        engine::log("골드구매 상품아이디 오류");
        chosen = 0;
    }
    PlayerRequest("buygold", Procedure::user, {chosen == 0 ? "bs000" : MakeStr("bs10%d", chosen)})
        .send(&Answers::callBackBuyGold);
}

void KivoSendDataUser::callBuyCash(const std::string& receipt, const std::string& order, const std::string& signature,
                                   const std::string& purchase, bool isOneStore, const std::string& product) {
    // A longer receipt is cut to its first 5119 characters, a shorter one stays whole, and an
    // empty one is sent as "0".
    constexpr size_t kLongestReceipt = 5119;
    enum Store { kGooglePlay = 2, kOneStore = 3 };
    PlayerOffers& player = *PlayerOffers::sharedData();
    // The thirteen values are told apart by position alone, so a new one in the middle would shift
    // the rest. The price is written with six decimals: 4.99 becomes "4.990000". The kept values
    // are order, "1" and product; `callCheckBuyCash` keeps "2" in the second place, by which the
    // shared answer function can tell the two apart.
    Request r("checkitem", Procedure::user,
              {socialId(),
               player.getGiftFriend(),
               std::to_string(isOneStore ? kOneStore : kGooglePlay),
               orZero(receipt).substr(0, kLongestReceipt),
               orZero(order),
               isOneStore ? player.purchaseProduct : product,  // which ONE store has its own names for
               MakeStr("%f", player.purchasePrice),
               isOneStore ? textOf("ONE_STORE_APP_ID") : VXRManagerAndroid::getInstance()->get_3rdPartyId(),
               signature,
               purchase,
               std::to_string(player.getDailyCash()),
               std::to_string(player.getDailyItem()),
               PackageItemDataManager::getInstance()->getPriceCurrencyCode()},
              {orZero(order), "1", product});
    // These resets must follow the building of the request, which reads the gift and daily fields.
    // They come before sending, so the next purchase does not inherit this one's friend or daily
    // offer.
    player.setGiftFriend("0");
    player.setDailyCash(0);
    player.setDailyItem(0);
    player.set_SelectFirstBuy(false);
    r.send(&Answers::callBackBuyCash);
}

void KivoSendDataUser::callCheckBuyCash(const engine::Value& purchase, const std::string& purchaseId) {
    constexpr size_t kWhole = 13;
    PlayerOffers& player = *PlayerOffers::sharedData();
    // Read and cleared before the size is tested, so the mark is used up even when the purchase
    // turns out too short to send. It applies to one call at most.
    const bool isFirst = player.get_SelectFirstBuy();
    player.set_SelectFirstBuy(false);
    // `callBuyCash` builds thirteen values for the same command. A stored purchase with fewer is
    // incomplete and is not sent.
    if (purchase.size() < kWhole) return;
    Request r(isFirst ? "checkitemf" : "checkitem", Procedure::user, {}, {purchaseId, "2"});
    // The stored purchase is already a full list, so it goes in whole under "data", while the
    // request's own list stays empty.
    r.more.emplace("data", purchase);
    // A first purchase is reported without an answer function; any other is answered like a new
    // purchase, by `callBackBuyCash`.
    if (isFirst) r.send();
    else r.send(&Answers::callBackBuyCash);
}

void KivoSendDataUser::callCheckPayment(const engine::Value& purchases) {
    PlayerRequest("checkpayment", Procedure::user, {purchases}).send(&Answers::callBackCheckPayment);
}

void KivoSendDataUser::callCheckPaymentOne(const engine::Value& purchases) {
    // Differs from `callCheckPayment` in the command alone; both answers end in the same function.
    PlayerRequest("checkpaymentone", Procedure::user, {purchases}).send(&Answers::callBackCheckPayment);
}

// --- Sales, gifts and paid items

void KivoSendDataUser::callMonthSale() {
    PlayerRequest("chkfirstpayment", Procedure::user).send(&Answers::callBackIsMonthSale);
}

void KivoSendDataUser::callDailySale() {
    Request("checkspecialitem", Procedure::user, {-1}).send(&Answers::callBackDailySale);
}

void KivoSendDataUser::callGetMonthlyCash() {
    PlayerRequest("getmonthpay", Procedure::user).send(&Answers::callBackGetMonthlyCash);
}

void KivoSendDataUser::callGiftCashReceive() {
    Request("checkpresentcash", Procedure::user, {socialId()}).send(&Answers::callBackGiftCashReceive);
}

void KivoSendDataUser::callGiftCashThank() {
    Request("checkgivecash", Procedure::user, {socialId()}).send(&Answers::callBackGiftCashThank);
}

void KivoSendDataUser::callBuyAutoTrash(int item, int costType, int cost, int time) {
    PlayerRequest("buygarbagefinditem", Procedure::user, {item, costType, cost, time})
        .send(&Answers::callBackBuyAutoTrash);
}

void KivoSendDataUser::callBuyFitemBuff(int standKey, int standId, int buff) {
    // The stand is named in two ways: the data has its key, while the kept values have its id, for
    // the answer to find the stand by. `buff` is in both.
    PlayerRequest("buyfitembuff", Procedure::user, {standKey, buff}, {standId, buff})
        .send(&Answers::callBackBuyFitemBuff);
}

void KivoSendDataUser::callMStarAdd() {
    PlayerRequest("mstaradd", Procedure::user).send(&Answers::callBackUserMStarAdd);
}

void KivoSendDataUser::callAddNpcGift() {
    PlayerRequest("addnpcgift", Procedure::user, {1}).send(&Answers::callBackAddNpcGift);
}
