// Requests about riders.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataRider {
public:
    static void callRiderInfo() NOT_BUILT();                    // those whom the player has
    static void callRiderOpen(int key, int price) NOT_BUILT();  // hires him
    static void callRiderBuy(int rider) NOT_BUILT();
    static void callRiderSell(int key) NOT_BUILT();
    static void callRiderPlace(int key, bool onMap) NOT_BUILT();
    static void callRiderTaskCollect(int rider, int kind, int flag) NOT_BUILT();
};
