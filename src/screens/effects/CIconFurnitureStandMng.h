// The icons over the display stands of each floor.
#pragma once

#include "core/NotBuilt.h"

class CStateBalloon;
class FurnitureFuncStand;

class CIconFurnitureStandMng {
public:
    static CIconFurnitureStandMng* sharedMng() {
        static auto* const manager = new CIconFurnitureStandMng;
        return manager;
    }
    void showIconAll(int floor) NOT_BUILT();
    void hideIconAll(int floor) NOT_BUILT();
    void createIconWait(FurnitureFuncStand* stand) NOT_BUILT();
    CStateBalloon* getIconWait(int id) const NOT_BUILT(nullptr);     // of the stand with this object id
    void removeIconWait(int id) NOT_BUILT();
    void updateRecipeCnt() NOT_BUILT();                              // balloons that offer the recipe chosen for display
    void convertRecipeToWait() NOT_BUILT();
    void createIconCollectStand(FurnitureFuncStand* stand) NOT_BUILT();
    void removeIconFurnitureStand(FurnitureFuncStand* stand) NOT_BUILT();
};
