// The special recipes: each level of a recipe is a row.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/NotBuilt.h"
#include "data/TableStore.h"
#include "data/recipes/RecipeManager.h"

struct SpecialRecipeData {
    int index = -1, number = -1, lv = -1;
    int time = 0, timeForCash = 0;   // seconds of making, on a bench bought for gold and for cash
    std::string timeSavedForCash;    // a part of the time, as "0.25"
    std::vector<int> needFurniture;  // items that must stand in the shop
    std::string name, imageName;     // its icon, in "/Icon_Resources/Recipe"
    std::array<RecipeMtrl, 3> materials;

    int limitLevel = -1, limitFame = -1;
    int costType = -1, cost = -1;                // of learning: 0 gold, 1 cash
    int requiredMakes = -1, levelUpPrice = -1;   // for the next level: pieces made, and gold
    int finishCash = -1, finishAddCash = -1;     // for goods at once; and more for each half hour left
    int gold = -1, exp = -1, fame = -1;          // that it brings
    int count = -1, moreForCash = -1;            // goods, and those more from a bench bought for cash
};

class SpecialRecipeDataManager : public TableStore<SpecialRecipeData> {
public:
    static SpecialRecipeDataManager* getInstance();

    const SpecialRecipeData* getItemById(int recipe) const { return find(&SpecialRecipeData::number, recipe); }
    const SpecialRecipeData* getItemByIdAndLv(int recipe, int level) const {
        return findIf([=](const SpecialRecipeData& row) { return row.number == recipe && row.lv == level; });
    }
    eRECIPE_DP_STATE getDPState(const SpecialRecipeData& recipe, bool forLevelUp, int bench) const NOT_BUILT({});
    // One row of each: the player's level, or the first one. Bench -1 is any.
    std::vector<const SpecialRecipeData*> getSpecialRecipeList(int sort, int bench) const NOT_BUILT({});
    void setRecipeSort(int sort, const SpecialRecipeData& recipe) NOT_BUILT();  // 1: it is the player's, 2: it is not

private:
    SpecialRecipeDataManager();
};
