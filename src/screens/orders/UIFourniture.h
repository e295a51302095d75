// The order board.
#pragma once

#include "core/News.h"
#include "data/InstanceManager.h"
#include "platform/AdMobManager.h"
#include "ui/NotBuiltScreen.h"

class UIFourniture : public NotBuiltScreen {
public:
    explicit UIFourniture(int host = 0, int slot = -1) : NotBuiltScreen("UIFourniture") {
        news::hear<AdOffered>({this, &UIFourniture::createInstanceAdMobMissionButton});
        news::hear<AdWatched>({this, [this](const AdWatched& ad) {
                                   if (ad.kind != AdMobManager::kOrderBoard) return;
                                   removeAdMobPresentUI();
                                   removeInstanceAdMobMissionButton();
                               }});
        news::hear<AdRewarded>({this, [this](const AdRewarded& reward) {
                                    if (reward.gold >= 1) addEffectDropGold(reward.gold);
                                    else if (reward.cash >= 1) addEffectDropCash(reward.cash);
                                }});
    }

private:
    void addEffectDropGold(int gold) NOT_BUILT();  // falls onto it
    void addEffectDropCash(int cash) NOT_BUILT();

    // --- The order that an ad gives
    void createInstanceAdMobMissionButton() NOT_BUILT();
    void removeInstanceAdMobMissionButton() NOT_BUILT();
    void removeAdMobPresentUI() NOT_BUILT();

    InstanceManager::Entry m_entry{"UIFourniture", this};
};
