// What the guild gives for attendance: to each member, and to all.
#pragma once

#include "core/News.h"
#include "state/guild/GuildDataManager.h"
#include "ui/NotBuiltScreen.h"

class PopupGuildAttendReward : public NotBuiltScreen {
public:
    explicit PopupGuildAttendReward(int guild) : NotBuiltScreen("PopupGuildAttendReward"), m_guild(guild) {
        news::hear<GuildAttendRewarded>({this, &PopupGuildAttendReward::sucessCallBackReward});
    }

private:
    void sucessCallBackReward(const GuildAttendRewarded& taken) NOT_BUILT();

    int m_guild;
};
