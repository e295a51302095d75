// The recipes that the player owns.
#pragma once

#include <vector>

#include "core/NotBuilt.h"

struct RecipeData;
struct SpecialRecipeData;

struct InvenRecipeInfo {
    int recipeNum = -1, level = -1;
    int makeCount = 0;                       // batches made at this level
    const RecipeData* recipeData = nullptr;  // null when the table lacks it
};
struct InvenSpecialRecipeInfo {
    int recipeNum = -1, level = -1;
    int makeCount = 0;
    const SpecialRecipeData* recipeData = nullptr;
};

class RecipeInven {
public:
    static RecipeInven* getInstance() {
        static auto* const instance = new RecipeInven;
        return instance;
    }
    void clearListRecipe() NOT_BUILT();
    bool hasRecipeOfKind(int kind) const NOT_BUILT(true);
    std::vector<const RecipeData*> getListByKind(int kind) const NOT_BUILT({});  // -1: of all kinds
    const InvenRecipeInfo* getRecipe(int recipe) const NOT_BUILT(nullptr);             // null: not the player's
    const InvenRecipeInfo* getRecipe(int recipe, int level) const NOT_BUILT(nullptr);  // at just this level
    const InvenSpecialRecipeInfo* getSpecialRecipe(int recipe) const NOT_BUILT(nullptr);
    bool checkPrecedeCondition(int recipe, int level, bool special = false) const NOT_BUILT(false);  // he has come so far
    int getMyMaximumLevelById(int recipe, bool special = false) const NOT_BUILT(0);  // 0: not owned
};
