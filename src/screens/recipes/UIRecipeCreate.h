// What one machine can make, by the groups of guests who buy it.
//
// Rests: no item of the shop makes such a machine, and only the tour opens it at present.
#pragma once

#include "screens/recipes/RecipeShelf.h"

class FurnitureFuncMake;

class UIRecipeCreate : public RecipeShelf {
public:
    UIRecipeCreate(FurnitureFuncMake* machine, int kind);  // the screen shows without a machine, too
    void createControl(UIResource* element) override;
    void finishSelectRecipe(const RecipeData& recipe);  // a clerk makes it, and the screen closes
    // Shows how much more the shop earns with goods of one set, in percent, and closes.
    void finishAction(int bonus);
    void onBtn_setBonusHelpMark();  // what the bonus is for

private:
    void setDPList() override;
    void onSelectJobTab(int job);
    void finishBoxAction();
    void finishStyling();

    const Weak<FurnitureFuncMake> m_machine;
    const int m_kind;
    int m_job = 0;                    // 0: for all
    std::vector<Node*> m_chosenTabs;  // children
};

class UIRecipeCreateDP : public RecipeShelfCell {
public:
    UIRecipeCreateDP(UIRecipeCreate& screen, const RecipeDPInfo& recipe)
        : RecipeShelfCell(&screen, "UI_Resources_brask/Xml/work_List.xml", recipe) {}
    void createControl(UIResource* element) override;

private:
    const RecipeData* buildsOn() const;  // the recipe that the player must have before; null: none
    Action action() override;
    void onCreateStart();
    void onBtnLearn();
    void onBtnBuy();  // before the player has what it builds on
};
