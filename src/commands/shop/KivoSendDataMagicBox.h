// Requests about the magic box, which gold keys open.
#pragma once

class KivoSendDataMagicBox {
public:
    static void callGetMagicBox();   // the keys fall onto the floor when it opens next
    static void callSetMagicBox();   // one more was earned
    static void callBuyMagicBox(int first, int second, int third);
};
