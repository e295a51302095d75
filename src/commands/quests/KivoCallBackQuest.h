// The answers about quests, missions, achievements and attendance.
#pragma once

#include "network/Request.h"

// Brings the server's answers into the game's state and on to the screens. KivoSendDataQuest
// passes these methods to send(), one for each kind of request; the class has no fields, as the
// results live in the managers.
class KivoCallBackQuest : public ReplyHandlers<KivoCallBackQuest> {
public:
    void callBackGameJoinDays(CommonMap reply);
    void callBackMyDailyBonus(CommonMap reply);

    void callBackQuestState(CommonMap reply);
    void callBackGameQuestUpdate(CommonMap reply);
    void callBackGameQuestUpdateMulti(CommonMap reply);

    void callBackDWMInfo(CommonMap reply);
    void callBackDWMQuestUpdate(CommonMap reply);
    void callBackAchievementLog(CommonMap reply);
    void callBackAchievementReward(CommonMap reply);
    void callBackNewDailyQuestList(CommonMap reply);
    void callBackNewDailyQuestUpdate(CommonMap reply);
};
