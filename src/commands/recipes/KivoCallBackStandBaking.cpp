// The answers about production.
#include "commands/account/KivoSendDataPush.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "commands/recipes/KivoCallBackStand.h"
#include "commands/recipes/StandAnswer.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/items/InventoryExtendDataManager.h"
#include "data/quests/QuestKind.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/effects/EffectKind.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "map/furniture/FurnitureFuncMake.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "map/people/BakingManager.h"
#include "map/people/NpcAI.h"
#include "screens/recipes/PopupRecipeCreateState.h"
#include "screens/recipes/PopupSpRcpQuickMake.h"
#include "screens/recipes/RecipeYield.h"
#include "state/KivoUtilityTime.h"
#include "state/guild/GuildOrderManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/recipes/RecipeInven.h"
#include "state/staff/ClerkInven.h"
#include "ui/Popups.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {


void sync(Row rows) { InventoryItemDataManager::getInstance()->sync(rows); }

// Clears the batch but leaves the finishing time alone, so a caller that wants that gone, such as
// the discard answer, sets it itself. Recipe and level become -1, the count 0, and the state
// leaves the waiting that was set when the request went out.
void empty(CFurnitureMake& machine) {
    machine.setRcpId(-1);
    machine.setRcpLv(-1);
    machine.setMakeCnt(0);
    machine.setMakeState(eRCP_MAKE_FUR_STATE::unset);
}

// Ends a batch early by moving its finishing time to the player's present second. Recipe, level
// and count stay, because the goods are still in the machine and have to be taken later.
void finish(CFurnitureMake& machine) {
    machine.setTimeForDB(PlayerClock::sharedData()->get_totalsecond());
    machine.setMakeState(eRCP_MAKE_FUR_STATE::unset);
}

// The clerk who made the goods goes on; null when he is not on the floor.
GCharacter* freeMaker(int clerkId, int nextState) {
    const GameScene* floor = KivoUtility::getGameScenePtr();
    // Two lookups are needed: the clerk's id leads to his staff record, and the character index in
    // that record leads to his figure on the floor. Either can come back null.
    const ClerkData* clerk = ClerkInven::getInstance()->getClerkDataByClerkID(clerkId);
    GCharacter* maker = clerk ? floor->getM_charManager()->getGcharacterByCharindex(clerk->m_charIndex) : nullptr;
    if (!maker || !maker->ai()) return nullptr;
    maker->ai()->setM_AIState(nextState);
    // The step goes back to 0 together with the change of state, so that the new task starts at
    // its beginning and not at the step the old one had reached.
    maker->ai()->setM_AIStep(0);
    maker->ai()->setM_State(NpcAI::kArrived);
    return maker;
}

// Values for setM_AIState(), passed through freeMaker(): the first after a batch ends, the second
// when the clerk has goods for a stand.
enum MakerState { kLooksForWork = 1, kCarriesGoods = 4 };

// Goods that a clerk has made go to the stand in his hands.
void carryToStand(const FurnitureSelling::Sale& goods, int machine, int stand) {
    GCharacter* maker = freeMaker(goods.makerId, kCarriesGoods);
    // Without a figure on the floor there is just no walk to show. The sale does not depend on it,
    // since the harvest answer starts it before calling this.
    if (!maker) return;
    auto command = Ptr<BakingCommand>::adopt(new BakingCommand);
    command->type = WorkCommand::kCarry;
    command->furniture = machine;
    command->clerk = maker->getM_charIndex();
    command->recipe = goods.recipe;
    command->recipeLevel = goods.level;
    command->stand = stand;
    command->count = goods.count;
    // The command counts as begun at once, because it is handed to this clerk a few lines below
    // and does not wait for somebody to pick it up.
    command->isStarted = true;
    BakingManager* work = BakingManager::getInstance();
    work->addCommand(command);
    // The clerk may still hold the command for the baking itself. It is completed before his
    // pointer is overwritten, as afterwards nothing here could reach it.
    if (const Ptr<BakingCommand> before = maker->ai()->m_bakingCommand) work->completeCommand(before);
    maker->ai()->m_bakingCommand = command;
}

}  // namespace

