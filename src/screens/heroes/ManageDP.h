// A card of the roster: it leads to the hero's own screen, makes him better, or lets him go.
#pragma once

#include "screens/heroes/HeroCell.h"

class MercenaryManage;

class ManageDP : public HeroCell {
public:
    ManageDP(UIBasePopup* hub, const sMERCENARY& hero, MercenaryManage& roster)
        : HeroCell(hub, &hero), m_roster(roster) {}
    void createControl(UIResource* r) override;
    void loadSprite() override;
    void initGuideTutorial();

private:
    MercenaryManage& m_roster;
};
