// The display stand of every goods line. It stands even when the server knows nothing of it.
#pragma once

#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFuncStand.h"

class CFurnitureStandBread : public FurnitureFuncStand {
public:
    bool init(const Plan& plan) override {
        FurnitureFuncStand::init(plan);
        return true;
    }
    IntPoint getPointOccupiedFour(TileDirection direction) const {
        return CFurnitureUtil::getTargetPoint(m_tile, direction);
    }
};
