// What stands around a friend's shop, with the way home.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIFriendShop : public NotBuiltScreen {
public:
    UIFriendShop() : NotBuiltScreen("UIFriendShop") {}
    void setMoveAllUI(bool slideIn) NOT_BUILT();
    void setAddFavoriteFriend(int userId) NOT_BUILT();
    void setDelFriend() NOT_BUILT();               // whose shop is shown
};
