// Requests about stalls, their adverts, and merchants.
#pragma once

#include "core/NotBuilt.h"

struct MarketItemData;

class KivoSendDataMarket {
public:
    // --- Stalls. Whose: a user's, or one of these.
    enum Stall { kOwn = -1, kOwnInBackground = 100, kOfVisitedFriend = 101, kMerchants = 200 };
    static void callMarketList(int stall) NOT_BUILT();
    static void callMarketSlotBuy(int cash) NOT_BUILT();
    static void callMarketItemAdd(const MarketItemData& sale, bool tutorial) NOT_BUILT();
    static void callMarketItemBuy(int registration, int owner, int pin) NOT_BUILT();
    static void callMarketItemComplete(int registration) NOT_BUILT();          // takes the money for what was sold
    static void callMarketItemCancel(int registration) NOT_BUILT();
    static void callMarketNewsList(bool again) NOT_BUILT();                    // the adverts
    static void callMarketNewsRegCash() NOT_BUILT();
    static void callMarketAddCountBuy() NOT_BUILT();                           // one more sale today

    // --- Merchants: the visiting one, and the city's, who can be hired
    static void callNpcMarketList(bool keepsTime, bool ofCityMerchant) NOT_BUILT();
    static void callNpcMarketSave(bool ofCityMerchant, bool paid) NOT_BUILT(); // his next goods
    static void callNpcMarketBuy(int bundle, bool ofCityMerchant) NOT_BUILT();
    static void callHireCityMerchant(int option) NOT_BUILT();
    static void callSearchItem(int kind, int id) NOT_BUILT();
    static void callBuySearchItem(int registration) NOT_BUILT();
};
