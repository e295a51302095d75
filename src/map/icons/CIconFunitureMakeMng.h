// The icons over the machines that make something: what they wait for, their gauges and bars, and what is done.
//
// Rests: no item of the shop makes such a machine at present.
#pragma once

#include <vector>

#include "core/Lasting.h"
#include "map/icons/CBarProgress.h"
#include "map/icons/CIconCircularProgress.h"
#include "map/icons/FloorIcons.h"

class FurnitureFunc;
class FurnitureFuncMake;

class CIconFunitureMakeMng : public Lasting<CIconFunitureMakeMng, Until::floorEnds> {
public:
    void createIconWait(FurnitureFunc* piece);
    void removeIconWait(CStateBalloon* balloon) { m_waits.remove(balloon); }
    void removeIconWaitAll(int id) { m_waits.removeOver(id); }       // of the piece with this object id
    CStateBalloon* getIconFurWaitByIndex(int index) const { return m_waits.at(index); }
    CStateBalloon* getIconFurWaitByFurnitureId(int id) const { return m_waits.over(id); }

    void createIconRecipe(FurnitureFunc* piece, int recipe);         // what it makes
    void removeIconRecipe(CStateBalloon* balloon) { m_recipes.remove(balloon); }
    void removeIconRecipeAll(int id) { m_recipes.removeOver(id); }
    CStateBalloon* getIconRecipeByIndex(int index) const { return m_recipes.at(index); }
    CStateBalloon* getIconRecipeByFurnitureId(int id) const { return m_recipes.over(id); }

    // Gauge types 2, 3 and 4 are the three steps.
    CIconCircularProgress* createIconCircularProgress(int type, FurnitureFuncMake* piece);
    void removeIconCircularProgress(CIconCircularProgress* gauge);
    void removeIconCircularProgress(FurnitureFuncMake* piece);
    void createMakProgressBar(FurnitureFunc* piece, float milliseconds);
    void removeMakeProgressBar(CBarProgress* bar);

    void createIconCollectDessert(FurnitureFunc* piece, int gold, int exp);
    void removeIconCollecting(FurnitureFunc* piece);
    void removeIconCollecting(CIconCollecting* bubble) { m_bubbles.remove(bubble); }
    CIconCollecting* getIconWithTargetFurniture(const FurnitureFunc* piece) const;
    void CollectingAll_Process() { m_bubbles.collectAll(); }

    void showIconAll() { showAll(true); }
    void hideIconAll() { showAll(false); }
    void showIconWait(int floor) { showWait(true, floor); }          // and bubbles and recipes
    void hideIconWait(int floor) { showWait(false, floor); }
    void showGauges(bool visible, int floor);                        // and bars
    void showIconRecipe(int floor) { m_recipes.show(true, floor); }
    void hideIconRecipe(int floor) { m_recipes.show(false, floor); }
    void DeleteIconAll();

private:
    void forget() override { DeleteIconAll(); }
    void showAll(bool visible);
    void showWait(bool visible, int floor);

    FloorBalloons m_waits, m_recipes;
    FloorBubbles m_bubbles;
    std::vector<Ptr<CIconCircularProgress>> m_gauges;
    std::vector<Ptr<CBarProgress>> m_bars;
};
