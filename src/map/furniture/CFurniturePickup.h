// A pickup counter, on which a served drink waits; and the pieces at which guests rest.
#pragma once

#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFunc.h"

class CFurniturePickup : public FurnitureFunc {
public:
    enum Fire { kNone = 0, kBurning = 1, kPutOut = 2 };
    int m_fire = kNone;

    void setRecipeSprite(int recipe);
    void removeRecipeSprite();
    Sprite* getFurnitureWaitBubble();  // a new one, which the caller places
    // A second way: CFurnitureUtil::getTargetPoint
    IntPoint getPointOccupiedFour(TileDirection direction) const {
        return CFurnitureUtil::getTargetPoint(m_tile, direction);
    }

private:
    Ptr<Sprite> m_recipe, m_waitBubble;
};
