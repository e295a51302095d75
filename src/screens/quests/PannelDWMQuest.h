// Missions and achievements.
#pragma once

#include "core/News.h"
#include "state/quests/DWMQuestManager.h"
#include "ui/NotBuiltScreen.h"

class PannelDWMQuest : public NotBuiltScreen {
public:
    PannelDWMQuest() : NotBuiltScreen("PannelDWMQuest") {
        news::hear<MissionBoxOpened>({this, &PannelDWMQuest::createNewDailyStepRewardPopup});
    }
    void createNewDailyStepRewardPopup(const MissionBoxOpened& box) NOT_BUILT();
};
