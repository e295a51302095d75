// The player's own guild: its notice, who has come today, and the members.
#pragma once

#include "engine/Widget.h"
#include "screens/guild/GuildPage.h"

class UIGuildInfo : public GuildPage, public engine::EditBoxDelegate {
public:
    UIGuildInfo();
    void createControl(UIResource* element) override;
    void editBegan(engine::EditBox* box) override;
    void editReturned(engine::EditBox* box) override;

private:
    void onBtnAttendReward();
    void onBtnLeave();
};
