// Requests about what costs money: store purchases and what cash buys, sales and gifts of cash.
#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "engine/Log.h"
#include "network/KivoCallBackUser.h"
#include "network/KivoSendDataUser.h"
#include "platform/RWSocialUserData.h"
#include "platform/VXRManagerAndroid.h"
#include "state/KivoGameData.h"
#include "state/shop/PackageItemDataManager.h"

namespace {

const std::string& socialId() { return RWSocialUserData::sharedRWSocialUserData()->getUserId(); }

std::string orZero(const std::string& text) { return text.empty() ? "0" : text; }

}  // namespace

void KivoSendDataUser::callBuyExpTicket(int number) {
    Request r("buy_exp", Procedure::user);
    r.data = {userId(), number};
    r.send(&KivoCallBackUser::callBackBuyExpTicket);
}

void KivoSendDataUser::callBuyGold() {
    constexpr int kPackages = 6;
    int chosen = KivoGameData::sharedData()->getM_selectGold();
    if (chosen < 1 || chosen > kPackages) {
        engine::log("골드구매 상품아이디 오류");
        chosen = 0;
    }
    Request r("buygold", Procedure::user);
    r.data = {userId(), chosen == 0 ? "bs000" : MakeStr("bs10%d", chosen)};
    r.send(&KivoCallBackUser::callBackBuyGold);
}

void KivoSendDataUser::callBuyCash(const std::string& receipt, const std::string& order, const std::string& signature,
                                   const std::string& purchase, bool isOneStore, const std::string& product) {
    constexpr size_t kLongestReceipt = 5119;
    enum Store { kGooglePlay = 2, kOneStore = 3 };
    KivoGameData& player = *KivoGameData::sharedData();
    const std::string sold = isOneStore ? player.purchaseProduct : product;
    Request r("checkitem", Procedure::user);
    r.data = {socialId(),
              player.getGiftFriend(),
              std::to_string(isOneStore ? kOneStore : kGooglePlay),
              orZero(receipt).substr(0, kLongestReceipt),
              orZero(order),
              sold,
              MakeStr("%f", player.purchasePrice),
              isOneStore ? textOf("ONE_STORE_APP_ID") : VXRManagerAndroid::getInstance()->get_3rdPartyId(),
              signature,
              purchase,
              std::to_string(player.getDailyCash()),
              std::to_string(player.getDailyItem()),
              PackageItemDataManager::getInstance()->getPriceCurrencyCode()};
    r.echo = {orZero(order), "1", sold};
    player.setGiftFriend("0");
    player.setDailyCash(0);
    player.setDailyItem(0);
    player.set_SelectFirstBuy(false);
    r.send(&KivoCallBackUser::callBackBuyCash);
}

void KivoSendDataUser::callCheckBuyCash(const engine::Value& purchase, const std::string& purchaseId) {
    constexpr size_t kWhole = 13;
    KivoGameData& player = *KivoGameData::sharedData();
    const bool isFirst = player.get_SelectFirstBuy();
    player.set_SelectFirstBuy(false);
    if (purchase.size() < kWhole) return;
    Request r(isFirst ? "checkitemf" : "checkitem", Procedure::user);
    r.more.emplace("data", purchase);
    r.echo = {purchaseId, "2"};
    if (isFirst) r.send();
    else r.send(&KivoCallBackUser::callBackBuyCash);
}

void KivoSendDataUser::callCheckPayment(const engine::Value& purchases) {
    Request r("checkpayment", Procedure::user);
    r.data = {userId(), purchases};
    r.send(&KivoCallBackUser::callBackCheckPayment);
}

void KivoSendDataUser::callCheckPaymentOne(const engine::Value& purchases) {
    Request r("checkpaymentone", Procedure::user);
    r.data = {userId(), purchases};
    r.send(&KivoCallBackUser::callBackCheckPayment);
}

// --- Sales, gifts and paid items

void KivoSendDataUser::callMonthSale() {
    Request r("chkfirstpayment", Procedure::user);
    r.data = {userId()};
    r.send(&KivoCallBackUser::callBackIsMonthSale);
}

void KivoSendDataUser::callDailySale() {
    Request r("checkspecialitem", Procedure::user);
    r.data = {-1};
    r.send(&KivoCallBackUser::callBackDailySale);
}

void KivoSendDataUser::callGetMonthlyCash() {
    Request r("getmonthpay", Procedure::user);
    r.data = {userId()};
    r.send(&KivoCallBackUser::callBackGetMonthlyCash);
}

void KivoSendDataUser::callGiftCashReceive() {
    Request r("checkpresentcash", Procedure::user);
    r.data = {socialId()};
    r.send(&KivoCallBackUser::callBackGiftCashReceive);
}

void KivoSendDataUser::callGiftCashThank() {
    Request r("checkgivecash", Procedure::user);
    r.data = {socialId()};
    r.send(&KivoCallBackUser::callBackGiftCashThank);
}

void KivoSendDataUser::callBuyAutoTrash(int item, int costType, int cost, int time) {
    Request r("buygarbagefinditem", Procedure::user);
    r.data = {userId(), item, costType, cost, time};
    r.send(&KivoCallBackUser::callBackBuyAutoTrash);
}

void KivoSendDataUser::callBuyFitemBuff(int standKey, int standId, int buff) {
    Request r("buyfitembuff", Procedure::user);
    r.data = {userId(), standKey, buff};
    r.echo = {standId, buff};
    r.send(&KivoCallBackUser::callBackBuyFitemBuff);
}

void KivoSendDataUser::callMStarAdd() {
    Request r("mstaradd", Procedure::user);
    r.data = {userId()};
    r.send(&KivoCallBackUser::callBackUserMStarAdd);
}

void KivoSendDataUser::callAddNpcGift() {
    Request r("addnpcgift", Procedure::user);
    r.data = {userId(), 1};
    r.send(&KivoCallBackUser::callBackAddNpcGift);
}
