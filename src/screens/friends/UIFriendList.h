// All friends, and the way into their shops.
#pragma once

#include "data/InstanceManager.h"
#include "ui/NotBuiltScreen.h"

class UIFriendList : public NotBuiltScreen {
public:
    UIFriendList() : NotBuiltScreen("UIFriendList") {}

private:
    InstanceManager::Entry m_entry{"UIFriendList", this};
};
