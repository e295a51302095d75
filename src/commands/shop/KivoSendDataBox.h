// Requests about lucky boxes.
#pragma once

class KivoSendDataBox {
public:
    static constexpr int kRefreshesTickets = 99;  // a tag: the tickets for real goods are asked for, too

    static void callLuckyBoxLog();                    // its answer opens the lucky boxes
    static void callLuckyBoxBuy(int box, int tag);
};
