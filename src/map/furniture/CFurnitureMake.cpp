/*
 * Runs a production piece from its clerk key, recipe and finishing time. checkState derives the
 * state from these three, and changeState makes the shop floor match: it swaps the balloon, adds
 * or removes clerk and helper, sets the clerk's animation and place, and lays out the goods on
 * factory pieces. All of this happens only when the state changes, so a repeated check costs
 * little. While the piece waits for the server, checks do nothing.
 */
#include "map/furniture/CFurnitureMake.h"

#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "engine/Sprite.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/BakingManager.h"
#include "map/people/FSMUtil.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerVisit.h"

namespace {

using State = eRCP_MAKE_FUR_STATE;

constexpr CkivoCharacter::Look kHelperLook{8, 8, 8, 8, 8, 8, 8, 7};  // in the clerk's own he would be his twin
constexpr int kFactoryCells = 3;  // those on which goods and materials lie

void putIntoHands(CkivoCharacter& body, int item) {
    for (int part : {15, 29, 30, 31}) body.setClothesWithSubParts(part, item);
}

}  // namespace

bool CFurnitureMake::init(const Plan& plan) {
    // Despite its name, this is the animation that the helper plays in addHelper. Without a row it
    // stays 0.
    if (const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(plan.type))
        m_aniCustomer = row->aniCustomer;
    return FurnitureStaffed::init(plan);
}

void CFurnitureMake::takeSaved(const SavedPiece& row) {
    FurnitureStaffed::takeSaved(row);
    const Row state(row.state);
    // Field 2 of the state is not read here. The clerk's key comes from the row itself, not from
    // its state.
    m_recipeId = state.integer(0, -1);
    m_recipeLevel = state.integer(1, -1);
    m_makeCount = state.integer(3);
    m_makeTime = state.integer(4);
    m_time = state.number(5, -1);
    m_clerkKey = row.clerk();
}

void CFurnitureMake::checkState() {
    if (m_makeState == State::waiting) return;
    // The clerk matters only while no recipe is set. With a recipe, time alone decides.
    if (m_recipeId < 1) return changeState(m_clerkKey == -1 ? State::noClerk : State::noRecipe);
    const int64_t left = m_time - PlayerClock::sharedData()->get_totalsecond();
    // With a making time of 100 and m_time 1000, second 949 leaves 51 and is the first half, 950
    // leaves 50 and is the second, and at 1000 the goods are ready.
    changeState(left < 1 ? State::ready : left > m_makeTime / 2 ? State::firstHalf : State::secondHalf);
}

bool CFurnitureMake::isWorking() const { return m_makeState == State::firstHalf || m_makeState == State::secondHalf; }

void CFurnitureMake::changeState(State state) {
    // To have people and pictures renewed for a state that stays the same, store unset with
    // setMakeState first. The next check then gets past this line.
    if (state == m_makeState) return;
    dropBalloon();
    m_makeState = state;
    // Unset takes away only the balloon. People and goods stay until the next check finds the real
    // state.
    if (state == State::unset) return;

    constexpr int kNobody = 6, kFree = 100;
    // On a visit the balloons are left out, but people and goods are still shown.
    if (!isVisiting()) {
        if (state == State::noClerk)
            putBalloon([this](auto& balloon) { balloon.BalloonWithKind(kNobody, this, true); });
        if (state == State::noRecipe)
            putBalloon([this](auto& balloon) { balloon.BalloonWithKindAni(kFree, this, true); });
        if (state == State::ready)
            putBalloon([this](auto& balloon) { balloon.BalloonWithKindRecipe(this, m_recipeId, -1); });
    }
    // Must come before animateClerk, which finds the clerk through the index that is set here.
    staff();
    animateClerk();
    if (CFurnitureUtil::isFactoryFurniture(m_kind)) showGoods();
}

// --- The people at it

void CFurnitureMake::staff() {
    if (m_makeState == State::noClerk) shopfloor::removeCharacter(m_workerCharacter);
    // The helper is there only during the two halves of the making time, so he goes as soon as the
    // goods are ready.
    if (!isWorking()) shopfloor::removeCharacter(m_helper);
    if (m_clerkKey == -1) return;
    // Only a missing clerk is added, at the place that fits the state. One who is already there is
    // moved by animateClerk instead.
    if (m_workerCharacter == -1)
        if (const auto place = getActionTileData(isWorking() ? kWorking : kIdle))
            if (GCharacter* clerk = addClerk(*place, BakingManager::getJobTypeByFurKind(m_kind))) {
                bindClerk(*clerk);
                if (CkivoCharacter* body = clerk->getM_kivoCharacter())
                    for (int part : {32, 33}) body->setClothesWithSubParts(part, m_type);
            }
    if (CFurnitureUtil::isFactoryFurniture(m_kind) && m_helper == -1 && isWorking()) addHelper();
}

