// The special recipes: each level of a recipe is a row.
#pragma once

#include <string>
#include <vector>

#include "data/recipes/RecipeManager.h"

struct SpecialRecipeData {
    int index = -1, number = -1, lv = -1;
    int baseIndex = -1;              // its place among the rows of level 1; -1 for other levels
    int time = 0, timeForCash = 0;   // seconds of making, on a bench bought for gold and for cash
    std::string timeSavedForCash;    // a part of the time, as "0.25"
    std::vector<int> needFurniture;  // items that must stand in the shop
    std::string name, imageName;     // its icon, in "/Icon_Resources/Recipe"
    Materials materials;

    int limitLevel = -1, limitFame = -1;
    int costType = -1, cost = -1;                // of learning: 0 gold, 1 cash
    int requiredMakes = -1, levelUpPrice = -1;   // for the next level: pieces made, and gold
    int finishCash = -1, finishAddCash = -1;     // for goods at once; and more for each half hour left
    int gold = -1, exp = -1, fame = -1;          // that it brings
    int count = -1, moreForCash = -1;            // goods, and those more from a bench bought for cash
    int rewardType = -1, rewardNumber = -1;      // what the goods are
    int levelUpKind = -1, levelUpRewardKind = -1, levelUpReward = -1;
    int sellPrice = 1;                           // of one from the bag
    int tradeMinCost = -1, tradeMaxCost = -1;    // 0: cannot be traded
    std::string explain;
    std::vector<int> equipRate, equipGrade;      // equipment that may come with the goods: chances in percent, and ids

    // Set by the recipe book as it shows the recipe, for its orders.
    mutable int sortOwnMark = -1, sortNotOwnMark = -1, sortLevelUpMark = -1;
};

class SpecialRecipeDataManager : public TableStore<SpecialRecipeData> {
public:
    static SpecialRecipeDataManager* getInstance();

    const SpecialRecipeData* getItemById(int recipe) const;
    const SpecialRecipeData* getItemByIdAndLv(int recipe, int level) const {
        return findIf([=](const SpecialRecipeData& row) { return row.number == recipe && row.lv == level; });
    }
    const SpecialRecipeData* getItemByIdx(int baseIndex) const {
        return baseIndex < 0 ? nullptr : find(&SpecialRecipeData::baseIndex, baseIndex);
    }
    int getRecipeMaxLevelByRcNum(int recipe) const {
        return static_cast<int>(findAll(&SpecialRecipeData::number, recipe).size());
    }

    // `forLevelUp`: as the book shows it, where a bench of the right type must stand somewhere; else on this bench.
    eRECIPE_DP_STATE getDPState(const SpecialRecipeData& recipe, bool forLevelUp, int bench) const;
    std::vector<const SpecialRecipeData*> getSpecialRecipeList() const;  // the first level of each
    // One row of each: the player's level, or the first one. Bench -1 is any.
    std::vector<const SpecialRecipeData*> getSpecialRecipeList(int sort, int bench) const;
    static void setRecipeSort(int sort, const SpecialRecipeData& recipe);  // 1: it is the player's, 2: it is not
    int getRewardEquipmentId(int recipe, int level) const;               // found among the goods by chance; -1: nothing

protected:
    void complete(SpecialRecipeData& record, const QZStrDict& row) const override;

private:
    SpecialRecipeDataManager();

    mutable int m_baseRows = 0;
};
