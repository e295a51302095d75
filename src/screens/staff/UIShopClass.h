// The ladder of the shop's classes, with the player's photo at his level and his friends at theirs.
#pragma once

#include "ui/UIBasePopup.h"

class UIShopClassDP;

class UIShopClass : public UISwallowPopup {
public:
    explicit UIShopClass(bool isLevelUp);  // the photo climbs to the new level
    void createControl(UIResource* element) override;
    void BackToGamePlay() override;
    void setStar();
    void resetDPList();
    bool upgradeShopClass();  // the class that the player has just left opens something; false without one

private:
    void setDPList();
    void setLevelMark();
    void animateLevelMarkMove();
    void animateLevelMarkEffect(Node* mark);
    void putOn(Sprite* mark);

    Label* m_rank = nullptr;  // a child
    Size m_cell;
    Ptr<engine::ScrollView> m_list;
    std::vector<Ptr<UIShopClassDP>> m_rows;
};
