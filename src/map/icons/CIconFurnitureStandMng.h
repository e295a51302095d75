// The icons over the display stands: an empty one waits for goods, or offers to take those that the player has chosen;
// a sold-out one has takings to collect.
#pragma once

#include "core/Lasting.h"
#include "map/icons/FloorIcons.h"

class FurnitureFuncStand;

class CIconFurnitureStandMng : public Lasting<CIconFurnitureStandMng, Until::floorEnds> {
public:
    void createIconWait(FurnitureFuncStand* stand);                  // none when it has one
    CStateBalloon* getIconWait(int id) const { return m_balloons.over(id); }  // of the stand with this object id
    void removeIconWait(int id) { m_balloons.removeOver(id); }

    // The player has chosen goods, and not all had room on their stand: the other empty ones offer to take the rest. And
    // back.
    void convertWaitToRecipe();
    void convertRecipeToWait();
    void updateRecipeCnt();                                          // how many there are left
    void offerWhatIsLeft();                                          // some may have been sold or packed meanwhile
    bool isTouchRecipeBalloon(Point at) const;

    void createIconCollectStand(FurnitureFuncStand* stand, int gold = 0, int exp = 0, bool special = false,
                                int tag = Node::kNoTag);
    void removeIconFurnitureStand(FurnitureFuncStand* stand);
    void removeIconFurnitureStand(CIconCollecting* bubble) { m_bubbles.remove(bubble); }
    CIconCollecting* getIconWithTargetFurniture(const FurnitureFuncStand* stand, int tag = Node::kNoTag) const;
    void CollectingAll_Process() { m_bubbles.collectAll(); }

    void showIconAll(int floor) { show(true, floor); }
    void hideIconAll(int floor) { show(false, floor); }
    void DeleteIconAll();

private:
    void forget() override;
    void show(bool visible, int floor);

    FloorBalloons m_balloons;
    FloorBubbles m_bubbles;
};
