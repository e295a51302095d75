/*
 * Applies the server's answers about recipes, materials and set rewards to the local inventories,
 * then tells the screens that are open. Lists replace what was held. Answers to single actions
 * change one entry, and many of them take their values from the echo of the request, because the
 * answer itself only confirms. The inventory is changed before a screen hears of it, and quests
 * are counted here as well.
 */
#include "network/KivoCallBackRecipe.h"

#include <optional>

#include "data/InstanceManager.h"
#include "data/Refill.h"
#include "data/quests/QuestKind.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "network/KivoSendDataItem.h"
#include "network/Reply.h"
#include "screens/decoration/UICollection.h"
#include "screens/recipes/RecipeShelf.h"
#include "screens/recipes/UIRecipePannel.h"
#include "state/NGameData.h"
#include "state/furniture/FurnitureInven.h"
#include "state/items/RecipeMtrlInven.h"
#include "state/quests/QuestBook.h"
#include "state/recipes/RecipeInven.h"
#include "state/recipes/RecipeSetManager.h"
#include "state/staff/CostumeInven.h"
#include "ui/tutorial/GuideTutorialHelper.h"

namespace {

// The order is shared by the rows of the lists and by the echo of a learn or level-up request.
enum { kRecipe, kLevel, kMakeCount };

int number(Row row, int place) { return row.number(place, -1); }

// `times` is the amount by which the quest advances, so buying seven of a material counts as
// seven.
void count(QuestKind kind, int target, int times = 1) {
    QuestBook::getInstance()->Change_Quest_Value(kind, target, times);
}

// The book and the shelf are looked up separately: both, one or neither may be open. `special`
// selects the shelf, while the book is told it as an argument.
void showLearned(int recipe, bool special) {
    if (auto* book = findScreen<UIRecipePannel>("UIRecipePannel")) book->msgRecvLearn(recipe, special);
    if (RecipeShelf* shelf = RecipeShelf::findOpen(special)) shelf->msgRecvLearn(recipe);
}

void showBetter(int recipe, int level, bool special) {
    if (auto* book = findScreen<UIRecipePannel>("UIRecipePannel")) book->msgRecvLvup(recipe, level, special);
    if (RecipeShelf* shelf = RecipeShelf::findOpen(special)) shelf->msgRecvLvup(recipe, level);
}

}  // namespace

void KivoCallBackRecipe::processForRecipeList(Row recipes) {
    // Tested before anything is removed, so an answer of another shape leaves the recipes as they
    // were. An empty list does clear them.
    if (!recipes.isList()) return;
    auto* inventory = RecipeInven::getInstance();
    inventory->removeAllData();
    // A recipe and level without an entry in `RecipeManager` are left out.
    for (Row row : recipes)
        if (RecipeManager::getInstance()->getItemByIdAndLv(number(row, kRecipe), number(row, kLevel)))
            inventory->set(number(row, kRecipe), number(row, kLevel), number(row, kMakeCount));
}

void KivoCallBackRecipe::callBackRecipeList(CommonMap reply) {
    if (reply->ok()) processForRecipeList(reply->data());
}

void KivoCallBackRecipe::callBackSpecialRecipeList(CommonMap reply) {
    const Row recipes = reply->data();
    // Both checks come before the clearing, or a failed answer would cost the player his special
    // recipes. Unlike the ordinary list, these rows are not compared with the recipe table.
    if (!reply->ok() || !recipes.isList()) return;
    auto* inventory = RecipeInven::getInstance();
    inventory->clearSpecialRecipes();
    for (Row row : recipes) inventory->setSpecialRc(number(row, kRecipe), number(row, kLevel), number(row, kMakeCount));
}

void KivoCallBackRecipe::callBackRecipeLearn(CommonMap reply) {
    if (!reply->ok()) return;
    const Row echo = reply->asked();
    const int recipe = number(echo, kRecipe), level = number(echo, kLevel);
    // Only level 1 enters a new recipe, with nothing made yet. At another level the inventory
    // stays as it is, but screens and quests are still told.
    if (level == 1) RecipeInven::getInstance()->set(recipe, 1, 0);
    showLearned(recipe, false);

    count(questLearn, recipe);
    const auto* recipes = RecipeManager::getInstance();
    const RecipeData* row = recipes->getItemByIdAndLv(recipe, level);
    // -1 stands for a recipe without a row or without a quest kind; then just the quest for the
    // recipe itself advances.
    if (const int kind = row ? recipes->getQuestKindValue(row->job, row->kind) : -1; kind != -1)
        count(questLearnOfKind, kind);
    GuideTutorialHelper::getInstance()->confirm(GuideTutorial::kRecipeLearn, 13);
}

