// The lobby of the arena.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIArenaLobby : public NotBuiltScreen {
public:
    UIArenaLobby() : NotBuiltScreen("UIArenaLobby") {}
    void setVisibleLobby(bool visible) NOT_BUILT();  // hidden while a battle is shown
};
