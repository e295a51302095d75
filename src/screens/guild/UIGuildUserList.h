// The members whom the master may raise or send away, and those who want to join.
#pragma once

#include "screens/guild/GuildPage.h"

class UIGuildUserList : public GuildPage {
public:
    UIGuildUserList();
    void createControl(UIResource* element) override;

private:
    void showApplicants();
};
