// Requests about riders. Each has a key on the server, which is also his number in the table.
#pragma once

class KivoSendDataRider {
public:
    static void callRiderInfo();                            // those whom the player has
    static void callRiderOpen(int key, int price);          // hires one who waits behind the shop, for gold
    static void callRiderBuy(int rider);
    static void callRiderSell(int key);
    static void callRiderPlace(int key, bool onMap);
    static void callRiderTaskSet(int task, int key);        // sends him out
    // Takes what he has brought. With cash he comes back at once; then `rider` is his number, else 1.
    static void callRiderTaskCollect(int key, bool withCash, int rider);
};
