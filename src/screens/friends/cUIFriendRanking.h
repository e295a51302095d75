// How the player ranks among his friends.
#pragma once

#include "ui/NotBuiltScreen.h"

class cUIFriendRanking : public NotBuiltScreen {
public:
    cUIFriendRanking() : NotBuiltScreen("cUIFriendRanking") {}
};
