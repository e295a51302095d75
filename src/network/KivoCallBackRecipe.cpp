#include "network/KivoCallBackRecipe.h"

#include "data/recipes/RecipeInven.h"
#include "network/Reply.h"

namespace {

enum { kRecipe, kLevel, kMakeCount };

int number(Row row, int place) { return static_cast<int>(row.number(place, -1)); }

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
