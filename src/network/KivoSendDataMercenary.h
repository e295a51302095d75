// Requests about heroes. Where nothing else is said, numbers of heroes are their sMERCENARY::localIndex.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "core/NotBuilt.h"

class KivoSendDataMercenary {
public:
    // --- The roster
    static void sendDataMercenaryInvenList(int userId) NOT_BUILT();                   // -1: the player's own, here and below
    static void sendDataDischarge(int mercenary) NOT_BUILT();
    enum Capacity { kRoster = 1, kArrangement = 2 };
    static void sendDataExtendInfo(int capacity) NOT_BUILT();                         // what one more place costs
    static void sendDataExtendMercenary(int capacity) NOT_BUILT();
    static void sendDataMercenaryArrangeListUpdate(int leaves, int comes, int grade, bool flag) NOT_BUILT();  // -1: nobody
    static void sendDataMercenaryMetaDataList() NOT_BUILT();
    static void sendDataMercCollectInfo() NOT_BUILT();
    static void sendDataGetMercInfo(int userId) NOT_BUILT();

    // --- Recruiting
    static void sendDataGachaBoxMetaList() NOT_BUILT();
    static void sendDataRandomBuy(int draws, int box, bool isTutorial) NOT_BUILT();
    static void sendDataPremiumGachaBuy(int draws) NOT_BUILT();
    static void sendDataMercenaryPremiumList() NOT_BUILT();
    static void sendDataMercenaryThemeList(bool flag) NOT_BUILT();
    static void sendDataGetSoldierTicket(int count) NOT_BUILT();
    static void sendDataMercEventGacha() NOT_BUILT();
    static void sendDataMercEventGachaCount(int subject) NOT_BUILT();

    // --- Lending and borrowing; a request has the server's number, and the reward is a material or -1
    static void sendDataMercenaryRantalList(int tab, int userId) NOT_BUILT();
    static void sendDataMercenaryRantalRequest(int friendId, int npcId, int mercenary) NOT_BUILT();  // one of the friend's
    static void sendDataMercenaryRantalAccept(int64_t request) NOT_BUILT();
    static void sendDataMercenaryRantalRefuse(int64_t request) NOT_BUILT();
    static void sendDataMercenaryRantalUse(int64_t request, int reward) NOT_BUILT();
    static void sendDataMercenaryRantalComplete(int64_t request, int reward) NOT_BUILT();
    static void sendDataMercenaryRantedList() NOT_BUILT();
    static void sendDataNpcMercenaryList() NOT_BUILT();                               // whom a story character lends
    static void sendDataNpcMercenaryRequest(int npcId) NOT_BUILT();
    static void sendDataNpcMercenaryComplete() NOT_BUILT();

    // --- Growing; the food are heroes who are used up
    static void sendDataMercenaryGetExp(int mercenary, const std::vector<int>& food, int level, bool isTutorial,
                                        bool withFairy) NOT_BUILT();
    static void sendDataMercenaryUpgrade(int mercenary, const std::vector<int>& food) NOT_BUILT();
    static void sendDataMercSkillUp(int mercenary, const std::vector<int>& food, const std::array<int, 4>& skillLevels) NOT_BUILT();
    static void sendDataMercAwaken(int mercenary, int awakening) NOT_BUILT();
    static void sendDataMercEnchant(int mercenary, const std::vector<int>& food, int gold, int cash, int level,
                                    int gauge) NOT_BUILT();
    static void sendDataMercLimitBreak(int mercenary, int food) NOT_BUILT();
    static void sendDataMercExpBoost(int product) NOT_BUILT();
    static void sendDataMercMixList() NOT_BUILT();
    static void sendDataMercMixInput(int recipe, int mercenary) NOT_BUILT();
    static void sendDataMercMixLaunch(int recipe) NOT_BUILT();

    // --- Training, on the furniture with the server's key
    static void sendDataMercenaryTrain(int key, int mercenary, int exp, int seconds) NOT_BUILT();
    static void sendDataMercenaryTrainEnd(int key) NOT_BUILT();
    static void sendDataMercenaryTrainStop(int key, int mercenary) NOT_BUILT();
};
