// The recipes: each level of a recipe is a row.
#pragma once

#include <array>
#include <string>

#include "core/NotBuilt.h"
#include "data/TableStore.h"

struct RecipeMtrl {
    int no = -1, quantity = -1;
};

struct RecipeData {
    int index = -1, recipeNum = -1, lv = -1;
    int kind = -1;      // 1 to 9: made on a piece of kind 10 + kind, shown on a stand of 30 + kind
    int job = -1;       // 1 to 4: the group of guests that wears it
    int partsNum = -1;  // what it looks like in hands, on tables and on stands
    int price = -1, sellingQuantity = -1, exp = -1;
    int64_t makingTime = -1;  // seconds
    int battlePower = -1;
    std::array<RecipeMtrl, 3> materials;
    std::string name, imageName;
};

class RecipeManager : public TableStore<RecipeData> {
public:
    static RecipeManager* getInstance();

    const RecipeData* getItemByID(int recipe, bool = false) const {
        return recipe < 0 ? nullptr : find(&RecipeData::recipeNum, recipe);
    }
    const RecipeData* getItemByIdAndLv(int recipe, int level) const {
        return findIf([=](const RecipeData& row) { return row.recipeNum == recipe && row.lv == level; });
    }
    // What can be learned from just this level on.
    std::vector<const RecipeData*> getListByLevel(int level) const NOT_BUILT({});
    // The file, without its ending, of the sheet that shows the food; empty for an unknown one.
    std::string getRecipePartsName(int recipe) const;
    int getCnt_PutMTRL(const RecipeData* recipe, int count) const NOT_BUILT(0);

private:
    RecipeManager();
};
