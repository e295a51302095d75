// The shop's sale clock: it ends whatever has run out, and takes in what was sold.
#pragma once

#include "core/NotBuilt.h"

class FurnitureSelling;

class SellingManager {
public:
    static SellingManager* getInstance() {
        static auto* const manager = new SellingManager;
        return manager;
    }
    void selling_update(float seconds) NOT_BUILT();
    void selling_checkSaleTime() NOT_BUILT();
    void collect_processStand(FurnitureSelling* stand) NOT_BUILT();
    void collect_processDessert(FurnitureSelling* machine) NOT_BUILT();
    void collect_processBaking(FurnitureSelling* machine) NOT_BUILT();
};
