// Asks the player to rate the game in the store: now, or another day.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class CPannelReview : public UISwallowPopup {
public:
    CPannelReview();
    void createControl(UIResource* element) override;
    void onBtnGray();    // later
    void onBtnOrange();  // rates it

private:
    InstanceManager::Entry m_entry{"CPannelReview", this};
};
