// The play zones of the shop: what runs in them, and what they show.
#pragma once

#include "core/NotBuilt.h"

class PlayZoneManager {
public:
    static PlayZoneManager* getInstance() {
        static auto* const instance = new PlayZoneManager;
        return instance;
    }
    void PlayZoneFurniture_updateState() NOT_BUILT();
    void PlayZoneFurniture_updateViewState() NOT_BUILT();
};
