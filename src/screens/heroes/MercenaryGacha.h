// New heroes come out of boxes. A page of the heroes' screen: the chosen box, and what many draws bring beside them.
#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/Node.h"

class PillTabs;
class UICommonDrawGacha;
class UIMercenary;
struct HeroesDrawn;

class MercenaryGacha : public Node {
public:
    explicit MercenaryGacha(UIMercenary& hub);
    void refreshButtonState();                    // tickets may have come or gone

private:
    void show(int index);
    void receiveDrawGacha(const HeroesDrawn& drawn);

    std::vector<Ptr<UICommonDrawGacha>> m_boxes;
    Ptr<PillTabs> m_tabs;
    int m_shown = 0;
};
