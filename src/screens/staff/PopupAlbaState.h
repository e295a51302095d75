// What a play zone is at, and who may help there.
#pragma once

#include "ui/NotBuiltScreen.h"

class CFurniturePlayZone;

class PopupAlbaState : public NotBuiltScreen {
public:
    explicit PopupAlbaState(CFurniturePlayZone*) : NotBuiltScreen("PopupAlbaState") {}
};
