// Asks for a push message to the player's device when everything on sale is sold.
#pragma once

#include <cstdint>

class KivoSendDataPush {
public:
    // Nothing is sent while nothing is on sale.
    static void callBreadPushSoldout();
    static void callCoffeePushSoldout();

    // Seconds until the last stand, or coffee machine, has sold all; 0 or less when none is selling.
    static int64_t getBreadMaxPeriodToComleteSales();
    static int64_t getCoffeeMaxPeriodToComleteSales();
};
