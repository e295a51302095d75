// Who shall stand in a place of the shop: the hero who is there, and those who could take his place.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class PopupMercenaryList : public UISwallowPopup, public GuideTutorialObject {
public:
    explicit PopupMercenaryList(int hero);        // sMERCENARY::localIndex; -1: the place is empty
    void createControl(UIResource* r) override;
    void initGuideTutorial() override;
    void onBtnDP(int chosen);

private:
    void initDPList();

    const int m_hero;
    Ptr<CellList> m_list;
    InstanceManager::Entry m_entry{"PopupMercenaryList", this};
};
