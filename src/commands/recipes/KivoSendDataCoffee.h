// Requests about machines for desserts and coffee. They brew from the first material, and sell like a stand.
//
// Rests: no item of the shop makes such a machine at present.
#pragma once

class KivoSendDataCoffee {
public:
    static void callCoffeeReady(int key, int objectId, int recipe, int count, int materials, int price,
                                bool interactive, int npcId);
    static void callCoffeeDisplay(int key, int objectId, int recipe, int count, bool skips, int npcId);
    static void callCoffeeSell(int key, int objectId, int remaining);        // its time is over
    static void callCoffeeSellInstantNew(int key, int objectId, int cash);   // the rest at once
    static void callCoffeeCollectNew(int key, int objectId);                 // takes in the money
};
