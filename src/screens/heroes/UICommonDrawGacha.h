// A box of heroes: who may be in it, a button for one and one for ten of them, and what many draws bring.
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Node.h"
#include "screens/heroes/DrawPrice.h"
#include "state/mercenary/GachaDataManager.h"

class UIMercenary;
class cUIButtonAction;

class UICommonDrawGacha : public Node {
public:
    UICommonDrawGacha(UIMercenary& hub, const BoxListData& box);
    std::string title() const;
    DrawPrice price(int draws) const { return priceOfDraws(m_box, draws); }
    void refreshBtnCost();
    void onBtnGacha(int draws);                   // asks first

private:
    void showHeroes();
    void showPremium();
    void addDrawButton(int draws, float x);
    void createPopupBuyQuestion(int draws);
    void sendDataRadomBuyCall(int draws);
    void initGuideTutorial();
    bool isTaught() const;

    UIMercenary& m_hub;
    const BoxListData m_box;
    cUIButtonAction *m_one = nullptr, *m_ten = nullptr;  // children
    Ptr<Node> m_onePrice, m_tenPrice;
    bool m_hasDrawn = false;                      // the lesson gives one hero
};
