// The answers about stalls, their adverts, and merchants.
#pragma once

#include "network/Request.h"

// Receives the answers to market requests, one method for each kind of request. Each reads the
// reply and what was asked with it, updates the shared managers and sends news to the screens.
// Stall and advert answers are handled apart from those about merchants, yet both share the
// managers.
class KivoCallBackMarket : public ReplyHandlers<KivoCallBackMarket> {
public:
    void callBackMarketList(CommonMap reply);
    void callMarketSlotBuy(CommonMap reply);
    void callBackMarketItemAdd(CommonMap reply);
    void callBackMarketItemBuy(CommonMap reply);
    void callBackMarketItemComplete(CommonMap reply);
    void callBackMarketItemCancel(CommonMap reply);
    void callBackMarketNewsList(CommonMap reply);
    void callMarketNewsRegCash(CommonMap reply);
    void callBackMarketAddCountBuy(CommonMap reply);

    // --- Merchants (KivoCallBackMarketMerchants.cpp)
    void callBackNpcMarketList(CommonMap reply);
    void callBackNpcMarketSave(CommonMap reply);
    void callBackNpcMarketBuy(CommonMap reply);
    void callBackHireCityMerchant(CommonMap reply);
    void callBackSearchItem(CommonMap reply);
    void callBackBuySearchItem(CommonMap reply);
};
