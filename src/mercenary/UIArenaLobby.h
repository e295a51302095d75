// The lobby of the arena.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIArenaLobby : public NotBuiltScreen {
public:
    UIArenaLobby() : NotBuiltScreen("UIArenaLobby") {}
    void createArenaSelectPopup(int tab) NOT_BUILT();  // whom to fight: 0 rivals of the story, 1 other players
    void setVisibleLobby(bool visible) NOT_BUILT();  // hidden while a battle is shown
};
