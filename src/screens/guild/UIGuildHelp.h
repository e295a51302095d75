// Which boxes members need help with, and who has helped most.
#pragma once

#include "screens/guild/GuildPage.h"

class UIGuildHelp : public GuildPage {
public:
    UIGuildHelp();
    void createControl(UIResource* element) override {
        createSprite(element->id.c_str(), !element->id.starts_with("sp_dp"));
    }

private:
    void ask();
    void setDPList();
    void showRanking();
};
