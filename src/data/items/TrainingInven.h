// The player's training, and the requests of part-timers.
#pragma once

#include "core/NotBuilt.h"

struct TrainingRequest;

class TrainingInven {
public:
    static TrainingInven* getInstance() {
        static auto* const inventory = new TrainingInven;
        return inventory;
    }
    void clearListFriendTraining() NOT_BUILT();
    // A part-timer's request for the play zone with this server key that is still open, or null.
    const TrainingRequest* getNotCompleteReceiveRequest(int playZoneKey) const NOT_BUILT(nullptr);
};
