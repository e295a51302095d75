// Requests about quests, attendance and events.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataQuest {
public:
    static void callGameJoinDays() NOT_BUILT();
    static void callAchievementLog(int id) NOT_BUILT();
    static void callDWMQuestInfo(int kind) NOT_BUILT();
};
