// Announces a recipe that the player has just learned, or made better.
#pragma once

#include "screens/recipes/RecipeDPInfo.h"
#include "ui/UIBasePopup.h"

enum class POPUP_RC_TYPE { acquired, itAcquired, secretAcquired, levelUp };

class PopupRecipe : public UISwallowPopup {
public:
    PopupRecipe(POPUP_RC_TYPE type, const RecipeDPInfo& recipe);
    static PopupRecipe* open(POPUP_RC_TYPE type, const RecipeDPInfo& recipe, int z);

    void createControl(UIResource* element) override;
    void onSelectYes();
    Node* confirmButton() const { return m_confirm; }

private:
    void addTexts();
    void addIcon();

    const POPUP_RC_TYPE m_type;
    // A copy, not a reference, so the caller's recipe may end before the popup does.
    const RecipeDPInfo m_recipe;
    // Does not keep the button alive; createControl() sets it to the confirm button that fits the
    // type.
    Weak<Node> m_confirm;
};
