// How the guild stands in its league.
#pragma once

#include "data/InstanceManager.h"
#include "ui/NotBuiltScreen.h"

class UIGuildOrderBoard : public NotBuiltScreen {
public:
    UIGuildOrderBoard() : NotBuiltScreen("UIGuildOrderBoard") {}

private:
    InstanceManager::Entry m_entry{"UIGuildOrderBoard", this};
};
