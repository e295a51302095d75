// Requests about lucky boxes.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataBox {
public:
    static constexpr int kRefreshesTickets = 99;                  // a tag: the tickets for real goods are asked for, too

    static void callLuckyBoxLog() NOT_BUILT();                    // its answer opens the lucky boxes
    static void callLuckyBoxBuy(int box, int tag) NOT_BUILT();
};
