// What a machine is making, and how long it still takes. The player can finish it for cash, save time with tickets, or
// throw it away.
#pragma once

#include "data/recipes/RecipeManager.h"
#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class CFurnitureMake;

class PopupRecipeCreateState : public UISwallowPopup, public GuideTutorialObject {
public:
    explicit PopupRecipeCreateState(CFurnitureMake* machine);

    void createControl(UIResource* element) override;
    void initGuideTutorial() override;

private:
    void timeTick(int64_t left);
    void onBtnCash();
    void onBtnTime();
    void onBtnDiscard();
    void onBtnQuickGo();  // to the recipe book
    void onBtnDiscardRecipe();

    const Weak<CFurnitureMake> m_machine;
    const RecipeData* m_recipe = nullptr;
    int m_price = 0;  // as it was when the popup opened
    Label* m_timer = nullptr;
    Countdown m_countdown;
};
