// The packages on offer.
#pragma once

#include <cstdint>

#include "core/NotBuilt.h"

class PackageItemDataManager {
public:
    static PackageItemDataManager* getInstance() {
        static PackageItemDataManager* const manager = new PackageItemDataManager;
        return manager;
    }
    int64_t getVipRemainTime() const NOT_BUILT(0);  // seconds
    bool checkMakeHiddenPkgTab() const NOT_BUILT(false);   // a hidden package is on offer
    void setPackageItemToFind(int item) NOT_BUILT();       // the shop opens at it
    void savePackageImageData() NOT_BUILT();
};
