// What a page of the recipe sets shows of a member, and the entries of the wheel beside it.
#pragma once

#include "state/recipes/RecipeSetManager.h"
#include "ui/lists/cUIScrollitem.h"

// The dish, grey while the player lacks the recipe.
class UICollectionDP : public UIBase {
public:
    UICollectionDP(const RecipeData& recipe, Point at);
    void createControl(UIResource* element) override;

private:
    const RecipeData& m_recipe;
};

class UICollectionNameDP : public UIBase {
public:
    UICollectionNameDP(const RecipeData& recipe, Point at);
    void createControl(UIResource* element) override;

private:
    const RecipeData& m_recipe;
};

class CStorePicker : public cUIScrollitem {
public:
    explicit CStorePicker(const InvenRecipeSetInfo& set) : m_set(set) {}
    void createControl(UIResource* element) override;
    void loadSprite() override { load("UI_Resources_Q/Xml/picker_box.xml"); }
    void removeSprites() override { removeChildren(); }

private:
    const InvenRecipeSetInfo m_set;
};
