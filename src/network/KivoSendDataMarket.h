// Requests about the market.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataMarket {
public:
    static void callMarketList(int count) NOT_BUILT();
    static void callMarketNewsList(bool own) NOT_BUILT();
    static void callNpcMarketList(bool keepsTime, bool ofCityMerchant) NOT_BUILT();
};
