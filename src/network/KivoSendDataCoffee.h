// Requests about machines for desserts and coffee.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataCoffee {
public:
    static void callCoffeeReady(int key, int objectId, int recipe, int count, int materials, int price, bool interactive,
                                int npcId) NOT_BUILT();
    static void callCoffeeSell(int key, int objectId, int remaining) NOT_BUILT();  // its time is over
    static void callCoffeeCollectNew(int key, int objectId) NOT_BUILT();           // takes in the money
};
