// The answers about the daily dungeons.
#pragma once

#include "network/Request.h"

// Holds the handlers KivoSendDataEventDungeon names for its requests; they update the stored
// dungeons and tell the screens.
class KivoCallBackEventDungeon : public ReplyHandlers<KivoCallBackEventDungeon> {
public:
    void callBackEventDungeonList(CommonMap reply);
    void callBackEventDungeonGo(CommonMap reply);
    void callBackEventDungeonComplete(CommonMap reply);
    void callBackRivalEventDungeonOpen(CommonMap reply);
    void callBackEventDungeonMercRank(CommonMap reply);
    void callBackBuyEventDungeonPass(CommonMap reply);
};
