// Requests about orders: the customers', the drone's, the guild's and those of events.
#pragma once

#include <vector>

#include "core/NotBuilt.h"

struct FournitureMissionData;

class KivoSendDataFourniture {
public:
    // --- The customers' orders, by their places from 0 on. A price of 0 means that the player has what is asked for.
    static void callFournitureList(int opens, int slot) NOT_BUILT();  // 1: opens the board, at this place unless -1
    static void callFournitureListFriendShop() NOT_BUILT();
    static void callFournitureMissionSet(const FournitureMissionData& order, int seconds) NOT_BUILT();
    static void callFournitureSubMissionComplete(int order, int box, int cash, bool ticket) NOT_BUILT();  // here or at a friend's
    static void callFournitureMissionComplete(int order, const std::vector<int>& boxes, int boxCount, bool tutorial) NOT_BUILT();
    static void callFournitureMissionReset(int order, int cash) NOT_BUILT();  // ends the break after it
    static void callFournitureMissionDelete(int order) NOT_BUILT();
    static void callFournitureMissionHelpMode(int order, int box, bool fromGuild) NOT_BUILT();

    // --- The drone's order
    static void callDronOrderList() NOT_BUILT();
    static void callFriendDronOrderList() NOT_BUILT();
    static void callSetDronOrder(const FournitureMissionData& order, int seconds) NOT_BUILT();
    static void callDronSubOrderComplete(int order, int box, int cash, bool ticket) NOT_BUILT();
    static void callDronOrderComplete(int order, const std::vector<int>& boxes, int boxCount) NOT_BUILT();

    // --- Rankings of players
    static void callFournitureRankList(bool drone) NOT_BUILT();
    static void callFournitureRankReward(bool drone) NOT_BUILT();

    // --- Orders of events, by the server's page
    static void callEventFournitureList() NOT_BUILT();
    static void callEventFournitureMissionComplete(int page, int mission, bool pays) NOT_BUILT();
    static void callEventFourniturePageComplete(int page) NOT_BUILT();
    static void callEventFourniturePageSelect(int page, int story) NOT_BUILT();

    // --- The guild's orders. Nothing is sent without a guild.
    static void callGuildOrderList(bool opens) NOT_BUILT();
    static void callGuildOrderChange(int box) NOT_BUILT();
    static void callGuildOrderRequest(int box) NOT_BUILT();                    // the player takes it
    static void callGuildOrderSend(int box, int count, bool pays, bool completes) NOT_BUILT();
    static void callGuildOrderPageComplete(int page) NOT_BUILT();
    static void callGuildOrderTimeOut(const std::vector<int>& boxes) NOT_BUILT();
    static void callGuildOrderCoolReset(int box) NOT_BUILT();
    static void callGuildOrderLeagueList(int league, bool opens) NOT_BUILT();
    static void callGetGuildOrderRankingList() NOT_BUILT();
    static void callGuildOrderWeeklyRanking(int week) NOT_BUILT();             // 0: this one, 1: the last
};
