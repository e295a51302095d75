#include "map/icons/CIconFurnitureStandMng.h"

#include <algorithm>

#include "data/Player.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "map/CStateBalloon.h"
#include "map/KivoUtilityMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/BakingManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerNotes.h"

namespace {

enum BalloonKind { kWaits = 7, kOffers = 12 };

// How many of the chosen goods a stand takes.
int roomFor(const Furniture& stand, int count) {
    const FurnitureData* row = FurnituresManager::getInstance()->getItemByID(stand.getM_type());
    return row ? std::min(row->displayCapacity, count) : 0;
}

bool isFor(const Furniture& stand, int recipeId) {
    const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(recipeId);
    return recipe && stand.getKind() == BakingManager::getInstance()->getStandKindByRecipeKind(recipe->kind);
}

// How many there are, without those that are being put out.
int leftOf(int recipe) {
    int left = InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kGoods, recipe);
    for (const FurnitureFuncStand* stand : CFurnitureMng::sharedMng()->getArrFurnitureStand())
        if (stand->state() == SaleState::busy && stand->recipeId() == recipe) left -= stand->getMakeCntForDB();
    return left;
}

std::pair<int, int> mostFor(const Furniture& stand) {
    std::pair<int, int> most{-1, 0};
    for (const auto& one : InventoryItemDataManager::getInstance()->getInventoryList(InventoryItemData::kGoods))
        if (isFor(stand, one->id))
            if (const int left = leftOf(one->id); left > most.second) most = {one->id, left};
    return most.first == -1 ? std::pair{-1, -1} : most;
}

bool isShownOffer(const CStateBalloon& balloon) {
    return balloon.m_kind == kOffers && balloon.picture() && balloon.picture()->isShown();
}

}  // namespace

void CIconFurnitureStandMng::createIconWait(FurnitureFuncStand* stand) {
    if (!stand || !CFurnitureUtil::isUsableFurniture(*stand) || getIconWait(stand->getM_objectID())) return;
    offer(m_balloons.add(stand, [&](CStateBalloon& balloon) { balloon.BalloonWithKind(kWaits, stand, true); }));
}

void CIconFurnitureStandMng::removeIconWait(int id) {
    m_balloons.removeOver(id);
    m_soldBefore.erase(id);
}

std::pair<int, int> CIconFurnitureStandMng::offerTo(const Furniture& stand) const {
    const std::pair<int, int> chosen = PlayerNotes::sharedData()->getM_dpRecipe(), none{-1, -1};
    const auto before = m_soldBefore.find(stand.getM_objectID());
    if (before == m_soldBefore.end()) return isFor(stand, chosen.first) ? chosen : none;
    const std::pair<int, int> most = mostFor(stand);
    const int left = leftOf(before->second);
    if (left > 0 && 2 * left >= roomFor(stand, most.second)) return {before->second, left};  // no mere rest
    return isFor(stand, chosen.first) ? chosen : most;
}

void CIconFurnitureStandMng::offer(CStateBalloon* balloon) {
    Furniture* stand = balloon ? balloon->m_furniture : nullptr;
    if (!stand) return;
    const auto [recipe, count] = offerTo(*stand);
    if (recipe == -1) return;
    m_offered[stand->getM_objectID()] = recipe;
    FloorBalloons::refill(*balloon, [=, count = roomFor(*stand, count)](CStateBalloon& one) {
        one.BalloonWithKindRecipe(stand, recipe, count);
    });
}

void CIconFurnitureStandMng::convertWaitToRecipe() { refreshOffers(); }

void CIconFurnitureStandMng::convertRecipeToWait() {
    PlayerNotes::sharedData()->setM_dpRecipe(-1, -1);
    refreshOffers();
}

void CIconFurnitureStandMng::askForOthers(const Furniture& stand) {
    m_soldBefore.erase(stand.getM_objectID());
    convertRecipeToWait();
}

void CIconFurnitureStandMng::takeBack(CStateBalloon& balloon) {
    if (Furniture* stand = balloon.m_furniture)
        FloorBalloons::refill(balloon, [=](CStateBalloon& one) { one.BalloonWithKind(kWaits, stand, true); });
}

void CIconFurnitureStandMng::updateRecipeCnt() {
    for (const auto& balloon : m_balloons.all()) {
        if (balloon->m_kind != kOffers || !balloon->m_furniture || !balloon->picture()) continue;
        if (auto* number = balloon->picture()->child<Label>("rcp_cnt"))
            number->setText(std::to_string(roomFor(*balloon->m_furniture, offerTo(*balloon->m_furniture).second)));
    }
}

void CIconFurnitureStandMng::offerWhatIsLeft() {
    const int recipe = PlayerNotes::sharedData()->getM_dpRecipe().first, left = recipe == -1 ? 0 : leftOf(recipe);
    PlayerNotes::sharedData()->setM_dpRecipe(left > 0 ? recipe : -1, left > 0 ? left : -1);
    refreshOffers();
}

void CIconFurnitureStandMng::refreshOffers() {
    for (const auto& balloon : m_balloons.all()) {
        if (!balloon->m_furniture) continue;
        const int offered = balloon->m_kind == kOffers ? m_offered[balloon->m_furniture->getM_objectID()] : -1;
        const int due = offerTo(*balloon->m_furniture).first;
        if (due == offered) continue;
        if (due == -1)
            takeBack(*balloon);
        else
            offer(balloon);
    }
    updateRecipeCnt();
}

void CIconFurnitureStandMng::offerAgain(const FurnitureFuncStand& stand, int recipe) {
    if (recipe != -1 && !player::isInLesson()) m_soldBefore[stand.getM_objectID()] = recipe;
}

bool CIconFurnitureStandMng::isOfferShown() const {
    return std::ranges::any_of(m_balloons.all(), [](const auto& balloon) { return isShownOffer(*balloon); });
}

bool CIconFurnitureStandMng::isTouchRecipeBalloon(Point at) const {
    return std::ranges::any_of(m_balloons.all(), [at](const auto& balloon) {
        return isShownOffer(*balloon) && KivoUtility::getRectInMap(balloon->picture(), 0, 0).contains(at);
    });
}

void CIconFurnitureStandMng::createIconCollectStand(FurnitureFuncStand* stand, int gold, int exp, bool special,
                                                    int tag) {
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
    m_soldBefore.clear();
    m_offered.clear();
    PlayerNotes::sharedData()->setM_dpRecipe(-1, -1);
}

void CIconFurnitureStandMng::DeleteIconAll() {
    m_bubbles.clear();
    m_balloons.clear();
}
