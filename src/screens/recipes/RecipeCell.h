// What the cells of all recipe lists have in common: the picture, the way to the next level, and learning.
#pragma once

#include <string>

#include "screens/recipes/RecipeDPInfo.h"
#include "screens/recipes/RecipeYield.h"
#include "ui/lists/PopupCell.h"

class CommonAlertPopup;

class RecipeCell : public PopupCell {
public:
    const RecipeDPInfo& recipe() const { return m_recipe; }
    void onBtnUpgrade();

protected:
    RecipeCell(UIBasePopup* list, const char* layout, const RecipeDPInfo& recipe)
        : PopupCell(list, layout), m_recipe(recipe) {}

    void showPicture(Node* box, Point part, float size);
    // How far the player has come to the next level. A full gauge is a button that leads there.
    void setGauge(const std::string& whenFull = {});  // empty: the count
    std::string takes() const;  // names what it is made of
    Cost learningCost() const;  // nothing while the mentor teaches it: she pays
    CommonAlertPopup* askToLearn(const char* question);
    virtual RecipePlace place() const { return {}; }

    const RecipeDPInfo m_recipe;
};
