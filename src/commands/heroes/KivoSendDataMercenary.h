// Requests about heroes. Where nothing else is said, numbers of heroes are their sMERCENARY::localIndex.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "core/Engine.h"

class KivoSendDataMercenary {
public:
    // --- The roster
    static void sendDataMercenaryInvenList(int64_t userId);                   // -1: the player's own, here and below
    static void sendDataDischarge(int mercenary);
    enum Capacity { kRoster = 1, kArrangement = 2 };
    static void sendDataExtendInfo(int capacity);                         // what one more place costs
    static void sendDataExtendMercenary(int capacity);
    static void sendDataMercenaryArrangeListUpdate(int leaves, int comes, int grade, bool flag);  // -1: nobody
    static void sendDataMercenaryMetaDataList();
    static void sendDataMercCollectInfo();
    static void sendDataGetMercInfo(int64_t userId);

    // --- Recruiting
    static void sendDataGachaBoxMetaList();
    static void sendDataRandomBuy(int draws, int box, bool isTutorial, Node* covers = nullptr);  // until the answer
    static void sendDataPremiumGachaBuy(int draws, Node* covers = nullptr);
    static void sendDataMercenaryPremiumList();
    static void sendDataMercenaryThemeList(bool flag);
    static void sendDataGetSoldierTicket(int count);
    static void sendDataMercEventGacha();
    static void sendDataMercEventGachaCount(int subject);

    // --- Lending and borrowing; a request has the server's number, and the reward is a material or -1
    static void sendDataMercenaryRantalList(int tab, int64_t userId);
    static void sendDataMercenaryRantalRequest(int64_t friendId, int npcId, int mercenary);  // one of the friend's
    static void sendDataMercenaryRantalAccept(int64_t request);
    static void sendDataMercenaryRantalRefuse(int64_t request);
    static void sendDataMercenaryRantalUse(int64_t request, int reward);
    static void sendDataMercenaryRantalComplete(int64_t request, int reward);
    static void sendDataMercenaryRantedList();
    static void sendDataNpcMercenaryList();                               // whom a story character lends
    static void sendDataNpcMercenaryRequest(int npcId);
    static void sendDataNpcMercenaryComplete();

    // --- Growing; the food are heroes who are used up
    static void sendDataMercenaryGetExp(int mercenary, const std::vector<int>& food, int level, bool isTutorial,
                                        bool withFairy);
    static void sendDataMercenaryUpgrade(int mercenary, const std::vector<int>& food);
    static void sendDataMercSkillUp(int mercenary, const std::vector<int>& food, const std::array<int, 4>& skillLevels);
    static void sendDataMercAwaken(int mercenary, int awakening);
    static void sendDataMercEnchant(int mercenary, const std::vector<int>& food, int gold, int cash, int level,
                                    int gauge);
    static void sendDataMercLimitBreak(int mercenary, int food);
    static void sendDataMercExpBoost(int product);
    static void sendDataMercMixList();
    static void sendDataMercMixInput(int recipe, int mercenary);
    static void sendDataMercMixLaunch(int recipe);

    // --- Training, on the furniture with the server's key
    static void sendDataMercenaryTrain(int key, int mercenary, int exp, int seconds);
    static void sendDataMercenaryTrainEnd(int key);
    static void sendDataMercenaryTrainStop(int key, int mercenary);
};
