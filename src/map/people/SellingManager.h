// Takes in what was sold: it asks the server for the takings of a piece.
#pragma once

#include "core/NotBuilt.h"

class FurnitureSelling;

class SellingManager {
public:
    static SellingManager* getInstance() {
        static auto* const manager = new SellingManager;
        return manager;
    }
    void collect_processStand(FurnitureSelling* stand) NOT_BUILT();
    void collect_processDessert(FurnitureSelling* machine) NOT_BUILT();
    void collect_processBaking(FurnitureSelling* machine) NOT_BUILT();
};
