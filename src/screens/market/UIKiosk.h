// A stall: the player's own, another player's, or the visiting merchant's.
#pragma once

#include "data/InstanceManager.h"
#include "ui/NotBuiltScreen.h"

class UIKiosk : public NotBuiltScreen {
public:
    explicit UIKiosk(int stall) : NotBuiltScreen("UIKiosk") {}  // KivoSendDataMarket::Stall, or a user's id

private:
    InstanceManager::Entry m_entry{"UIKiosk", this};
};
