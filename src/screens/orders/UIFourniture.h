// The order board.
#pragma once

#include "data/InstanceManager.h"
#include "ui/NotBuiltScreen.h"

class UIFourniture : public NotBuiltScreen {
public:
    explicit UIFourniture(int host = 0, int slot = -1) : NotBuiltScreen("UIFourniture") {}
    void addEffectDropGold(int gold) NOT_BUILT();  // falls onto it
    void addEffectDropCash(int cash) NOT_BUILT();

    // --- The order that an ad gives
    void createInstanceAdMobMissionButton() NOT_BUILT();
    void removeInstanceAdMobMissionButton() NOT_BUILT();
    void removeAdMobPresentUI() NOT_BUILT();

private:
    InstanceManager::Entry m_entry{"UIFourniture", this};
};
