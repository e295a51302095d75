// Mercenaries lent to friends, and theirs.
#pragma once

#include "core/NotBuilt.h"

class MercenaryRentalManager {
public:
    static MercenaryRentalManager* getInstance() {
        static auto* const instance = new MercenaryRentalManager;
        return instance;
    }
    bool showReqBubble() const NOT_BUILT(false);   // somebody asks for one
    bool showBackBubble() const NOT_BUILT(false);  // one has come back
    int getMercenaryRentRewardItemIDUseOrderSheetDatas() const NOT_BUILT(0);  // drawn anew each time
};
