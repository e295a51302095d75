/*
 * Gives each usable display stand at most one balloon, and bubbles for its takings, kept in two
 * separate lists. What a balloon shows follows from the goods and count noted in PlayerNotes,
 * where -1 stands for no choice. Whoever changes that choice must then call convertWaitToRecipe,
 * or updateRecipeCnt when only the count differs, since the balloons don't follow by themselves.
 * offerWhatIsLeft does this after checking the stock, and ends the offers when nothing is left.
 */
#include "map/icons/CIconFurnitureStandMng.h"

#include <algorithm>

#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "map/CStateBalloon.h"
#include "map/KivoUtilityMap.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/BakingManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerNotes.h"

namespace {

enum BalloonKind { kWaits = 7, kOffers = 12 };

// How many of the chosen goods a stand takes.
int roomFor(const Furniture& stand, int count) {
    // A stand of unknown type has room for nothing. With a capacity of 10, a count of 7 gives 7
    // and a count of 15 gives 10.
    const FurnitureData* row = FurnituresManager::getInstance()->getItemByID(stand.getM_type());
    return row ? std::min(row->displayCapacity, count) : 0;
}

// An unknown recipe suits no stand. convertRecipeToWait builds on this: the lookup must find
// nothing for -1.
bool isFor(const Furniture& stand, int recipeId) {
    const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(recipeId);
    return recipe && stand.getKind() == BakingManager::getInstance()->getStandKindByRecipeKind(recipe->kind);
}

// The balloon must have a stand, as roomFor reads it without a test. The room is worked out before
// the old picture is cleared.
void refill(CStateBalloon& balloon, BalloonKind kind) {
    Furniture* stand = balloon.m_furniture;
    const auto [recipe, count] = PlayerNotes::sharedData()->getM_dpRecipe();
    FloorBalloons::refill(balloon, [=, recipe = recipe, room = roomFor(*stand, count)](CStateBalloon& one) {
        if (kind == kOffers)
            one.BalloonWithKindRecipe(stand, recipe, room);
        else
            one.BalloonWithKind(kWaits, stand, true);
    });
}

}  // namespace

void CIconFurnitureStandMng::createIconWait(FurnitureFuncStand* stand) {
    // FloorBalloons::add doesn't look for an earlier balloon, so the test for one belongs here. A
    // new balloon waits even while goods are chosen; it offers to take them only after the next
    // convertWaitToRecipe.
    if (!stand || !CFurnitureUtil::isUsableFurniture(*stand) || getIconWait(stand->getM_objectID())) return;
    m_balloons.add(stand, [&](CStateBalloon& balloon) { balloon.BalloonWithKind(kWaits, stand, true); });
}

void CIconFurnitureStandMng::convertWaitToRecipe() {
    const int recipe = PlayerNotes::sharedData()->getM_dpRecipe().first;
    for (const auto& balloon : m_balloons.all()) {
        if (!balloon->m_furniture) continue;
        // Balloons that already offer are made anew too, so a change from one recipe to another
        // gets the right picture. Refilling leaves the list itself alone, so the loop may go on.
        if (isFor(*balloon->m_furniture, recipe))
            refill(*balloon, kOffers);
        else if (balloon->m_kind == kOffers)       // what was chosen before
            refill(*balloon, kWaits);
    }
}

void CIconFurnitureStandMng::convertRecipeToWait() {
    // The choice must be gone before the balloons are gone through: with -1 no stand suits, and
    // each one that offers falls back to waiting.
    PlayerNotes::sharedData()->setM_dpRecipe(-1, -1);
    convertWaitToRecipe();
}

void CIconFurnitureStandMng::updateRecipeCnt() {
    const auto [recipe, count] = PlayerNotes::sharedData()->getM_dpRecipe();
    if (recipe == -1) return;
    for (const auto& balloon : m_balloons.all()) {
        // Only the text of the number changes, so the picture stays and hidden balloons remain
        // hidden. With 12 left, a stand for 10 shows 10 and one for 20 shows 12.
        if (balloon->m_kind != kOffers || !balloon->m_furniture || !balloon->picture()) continue;
        if (auto* number = balloon->picture()->child<Label>("rcp_cnt"))
            number->setText(std::to_string(roomFor(*balloon->m_furniture, count)));
    }
}

void CIconFurnitureStandMng::offerWhatIsLeft() {
    const auto [recipe, count] = PlayerNotes::sharedData()->getM_dpRecipe();
    if (recipe == -1) return;
    // The count can only shrink here: 8 chosen with 5 in stock leaves 5, while 8 chosen with 20 in
    // stock stays 8.
    const int left = std::min(
        count, InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kGoods, recipe));
    if (left < 1) return convertRecipeToWait();
    // Noted first, because updateRecipeCnt reads the count from there.
    PlayerNotes::sharedData()->setM_dpRecipe(recipe, left);
    updateRecipeCnt();
}

bool CIconFurnitureStandMng::isTouchRecipeBalloon(Point at) const {
    return std::ranges::any_of(m_balloons.all(), [at](const auto& balloon) {
        // Hidden balloons, such as those of a floor that is not looked at, take no touch.
        return balloon->m_kind == kOffers && balloon->picture() && balloon->picture()->isShown() &&
               KivoUtility::getRectInMap(balloon->picture(), 0, 0).contains(at);
    });
}

void CIconFurnitureStandMng::createIconCollectStand(FurnitureFuncStand* stand, int gold, int exp, bool special,
                                                    int tag) {
    // Bubbles with different tags may share a stand. Without a tag, a bubble of any tag already
    // counts, and none is added.
    if (!m_bubbles.over(stand, tag))
        m_bubbles.add(special ? eICON_COLLECTING_TYPE::standSpecial : eICON_COLLECTING_TYPE::stand, gold, exp, stand,
                      tag);
}

void CIconFurnitureStandMng::removeIconFurnitureStand(FurnitureFuncStand* stand) { m_bubbles.removeOver(stand); }

CIconCollecting* CIconFurnitureStandMng::getIconWithTargetFurniture(const FurnitureFuncStand* stand, int tag) const {
    return m_bubbles.over(stand, tag);
}

void CIconFurnitureStandMng::show(bool visible, int floor) {
    m_bubbles.show(visible, floor);
    m_balloons.show(visible, floor);
}

void CIconFurnitureStandMng::forget() {
    DeleteIconAll();
    // DeleteIconAll leaves the choice in place, so it is dropped here; otherwise the notes would
    // still name goods after their balloons are gone.
    PlayerNotes::sharedData()->setM_dpRecipe(-1, -1);
}

void CIconFurnitureStandMng::DeleteIconAll() {
    m_bubbles.clear();
    m_balloons.clear();
}
