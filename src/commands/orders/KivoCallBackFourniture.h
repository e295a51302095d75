// The answers about orders: the customers', the drone's, the guild's and those of events.
#pragma once

#include "network/Request.h"

// The methods are handlers that KivoSendDataFourniture binds to its requests. Each reads the
// answer by place and, where it needs to know what was asked, the echo sent along, so a method and
// its sender must agree on the order of values.
class KivoCallBackFourniture : public ReplyHandlers<KivoCallBackFourniture> {
public:
    // --- The customers' orders, and the drone's
    void callBackFournitureList(CommonMap reply);
    void callBackFournitureMissionSet(CommonMap reply);
    // Also answers for a box packed at a friend's, which uses up one help.
    void callBackFournitureSubMissionComplete(CommonMap reply);
    void callBackFournitureMissionComplete(CommonMap reply);
    void callBackFournitureMissionReset(CommonMap reply);
    // The order returns to being on offer; it does not vanish.
    void callBackFournitureMissionDelete(CommonMap reply);
    void callBackFournitureMissionHelpMode(CommonMap reply);
    void callBackDronOrderList(CommonMap reply);
    void callBackSetDronOrder(CommonMap reply);
    void callBackDronSubOrderComplete(CommonMap reply);
    void callBackDronOrderComplete(CommonMap reply);
    void callBackFournitureRankList(CommonMap reply);
    void callBackFournitureRankReward(CommonMap reply);

    // --- Those of events (KivoCallBackFournitureEvent.cpp)
    void callBackEventFournitureList(CommonMap reply);
    void callBackEventFournitureMissionComplete(CommonMap reply);
    // Must add new heroes itself, besides taking the rewards.
    void callBackEventFourniturePageComplete(CommonMap reply);
    void callBackEventFourniturePageSelect(CommonMap reply);

    // --- The guild's (KivoCallBackFournitureGuild.cpp)
    void callBackGuildOrderList(CommonMap reply);
    void callBackGuildOrderChange(CommonMap reply);
    // May succeed although another member got the box.
    void callBackGuildOrderRequest(CommonMap reply);
    // Covers partial deliveries as well as completed boxes.
    void callBackGuildOrderSend(CommonMap reply);
    void callBackGuildOrderPageComplete(CommonMap reply);
    void callBackGuildOrderTimeOut(CommonMap reply);
    void callBackGuildOrderCoolReset(CommonMap reply);
    void callBackGuildOrderLeagueList(CommonMap reply);
    void callBackGuildOrderRanking(CommonMap reply);
    void callBackGuildOrderWeeklyRanking(CommonMap reply);
};
