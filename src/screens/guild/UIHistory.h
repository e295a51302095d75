// What has happened in the guild: lately, and all that is never forgotten.
#pragma once

#include "screens/guild/GuildPage.h"

class UIHistory : public GuildPage {
public:
    UIHistory();
    void createControl(UIResource* element) override {
        createSprite(element->id.c_str(), !element->id.starts_with("sp_dp"));
    }

private:
    void show();
};
