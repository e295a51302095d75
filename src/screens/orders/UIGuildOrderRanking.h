// The guilds with the most points for their orders.
#pragma once

#include "data/InstanceManager.h"
#include "ui/NotBuiltScreen.h"

class UIGuildOrderRanking : public NotBuiltScreen {
public:
    UIGuildOrderRanking() : NotBuiltScreen("UIGuildOrderRanking") {}

private:
    InstanceManager::Entry m_entry{"UIGuildOrderRanking", this};
};
