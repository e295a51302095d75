/*
 * Carries the server's answers about recipes, materials and recipe sets into the inventories, and
 * then tells the rest of the game through news. List answers empty the store and fill it again,
 * while answers to a single action change just the entry concerned. Many actions are answered with
 * little more than a yes, so what was learned, bought or composed is read from the echo of the
 * request. Where materials change, the item inventory is asked for again as well.
 */
#include "commands/recipes/KivoCallBackRecipe.h"

#include <optional>

#include "commands/inventory/KivoSendDataItem.h"
#include "core/News.h"
#include "data/Refill.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "network/Reply.h"
#include "state/furniture/FurnitureInven.h"
#include "state/items/RecipeMtrlInven.h"
#include "state/recipes/NGameData.h"
#include "state/recipes/RecipeInven.h"
#include "state/recipes/RecipeSetManager.h"
#include "state/staff/CostumeInven.h"

namespace {

// The places in a recipe row; the echoes of learning and improving begin with the same first two.
enum { kRecipe, kLevel, kMakeCount };

// A value that is not there reads as -1, which keeps it apart from a real 0.
int number(Row row, int place) { return row.integer(place, -1); }

}  // namespace

void KivoCallBackRecipe::processForRecipeList(Row recipes) {
    if (!recipes.isList()) return;
    auto* inventory = RecipeInven::getInstance();
    // Emptied only after the check for a list, so an answer of another shape leaves the known
    // recipes in place.
    inventory->removeAllData();
    // Rows whose recipe and level are not in the game's own tables are dropped.
    for (Row row : recipes)
        if (RecipeManager::getInstance()->getItemByIdAndLv(number(row, kRecipe), number(row, kLevel)))
            inventory->set(number(row, kRecipe), number(row, kLevel), number(row, kMakeCount));
}

void KivoCallBackRecipe::callBackRecipeList(CommonMap reply) {
    if (reply->ok()) processForRecipeList(reply->data());
}

void KivoCallBackRecipe::callBackSpecialRecipeList(CommonMap reply) {
    const Row recipes = reply->data();
    if (!reply->ok() || !recipes.isList()) return;
    auto* inventory = RecipeInven::getInstance();
    inventory->clearSpecialRecipes();
    for (Row row : recipes) inventory->setSpecialRc(number(row, kRecipe), number(row, kLevel), number(row, kMakeCount));
}

void KivoCallBackRecipe::callBackRecipeLearn(CommonMap reply) {
    if (!reply->ok()) return;
    const Row echo = reply->asked();
    const int recipe = number(echo, kRecipe), level = number(echo, kLevel);
    // Only level 1 creates an entry, with nothing made yet; for other levels the news alone goes
    // out.
    if (level == 1) RecipeInven::getInstance()->set(recipe, 1, 0);
    news::tell(RecipeLearned{recipe, level, false});
}

void KivoCallBackRecipe::callBackRecipeLevelup(CommonMap reply) {
    if (!reply->ok()) return;
    const Row echo = reply->asked();
    const int recipe = number(echo, kRecipe), level = number(echo, kLevel);
    // The inventory is given the level before the one in the echo: for an echo of 3 it gets 2,
    // while the news carries the 3.
    RecipeInven::getInstance()->renewRecipeProgressInfo(recipe, level - 1);
    news::tell(RecipeImproved{recipe, level, false});
}

void KivoCallBackRecipe::callBackSpecialRecipeLearn(CommonMap reply) {
    if (!reply->ok()) return;
    // The server picks the recipe here, so its number is the whole of the data and the echo is not
    // used.
    const int recipe = reply->data().asInteger();
    if (SpecialRecipeDataManager::getInstance()->getItemByIdAndLv(recipe, 1))
        RecipeInven::getInstance()->setSpecialRc(recipe, 1, 0);
    news::tell(RecipeLearned{recipe, 1, true});
}

void KivoCallBackRecipe::callBackSpecialRecipeLevelup(CommonMap reply) {
    // Unlike the ordinary recipes, recipe and level come from the server's data, hence the check
    // for a list.
    const Row data = reply->data();
    if (!reply->ok() || !data.isList()) return;
    const int recipe = number(data, kRecipe), level = number(data, kLevel);
    RecipeInven::getInstance()->renewSpecialRecipeProgressInfo(recipe, level - 1);
    news::tell(RecipeImproved{recipe, level, true});
}

// --- Materials and sets

void KivoCallBackRecipe::callBackRecipeMtrlList(CommonMap reply) {
    const Row materials = reply->data();
    if (!reply->ok() || !materials.isList()) return;
    auto* stock = RecipeMtrlInven::getInstance();
    stock->removeAllData();
    for (Row row : materials) stock->set(number(row, 0), number(row, 1));
}

void KivoCallBackRecipe::callBackRecipeMtrlBuy(CommonMap reply) {
    if (!reply->ok()) return;
    // One purchase can hold several materials, and each row adds to the stock and makes its own
    // news.
    for (Row row : reply->asked()) {
        const int material = number(row, 0), quantity = number(row, 1);
        RecipeMtrlInven::getInstance()->add(material, quantity);
        news::tell(MaterialBought{material, quantity});
    }
    KivoSendDataItem::callGetInventoryItemList();  // they lie in the bag, too
}

void KivoCallBackRecipe::callBackRecipeMtrlCompose(CommonMap reply) {
    if (!reply->ok()) return;
    enum { kComposed, kSource1, kCount1, kSource2, kCount2 };
    const Row echo = reply->asked();
    auto* stock = RecipeMtrlInven::getInstance();
    // One unit is gained per answer, and the two sources are used up in the amounts that were
    // asked for.
    stock->add(number(echo, kComposed), 1);
    stock->consume(number(echo, kSource1), number(echo, kCount1));
    stock->consume(number(echo, kSource2), number(echo, kCount2));
    KivoSendDataItem::callGetInventoryItemList();
}

void KivoCallBackRecipe::callBackRecipeReward(CommonMap reply) {
    if (!reply->ok()) return;
    const int reward = number(reply->data(), 0);
    // The echo names the kind of reward and then the set; the data names the reward itself. The
    // set is noted before the kind is looked at, so it counts as rewarded even when the kind falls
    // to the default.
    NGameData::getInstance()->rewardedSetList.push_back(number(reply->asked(), 1));
    switch (number(reply->asked(), 0)) {
        case RecipeSetData::kFurniture: FurnitureInven::getInstance()->addAmount(reward); break;
        case RecipeSetData::kRecipe:
            // Leaving here protects the level and the count of a known recipe, which set() with 1
            // and 0 would be asked to overwrite.
            if (RecipeInven::getInstance()->IsRecipe(reward)) break;  // he has learned it meanwhile
            RecipeInven::getInstance()->set(reward, 1, 0);
            // The set inventory takes the recipe's data, so a number without an entry in the
            // tables is passed over.
            if (const RecipeData* recipe = RecipeManager::getInstance()->getItemByID(reward))
                RecipeSetInven::getInstance()->addRecipe(*recipe);
            break;
        case RecipeSetData::kClothes: CostumeInven::getInstance()->add(reward, 1); break;
        default: break;
    }
    news::tell(RecipeSetRewarded{});
}

void KivoCallBackRecipe::callBackRewardSetList(CommonMap reply) {
    if (reply->ok())
        refill(NGameData::getInstance()->rewardedSetList, reply->data(),
               [](Row set) { return std::optional<int>(set.asNumber()); });
}
