// The recipes that the player owns.
#pragma once

#include <vector>

#include "core/NotBuilt.h"

struct RecipeData;

class RecipeInven {
public:
    static RecipeInven* getInstance() {
        static auto* const instance = new RecipeInven;
        return instance;
    }
    void clearListRecipe() NOT_BUILT();
    bool hasRecipeOfKind(int kind) const NOT_BUILT(true);
    std::vector<const RecipeData*> getListByKind(int kind) const NOT_BUILT({});  // -1: of all kinds
    int getMyMaximumLevelById(int recipe, bool special = false) const NOT_BUILT(0);  // 0: not owned
};