void KivoCallBackRecipe::callBackRecipeLevelup(CommonMap reply) {
    if (!reply->ok()) return;
    const Row echo = reply->asked();
    const int recipe = number(echo, kRecipe), level = number(echo, kLevel);
    // The inventory gets the level before the one asked for, the screens the level itself: an echo
    // of [12, 3] gives `renewRecipeProgressInfo(12, 2)` and then `msgRecvLvup(12, 3, false)` in
    // the book.
    RecipeInven::getInstance()->renewRecipeProgressInfo(recipe, level - 1);
    count(questMasterRecipe, recipe);
    showBetter(recipe, level, false);
}

void KivoCallBackRecipe::callBackSpecialRecipeLearn(CommonMap reply) {
    if (!reply->ok()) return;
    // Here the answer names the recipe, as a bare number; the request's echo is not used.
    const int recipe = reply->data().asNumber();
    // Counted before the test for 0, so an attempt that brought no recipe still reaches the
    // quests, with target 0.
    count(questLearnSpecial, recipe);
    if (recipe == 0) return;
    // A recipe unknown to the table is not entered, though the screens are still told.
    if (SpecialRecipeDataManager::getInstance()->getItemByIdAndLv(recipe, 1))
        RecipeInven::getInstance()->setSpecialRc(recipe, 1, 0);
    showLearned(recipe, true);
}

void KivoCallBackRecipe::callBackSpecialRecipeLevelup(CommonMap reply) {
    const Row data = reply->data();
    if (!reply->ok() || !data.isList()) return;
    // Recipe and level come from the answer, not from the echo as with ordinary recipes, and no
    // quest is counted.
    const int recipe = number(data, kRecipe), level = number(data, kLevel);
    RecipeInven::getInstance()->renewSpecialRecipeProgressInfo(recipe, level - 1);
    showBetter(recipe, level, true);
}

// --- Materials and sets

void KivoCallBackRecipe::callBackRecipeMtrlList(CommonMap reply) {
    const Row materials = reply->data();
    if (!reply->ok() || !materials.isList()) return;
    auto* stock = RecipeMtrlInven::getInstance();
    stock->removeAllData();
    // Each row is [material, quantity], and the quantity is the whole stock, not an increase.
    for (Row row : materials) stock->set(number(row, 0), number(row, 1));
}

void KivoCallBackRecipe::callBackRecipeMtrlBuy(CommonMap reply) {
    if (!reply->ok()) return;
    // The echo is a list of [material, quantity]: [[5, 3], [8, 1]] adds three of 5 and one of 8,
    // and the quests advance by 3 and 1.
    for (Row row : reply->asked()) {
        const int material = number(row, 0), quantity = number(row, 1);
        RecipeMtrlInven::getInstance()->add(material, quantity);
        count(questBuyMaterial, material, quantity);
    }
    KivoSendDataItem::callGetInventoryItemList();  // they lie in the bag, too
}

void KivoCallBackRecipe::callBackRecipeMtrlCompose(CommonMap reply) {
    if (!reply->ok()) return;
    // The echo is one flat row: [20, 5, 2, 6, 1] adds one of 20 and consumes two of 5 and one of
    // 6.
    enum { kComposed, kSource1, kCount1, kSource2, kCount2 };
    const Row echo = reply->asked();
    auto* stock = RecipeMtrlInven::getInstance();
    stock->add(number(echo, kComposed), 1);
    stock->consume(number(echo, kSource1), number(echo, kCount1));
    stock->consume(number(echo, kSource2), number(echo, kCount2));
    KivoSendDataItem::callGetInventoryItemList();
}

void KivoCallBackRecipe::callBackRecipeReward(CommonMap reply) {
    if (!reply->ok()) return;
    const int reward = number(reply->data(), 0);
    // The request tells the kind of reward, the answer its id.
    switch (number(reply->asked(), 0)) {
        case RecipeSetData::kFurniture: FurnitureInven::getInstance()->addAmount(reward); break;
        // This is the kind of reward, not the place of the same name at the top. The recipe starts
        // at level 1, and it joins the sets only if its data is found.
        case RecipeSetData::kRecipe:
            RecipeInven::getInstance()->set(reward, 1, 0);
            if (const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(reward))
                RecipeSetInven::getInstance()->addRecipe(*recipe);
            break;
        case RecipeSetData::kClothes: CostumeInven::getInstance()->add(reward, 1); break;
        default: break;
    }
    // Reached for an unknown kind, too, so the screen completes its step in any case.
    if (auto* collection = findScreen<UICollection>("UICollection")) collection->complete();
}

void KivoCallBackRecipe::callBackRewardSetList(CommonMap reply) {
    if (reply->ok())
        refill(NGameData::getInstance()->rewardedSetList, reply->data(),
               [](Row set) { return std::optional<int>(set.asNumber()); });
}
