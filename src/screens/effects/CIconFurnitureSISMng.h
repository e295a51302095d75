// The icons over shops in the shop, party tables and pickup counters.
#pragma once

#include "core/NotBuilt.h"

class CFurnitureSIS;
class CFurnitureTable;
class CStateBalloon;

class CIconFurnitureSISMng {
public:
    static CIconFurnitureSISMng* sharedMng() {
        static auto* const manager = new CIconFurnitureSISMng;
        return manager;
    }
    void createIconReward(CFurnitureTable* table) NOT_BUILT();
    CStateBalloon* getIconRewardByFurnitureId(int id) const NOT_BUILT(nullptr);
    void removeIconReward(CStateBalloon* icon) NOT_BUILT();
    void removeIconFurnitureSis(CFurnitureSIS* piece) NOT_BUILT();
};
