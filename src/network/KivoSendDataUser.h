// Requests about the player: login, state, map, purchases.
#pragma once

#include <cstdint>

#include "core/NotBuilt.h"

class KivoSendDataUser {
public:
    static void callGetGuestSocialID();          // for a device without an account
    static void callGameInit(int64_t member);    // the whole of the player's shop
    static void callFriendInit() NOT_BUILT();    // the shop that is visited, or one's own again
    static void callGetMapInfo(int floor);       // a further floor
    static void callUpdateApData() NOT_BUILT();
    static void callGetServerTime() NOT_BUILT();
    static void callGetActionPoint(int amount, bool timed) NOT_BUILT();
};
