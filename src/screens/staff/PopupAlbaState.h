// What a play zone is at, and who may help there.
#pragma once

#include "ui/NotBuiltScreen.h"

class CFurniturePlayZone;

class PopupAlbaState : public NotBuiltScreen {
public:
    explicit PopupAlbaState(CFurniturePlayZone*) : NotBuiltScreen("PopupAlbaState") {}
    void updatePwdPtn(int key) NOT_BUILT();  // the play zone with this key has a new password
};
