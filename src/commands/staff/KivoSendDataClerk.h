// Requests about the clerks. A `cell` is the NPC's place in the table, by which the screen of the staff finds his card
// when the answer comes; -1 for none.
#pragma once

#include <span>
#include <vector>

#include "network/Request.h"

enum MSG_TRADE_DP { kBuyClothes = 1 };
enum MSG_COST_TYPE_DP { kClothesForGold = 1, kClothesForCash = 2 };

class KivoSendDataClerk {
public:
    static void callClerkList();  // all whom the player has hired; they come to the floor with the answer

    // He goes to the piece with this key, when he can work there; else to the first free one.
    static void callClerkHire(int npcId, int cell, int workKey, bool tutorial);
    static void callClerkHireForTutorial();
    static void callDataClerkFire(int clerkId, int cell, int npcId);
    struct Post {
        bool inShop = false;
        int key = -1;
    };
    static Post postFor(int job, int wished);  // the wished piece, when he can work there; else the first free one
    static void callClerkPutIn(int clerkId, int workKey);
    static void callClerkPutOut(int clerkId);

    // Makes a clerk fonder of the player. `gifts` tells how many he got for it.
    static void callAddNpcLoveDegree(int clerkId, int points, int gifts, int cell);
    static void callNpcLevelup(int clerkId, int likedItem, int items, int64_t gold, int cell);
    static void callMyClerkGift(int first, int second);
    static void callMyClerkRewardlike(int value);

    // --- Clothes: what is bought for how much, and what the clerks wear from then on
    static void callClothesList();
    static void callClerkDP(int64_t cash, int64_t gold, const std::vector<Request::Item>& trades,
                            const std::vector<Request::Item>& equips);
    static Request::Item makeClerkDPTradeUnit(int part, int type, MSG_TRADE_DP trade, MSG_COST_TYPE_DP currency,
                                              int count);
    static Request::Item makeClerkDPEquipUnit(int clerkId, Request::Item clothes);
    static Request::Item makeClerkDPEquipClothes(std::span<const int> typeByPart);  // 0: nothing
};
