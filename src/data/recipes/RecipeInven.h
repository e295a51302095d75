// The recipes that the player owns.
#pragma once

#include "core/NotBuilt.h"

class RecipeInven {
public:
    static RecipeInven* getInstance() {
        static auto* const instance = new RecipeInven;
        return instance;
    }
    bool hasRecipeOfKind(int kind) const NOT_BUILT(true);
    int getMyMaximumLevelById(int recipe, bool special = false) const NOT_BUILT(0);  // 0: not owned
};
