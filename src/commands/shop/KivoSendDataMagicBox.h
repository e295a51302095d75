// Requests about the magic box, which gold keys open.
//
// Rests: nothing in the game asks for it at present.
#pragma once

class KivoSendDataMagicBox {
public:
    static void callGetMagicBox();   // the keys fall onto the floor when it opens next
    static void callSetMagicBox();   // one more was earned
    static void callBuyMagicBox(int first, int second, int third);
};
