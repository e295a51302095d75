// What the guild gives for attendance: for the days of each member, and for as many as have come today.
#pragma once

#include "state/guild/GuildDataManager.h"
#include "ui/UIBasePopup.h"

class PopupGuildAttendReward : public UISwallowPopup {
public:
    explicit PopupGuildAttendReward(int guild);
    void createControl(UIResource* element) override;

private:
    void addReward(UIResource* element, int type, int place);
    void sucessCallBackReward(const GuildAttendRewarded& taken);

    const int m_guild;
    const GuildUserAttendRewardData m_state;
};
