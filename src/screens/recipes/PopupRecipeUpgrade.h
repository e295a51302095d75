// Asks whether a recipe is to reach its next level, for gold.
#pragma once

#include "screens/recipes/RecipeDPInfo.h"
#include "screens/recipes/RecipeYield.h"
#include "ui/UIBasePopup.h"

class PopupRecipeUpgrade : public UISwallowPopup {
public:
    // Nothing opens at the recipe's last level.
    static PopupRecipeUpgrade* open(const RecipeDPInfo& recipe, const RecipePlace& place);

    void createControl(UIResource* element) override;

private:
    PopupRecipeUpgrade(const RecipeDPInfo& recipe, const RecipeDPInfo& next, const RecipePlace& place);
    void confirm();

    const RecipeDPInfo m_recipe, m_next;
};
