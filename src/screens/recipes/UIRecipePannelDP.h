// One recipe of the recipe book: what it takes, what it brings, and the one thing that the player can do with it now.
#pragma once

#include "screens/recipes/RecipeCell.h"

class UIRecipePannel;

class UIRecipePannelDP : public RecipeCell {
public:
    UIRecipePannelDP(UIRecipePannel& book, const RecipeDPInfo& recipe);

    bool load(const char* layout) override;
    void createControl(UIResource* element) override;

    void setOutlineToQuestItem() { m_isQuestTarget = true; }  // these two before the cell comes into view
    void setFournitureNotice() { m_isOrdered = true; }
    void showSelectMark();
    bool canBeLearned() const { return m_state == eRECIPE_DP_STATE::learnable; }

    // --- What its button does
    void onCreateRecipe();
    void onBtnLearn();

private:
    UIRecipePannel* book() const;
    RecipePlace place() const override;
    bool showsMaterials() const;  // not in the book
    void addMark(UIResource* element, bool visible, const char* key);
    bool createMaterial(UIResource* element);  // false: it is something else
    void addMaterialBubble(UIResource* element, const MaterialNeed& need);
    void setReward();
    void showProgress();
    void setAction(const std::string& text, Callback<> action, bool showsCost);
    void setState(const std::string& text, bool hidesAction);
    void leadToMissing();
    void setLocked();  // why it can't be learned yet

    const eRECIPE_DP_STATE m_state;
    Callback<> m_action;
    bool m_isQuestTarget = false, m_isOrdered = false, m_isSelected = false;
};
