// Requests about stalls, their adverts, and merchants.
#pragma once

#include "core/Engine.h"

struct MarketItemData;

class KivoSendDataMarket {
public:
    // --- Stalls. Whose: a user's, or one of these.
    enum Stall { kOwn = -1, kOwnInBackground = 100, kOfVisitedFriend = 101, kMerchants = 200 };
    static void callMarketList(int64_t stall);
    static void callMarketSlotBuy(int cash);
    static void callMarketItemAdd(const MarketItemData& sale, bool tutorial);
    static void callMarketItemBuy(int registration, int64_t owner, int pin);
    static void callMarketItemComplete(int registration);          // takes the money for what was sold
    static void callMarketItemCancel(int registration);
    static void callMarketNewsList(bool again);                    // the adverts
    static void callMarketNewsRegCash(Node* covers);               // an advert more, for a gem
    static void callMarketAddCountBuy();                           // one more sale today

    // --- Merchants: the visiting one, and the city's, who can be hired
    static void callNpcMarketList(bool keepsTime, bool ofCityMerchant, bool isJustSaved = false);
    static void callNpcMarketSave(bool ofCityMerchant, bool paid); // his next goods
    static void callNpcMarketBuy(int bundle, bool ofCityMerchant);
    static void callHireCityMerchant(int option);
    static void callSearchItem(int kind, int id);
    static void callBuySearchItem(int registration);
};
