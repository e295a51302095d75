// Requests about recipes and crafting.
#pragma once

#include <vector>

struct RecipeData;
struct RecipeMtrl;
struct SpecialRecipeData;

class KivoSendDataRecipe {
public:
    static void callRecipeList();         // the player's
    static void callSpecialRecipeList();
    static void callRecipeLearn(const RecipeData& recipe, int price, bool tutorial);
    static void callRecipeLevelup(const RecipeData& nextLevel);
    static void callSpecialRecipeLearn(const SpecialRecipeData& recipe);
    static void callSpecialRecipeLevelup(const SpecialRecipeData& nextLevel);

    // --- Materials, and the sets whose reward the player has taken
    static void callRecipeMtrlList();
    static void callRecipeMtrlBuy(const std::vector<RecipeMtrl>& found);  // on the shop floor
    static void callRecipeMtrlCompose(int material);
    static void callRecipeReward(int set, int rewardType);
    static void callRewardSetList();

    // --- Crafting, in slots 1 to 3
    static void callCraftRecipeList();       // what is learned, the open slots, and what they do
    static void callCraftSlotState();
    static void callCraftMakingList();
    static void callCraftRecipeLearn(int recipe);
    static void callCraftSlotBuy();                                  // the next one
    static void callCraftMakeStart(int recipe, int slot);
    static void callCraftMakeComplete(int slot, int recipe, bool forCash);
};