// Fills the machine from two sources: the recipe and the finishing time come from the server's
// answer, while level, count and duration come from the values kept with the request.
void KivoCallBackStand::callBackRecipeCreate(CommonMap reply) {
    enum { kIgnored, kRecipe, kEnd, kInventory };
    // Places in the list that callRecipeCreate() keeps with the request; the two must change
    // together. Five values are the least this method reads, and the materials and the clerk
    // behind them are not used here.
    enum { kPiece, kAskedRecipe, kLevel, kCount, kSeconds, kLeastValues };
    if (!reply->okAtHome()) return;
    const Row data = reply->data(), asked = reply->asked();
    // The inventory is brought up to date before any other check, so it is right even when the
    // machine is no longer on the map.
    sync(data.row(kInventory));
    if (asked.size() >= kLeastValues) {
        const int recipe = asked.integer(kAskedRecipe);
        if (auto* machine = pieceOf<CFurnitureMake>(reply)) {
            machine->setRcpId(data.integer(kRecipe));
            machine->setTimeForDB(data.number(kEnd));
            machine->setRcpLv(asked.integer(kLevel));
            machine->setMakeCnt(asked.integer(kCount));
            machine->setMakeTime(asked.integer(kSeconds));
            // Comes after all the other values, and ends the waiting that hold() began.
            machine->setMakeState(eRCP_MAKE_FUR_STATE::unset);
            RecipeInven::getInstance()->addMakeCount(recipe);
        }
        // Sent even if the machine was not found, because the server has accepted the batch either
        // way.
        news::tell(RecipeBegun{recipe, 1, false});
        GuildOrderManager::getInstance()->hasDone(GuildOrderSubMissionInfo::kMakeRecipes);
    }
}

void KivoCallBackStand::callBackRecipeCreateComplete(CommonMap reply) {
    const Row asked = reply->asked();
    auto* machine = pieceOf<FurnitureFuncMake>(reply);
    if (!reply->okAtHome() || asked.size() != 2 || !machine) return;
    // The request keeps what remains, but the machine wants the number sold, so the difference is
    // taken. With 10 on the machine and 3 remaining, 7 are sold; with 3 on it and 5 remaining, the
    // result would be -2 and becomes 0.
    machine->soldItem(std::max(0, machine->getRemainCntForDB() - asked.integer(1)));
    freeMaker(machine->getMakeNpcIDForDB(), kLooksForWork);
}

// The goods are lost, so the finishing time goes to -1 as well, and nothing is dropped or gained.
void KivoCallBackStand::callBackRecipeCreateDiscard(CommonMap reply) {
    auto* machine = pieceOf<CFurnitureMake>(reply);
    if (!reply->okAtHome() || !machine) return;
    machine->setTimeForDB(-1);
    empty(*machine);
}

// Closes the batch on the machine, then puts the same goods on sale at the stand. The goods travel
// between the two halves in one Sale, whose period is the one sent with the request and whose
// start is the server's text.
void KivoCallBackStand::callBackRecipeCreateHarvest(CommonMap reply) {
    if (!reply->okAtHome()) return;
    const Row data = reply->data(), asked = reply->asked();
    FurnitureSelling::Sale goods{.period = asked.number(2), .since = data.text(0)};
    if (auto* machine = pieceOf<FurnitureFuncMake>(reply)) {
        CIconFunitureMakeMng::sharedMng()->removeIconRecipeAll(machine->getM_objectID());
        dropFrom(*machine, EffectKind::exp, data.number(1), kRightOf);
        gain(0, data.number(1));
        // The batch is copied out before completeCollecting() closes it, since the stand and the
        // clerk still need these values.
        goods.recipe = machine->recipeId();
        goods.level = machine->recipeLevel();
        goods.count = machine->getMakeCntForDB();
        goods.makerId = machine->getMakeNpcIDForDB();
        machine->completeCollecting();
        // The clerk looks for work by default. If a stand is found as well, carryToStand() changes
        // this to carrying.
        freeMaker(goods.makerId, kLooksForWork);
        machine->setMakeStep(MakeStep::waiting);
    }
    auto* stand = pieceOf<FurnitureFuncStand>(reply, 1);
    // The goods get their recipe from the machine alone, so a negative one means that there is
    // nothing to sell.
    if (!stand || goods.recipe < 0) return;
    stand->startSale(goods);
    KivoSendDataPush::callBreadPushSoldout();
    carryToStand(goods, asked.integer(0), stand->getM_objectID());
}

