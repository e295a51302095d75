// The display stand of every goods line.
#pragma once

#include "map/furniture/FurnitureFuncStand.h"

class CFurnitureStandBread : public FurnitureFuncStand {
public:
    // A second way: CFurnitureUtil::getTargetPoint
    IntPoint getPointOccupiedFour(TileDirection direction) const {
        return CFurnitureUtil::getTargetPoint(m_tile, direction);
    }
};
