/*
 * Finds the machine, stand or job that fits some goods by filtering the pieces of CFurnitureMng,
 * and turns the progress of a baking order into the state of its machine. An order passes through
 * processCommand when the clerk begins, then through completeCommand, which removes it, or
 * failedCommand, which lets it wait again. The methods at the end run over the baking pieces or
 * the stands, with state and view set in separate passes.
 */
#include "map/people/BakingManager.h"

#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/furniture/ShopFloor.h"
#include "state/recipes/RecipeInven.h"
#include "state/staff/ClerkInven.h"
#include "ui/dialogs/Notices.h"

namespace {

const CFurnitureMng& furniture() {
    return *CFurnitureMng::sharedMng();
}

int capacityOf(const FurnitureFuncStand* stand) {
    const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(stand->getType());
    // An unknown item holds 0, so it fails a count of 1 or more but passes a count of 0.
    return item ? item->displayCapacity : 0;
}

// The stands that wait for goods, and at which somebody can put them down.
std::vector<FurnitureFuncStand*> emptyStands(int kind, int count) {
    // A copy, so that the erasing below leaves the list of the furniture manager as it is.
    std::vector<FurnitureFuncStand*> stands = furniture().getArrFurnitureStand();
    std::erase_if(stands, [=](const FurnitureFuncStand* stand) {
        return stand->getKind() != kind || stand->state() != SaleState::empty || capacityOf(stand) < count ||
               !CFurnitureUtil::isUsableFurniture(*stand);
    });
    return stands;
}

std::vector<FurnitureFuncBake*> bakingPieces() {
    return furniture().all<FurnitureFuncBake>([](const auto& piece) { return piece.isMainFurniture(); });
}

}  // namespace

// --- The queue

void BakingManager::processCommand(const BakingCommand& command) {
    FurnitureFuncBake* machine = machineOf(command);
    if (!machine || !command.getRecipeData()) return;
    if (command.type == WorkCommand::kCarry) machine->make_complete_start(0);
    // Types of failed steps start nothing here, while completeCommand accepts them too. The
    // remainder picks the step, which needs the types of one step to lie a multiple of three
    // apart.
    if (command.type >= WorkCommand::kStep1 && command.type <= WorkCommand::kStep3Well)
        startStep(*machine, command.type % 3);
}

void BakingManager::completeCommand(const Ptr<BakingCommand>& command) {
    if (!command) return;
    if (FurnitureFuncBake* machine = machineOf(*command)) {
        note("COMMAND COMPLETE", *command);
        if (command->type == WorkCommand::kCarry) machine->make_complete_finish();
        if (command->type >= WorkCommand::kStep1 && command->type <= WorkCommand::kStep3Badly)
            finishStep(*machine, command->type % 3);
    }
    // Stands outside the check for the machine: the order leaves the queue even when its machine
    // is gone.
    remove(command);
}

void BakingManager::failedCommand(BakingCommand& command) {
    if (FurnitureFuncBake* machine = machineOf(command)) machine->setMakeStep(MakeStep::none);
    note("COMMAND FAIL", command);
    // Unlike a completed order, this one is not removed; clearing the flag is what lets it be
    // taken again.
    command.isStarted = false;
}

int BakingManager::getGuestJobTypeByRecipeID(int recipe) {
    const RecipeData* row = RecipeManager::getInstance()->getItemByID(recipe);
    // Jobs 1 to 4 map to consecutive groups, so job 3 gives jobGuestGroup1 + 2. An unknown recipe
    // or another job gives -1.
    return row && row->job >= 1 && row->job <= 4 ? jobGuestGroup1 + row->job - 1 : -1;
}

// --- Stands

FurnitureFuncStand* BakingManager::getTargetStandFurnitureNew(int standKind, int count, bool largestFirst) const {
    std::vector<FurnitureFuncStand*> stands = emptyStands(standKind, count);
    // With stands for 10, 20 and 40 and a count of 15, the first is already filtered out; rising
    // order then yields the one for 20, falling order the one for 40.
    sortBy(stands, capacityOf, largestFirst ? Order::falling : Order::rising);
    return stands.empty() ? nullptr : stands.front();
}

bool BakingManager::haveEmptyStandFurniture(int standKind, int count) const {
    return !emptyStands(standKind, count).empty();
}

