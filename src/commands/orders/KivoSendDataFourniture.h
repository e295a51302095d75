// Requests about orders: the customers', the drone's, the guild's and those of events.
#pragma once

#include <vector>

struct FournitureMissionData;

class KivoSendDataFourniture {
public:
    // --- The customers' orders, by their places from 0 on. A price of 0 means that the player has what is asked for.
    static void callFournitureList(int opens, int slot);  // 1: opens the board, at this place unless -1
    static void callFournitureListFriendShop();
    static void callFournitureMissionSet(const FournitureMissionData& order, int seconds);
    static void callFournitureSubMissionComplete(int order, int box, int cash, bool ticket);  // here or at a friend's
    static void callFournitureMissionComplete(int order, const std::vector<int>& boxes, int boxCount, bool tutorial);
    static void callFournitureMissionReset(int order, int cash);  // ends the break after it
    static void callFournitureMissionDelete(int order);
    static void callFournitureMissionHelpMode(int order, int box, bool fromGuild);

    // --- The drone's order
    static void callDronOrderList();
    static void callFriendDronOrderList();
    static void callSetDronOrder(const FournitureMissionData& order, int seconds);
    static void callDronSubOrderComplete(int order, int box, int cash, bool ticket);
    static void callDronOrderComplete(int order, const std::vector<int>& boxes, int boxCount);

    // --- Rankings of players
    static void callFournitureRankList(bool drone);
    static void callFournitureRankReward(bool drone);

    // --- Orders of events, by the server's page
    static void callEventFournitureList();
    static void callEventFournitureMissionComplete(int page, int mission, bool pays);
    static void callEventFourniturePageComplete(int page);
    static void callEventFourniturePageSelect(int page, int story);

    // --- The guild's orders. Nothing is sent without a guild.
    static void callGuildOrderList(bool opens);
    static void callGuildOrderChange(int box);
    static void callGuildOrderRequest(int box);                    // the player takes it
    static void callGuildOrderSend(int box, int count, bool pays, bool completes);
    static void callGuildOrderPageComplete(int page);
    static void callGuildOrderTimeOut(const std::vector<int>& boxes);
    static void callGuildOrderCoolReset(int box);
    static void callGuildOrderLeagueList(int league, bool opens);
    static void callGetGuildOrderRankingList();
    static void callGuildOrderWeeklyRanking(int week);             // 0: this one, 1: the last
    static void callAllGuildRankings();                            // these, while guilds have orders
};
