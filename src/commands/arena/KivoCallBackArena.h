// The answers about the arena.
#pragma once

#include "network/Request.h"

// Holds the handlers that KivoSendDataArena names when it sends its requests. They share one
// signature, so a request can take a pointer to whichever fits, and the results go to the arena's
// state and the news.
class KivoCallBackArena : public ReplyHandlers<KivoCallBackArena> {
public:
    void callBackMyArenaInfo(CommonMap reply);
    void callBackUpdateArenaAp(CommonMap reply);
    void callBackArenaDeckList(CommonMap reply);
    // A saved deck is answered in the form of the deck list.
    void callBackArenaDeckSave(CommonMap reply) { callBackArenaDeckList(reply); }

    void callBackRivalBattleList(CommonMap reply);
    void callBackRivalBattleStart(CommonMap reply);
    void callBackRivalBattleComplete(CommonMap reply);

    void callBackPvpList(CommonMap reply);
    void callBackTargetDeckData(CommonMap reply);
    void callBackTargetBattleStart(CommonMap reply);
    void callBackTargetBattleComplete(CommonMap reply);

    void callBackArenaTopRanking(CommonMap reply);
    void callBackRequestArenaWeekReward(CommonMap reply);
    void callBackArenaShopItemBuyRecode(CommonMap reply);
    void callBackArenaShopItemBuy(CommonMap reply);
};
