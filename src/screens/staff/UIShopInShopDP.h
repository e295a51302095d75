// One of the recipes that the next level of a corner takes.
#pragma once

#include "ui/lists/PopupCell.h"

struct RecipeData;

class UIShopInShopDP : public PopupCell {
public:
    UIShopInShopDP(UIBasePopup* popup, const RecipeData& recipe);
    void createControl(UIResource* element) override;

private:
    void onBtnAction();

    const RecipeData& m_recipe;
};
