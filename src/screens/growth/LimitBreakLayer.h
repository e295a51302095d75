// Breaks a hero's limit, so that he can learn more: one other hero is used up for it.
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"

class CUpgradeDP;
class UIBasePopup;
class cUIButtonAction;
struct sMERCENARY;

class LimitBreakLayer : public Node {
public:
    LimitBreakLayer(UIBasePopup& screen, const sMERCENARY& hero);  // the screen takes care of the button and the list

private:
    void onBtnDP(CUpgradeDP* cell);
    void onBtnLimitBreak();
    void choose(CUpgradeDP* cell);

    const int m_hero;
    int m_food = -1, m_price = 0;
    cUIButtonAction* m_button = nullptr;  // a child
};
