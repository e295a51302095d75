// Requests about lucky boxes.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataBox {
public:
    static void callLuckyBoxLog() NOT_BUILT();
    static void callLuckyBoxBuy(int box, int costType) NOT_BUILT();
};
