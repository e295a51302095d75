// What other players advertise.
#pragma once

#include "data/InstanceManager.h"
#include "ui/NotBuiltScreen.h"

class UIKioskNews : public NotBuiltScreen {
public:
    UIKioskNews() : NotBuiltScreen("UIKioskNews") {}

private:
    InstanceManager::Entry m_entry{"UIKioskNews", this};
};
