// Requests about friends who care for the shop.
#pragma once

class KivoSendDataCare {
public:
    static void callHomeCareList();
    enum Kind { kPiece = 0, kStorage = 1 };
    static void callSaveCare(Kind kind, int furniture);                   // the player has cared for a friend's
    static void callRewardCare(int care, Kind kind, int furniture, int place);
};
