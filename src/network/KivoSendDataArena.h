// Requests about the arena.
#pragma once

#include <vector>

#include "core/NotBuilt.h"

// Decks are sMERCENARY::localIndex, 0 for an empty place. Whoever leaves a battle before its end abandons it.
class KivoSendDataArena {
public:
    static void callMyArenaInfo() NOT_BUILT();
    static void callUpdateArenaAp() NOT_BUILT();
    static void callArenaDeckList() NOT_BUILT();
    static void callArenaDeckSave(const std::vector<int>& deck, int formation) NOT_BUILT();

    static void callRivalBattleList() NOT_BUILT();
    static void callRivalBattleStart(int rival, const std::vector<int>& deck, bool forCash) NOT_BUILT();
    static void callRivalBattleComplete(int rival, bool won, bool abandoned) NOT_BUILT();

    static void callPvpList(bool refresh, bool forCash) NOT_BUILT();
    static void callTargetDeckData(int userId) NOT_BUILT();
    static void callTargetBattleStart(int userId, bool forCash) NOT_BUILT();
    static void callTargetBattleComplete(int userId, bool won, bool abandoned) NOT_BUILT();

    static void callArenaTopRanking() NOT_BUILT();
    static void callRequestArenaWeekReward() NOT_BUILT();
    static void callArenaShopItemBuyRecode() NOT_BUILT();      // what was bought there
    static void callArenaShopItemBuy(int item) NOT_BUILT();
};