void KivoCallBackStand::callBackRecipeCreateHarvestCash(CommonMap reply) {
    if (!reply->okAtHome()) return;
    if (auto* machine = pieceOf<CFurnitureMake>(reply)) finish(*machine);
    news::tell(BatchHurried{});
}

// One request serves both ordinary machines and benches for special recipes; the type of the piece
// decides which branch runs. In both, the new finishing time is stored first, and then the batch
// either ends or its window opens again with the time that is left.
void KivoCallBackStand::callBackRecipeQuickTime(CommonMap reply) {
    enum { kIgnored, kEnd, kInventory };
    if (!reply->okAtHome()) return;
    const Row data = reply->data();
    const int64_t end = data.number(kEnd);
    sync(data.row(kInventory));
    if (auto* machine = pieceOf<CFurnitureMake>(reply)) {
        machine->setTimeForDB(end);
        // The last second counts as over: with an end of 5000 the batch is finished at 5000, while
        // at 4999 the window opens.
        if (KivoUtility::getCurrentTimeSecond() >= end) return finish(*machine);
        openPopup(new PopupRecipeCreateState(machine), {.tag = Tag::making, .z = Z::screen});
    } else if (auto* bench = pieceOf<CFurnitureSpecialRecipe>(reply)) {
        bench->setTimeForDB(end);
        if (KivoUtility::calcRemainTimeForSec(std::to_string(end)) <= 0)
            return bench->changeState(eSP_RCP_FUR_STATE::done);
        openPopup(new PopupSpRcpQuickMake(bench->getKeyForDB(), end, bench->getSpRcpId(), bench->getSpRcpLv(),
                                          isCashFurniture(bench)),
                  {.tag = Tag::question});
    }
}

void KivoCallBackStand::callBackFurnRecipeTake(CommonMap reply) {
    constexpr Point kExpAt{0, 68}, kGoodsAt{0, 83};
    if (!reply->okAtHome()) return;
    const Row data = reply->data();
    sync(data.row(0));
    // Runs after the inventory is updated, so that the missions are checked against the goods just
    // taken.
    FournitureMissionDataManager::getInstance()->checkFournitureSubmissionComplete(-1, -1);
    if (auto* machine = pieceOf<CFurnitureMake>(reply)) {
        dropFrom(*machine, EffectKind::exp, data.number(1), kExpAt);
        // The amount carries the recipe's id here, which tells the effect what to show. An empty
        // machine has -1, and dropFrom() shows nothing for that.
        dropFrom(*machine, EffectKind::recipe, machine->getRcpId(), kGoodsAt);
        const bool isTutorial = GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kRecipeCreate);
        // A piece of equipment may come with the goods, but not during the tutorial and not
        // without a free space for it. It is asked for in a request of its own.
        if (!isTutorial && InventoryEquipExtendDataManager::getInstance()->getEmptyEquipSpace() > 0) {
            const int found =
                RecipeManager::getInstance()->getRewardEquipmentId(machine->getRcpId(), machine->getRcpLv());
            if (found > 0) KivoSendDataItem::callEquipmentGet(found, machine->getM_objectID(), false, 0);
        }
        // Has to be last: the effect and the search for equipment above both read the recipe that
        // this clears.
        empty(*machine);
    }
    news::tell(GoodsTaken{});
}
