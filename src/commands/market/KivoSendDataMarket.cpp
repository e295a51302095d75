/*
 * Turns market actions at stalls and merchants into server requests and binds each one to the
 * KivoCallBackMarket method that takes its answer. A request carries two lists: the data the
 * command works on, and an echo that tells the handler what was asked. Values in both go by place,
 * not by name, so a changed order must be matched by whoever reads it. Most calls go through
 * ask(); callMarketList() and callMarketNewsRegCash() build their requests themselves. The methods
 * only send, and what the player owns is not changed here.
 */
#include "commands/market/KivoSendDataMarket.h"

#include "commands/market/KivoCallBackMarket.h"
#include "network/PlayerRequest.h"
#include "platform/VXRManagerAndroid.h"
#include "state/KivoRuleData.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/market/MarketSlotDataManager.h"
#include "state/player/PlayerLogin.h"

namespace {

using Answers = KivoCallBackMarket;
using Items = std::vector<Request::Item>;

// PlayerRequest adds the player's own id, so the lists passed here leave it out. The handler type
// admits only methods of KivoCallBackMarket.
void ask(const char* command, void (Answers::*handler)(CommonMap), Items data = {}, Items echo = {}) {
    PlayerRequest(command, Procedure::market, std::move(data), std::move(echo)).send(handler);
}

const std::string& ownMember() { return RWSocialUserData::sharedRWSocialUserData()->getUserId(); }
const std::string& ownPhoto() { return VXRManagerAndroid::getInstance()->getPicPath(); }

}  // namespace

// --- Stalls

void KivoSendDataMarket::callMarketList(int64_t stall) {
    const PlayerLogin& player = *PlayerLogin::sharedData();
    // A value that matches none of the Stall constants is taken as a user's id and goes out
    // unchanged.
    int64_t owner = stall;
    if (stall == kOfVisitedFriend) {
        const tFriendInfo* host = cFriendManager::getInstance()->host();
        // Without a host there is no stall to ask for: nothing is sent, so no answer will come
        // either.
        if (!host) return;
        owner = host->nUserID;
    } else if (stall == kOwn || stall == kOwnInBackground || stall == kMerchants) {
        // These three ask with the same id, the player's own. Only the echoed stall lets the
        // handler tell them apart.
        owner = player.userID();
    }
    // Uses Request, not ask(), because the leading id may be another user's. A visited friend 5000
    // gives data {5000} and echo {101, 5000}; a user 7000 gives {7000} and {7000, -1}.
    Request("marketitemlist", Procedure::market, {owner}, {stall, stall == kOfVisitedFriend ? owner : -1})
        .send(&Answers::callBackMarketList);
}

void KivoSendDataMarket::callMarketSlotBuy(int cash) { ask("buypanel", &Answers::callMarketSlotBuy, {1, cash}); }

void KivoSendDataMarket::callMarketItemAdd(const MarketItemData& sale, bool tutorial) {
    ask("saleitemadd", &Answers::callBackMarketItemAdd,
        {sale.kind, sale.id, sale.count, sale.price, sale.isAdvertised, sale.slot, ownMember(), ownPhoto(), sale.pin,
         tutorial},
        {sale.isAdvertised});
}

// The sale is named by its registration alone. The owner is not part of the data and goes only
// into the echo.
void KivoSendDataMarket::callMarketItemBuy(int registration, int64_t owner, int pin) {
    ask("buyitem", &Answers::callBackMarketItemBuy, {registration, ownMember(), ownPhoto(), pin}, {owner});
}

void KivoSendDataMarket::callMarketItemComplete(int registration) {
    ask("salecomplete", &Answers::callBackMarketItemComplete, {registration});
}

void KivoSendDataMarket::callMarketItemCancel(int registration) {
    ask("returnitem", &Answers::callBackMarketItemCancel, {registration});
}

void KivoSendDataMarket::callMarketNewsList(bool again) {
    ask("adlist", &Answers::callBackMarketNewsList, {}, {again});
}

// Builds its request itself because ask() has no parameter for the node given to cover().
void KivoSendDataMarket::callMarketNewsRegCash(Node* covers) {
    PlayerRequest("adusecash", Procedure::market).cover(covers).send(&Answers::callMarketNewsRegCash);
}

void KivoSendDataMarket::callMarketAddCountBuy() {
    ask("addcountbuy", &Answers::callBackMarketAddCountBuy, {KivoRuleData::sharedData()->getKioskRegCash()});
}

// --- Merchants

void KivoSendDataMarket::callNpcMarketList(bool keepsTime, bool ofCityMerchant, bool isJustSaved) {
    // Only ofCityMerchant is data for the server; keepsTime and isJustSaved go only into the echo.
    ask("npcmarketlist", &Answers::callBackNpcMarketList, {ofCityMerchant}, {keepsTime, ofCityMerchant, isJustSaved});
}

// The city's merchant takes twice the gold.
void KivoSendDataMarket::callNpcMarketSave(bool ofCityMerchant, bool paid) {
    constexpr int kForCash = 2;
    const auto* market = MarketSlotDataManager::getInstance();
    Items bundles;
    for (const NpcMarketItemData& one :
         ofCityMerchant ? market->getCityMerchantItemList() : market->getNpcMarketItemListByLevel()) {
        // A cost of 150 goes out as 300 for the city's merchant, but stays 150 if its costType is
        // 2 or if the visiting merchant sells it.
        const int cost = ofCityMerchant && one.costType != kForCash ? 2 * one.cost : one.cost;
        // The row is built before it is added, so size() is its own place: the first bundle gets
        // 0, the second 1.
        bundles.push_back({bundles.size(), one.kind, one.number, one.quantity, one.costType, cost, 0});
    }
    ask("npcmarketsave", &Answers::callBackNpcMarketSave, {bundles, ofCityMerchant, paid}, {1, ofCityMerchant});
}

void KivoSendDataMarket::callNpcMarketBuy(int bundle, bool ofCityMerchant) {
    ask("npcmarketbuy", &Answers::callBackNpcMarketBuy, {bundle, ofCityMerchant}, {bundle, ofCityMerchant});
}

void KivoSendDataMarket::callHireCityMerchant(int option) {
    ask("get_city_shop", &Answers::callBackHireCityMerchant, {option}, {option});
}

void KivoSendDataMarket::callSearchItem(int kind, int id) {
    ask("search_city_shop", &Answers::callBackSearchItem, {kind, id}, {kind, id});
}

void KivoSendDataMarket::callBuySearchItem(int registration) {
    ask("buy_city_shop", &Answers::callBackBuySearchItem, {registration, ownMember(), ownPhoto()}, {registration});
}
