// The recipes: each level of a recipe is a row.
#pragma once

#include <array>
#include <string>

#include "core/NotBuilt.h"
#include "data/TableStore.h"

// What the player can do with a recipe.
enum class eRECIPE_DP_STATE {
    levelTooLow, needsOther, fameTooLow, learnable,
    lacksMaterial, makeable,   // where it is made
    upgradeable, notYet,       // in the book; the last one also at its highest level
    needsFurniture,
};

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
    std::string name, imageName, explain;  // its icon lies in "/Icon_Resources/Recipe"

    int limitLevel = -1, limitFame = 0;            // what the player needs to learn it
    int costType = -1, costGold = -1, costCash = -1;  // of learning: 0 gold, 1 cash
    int requiredRecipe = -1, requiredLevel = -1;   // that he must have before; -1: none
    int freeCash = -1;                             // learns it without that
    int requiredMakes = -1, levelUpPrice = -1;     // for the next level: batches made, and gold
    int rewardFame = 0;                            // that a new level brings
    int finishCash = -1, finishAddCash = -1;       // for goods at once; and more for each half hour left
    int sortNum = -1, group = -1, maxLevel = -1, composes = -1, isNew = 0, view = 0;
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

    // --- The recipe book. Its lists hold one row of each recipe: the player's level, or the first one.
    eRECIPE_DP_STATE getDPState(const RecipeData& recipe, bool forMaking) const NOT_BUILT({});
    // Job and grade 0 are any. `state`: 0 all, 1 owned, 2 learnable, 3 ready for a new level.
    std::vector<const RecipeData*> getListByKindJobForStore(int kind, int job, int grade, int state, int sort) const
        NOT_BUILT({});
    void setRecipeSort(int sort, const RecipeData& recipe) NOT_BUILT();  // 1: it is the player's, 2: it is not
    std::vector<const RecipeData*> getListByKind(int kind) const NOT_BUILT({});
    int getMakeFurKindByRecipeID(int recipe) const NOT_BUILT(-1);
    std::vector<const RecipeData*> getListByMtrlItem(int material) const NOT_BUILT({});  // at most two that compose it

private:
    RecipeManager();
};
