// The cards of new heroes turn, one after another. Then the player may draw the same again.
#pragma once

#include <vector>

#include "data/mercenary/sMERCENARY.h"
#include "screens/heroes/DrawPrice.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class GachaAnimation : public UISwallowPopup, public GuideTutorialObject {
public:
    enum Action { kBurst = 1145, kOneCard = 3400, kManyCards = 3405 };

    // Heroes who come by post cost nothing, and there is no `again`.
    explicit GachaAnimation(std::vector<sMERCENARY> heroes, DrawPrice price = {}, Callback<> again = {});
    void initGuideTutorial() override;

private:
    void play(int action, Node* on, Point at, float scale, Callback<> then = {});
    void createExplosionEffect_2();
    void callFuncAfterBookAction();
    void callFuncAfterCardAction(size_t index);
    void showButtons();

    const std::vector<sMERCENARY> m_heroes;
    const DrawPrice m_price;
    const Callback<> m_again;
    std::vector<Ptr<Node>> m_backs;
    Ptr<Node> m_hint, m_close;
};
