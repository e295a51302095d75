/*
 * Takes a piece through its making steps and keeps its icons in line with them. setStepMake_WAIT
 * opens the wait, selectRecipeMake accepts a recipe only during it, orderStep passes the work to
 * BakingManager, and make_step3_finish drops the order and the clerk. The sale state is separate,
 * but a tap looks at both before it offers recipes.
 */
#include "map/furniture/FurnitureFuncBake.h"

#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "data/recipes/RecipeManager.h"
#include "map/GameScene.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/ShopFloor.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "map/people/BakingManager.h"
#include "map/people/NpcAI.h"
#include "state/player/PlayerVisit.h"

namespace {

CIconFunitureMakeMng& icons() { return *CIconFunitureMakeMng::sharedMng(); }

}  // namespace

// --- The player

void FurnitureFuncBake::selectFurniture() {
    constexpr int kNoStand = 4, kFromMachineToStand = 20;  // a notice; kinds of furniture
    GameScene* scene = KivoUtility::getGameScenePtr();
    if (!m_isAccessible || !scene) return;
    // A machine of kind 3, for example, needs a stand of kind 23.
    const int standKind = m_kind + kFromMachineToStand;
    // The notice does not end the tap: if the piece is also sold out, the recipe bubble opens as
    // well.
    if (m_makeStep == MakeStep::none &&
        CFurnitureMng::sharedMng()->getCountFurnitureKind(standKind, CFurnitureMng::kAnyFloor) == 0)
        scene->onPopupLockNotice(kNoStand, standKind);
    if ((m_makeStep == MakeStep::none || m_makeStep == MakeStep::made) && m_state == SaleState::soldOut)
        scene->openBakingSelectBubble(this);
}

void FurnitureFuncBake::selectRecipeMake(const RecipeData* recipe, int count) {
    if (m_makeStep != MakeStep::waiting) return;
    setM_recipeMake(recipe, count, RecipeManager::getInstance()->getCnt_PutMTRL(recipe, count));
    // Without an order the step stays at waiting and the icon remains, so a recipe can still be
    // chosen. The recipe is read only after this check.
    if (!m_order) return;
    // For partsNum 12 these are dp_recipe_0_12.png and dp_recipe_1_12.png. The answer is ignored,
    // so a missing picture does not hold up the order.
    for (int picture : {0, 1})
        KivoUtility::isExistResourceFile("/Icon_Resources/Stand",
                                         MakeStr("dp_recipe_%d_%d.png", picture, recipe->partsNum), false, {});
    icons().removeIconWaitAll(m_objectID);
    m_makeStep = MakeStep::chosen;
    m_streak = 0;
}

void FurnitureFuncBake::make_step3_finish() {
    m_makeStep = MakeStep::made;
    // orderStep reads the order unchecked, so it must not be called after this until a new recipe
    // is chosen.
    m_order.reset();
    m_workerCharacter = -1;
    m_streak = 0;
}

// --- The clerk who works at it

void FurnitureFuncBake::changeCommand(int type) {
    const GCharacter* clerk = shopfloor::character(m_workerCharacter);
    // Changes the command the clerk already has, where orderStep queues a new one. Nothing happens
    // if the clerk is not found or has no command.
    if (clerk && clerk->ai()->m_bakingCommand) clerk->ai()->m_bakingCommand->type = type;
}

void FurnitureFuncBake::orderStep(int step) {
    const auto order = Ptr<BakingCommand>::adopt(new BakingCommand);
    order->type = step;
    order->furniture = m_objectID;
    order->clerk = m_workerCharacter;
    order->recipe = m_order->recipe->recipeNum;
    order->isInteractive = m_isInteractive;
    order->recipeLevel = m_order->recipe->lv;
    order->count = m_order->count;
    order->materials = m_order->recipe->materials;
    BakingManager::getInstance()->addCommand(order);
}

// --- What it sells

void FurnitureFuncBake::initBakeState() {
    // On a visit the state is derived even for a piece without room to use it.
    if (m_isAccessible || isVisiting()) deriveState();
}

void FurnitureFuncBake::initViewStandState() {
    if (!isVisiting() && m_isAccessible && m_state == SaleState::soldOut) hasSoldOut();
}

void FurnitureFuncBake::hasSoldOut() { icons().createIconRecipe(this, m_recipeId); }

void FurnitureFuncBake::completeCollectingProgress(Node* bubble) {
    if (!bubble) return;
    icons().removeIconCollecting(this);
    KivoUtility::removeDownloadCallBack(this);
}

// --- Waiting for a recipe

void FurnitureFuncBake::initState() {
    // Resets from whatever step it is in, unlike setStepMake_NONE, which leaves a chosen or
    // finished recipe alone.
    m_makeStep = MakeStep::none;
    icons().removeIconWaitAll(m_objectID);
    removeIconAll();
    m_streak = 0;
}

void FurnitureFuncBake::setStepMake_NONE() {
    if (m_makeStep != MakeStep::none && m_makeStep != MakeStep::waiting) return;
    icons().removeIconWaitAll(m_objectID);
    m_makeStep = MakeStep::none;
}

void FurnitureFuncBake::setStepMake_WAIT() {
    if (m_makeStep != MakeStep::none && m_makeStep != MakeStep::waiting) return;
    // Removing the old icon first keeps repeated calls from stacking a second one.
    icons().removeIconWaitAll(m_objectID);
    icons().createIconWait(this);
    m_makeStep = MakeStep::waiting;
}
