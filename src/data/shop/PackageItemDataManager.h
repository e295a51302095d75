// The packages on offer.
#pragma once

#include "core/NotBuilt.h"

class PackageItemDataManager {
public:
    static PackageItemDataManager* getInstance() {
        static PackageItemDataManager* const manager = new PackageItemDataManager;
        return manager;
    }
    void savePackageImageData() NOT_BUILT();
};
