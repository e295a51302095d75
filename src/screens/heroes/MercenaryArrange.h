// The places in the shop where heroes wait for friends who borrow them. A page of the heroes' screen.
#pragma once

#include <cstdint>

#include "core/Engine.h"
#include "engine/Node.h"
#include "screens/orders/OrderEffects.h"

class ArrangeDP;
class CellList;
class UIMercenary;

class MercenaryArrange : public Node {
public:
    explicit MercenaryArrange(UIMercenary& hub);
    void updateDPList();

    void onBtnDP(int hero);                       // who shall stand there instead; -1 for an empty place
    void onBtnRemove(int hero);

private:
    void initGuideTutorial();                     // on the first place
    void showPresent(int material);               // of a friend; nothing is 0 or below

    UIMercenary& m_hub;
    Ptr<CellList> m_list;
    OrderEffects m_effects;                       // what friends have paid
};
