/*
 * Turns the player's actions with recipes, materials and crafting slots into requests, each tied
 * to its answer in KivoCallBackRecipe. Where the answer needs to know what was asked, a second
 * list of values is kept beside the one for the server. Nothing is changed here before the server
 * agrees. The order of the values matters in both lists, since they have no names.
 */
#include "commands/recipes/KivoSendDataRecipe.h"

#include "commands/recipes/KivoCallBackRecipe.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "network/PlayerRequest.h"
#include "state/recipes/CraftDataManager.h"

namespace {

using Answers = KivoCallBackRecipe;
using Items = std::vector<Request::Item>;

}  // namespace

void KivoSendDataRecipe::callRecipeList() {
    PlayerRequest("recipemy", Procedure::recipe).send(&Answers::callBackRecipeList);
}

void KivoSendDataRecipe::callSpecialRecipeList() {
    PlayerRequest("recipecraftmy", Procedure::recipe).send(&Answers::callBackSpecialRecipeList);
}

// Price and tutorial flag are for the server alone; the answer needs just the recipe and its
// level.
void KivoSendDataRecipe::callRecipeLearn(const RecipeData& recipe, int price, bool tutorial) {
    PlayerRequest("recipelearn", Procedure::recipe, {recipe.recipeNum, recipe.lv, price, tutorial},
                  {recipe.recipeNum, recipe.lv})
        .send(&Answers::callBackRecipeLearn);
}

// Takes the row of the level to be reached, not the present one: to go from 2 to 3, the row with
// level 3 is passed.
void KivoSendDataRecipe::callRecipeLevelup(const RecipeData& nextLevel) {
    const Items recipe{nextLevel.recipeNum, nextLevel.lv};
    PlayerRequest("recipelevelup", Procedure::recipe, recipe, recipe).send(&Answers::callBackRecipeLevelup);
}

// Keeps no values for the answer, unlike the learning of an ordinary recipe, so its answer has to
// work from what the server sends.
void KivoSendDataRecipe::callSpecialRecipeLearn(const SpecialRecipeData& recipe) {
    PlayerRequest("recipecraftlearn", Procedure::recipe, {recipe.number}).send(&Answers::callBackSpecialRecipeLearn);
}

void KivoSendDataRecipe::callSpecialRecipeLevelup(const SpecialRecipeData& nextLevel) {
    PlayerRequest("recipecraftlevelup", Procedure::recipe, {nextLevel.number, nextLevel.lv})
        .send(&Answers::callBackSpecialRecipeLevelup);
}

// --- Materials and sets

void KivoSendDataRecipe::callRecipeMtrlList() {
    PlayerRequest("recipeupmtrlmy", Procedure::recipe).send(&Answers::callBackRecipeMtrlList);
}

void KivoSendDataRecipe::callRecipeMtrlBuy(const std::vector<RecipeMtrl>& found) {
    Items materials;
    // Each material becomes one nested pair of number and quantity: 2 of material 7 and 1 of
    // material 9 give two entries, not four.
    for (const RecipeMtrl& one : found) materials.push_back({one.no, one.quantity});
    // With nothing found there is no request, and so no answer either.
    if (!materials.empty())
        PlayerRequest("recipeupmtrlbuy", Procedure::recipe, {materials}, materials)
            .send(&Answers::callBackRecipeMtrlBuy);
}

void KivoSendDataRecipe::callRecipeMtrlCompose(int material) {
    const RecipeMtrlData* row = RecipeMtrlManager::getInstance()->getItemByID(material);
    // An unknown material is not sent, because the row is needed for the values kept below.
    if (!row) return;
    // The server gets the material alone. The two ingredients and their quantities are kept, so
    // that the answer has them without another search.
    PlayerRequest("combinemtrl", Procedure::recipe, {material},
                  {material, row->form1.no, row->form1.quantity, row->form2.no, row->form2.quantity})
        .send(&Answers::callBackRecipeMtrlCompose);
}

void KivoSendDataRecipe::callRecipeReward(int set, int rewardType) {
    // The kept list has the reward type before the set, so the set is not in the same place in
    // both lists.
    PlayerRequest("setreward", Procedure::recipe, {set}, {rewardType, set}).send(&Answers::callBackRecipeReward);
}

void KivoSendDataRecipe::callRewardSetList() {
    PlayerRequest("rewardsetlist", Procedure::recipe).send(&Answers::callBackRewardSetList);
}

// --- Crafting

void KivoSendDataRecipe::callCraftRecipeList() {
    // Shares its answer with callCraftRecipeLearn(), so a change to that answer affects both the
    // full list and the learning of one recipe.
    PlayerRequest("recipefactorymy", Procedure::recipe).send(&Answers::callBackCraftRecipeLearn);
}

void KivoSendDataRecipe::callCraftSlotState() {
    PlayerRequest("recipefactorypanel", Procedure::recipe).send(&Answers::callBackCraftSlotState);
}

void KivoSendDataRecipe::callCraftMakingList() {
    PlayerRequest("recipefactorymakinglist", Procedure::recipe).send(&Answers::callBackCraftMakingList);
}

void KivoSendDataRecipe::callCraftRecipeLearn(int recipe) {
    PlayerRequest("recipefactorylearn", Procedure::recipe, {recipe}).send(&Answers::callBackCraftRecipeLearn);
}

void KivoSendDataRecipe::callCraftSlotBuy() {
    // No slot number is passed; which slot opens is up to the server.
    PlayerRequest("recipefactorypanelopen", Procedure::recipe).send(&Answers::callBackCraftSlotBuy);
}

void KivoSendDataRecipe::callCraftMakeStart(int recipe, int slot) {
    PlayerRequest("recipefactorymaking", Procedure::recipe, {recipe, slot}, {slot})
        .send(&Answers::callBackCraftMakeStart);
}

void KivoSendDataRecipe::callCraftMakeComplete(int slot, int recipe, bool forCash) {
    // The server is told the slot and whether cash is used. Recipe and kind are for the answer,
    // and the kind is looked up now, at the time of sending.
    PlayerRequest("recipefactorymakingcomplete", Procedure::recipe, {slot, forCash},
                  {slot, recipe, CraftDataManager::getInstance()->getCraftRecipeKindById(recipe)})
        .send(&Answers::callBackCraftMakeComplete);
}
