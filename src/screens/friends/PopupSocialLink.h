// Where a guest's account may be linked to.
#pragma once

#include "data/InstanceManager.h"
#include "ui/NotBuiltScreen.h"

class PopupSocialLink : public NotBuiltScreen {
public:
    PopupSocialLink() : NotBuiltScreen("PopupSocialLink") {}

private:
    InstanceManager::Entry m_entry{"PopupSocialLink", this};
};