bool BakingManager::haveEmptyStandFurniture(int standKind) const {
    const std::vector<FurnitureFuncBake*> pieces = bakingPieces();
    // Counts the batches under way that will end on this kind of stand: a piece of kind 13 makes
    // goods of kind 3, which go on a stand of kind 33.
    const auto batches = std::count_if(pieces.begin(), pieces.end(), [=](const FurnitureFuncBake* piece) {
        return getStandKindByRecipeKind(getRecipeKindByFurKind(piece->getKind())) == standKind &&
               piece->makeStep() > MakeStep::waiting && piece->makeStep() < MakeStep::made;
    });
    // One empty stand is set aside for each batch, and a count of 0 lets stands of whatever
    // capacity in. Two stands and one batch give true, two stands and two batches give false.
    return static_cast<int64_t>(emptyStands(standKind, 0).size()) > batches;
}

// --- Production pieces

CFurnitureMake* BakingManager::findUsableMakingFurniture(int kind) const {
    return furniture().first<CFurnitureMake>([kind](const CFurnitureMake& piece) {
        return piece.isMainFurniture() && piece.getKind() == kind &&
               piece.getMakeState() == eRCP_MAKE_FUR_STATE::noRecipe;
    });
}

int BakingManager::findUsableSpecialRecipeFurniture(int specialRecipe) const {
    constexpr int kAnyRecipe = -1;
    const SpecialRecipeData* recipe = SpecialRecipeDataManager::getInstance()->getItemById(specialRecipe);
    const auto* bench = furniture().first<CFurnitureSpecialRecipe>([&](const CFurnitureSpecialRecipe& one) {
        if (!one.isMainFurniture() || one.getMakeState() != eSP_RCP_FUR_STATE::free) return false;
        if (specialRecipe == kAnyRecipe) return true;
        // An id without a data row matches no bench, so it ends in the notice below just as a lack
        // of free benches does.
        return recipe && std::find(recipe->needFurniture.begin(), recipe->needFurniture.end(), one.getType()) !=
                             recipe->needFurniture.end();
    });
    if (bench) return bench->getM_objectID();
    tell(textOf("SCRIPT_NO_PACKING_CENTER"));
    return -1;
}

int BakingManager::findCraftMaster(int recipeKind) const {
    // A kind that is not made by a job becomes jobGrain here, and the search then looks for that
    // one.
    const int job = getJobTypeByRecipeKind(recipeKind);
    for (const Ptr<ClerkData>& clerk : ClerkInven::getInstance()->clerkList())
        if (const GCharacter* character = shopfloor::character(clerk->m_charIndex);
            character && character->m_job == job)
            return job;
    return -1;
}

// --- The state of all pieces

void BakingManager::BakingFurniture_initState() {
    for (FurnitureFuncBake* piece : bakingPieces()) {
        piece->initState();
        // A remaining count of -1 sets the piece waiting; other counts, 0 included, set it to
        // none.
        if (piece->getRemainCntForDB() == -1)
            piece->setStepMake_WAIT();
        else
            piece->setStepMake_NONE();
    }
}

void BakingManager::BakeFurniture_updateState() {
    // Pieces that already have a state keep it, so a repeated call does not start them over.
    for (FurnitureFuncBake* piece : bakingPieces())
        if (piece->state() == SaleState::unset) piece->initBakeState();
}

void BakingManager::BakeFurniture_updateViewState() {
    for (FurnitureFuncBake* piece : bakingPieces()) piece->initViewStandState();
}

void BakingManager::StandFurniture_updateState() {
    for (FurnitureFuncStand* stand : furniture().getArrFurnitureStand())
        if (stand->state() == SaleState::unset) stand->initStandState();
}

void BakingManager::StandFurniture_updateViewState() {
    for (FurnitureFuncStand* stand : furniture().getArrFurnitureStand()) stand->initViewStandState();
}

void BakingManager::StandFurniture_Friend_updateState() {
    for (FurnitureFuncStand* stand : furniture().getArrFurnitureStand()) {
        const auto recipes = RecipeInven::getInstance()->getListByKind(getRecipeKindByFurKind(stand->getKind()));
        // The recipe already on the stand wins, and one of its kind is picked when there is none.
        // A positive id without a data row is not replaced by a pick; that stand goes through
        // initStandState instead.
        const RecipeData* recipe =
            stand->recipeId() > 0 ? RecipeManager::getInstance()->getItemByID(stand->recipeId()) : pick(recipes);
        if (recipe)
            stand->displayItem(recipe, 1, -1);
        else
            stand->initStandState();
    }
}

void BakingManager::StandFurniture_Friend_updateViewState() {
    for (FurnitureFuncStand* stand : furniture().getArrFurnitureStand()) stand->updateRecipeSprite();
}
