// The recipes: each level of a recipe is a row.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/recipes/RecipeMtrl.h"

// What the player can do with a recipe.
enum class eRECIPE_DP_STATE {
    levelTooLow, needsOther, fameTooLow, learnable,
    lacksMaterial, makeable,   // where it is made
    upgradeable, notYet,       // in the book; the last one also at its highest level
    needsFurniture,
};

// How the lists of the recipe book are ordered.
enum RECIPE_SORT { kSortLevel = 0, kSortOwned = 1, kSortNotOwned = 2, kSortMakeable = 3 };
// What they show.
enum eRECIPE_STATE { kRecipeAny = 0, kRecipeOwned = 1, kRecipeLearnable = 2, kRecipeUpgradeable = 3 };

struct RecipeData {
    int index = -1, recipeNum = -1, lv = -1;
    int baseIndex = -1;  // its place among the rows of level 1; -1 for other levels
    int kind = -1;       // 1 to 9: made on a piece of kind 10 + kind, shown on a stand of 30 + kind
    int job = -1;        // 1 to 4: the group of guests that wears it
    int category = -1;   // of crafting
    int partsNum = -1;   // what it looks like in hands, on tables and on stands
    int price = -1, sellingQuantity = -1, exp = -1;
    int tradeMinCost = -1, tradeMaxCost = -1;  // 0: cannot be traded
    int priceThird = 1;                        // what one from the bag is worth
    int64_t makingTime = -1;                   // seconds
    int battlePower = -1;
    Materials materials;
    std::array<int, 3> mtrl{-1, -1, -1};       // what cleaning may bring to those who own it
    std::string name, imageName, explain;      // its icon lies in "/Icon_Resources/Recipe"

    int limitLevel = -1, limitFame = 0;            // what the player needs to learn it
    int unlockLevel = -1;                          // by which lists are ordered: new ones stand at the player's level
    int costType = -1, costGold = -1, costCash = -1;  // of learning: 0 gold, 1 cash
    int requiredRecipe = -1, requiredLevel = -1;   // that he must have before; -1: none
    int freeCash = -1;                             // learns it without that
    int requiredMakes = -1;                        // batches made, for the next level
    int levelUpKind = -1, levelUpPrice = -1;
    int levelUpRewardKind = -1, levelUpReward = -1;
    int rewardFame = 0;                            // that a new level brings
    int finishCash = -1, finishAddCash = -1;       // for goods at once; and more for each half hour left
    int sellCash = -1, sellAddCash = -1;           // the same for sales
    int sortNum = -1, setNum = -1, composes = -1, isNew = 0, view = 0;
    // Rows of one group stand for one another: the first whose highest level the player has not passed is the one.
    int group = -1, maxLevel = -1;
    std::array<int, 6> make{-1, -1, -1, -1, -1, -1}, supply = make;  // materials put into an oven, and how many
    std::vector<int> equipRate, equipGrade;  // equipment that may come with the goods: chances in percent, and ids

    // Set by the recipe book as it shows the recipe, for its orders.
    mutable int sortOwnMark = -1, sortNotOwnMark = -1, sortLevelUpMark = -1;
};

class RecipeManager : public TableStore<RecipeData> {
public:
    static RecipeManager* getInstance();

    // The first row of the recipe, or the one that stands for the group now.
    const RecipeData* getItemByID(int recipe, bool isGroup = false) const;
    const RecipeData* getItemByIdAndLv(int recipe, int level, bool isGroup = false) const;
    const RecipeData* getItemByIndex(int index) const { return at(index); }
    const RecipeData* getItemRandom() const { return pick(all()); }
    bool IsItemByID(int recipe) const { return find(&RecipeData::recipeNum, recipe); }
    int getRecipeMaxLevelByRcNum(int recipe) const;
    static int getMtrlKindByRecipeKind(int kind);
    int getMakeFurKindByRecipeID(int recipe) const;      // the kind of furniture that makes it; -1: none
    static int getCnt_PutMTRL(const RecipeData* recipe, int material);  // how many of it an oven takes
    static int getQuestKindValue(int job, int kind);     // by which quests count learned recipes; -1: none does

    // --- What the player can do with it (state/recipes/RecipeRules.cpp)
    static bool isOwn(const RecipeData& recipe);         // at just this level
    static bool isLearnable(const RecipeData& recipe);
    bool isLevelupable(const RecipeData& recipe) const;
    static bool isShowRecipe(const RecipeData& recipe) { return (recipe.lv != 2 && recipe.lv != 3) || isOwn(recipe); }
    enum CollectionState { kHidden, kOwned, kToAcquire, kLocked };
    static CollectionState getRecipeState(const RecipeData* recipe);
    eRECIPE_DP_STATE getDPState(const RecipeData& recipe, bool forMaking) const;
    bool StateCheck(eRECIPE_STATE state, const RecipeData& recipe) const;

    // --- Lists
    std::vector<const RecipeData*> getSortList() const;                // all of them
    std::vector<const RecipeData*> getListByKind(int kind) const;
    std::vector<const RecipeData*> getListByGrade(int grade) const;
    std::vector<const RecipeData*> getListByLevel(int level) const;    // what can be learned from just this level on
    std::vector<const RecipeData*> getListByMtrlItem(int material) const;  // at most two that compose it
    std::vector<int> getCategoryInKind(int kind) const;                // the jobs that its recipes are for
    std::vector<const RecipeData*> getRecipeList() const;              // the first level of each
    const RecipeData* getOwnListByRandomOne() const;                   // one of the player's, of level 1 to 3
    // The recipe book's: one row of each recipe, the player's level or the first one. Kind, job and grade 0 are any.
    std::vector<const RecipeData*> getListByKindJobForStore(int kind, int job, int grade, int state, int sort) const;
    static void RecipeSorting(int sort, std::vector<const RecipeData*>& list);
    static void setRecipeSort(int sort, const RecipeData& recipe);     // 1: it is the player's, 2: it is not

    // --- What it brings
    int getAlbaGoldReward(int recipe, int count) const;                // a part-timer's for making so many
    int getAlbaExpReward(int recipe, int count) const;
    int getRewardEquipmentId(int recipe, int level) const;             // found among the goods by chance; -1: nothing

    // The file, without its ending, of the sheet that shows the food; empty for an unknown one.
    std::string getRecipePartsName(int recipe) const;

protected:
    void complete(RecipeData& record, const QZStrDict& row) const override;

private:
    RecipeManager();

    mutable int m_baseRows = 0;
};

// Rolls for each piece of equipment that may come with goods, in the order of the list; the first that falls counts.
int rollEquipment(const std::vector<int>& rates, const std::vector<int>& equipment);  // -1: none
