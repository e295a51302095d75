// The icons over the display stands: an empty one waits for goods, or offers to take those that the player has chosen;
// a sold-out one has takings to collect.
#pragma once

#include <map>
#include <utility>

#include "core/Lasting.h"
#include "map/icons/FloorIcons.h"

class FurnitureFuncStand;

class CIconFurnitureStandMng : public Lasting<CIconFurnitureStandMng, Until::floorEnds> {
public:
    void createIconWait(FurnitureFuncStand* stand);                  // none when it has one
    CStateBalloon* getIconWait(int id) const { return m_balloons.over(id); }  // of the stand with this object id
    void removeIconWait(int id);

    // An empty stand offers to take what it has sold before, else what the player has chosen for stands of its kind, else
    // whatever fits.
    void offerAgain(const FurnitureFuncStand& stand, int recipe);    // it has sold this
    std::pair<int, int> offerTo(const Furniture& stand) const;       // a recipe and how many there are, or -1
    void convertWaitToRecipe();
    void convertRecipeToWait();
    void updateRecipeCnt();                                          // how many there are left
    void refreshOffers();                                            // the bag has changed, or the choice
    void askForOthers(const Furniture& stand);                       // the player wants other goods on it
    void offerWhatIsLeft();                                          // some may have been sold, packed or baked since
    bool isOfferShown() const;                                       // over any stand in sight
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
    void offer(CStateBalloon* balloon);
    static void takeBack(CStateBalloon& balloon);

    std::map<int, int> m_soldBefore, m_offered;                      // recipes, by the stand's object id
    FloorBalloons m_balloons;
    FloorBubbles m_bubbles;
};
