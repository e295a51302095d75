// The guild's orders of this week, page by page.
#pragma once

#include "data/InstanceManager.h"
#include "ui/NotBuiltScreen.h"

class UIGuildOrderSheet : public NotBuiltScreen {
public:
    UIGuildOrderSheet() : NotBuiltScreen("UIGuildOrderSheet") {}

private:
    InstanceManager::Entry m_entry{"UIGuildOrderSheet", this};
};
