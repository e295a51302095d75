// Asks whether to leave the game.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupAdExit : public NotBuiltScreen {
public:
    PopupAdExit() : NotBuiltScreen("PopupAdExit") {}
};
