// Requests about shops in the shop.
#pragma once

class KivoSendDataSis {
public:
    static void callSisCollect(int key, int objectId);  // takes in what it has earned
    static void callSisUpgrade(int type);               // the one of this type gets its next level
};
