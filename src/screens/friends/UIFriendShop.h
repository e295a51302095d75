// What stands around a friend's shop, with the way home.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIFriendShop : public NotBuiltScreen {
public:
    UIFriendShop() : NotBuiltScreen("UIFriendShop") {}
};
