// Missions and achievements.
#pragma once

#include "ui/NotBuiltScreen.h"

class PannelDWMQuest : public NotBuiltScreen {
public:
    PannelDWMQuest() : NotBuiltScreen("PannelDWMQuest") {}
    void createNewDailyStepRewardPopup(int step) NOT_BUILT();
};
