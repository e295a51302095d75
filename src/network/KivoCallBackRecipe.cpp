#include "network/KivoCallBackRecipe.h"

#include "data/InstanceManager.h"
#include "data/items/RecipeMtrlInven.h"
#include "data/quests/QuestBook.h"
#include "data/recipes/RecipeInven.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "network/Reply.h"
#include "screens/recipes/UIRecipePannel.h"
#include "ui/tutorial/GuideTutorialHelper.h"

namespace {

enum { kRecipe, kLevel, kMakeCount };

// Kinds of quests.
enum Quest { kLearn = 3, kLevelUp = 4, kLearnOfKind = 51, kLearnSpecial = 64 };

int number(Row row, int place) { return static_cast<int>(row.number(place, -1)); }

void count(Quest kind, int target) { QuestBook::getInstance()->Change_Quest_Value(kind, target, 1); }

UIRecipePannel* openBook() { return findScreen<UIRecipePannel>("UIRecipePannel"); }

}  // namespace

void KivoCallBackRecipe::processForRecipeList(Row recipes) {
    if (!recipes.isList()) return;
    auto* inventory = RecipeInven::getInstance();
    inventory->removeAllData();
    for (Row row : recipes)
        if (RecipeManager::getInstance()->getItemByIdAndLv(number(row, kRecipe), number(row, kLevel)))
            inventory->set(number(row, kRecipe), number(row, kLevel), number(row, kMakeCount));
}

void KivoCallBackRecipe::callBackRecipeList(CommonMap reply) {
    if (reply->ok()) processForRecipeList(reply->row("data"));
}

void KivoCallBackRecipe::callBackSpecialRecipeList(CommonMap reply) {
    const Row recipes = reply->row("data");
    if (!reply->ok() || !recipes.isList()) return;
    auto* inventory = RecipeInven::getInstance();
    inventory->clearSpecialRecipes();
    for (Row row : recipes) inventory->setSpecialRc(number(row, kRecipe), number(row, kLevel), number(row, kMakeCount));
}

void KivoCallBackRecipe::callBackRecipeLearn(CommonMap reply) {
    if (!reply->ok()) return;
    const Row echo = reply->row("rdata2");
    const int recipe = number(echo, kRecipe), level = number(echo, kLevel);
    if (level == 1) RecipeInven::getInstance()->set(recipe, 1, 0);
    if (UIRecipePannel* book = openBook()) book->msgRecvLearn(recipe);

    count(kLearn, recipe);
    const auto* recipes = RecipeManager::getInstance();
    const RecipeData* row = recipes->getItemByIdAndLv(recipe, level);
    if (const int kind = row ? recipes->getQuestKindValue(row->job, row->kind) : -1; kind != -1)
        count(kLearnOfKind, kind);
    GuideTutorialHelper::getInstance()->confirm(GuideTutorial::kRecipeLearn, 13);
}

void KivoCallBackRecipe::callBackRecipeLevelup(CommonMap reply) {
    if (!reply->ok()) return;
    const Row echo = reply->row("rdata2");
    const int recipe = number(echo, kRecipe), level = number(echo, kLevel);
    RecipeInven::getInstance()->renewRecipeProgressInfo(recipe, level - 1);
    count(kLevelUp, recipe);
    if (UIRecipePannel* book = openBook()) book->msgRecvLvup(recipe, level);
}

void KivoCallBackRecipe::callBackSpecialRecipeLearn(CommonMap reply) {
    if (!reply->ok()) return;
    const int recipe = static_cast<int>(reply->number("data", 0));
    count(kLearnSpecial, recipe);
    if (recipe == 0) return;
    if (SpecialRecipeDataManager::getInstance()->getItemByIdAndLv(recipe, 1))
        RecipeInven::getInstance()->setSpecialRc(recipe, 1, 0);
    if (UIRecipePannel* book = openBook()) book->msgRecvLearn(recipe);
}

void KivoCallBackRecipe::callBackSpecialRecipeLevelup(CommonMap reply) {
    const Row data = reply->row("data");
    if (!reply->ok() || !data.isList()) return;
    const int recipe = number(data, kRecipe), level = number(data, kLevel);
    RecipeInven::getInstance()->renewSpecialRecipeProgressInfo(recipe, level - 1);
    if (UIRecipePannel* book = openBook()) book->msgRecvLvup(recipe, level);
}

void KivoCallBackRecipe::callBackRecipeMtrlCompose(CommonMap reply) {
    if (!reply->ok()) return;
    enum { kComposed, kSource1, kCount1, kSource2, kCount2 };
    const Row echo = reply->row("rdata2");
    auto* stock = RecipeMtrlInven::getInstance();
    stock->add(number(echo, kComposed), 1);
    stock->consume(number(echo, kSource1), number(echo, kCount1));
    stock->consume(number(echo, kSource2), number(echo, kCount2));
}
