// All special recipes, whatever the workbenches of the shop can make.
//
// Rests: only the tour opens it at present.
#pragma once

#include "screens/recipes/RecipeShelf.h"

class UISpecialRecipe : public RecipeShelf {
public:
    UISpecialRecipe() { build("UI_Resources_brask/Xml/recipeSpecial.xml", true); }

private:
    void setDPList() override;
};

class UISpecialRecipeDP : public RecipeShelfCell {
public:
    UISpecialRecipeDP(UISpecialRecipe& list, const RecipeDPInfo& recipe);

private:
    Action action() override;
    void onBtnLearn();

    const eRECIPE_DP_STATE m_state;
};
