// For those without a guild: they can found one.
#pragma once

#include "screens/guild/GuildPage.h"

class UINoCreateGuild : public GuildPage {
public:
    UINoCreateGuild();
    void createControl(UIResource* element) override;
};
