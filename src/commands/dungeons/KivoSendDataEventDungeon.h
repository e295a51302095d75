// Requests about the daily dungeons: stages of a group.
#pragma once

#include <vector>

class KivoSendDataEventDungeon {
public:
    static void callEventDungeonList();
    // The deck is sMERCENARY::localIndex, and the last list those heroes' sMERCENARY::NO.
    static void callEventDungeonGo(int group, int stage, const std::vector<int>& deck, int value,
                                   const std::vector<int>& enemies, const std::vector<int>& deckNo);
    // `settle`: the run was not fought to its end on the screen. `reopen`: the world map comes back afterwards.
    static void callEventDungeonComplete(int group, int stage, bool won, bool settle, int cash, bool reopen);
    static bool wasWon(int group, int stage);  // the player's last fight there that was not settled; true without one
    static void callEventDungeonOpen(int group);
    static void callEventDungeonMercRank(int group, int stage);
    static void callBuyEventDungeonPass(int group);
};
