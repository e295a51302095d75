// Requests about the player: login, state, map, purchases.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataUser {
public:
    static void callGetServerTime() NOT_BUILT();
    static void callGetActionPoint(int amount, bool timed) NOT_BUILT();
};