void CFurnitureMake::addHelper() {
    const auto place = getActionTileData(kHelper);
    GCharacter* helper = place ? addClerk(*place, BakingManager::getJobTypeByFurKind(m_kind)) : nullptr;
    if (!helper) return;
    // Kept before the body is looked at, so that staff can remove him later even if he has none.
    m_helper = helper->getM_charIndex();
    CkivoCharacter* body = helper->getM_kivoCharacter();
    if (!body) return;
    body->setSetClothes(kHelperLook);
    // The helper carries the product, while animateClerk gives the clerk the first material.
    if (const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(m_recipeId))
        putIntoHands(*body, recipe->partsNum);
    FSMUtil::setAnimationByDirection(helper, m_aniCustomer, CkivoCharacter::kEndless);
    for (int part : {32, 33}) body->setClothesWithSubParts(part, m_type);
}

void CFurnitureMake::animateClerk() {
    GCharacter* clerk = shopfloor::character(m_workerCharacter);
    CkivoCharacter* body = clerk ? clerk->getM_kivoCharacter() : nullptr;
    if (!body) return;
    FSMUtil::setAnimationByDirection(clerk, isWorking() ? m_aniWork : m_aniIdle, CkivoCharacter::kEndless);
    // The clerk has one place for idling and one for working. He is sent off only if he isn't on
    // the right cell already.
    if (const auto place = getActionTileData(isWorking() ? kWorking : kIdle);
        place && clerk->currentCell() != place->cell) {
        KivoUtility::getGameScenePtr()->movePlayer(clerk, place->cell.x, place->cell.y);
        clerk->setCurrentCell(place->cell);
    }
    // Null unless the piece is working, so his hands are left untouched in the other states.
    const RecipeData* recipe = isWorking() ? RecipeManager::getInstance()->getItemByID(m_recipeId) : nullptr;
    if (const RecipeMtrlData* material =
            recipe ? RecipeMtrlManager::getInstance()->getItemByID(recipe->materials[0].no) : nullptr)
        putIntoHands(*body, material->parts);
}

// --- What lies on a factory piece: the product and two materials, one picture for each stage

void CFurnitureMake::delDpImage() {
    // Empties the sprites of all three cells. An id without a piece gives null and is skipped.
    for (int i = 0; i < kFactoryCells; ++i)
        if (KivoSpriteMap* cell = CFurnitureMng::sharedMng()->getFurnitureBitmap(getSubFurniture(i)))
            cell->removeChildren();
}

void CFurnitureMake::showGoods() {
    // Comes first, so that pictures of the last stage don't pile up and states without goods leave
    // the cells empty.
    delDpImage();
    // The first half gives stage 0, the second half 1 and ready 2. No recipe gives -1 and waiting
    // 3, and both show nothing.
    const int stage = static_cast<int>(m_makeState) - static_cast<int>(State::firstHalf);
    const RecipeData* recipe =
        stage >= 0 && stage <= 2 ? RecipeManager::getInstance()->getItemByID(m_recipeId) : nullptr;
    if (!recipe) return;
    for (int i = 0; i < kFactoryCells; ++i)
        if (Furniture* cell = CFurnitureMng::sharedMng()->getFurniture(getSubFurniture(i)))
            showGoodsOn(*cell, i, *recipe, stage);
}

void CFurnitureMake::showGoodsOn(Furniture& cell, int place, const RecipeData& recipe, int stage) {
    struct Look {
        Size size;
        Point at;
    };
    // One entry for each cell, in the order product, first material, second material. The place
    // indexes it unchecked and must be 0 to 2.
    constexpr Look kLooks[kFactoryCells] = {
        {{31, 23.5f}, {-9.5f, 29.5f}}, {{30, 23}, {11.5f, 32}}, {{30, 23}, {1, 39.5f}}};
    KivoSpriteMap* sprite = cell.getM_sprite();
    if (!sprite) return;
    const Look& look = kLooks[place];
    // A recipe with a single material shows it on both material cells.
    const int second = recipe.materials[1].no > 0 ? recipe.materials[1].no : recipe.materials[0].no;
    // Recipe 12 in its second half gives dp_farm_recipe_12_1.png.
    const std::string file = place == 0
                                 ? MakeStr("dp_farm_recipe_%d_%d.png", m_recipeId, stage)
                                 : MakeStr("dp_mtrl_%d_%d.png", place == 1 ? recipe.materials[0].no : second, stage);
    cKivoIcon* icon = KivoUtility::createDownloadSprite(
        place == 0 ? "/Icon_Resources/Farm_Stand/recipe" : "/Icon_Resources/Farm_Stand/mtrl", file, look.size,
        {0.5f, 0.5f});
    // The offset counts from the middle of the sprite. With a width of 60, -9.5 becomes 20.5, and
    // on a flipped sprite 39.5. The icon is mirrored as well.
    const float width = sprite->size().width, x = look.at.x + width / 2;
    icon->setPosition(sprite->isFlipX() ? width - x : x, look.at.y);
    if (sprite->isFlipX()) icon->setScaleX(-1);
    sprite->add(icon);
}
