// How the player stands among his friends, by level: those of the messenger, and those in the game.
#pragma once

#include "ui/UIBasePopup.h"

class cUIFriendRanking : public UISwallowPopup {
public:
    cUIFriendRanking();
    void createControl(UIResource* element) override;

private:
    enum Tab { kMessenger, kGame };
    void onSelectTab(int tab);

    Label* m_place = nullptr;  // a child
};
