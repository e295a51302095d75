// Asks a new player for a name.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupCreateNickname : public NotBuiltScreen {
public:
    PopupCreateNickname() : NotBuiltScreen("PopupCreateNickname") {}
};
