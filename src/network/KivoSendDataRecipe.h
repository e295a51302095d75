// Requests about recipes and crafting.
#pragma once

#include "core/NotBuilt.h"

// Forward declarations are enough, since the functions take both types only by reference.
struct RecipeData;
struct SpecialRecipeData;

class KivoSendDataRecipe {
public:
    static void callRecipeList();         // the player's
    static void callSpecialRecipeList();
    static void callRecipeLearn(const RecipeData& recipe, int price, bool tutorial) NOT_BUILT();
    static void callRecipeLevelup(const RecipeData& nextLevel) NOT_BUILT();
    static void callSpecialRecipeLearn(const SpecialRecipeData& recipe) NOT_BUILT();
    // Pass the row of the level to be reached, as its own level is what gets sent.
    static void callSpecialRecipeLevelup(const SpecialRecipeData& nextLevel) NOT_BUILT();
    static void callRecipeMtrlCompose(int material) NOT_BUILT();

    // --- Crafting, in slots 1 to 3
    static void callCraftRecipeLearn(int recipe) NOT_BUILT();
    static void callCraftSlotBuy() NOT_BUILT();                                  // the next one
    static void callCraftMakeStart(int recipe, int slot) NOT_BUILT();
    // The recipe must be the one in that slot: it is only echoed, and `data` identifies the batch
    // by slot alone.
    static void callCraftMakeComplete(int slot, int recipe, bool forCash) NOT_BUILT();
};
