// Requests about the arena.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataArena {
public:
    static void callArenaDeckList() NOT_BUILT();
    static void callRivalBattleList() NOT_BUILT();
    static void callArenaShopItemBuyRecode() NOT_BUILT();      // what was bought there
    static void callMyArenaInfo() NOT_BUILT();
    static void callPvpList(bool refresh, bool forCash) NOT_BUILT();
    static void callArenaTopRanking() NOT_BUILT();
};
