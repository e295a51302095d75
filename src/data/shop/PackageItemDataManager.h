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
    void savePackageImageData() NOT_BUILT();
};
