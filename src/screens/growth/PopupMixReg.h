// Which of the player's heroes goes into a fusion.
#pragma once

#include "data/mercenary/sMERCENARY.h"
#include "state/mercenary/MercenaryMixManager.h"
#include "ui/UIBasePopup.h"

class PopupMixReg : public UISwallowPopup {
public:
    PopupMixReg(int recipe, const MercMixInfo::Need& need);  // the recipe by its number
    void createControl(UIResource* r) override;
    static bool fits(const sMERCENARY& hero, int level);

private:
    void onBtnYes(int hero);

    const int m_recipe;
    const MercMixInfo::Need m_need;
};
