// When the player is asked to rate the game.
#pragma once

#include "core/NotBuilt.h"

class ReviewPopupManager {
public:
    static ReviewPopupManager* getInstance() {
        static auto* const manager = new ReviewPopupManager;
        return manager;
    }
    void saveReview() NOT_BUILT();  // he has rated it
    void saveServerInfo(int state) NOT_BUILT();  // whether he was asked already, as the server knows it
};
