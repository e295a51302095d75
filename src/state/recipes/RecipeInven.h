// The recipes that the player owns, each at one level.
#pragma once

#include <vector>

#include "core/Lasting.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"

// News. Special recipes are made at workbenches.
struct RecipeLearned { int recipe, level; bool special; };  // recipe 0: the server has not told which one
struct RecipeImproved { int recipe, level; bool special; };
struct RecipeBegun { int recipe, count; bool special; };    // so many batches of it
struct BatchHurried {};                                     // it is ready at once, for gems
struct GoodsTaken {};                                       // from an oven or a stand into the bag
struct GoodsDisplayed {};                                   // from the bag on a stand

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

class RecipeInven : public Lasting<RecipeInven, Until::otherPlayer> {
public:
    void set(int recipe, int level, int makeCount);            // nothing changes when he has it already
    void setSpecialRc(int recipe, int level, int makeCount);
    void renewRecipeProgressInfo(int recipe, int level);       // from this level to the next
    void renewSpecialRecipeProgressInfo(int recipe, int level);
    void addMakeCount(int recipe);                             // one more batch of it
    void addSpecialMakeCount(int recipe);
    void removeAllData() { m_recipes.clear(); }                // the special ones stay
    void clearListRecipe() { removeAllData(); }
    void clearSpecialRecipes() { m_special.clear(); }

    const InvenRecipeInfo* getRecipe(int recipe) const;             // null: not the player's
    const InvenRecipeInfo* getRecipe(int recipe, int level) const;  // at just this level
    const InvenRecipeInfo* getRecipeOfGroup(int group) const;
    const InvenSpecialRecipeInfo* getSpecialRecipe(int recipe) const;
    int getMyMaximumLevelById(int recipe, bool special = false) const;  // 0: not owned
    bool checkPrecedeCondition(int recipe, int level, bool special = false) const {  // he has come so far
        return getMyMaximumLevelById(recipe, special) >= level;
    }
    bool IsRecipe(int recipe) const { return getRecipe(recipe); }
    bool hasGroupRecipe(int group) const { return getRecipeOfGroup(group); }
    bool hasRecipeOfKind(int kind) const { return !getListByKind(kind).empty(); }

    const std::vector<InvenRecipeInfo>& getList() const { return m_recipes; }
    const std::vector<InvenSpecialRecipeInfo>& specialRecipes() const { return m_special; }
    std::vector<const RecipeData*> getListByKind(int kind) const;   // -1: of all kinds
    std::vector<const RecipeData*> getListByGrade(int grade) const;

    void forget() override;
    void forgetShop() override { removeAllData(); }

private:
    std::vector<InvenRecipeInfo> m_recipes;
    std::vector<InvenSpecialRecipeInfo> m_special;
};
