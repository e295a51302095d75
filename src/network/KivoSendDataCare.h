// Requests about friends who care for the shop.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataCare {
public:
    static void callHomeCareList() NOT_BUILT();
    static void callFriendCareList() NOT_BUILT();
    static void callSaveCare(int kind, int furniture) NOT_BUILT();                   // the player has cared for a friend's
    static void callRewardCare(int care, int kind, int furniture, int place) NOT_BUILT();
};
