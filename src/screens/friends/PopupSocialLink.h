// Offers to link the shop with an account elsewhere.
//
// Rests: only the tour opens it at present.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class PopupSocialLink : public UISwallowPopup {
public:
    PopupSocialLink();
    void createControl(UIResource* element) override;

private:
    InstanceManager::Entry m_entry{"PopupSocialLink", this};
};
