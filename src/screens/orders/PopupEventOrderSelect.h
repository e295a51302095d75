// Lets the player choose how the story of an event's page goes on.
#pragma once

#include "data/InstanceManager.h"
#include "ui/NotBuiltScreen.h"

class PopupEventOrderSelect : public NotBuiltScreen {
public:
    explicit PopupEventOrderSelect(int position) : NotBuiltScreen("PopupEventOrderSelect") {}  // the page's place

private:
    InstanceManager::Entry m_entry{"PopupEventOrderSelect", this};
};
