// What stands around a friend's shop, with the way home.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIFriendShop : public NotBuiltScreen {
public:
    UIFriendShop() : NotBuiltScreen("UIFriendShop") {}
    void setMoveAllUI(bool slideIn) NOT_BUILT();
    void setAddFavoriteFriend(int userId) NOT_BUILT();
    void setKioskBalloon() NOT_BUILT();            // his stall has something that all may buy
    void setDelFriend() NOT_BUILT();               // whose shop is shown
};
