// Special recipes: what a workbench is to make, and what comes of it.
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/News.h"
#include "data/InstanceManager.h"
#include "data/items/InventoryExtendDataManager.h"
#include "data/quests/QuestKind.h"
#include "data/staff/NpcWorkSkillDataManager.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "commands/Gains.h"
#include "commands/inventory/KivoCallBackItem.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "commands/recipes/StandAnswer.h"
#include "network/PlayerRequest.h"
#include "map/GameScene.h"
#include "core/KivoUtilityScene.h"
#include "map/effects/Sparks.h"
#include "map/effects/EffectKind.h"
#include "state/guild/GuildOrderManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/recipes/RecipeInven.h"
#include "state/staff/ClerkInven.h"

namespace {

// Null when no furniture has the key or when it is of another class, so callers test the result.
// The key is narrowed to int for the search.
CFurnitureSpecialRecipe* benchOf(int64_t key) {
    return dynamic_cast<CFurnitureSpecialRecipe*>(
        CFurnitureMng::sharedMng()->getFuncFurnitureWithKeyForDB(static_cast<int>(key)));
}

// The bench does nothing until the answer, and takes up its state again when that is a refusal.
Callback<> hold(CFurnitureSpecialRecipe& bench) {
    // Read before the next line overwrites it, and captured by value; otherwise a refusal would
    // put the bench back to waiting.
    const auto before = bench.getMakeState();
    bench.setMakeState(eSP_RCP_FUR_STATE::waiting);
    return {&bench, [&bench, before] { bench.changeState(before); }};
}

}  // namespace

void KivoSendDataItem::callOrderCraft(int64_t key, int recipe, int level, int count) {
    // Key -1 is no bench. Without a bench nothing is sent.
    CFurnitureSpecialRecipe* bench = key == -1 ? nullptr : benchOf(key);
    if (!bench) return;
    GuildOrderManager::getInstance()->hasDone(questMakeSpecial);
    // The first list goes to the server, the second comes back as asked(): callBackOrderCraft
    // reads the key in column 0 and the count in column 1. Recipe and level are not repeated
    // there, because the answer states them.
    PlayerRequest("ordercraft", Procedure::item, {key, recipe, level}, {key, count})
        .refused(hold(*bench)).send(&KivoCallBackItem::callBackOrderCraft);
}

void KivoSendDataItem::callOrderCraftCollect(int64_t key, int cash) {
    using enum NpcWorkSkillData::Ability;
    CFurnitureSpecialRecipe* bench = benchOf(key);
    const GameScene* floor = KivoUtility::getGameScenePtr();
    if (!bench || !floor) return;
    // The bonus of the staff is worked out at the moment of collecting and sent along.
    const auto rate = [](int skill) { return ClerkInven::getInstance()->getClerkTotalBuffRate(skill, -1); };
    // The recipe, object and level are noted with the request, in the order of the enum in
    // callBackOrderCraftCollect. Change both together.
    PlayerRequest("ordercraft_collect", Procedure::item, {key, cash, rate(kMoreSpecialGold), rate(kMoreSpecialExp)},
                  {key, bench->getSpRcpId(), bench->getM_objectID(), bench->getSpRcpLv()})
        .refused(hold(*bench)).send(&KivoCallBackItem::callBackOrderCraftCollect);
}

void KivoCallBackItem::callBackOrderCraft(CommonMap reply) {
    // A refusal ends here, before the bag or the bench is touched.
    if (!reply->ok())
        return engine::showMessageBox(MakeStr("Anomalistic return code!\nError code : %d", reply->code()),
                                      "Server Error!");
    enum { kRecipe, kLevel, kEnd, kInventory };
    const Row data = reply->data(), echo = reply->asked();
    InventoryItemDataManager::getInstance()->sync(data.row(kInventory));
    const int recipe = data.integer(kRecipe, -1);
    // The bench may be gone by now. The bag, the count of the recipe and the news do not depend on
    // it.
    if (CFurnitureSpecialRecipe* bench = benchOf(echo.number(0, -1))) {
        bench->setSpRcpId(recipe);
        bench->setSpRcpLv(data.integer(kLevel, -1));
        bench->setTimeForDB(data.number(kEnd, -1));
        // The state changes last, when recipe, level and end are already on the bench.
        bench->changeState(eSP_RCP_FUR_STATE::making);
        showSparks(*bench);
    }
    RecipeInven::getInstance()->addSpecialMakeCount(recipe);
    news::tell(RecipeBegun{recipe, echo.integer(1), true});
}

void KivoCallBackItem::callBackOrderCraftCollect(CommonMap reply) {
    if (!reply->ok()) return;
    // The columns of what callOrderCraftCollect gave along, not of the answer, which is read as
    // the contents of the bag.
    enum { kKey, kRecipe, kObject, kLevel };
    const Row echo = reply->asked();
    InventoryItemDataManager::getInstance()->sync(reply->data());
    FournitureMissionDataManager::getInstance()->checkFournitureSubmissionComplete(-1, -1);

    // Taken from the request and not from the bench, so the reward can be looked up even when the
    // bench is no longer found.
    const int recipe = echo.integer(kRecipe, -1), level = echo.integer(kLevel, -1);
    const int found = SpecialRecipeDataManager::getInstance()->getRewardEquipmentId(recipe, level);
    // Gear is a request of its own, made only if this recipe yields a piece at this level and at
    // least one place is empty.
    if (found > 0 && InventoryEquipExtendDataManager::getInstance()->getEmptyEquipSpace() > 0)
        KivoSendDataItem::callEquipmentGet(found, echo.integer(kObject, -1), false, 0);

    CFurnitureSpecialRecipe* bench = benchOf(echo.number(kKey, -1));
    // Bag, missions and gear are dealt with by now; the deed, the reset and the falling gold and
    // experience need the bench.
    if (!bench) return;
    news::tell(Deed{questTakeSpecial, recipe});
    // Recipe, level and end all go back to -1 before the bench becomes free, so nothing of the
    // finished work stays on it.
    bench->setSpRcpId(-1);
    bench->setSpRcpLv(-1);
    bench->setTimeForDB(-1);
    bench->changeState(eSP_RCP_FUR_STATE::free);
    const Gains gains(reply);
    dropFrom(*bench, EffectKind::gold, gains.gold, {});
    dropFrom(*bench, EffectKind::exp, gains.exp, {});
}
