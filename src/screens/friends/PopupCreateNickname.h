// Asks a new player for a name.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupCreateNickname : public NotBuiltScreen {
public:
    PopupCreateNickname() : NotBuiltScreen("PopupCreateNickname") {}

    static constexpr int kRefused = 1;
    void recvMsg_permissionNickname(bool accepted, bool forbidden) NOT_BUILT();  // what the server says about the name
    void alertText(int code) NOT_BUILT();
};
