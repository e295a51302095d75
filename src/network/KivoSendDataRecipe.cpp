/*
 * Builds the requests about recipes, their materials, set rewards and crafting. Nearly all of them
 * pass through ask(), which wraps a command, its data and its echo in a PlayerRequest for the
 * recipe procedure and sends it to a handler of KivoCallBackRecipe. The set reward builds its
 * request by hand, because it also needs a step for a refusal. Some functions look up game tables
 * first, and a material that is not found there stops the request.
 */
#include "network/KivoSendDataRecipe.h"

#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "network/KivoCallBackRecipe.h"
#include "network/PlayerRequest.h"
#include "state/NGameData.h"
#include "state/recipes/CraftDataManager.h"

namespace {

using Answers = KivoCallBackRecipe;
using Items = std::vector<Request::Item>;

// The first list is the request's data and the second its echo, so a call with a single list sends
// values without echoing them. Both are taken by value and moved on.
void ask(const char* command, void (Answers::*handler)(CommonMap), Items data = {}, Items echo = {}) {
    PlayerRequest(command, Procedure::recipe, std::move(data), std::move(echo)).send(handler);
}

}  // namespace

void KivoSendDataRecipe::callRecipeList() { ask("recipemy", &KivoCallBackRecipe::callBackRecipeList); }

void KivoSendDataRecipe::callSpecialRecipeList() {
    ask("recipecraftmy", &KivoCallBackRecipe::callBackSpecialRecipeList);
}

// The price and the tutorial flag go only into the data; number and level are echoed too.
void KivoSendDataRecipe::callRecipeLearn(const RecipeData& recipe, int price, bool tutorial) {
    ask("recipelearn", &Answers::callBackRecipeLearn, {recipe.recipeNum, recipe.lv, price, tutorial},
        {recipe.recipeNum, recipe.lv});
}

// Takes the row of the level to be reached: its `lv` is sent as it stands, with nothing added.
// Passing the current row would ask for the level the player already has.
void KivoSendDataRecipe::callRecipeLevelup(const RecipeData& nextLevel) {
    const Items recipe{nextLevel.recipeNum, nextLevel.lv};
    ask("recipelevelup", &Answers::callBackRecipeLevelup, recipe, recipe);
}

void KivoSendDataRecipe::callSpecialRecipeLearn(const SpecialRecipeData& recipe) {
    ask("recipecraftlearn", &Answers::callBackSpecialRecipeLearn, {recipe.number});
}

void KivoSendDataRecipe::callSpecialRecipeLevelup(const SpecialRecipeData& nextLevel) {
    ask("recipecraftlevelup", &Answers::callBackSpecialRecipeLevelup, {nextLevel.number, nextLevel.lv});
}

// --- Materials and sets

void KivoSendDataRecipe::callRecipeMtrlList() { ask("recipeupmtrlmy", &Answers::callBackRecipeMtrlList); }

void KivoSendDataRecipe::callRecipeMtrlBuy(const std::vector<RecipeMtrl>& found) {
    Items materials;
    for (const RecipeMtrl& one : found) materials.push_back({one.no, one.quantity});
    // The data holds one value, the whole list, while the echo is the list itself: for 2 of
    // material 5 and 1 of material 8 the data is {{{5, 2}, {8, 1}}} and the echo {{5, 2}, {8, 1}}.
    // An empty list sends nothing.
    if (!materials.empty()) ask("recipeupmtrlbuy", &Answers::callBackRecipeMtrlBuy, {materials}, materials);
}

void KivoSendDataRecipe::callRecipeMtrlCompose(int material) {
    const RecipeMtrlData* row = RecipeMtrlManager::getInstance()->getItemByID(material);
    // An unknown material sends nothing. The row is needed for the echo, which carries number and
    // quantity of both its forms, while the data names only the material.
    if (!row) return;
    ask("combinemtrl", &Answers::callBackRecipeMtrlCompose, {material},
        {material, row->form1.no, row->form1.quantity, row->form2.no, row->form2.quantity});
}

void KivoSendDataRecipe::callRecipeReward(int set, int rewardType) {
    PlayerRequest r("setreward", Procedure::recipe, {set}, {rewardType});
    // Takes the set out of the rewarded list again when the request is refused, wherever it occurs
    // in it; a set that is not listed does no harm. Entering it is not done here. The number is
    // captured by value because this function has returned by then.
    r.refused({KivoGameData::sharedData(), [set] { std::erase(NGameData::getInstance()->rewardedSetList, set); }});
    r.send(&Answers::callBackRecipeReward);
}

void KivoSendDataRecipe::callRewardSetList() { ask("rewardsetlist", &Answers::callBackRewardSetList); }

// --- Crafting

void KivoSendDataRecipe::callCraftRecipeList() { ask("recipefactorymy", &Answers::callBackCraftRecipeLearn); }

void KivoSendDataRecipe::callCraftSlotState() { ask("recipefactorypanel", &Answers::callBackCraftSlotState); }

void KivoSendDataRecipe::callCraftMakingList() { ask("recipefactorymakinglist", &Answers::callBackCraftMakingList); }

// Shares its handler with callCraftRecipeList, so a change to callBackCraftRecipeLearn affects the
// answers to both commands.
void KivoSendDataRecipe::callCraftRecipeLearn(int recipe) {
    ask("recipefactorylearn", &Answers::callBackCraftRecipeLearn, {recipe});
}

void KivoSendDataRecipe::callCraftSlotBuy() { ask("recipefactorypanelopen", &Answers::callBackCraftSlotBuy); }

void KivoSendDataRecipe::callCraftMakeStart(int recipe, int slot) {
    // The slot is echoed but the recipe is not.
    ask("recipefactorymaking", &Answers::callBackCraftMakeStart, {recipe, slot}, {slot});
}

void KivoSendDataRecipe::callCraftMakeComplete(int slot, int recipe, bool forCash) {
    // The data names only the slot and the way of payment. Recipe and kind go just into the echo,
    // with the kind looked up at the time of sending.
    ask("recipefactorymakingcomplete", &Answers::callBackCraftMakeComplete, {slot, forCash},
        {slot, recipe, CraftDataManager::getInstance()->getCraftRecipeKindById(recipe)});
}
