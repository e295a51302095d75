// The orders of events.
#pragma once

#include "core/NotBuilt.h"

class EventFournitureDataManager {
public:
    static EventFournitureDataManager* getInstance() {
        static auto* const instance = new EventFournitureDataManager;
        return instance;
    }
    bool isNewMarksForEventOrder() const NOT_BUILT(false);
};
