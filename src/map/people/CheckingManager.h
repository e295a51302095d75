// The queues before the cashiers, and the orders that waiters serve.
#pragma once

#include "core/NotBuilt.h"

class CheckingManager {
public:
    static CheckingManager* getInstance() {
        static auto* const instance = new CheckingManager;
        return instance;
    }
    void check_reset() NOT_BUILT();
    int getCountWaiting() const NOT_BUILT(0);  // guests before all cashiers
    void cancelOrderBeerForCheck(int guest) NOT_BUILT();
};
