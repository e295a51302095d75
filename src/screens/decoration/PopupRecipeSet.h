// Tells that a new recipe begins a set, or makes it whole.
#pragma once

#include "state/recipes/RecipeSetManager.h"
#include "ui/UIBasePopup.h"

enum class POPUP_RCSET_TYPE { begun, completed };

class PopupRecipeSet : public UISwallowPopup {
public:
    static void announce(const RecipeData& recipe);  // that the player has just got; nothing when it does neither

    PopupRecipeSet(POPUP_RCSET_TYPE type, const RecipeSetData& set);
    void createControl(UIResource* element) override;

private:
    void onSelectYes();

    const POPUP_RCSET_TYPE m_type;
    const RecipeSetData& m_set;
};
