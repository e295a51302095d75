// The strip of friends during a visit.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIFriendQuick : public NotBuiltScreen {
public:
    UIFriendQuick() : NotBuiltScreen("UIFriendQuick") {}
};
