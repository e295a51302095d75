// Requests about the player: login, state, map, purchases.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataUser {
public:
    static void callGetGuestSocialID();  // for a device without an account
    static void callUpdateApData() NOT_BUILT();
    static void callGetServerTime() NOT_BUILT();
    static void callGetActionPoint(int amount, bool timed) NOT_BUILT();
};
