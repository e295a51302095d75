// Where players meet outside the game.
//
// Rests: only the tour opens it at present.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class PopupCommunity : public UISwallowPopup {
public:
    PopupCommunity();
    void createControl(UIResource* element) override;

private:
    InstanceManager::Entry m_entry{"PopupCommunity", this};
};
