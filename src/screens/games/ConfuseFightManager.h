// The fight that breaks out between guests, and the player who settles it.
#pragma once

#include "core/NotBuilt.h"
#include "screens/games/BalloonConfuseFight.h"

class ConfuseFightManager {
public:
    static ConfuseFightManager* getInstance() {
        static auto* const instance = new ConfuseFightManager;
        return instance;
    }
    void startFight() NOT_BUILT();
    // On the map layer.
    BalloonConfuseFight* createConfuseFightBallon(Point at) NOT_BUILT(make<BalloonConfuseFight>());
};
