// Requests about the arena.
#pragma once

#include <vector>

// Decks are sMERCENARY::localIndex, 0 for an empty place. Whoever leaves a battle before its end abandons it.
class KivoSendDataArena {
public:
    static void callMyArenaInfo();
    static void callUpdateArenaAp();
    static void callArenaDeckList();
    static void callArenaDeckSave(const std::vector<int>& deck, int formation);

    static void callRivalBattleList();
    static void callRivalBattleStart(int rival, const std::vector<int>& deck, bool forCash);
    static void callRivalBattleComplete(int rival, bool won, bool abandoned);

    static void callPvpList(bool refresh, bool forCash);
    static void callTargetDeckData(int64_t userId);
    static void callTargetBattleStart(int64_t userId, bool forCash);
    static void callTargetBattleComplete(int64_t userId, bool won, bool abandoned);

    static void callArenaTopRanking();
    static void callRequestArenaWeekReward();
    static void callArenaShopItemBuyRecode();      // what was bought there
    static void callArenaShopItemBuy(int item);
};
