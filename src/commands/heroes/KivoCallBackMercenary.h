// The answers about heroes.
#pragma once

#include "network/Request.h"

// Each handler that uses its reply checks ok() before it changes anything, then reads data() for
// the answer and, where needed, asked() for the context that KivoSendDataMercenary put into the
// request. Both are read by place, so a context and its handler have to be changed together.
class KivoCallBackMercenary : public ReplyHandlers<KivoCallBackMercenary> {
public:
    // --- The roster
    void callBackMercenaryInvenList(CommonMap reply);
    // On success the hero named in the context leaves the roster.
    void callBackDischarge(CommonMap reply);
    // Only a refusal has an effect: the player is told of it.
    void callBackGetSoldierTicket(CommonMap reply);
    void callBackExtendInfo(CommonMap reply);
    void callBackExtendMercenary(CommonMap reply);
    void callBackMercenaryArrangeListUpdate(CommonMap reply);
    // Takes nothing from the answer.
    void callBackMercenaryMetaDataList(CommonMap) {}
    void callBackMercCollectInfo(CommonMap reply);
    void callBackGetMercInfo(CommonMap reply);

    // --- Recruiting
    void callBackGachaBoxMetaList(CommonMap reply);
    void callBackMercenaryPremiumList(CommonMap reply);
    void callBackRandomBuy(CommonMap reply);
    void callBackPremiumGachaBuy(CommonMap reply);
    void callBackMercEventGacha(CommonMap reply);
    void callBackMercEventGachaCount(CommonMap) {}
    void callBackMercenaryThemeList(CommonMap reply);

    // --- Lending and borrowing (KivoCallBackMercenaryRental.cpp). Most answers tell all of it.
    void callBackMercenaryRantalList(CommonMap reply);
    // Does what the accept handler does, then tells the deed for quests.
    void callBackMercenaryRantalRequest(CommonMap reply);
    void callBackMercenaryRantalAccept(CommonMap reply);
    void callBackMercenaryRantalRefuse(CommonMap reply) { callBackMercenaryRantalAccept(reply); }
    void callBackMercenaryRantalUse(CommonMap reply) { callBackMercenaryRantalAccept(reply); }
    // The rentals are nested in this answer, next to the inventory and the reward.
    void callBackMercenaryRantalComplete(CommonMap reply);
    void callBackMercenaryRantedList(CommonMap reply);
    void callBackNpcMercenaryList(CommonMap reply);
    void callBackNpcMercenaryRequest(CommonMap reply);
    void callBackNpcMercenaryComplete(CommonMap reply);

    // --- Growing (KivoCallBackMercenaryGrowth.cpp)
    void callBacMercenaryGetExp(CommonMap reply);
    // The risen hero is added before the one he came from and the food are removed.
    void callBacMercenaryRankUp(CommonMap reply);
    void callBackMercenaryTrain(CommonMap reply);
    void callBackMercenaryTrainEnd(CommonMap reply);
    void callBackMercenaryTrainStop(CommonMap reply);
    void callBackMercExpBoost(CommonMap reply);
    void callBackMercSkillUp(CommonMap reply);
    void callBackMercAwaken(CommonMap reply);
    void callBackMercEnchant(CommonMap reply);
    void callBackMercLimitBreak(CommonMap reply);
    void callBackMercMix(CommonMap reply);        // what has been put into each fusion
};
