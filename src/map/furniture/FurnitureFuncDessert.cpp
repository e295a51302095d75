/*
 * Takes a machine from waiting for a recipe through three steps of work to selling, and back to
 * waiting. Two values carry this: m_makeStep follows the work and m_state the sale.
 * selectRecipeMake stores the order and marks the machine busy, later steps are queued as commands
 * for the barista, and make_step3_finish asks the server to put the goods on sale. displayItem
 * ends the work, and hasSold or completeCollecting opens the machine for the next recipe. After
 * loading, initDessertMachineState must run before initViewDessertMachineState, which reads the
 * states it set.
 */
#include "map/furniture/FurnitureFuncDessert.h"

#include "data/recipes/RecipeManager.h"
#include "map/FloorCalls.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/DessertManager.h"
#include "map/people/NpcAI.h"
#include "map/GameScene.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "map/FloorNews.h"
#include "map/icons/CIconCircularProgress.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "state/KivoUtilityTime.h"
#include "state/player/PlayerVisit.h"
#include "state/staff/ClerkInven.h"

namespace {

CIconFunitureMakeMng& icons() { return *CIconFunitureMakeMng::sharedMng(); }

}  // namespace

// --- The player

void FurnitureFuncDessert::selectFurniture() {
    if (isVisiting() || !m_isAccessible) return;
    if (m_makeStep == MakeStep::waiting) {
        // The warnings of the three kinds of machine: nobody to work it, and nowhere to serve.
        constexpr int kNoBarista = 7, kNoPickup = 10;
        // The place in this list selects the warning: kind 15 is at 1, which gives 7 + 1 = 8
        // without a barista and 10 + 1 = 11 without a pickup. If both are lacking, the barista
        // comes first.
        constexpr int kMachines[] = {12, 15, 16};
        const GCharacterManager* people = shopfloor::characters();
        const auto* machine = std::find(std::begin(kMachines), std::end(kMachines), m_kind);
        const bool hasBarista = people && people->GetClerkCount(jobBarista) > 0;
        const bool hasPickup =
            CFurnitureMng::sharedMng()->getCountFurnitureKind(kindPickup, CFurnitureMng::kAnyFloor) > 0;
        GameScene* scene = KivoUtility::getGameScenePtr();
        if (scene && machine != std::end(kMachines) && (!hasBarista || !hasPickup))
            scene->onPopupWarning((hasBarista ? kNoPickup : kNoBarista) +
                                  static_cast<int>(machine - std::begin(kMachines)));
    } else if (m_makeStep == MakeStep::none && m_state == SaleState::selling) {
        news::tell(SaleTapped{*this});
    }
}

void FurnitureFuncDessert::selectRecipeMake(const RecipeData* recipe, int count) {
    if (m_makeStep != MakeStep::waiting) return;
    setM_recipeMake(recipe, count, RecipeManager::getInstance()->getCnt_PutMTRL(recipe, count));
    // A null recipe or a count below 1 stores no order, and the machine goes on waiting.
    if (!m_order) return;
    icons().removeIconWaitAll(m_objectID);
    createGauges();
    // selectedIconMake does not look at m_makeStep, so a tap before the work begins would count as
    // a finished step.
    for (int step : {0, 1, 2})
        if (CIconCircularProgress* one = gauge(step)) one->setEnableSelect(false);
    showIconMake(false);
    m_makeStep = MakeStep::chosen;
    m_state = SaleState::busy;
    m_streak = 0;
}

void FurnitureFuncDessert::make_step3_finish() {
    m_makeStep = MakeStep::made;
    // The maker is looked up before the worker is cleared; -1 stands for an unknown one.
    const ClerkData* clerk = ClerkInven::getInstance()->getClerkData(m_workerCharacter);
    server::putOnSale(*this, clerk ? clerk->m_npcId : -1);
    m_workerCharacter = -1;
}

void FurnitureFuncDessert::showIconMake(bool visible) {
    for (int step : {0, 1, 2})
        if (CIconCircularProgress* one = gauge(step)) one->setVisible(visible);
}

// --- The barista who works at it

void FurnitureFuncDessert::changeCommand(int type) {
    const GCharacter* barista = shopfloor::character(m_workerCharacter);
    // Overwrites the type in the command that the barista already holds, while orderStep queues a
    // new one. With no barista or no command the result is dropped.
    if (barista && barista->ai()->m_dessertCommand) barista->ai()->m_dessertCommand->type = type;
}

void FurnitureFuncDessert::orderStep(int step) {
    const auto order = Ptr<DessertCommand>::adopt(new DessertCommand);
    order->type = step;
    order->furniture = m_objectID;
    order->clerk = m_workerCharacter;
    // m_order must be set here: selectedIconMake checks it before calling, and waitForRecipe
    // clears it.
    order->recipe = m_order->recipe->recipeNum;
    order->isInteractive = m_isInteractive;
    DessertManager::getInstance()->addCommand(order);
}

// --- What it sells

void FurnitureFuncDessert::waitForRecipe() {
    m_order.reset();
    m_workerCharacter = -1;
    m_makeStep = MakeStep::waiting;
}

void FurnitureFuncDessert::displayItem(const RecipeData* recipe, int count, int makerId) {
    // The step becomes none only if the base call changed the state; otherwise the work stays
    // where it was.
    const SaleState before = m_state;
    FurnitureFuncMake::displayItem(recipe, count, makerId);
    if (m_state != before) m_makeStep = MakeStep::none;
}

void FurnitureFuncDessert::hasSold() {
    if (m_state != SaleState::empty) return;
    waitForRecipe();
    icons().createIconWait(this);
}

void FurnitureFuncDessert::completeCollecting() {
    // Clears the data only. The waiting icon comes back in completeCollectingProgress.
    if (m_state != SaleState::soldOut || m_makeStep != MakeStep::none) return;
    clearGoods();
    waitForRecipe();
}

void FurnitureFuncDessert::completeCollectingProgress(Node* bubble) {
    if (!bubble) return;
    icons().removeIconCollecting(this);
    icons().createIconWait(this);
}

void FurnitureFuncDessert::initDessertMachineState() {
    if (m_state == SaleState::busy) {  // what was being made when the shop was left is lost
        m_state = SaleState::empty;
        icons().removeIconWaitAll(m_objectID);
        removeIconAll();
        m_makeStep = MakeStep::waiting;
    }
    // A machine just reset from busy stops here, as its state is already known.
    if (m_state != SaleState::unset) return;
    deriveState();
    const bool sells = engine::toInt64(m_displayTime) > 0 && m_salePeriod > 0;
    if (m_state == SaleState::selling && !sells) m_state = SaleState::empty;
    // A new machine starts at none, where selectRecipeMake refuses every recipe.
    if (m_state == SaleState::empty) m_makeStep = MakeStep::waiting;
}

void FurnitureFuncDessert::initViewDessertMachineState() {
    if (m_state == SaleState::empty && m_makeStep == MakeStep::waiting) icons().createIconWait(this);
}
