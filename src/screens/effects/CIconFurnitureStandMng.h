// The icons over the display stands of each floor.
#pragma once

#include "core/NotBuilt.h"

class CIconFurnitureStandMng {
public:
    static CIconFurnitureStandMng* sharedMng() {
        static auto* const manager = new CIconFurnitureStandMng;
        return manager;
    }
    void showIconAll(int floor) NOT_BUILT();
    void hideIconAll(int floor) NOT_BUILT();
};
