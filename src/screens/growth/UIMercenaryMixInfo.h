// Who comes of whom: each fusion with the heroes that it needs, and theirs.
#pragma once

#include "ui/UIBasePopup.h"
#include "ui/lists/PopupCell.h"

// A hero of the table in a grid.
class UIMercenaryMixInfoDP : public PopupCell {
public:
    UIMercenaryMixInfoDP(UIBasePopup* screen, int npcId, Callback<int> chosen)
        : PopupCell(screen, ""), m_npcId(npcId), m_chosen(std::move(chosen)) {}
    void loadSprite() override;
    bool touchEndedWithLocation(Point at) override;

private:
    const int m_npcId;
    const Callback<int> m_chosen;
};

class UIMercenaryMixInfo : public UISwallowPopup {
public:
    UIMercenaryMixInfo();
    void createControl(UIResource* r) override;

private:
    void createTreeBox(int target);
    void createMercBtn(int npcId, Point at, float scale);

    Ptr<Node> m_tree;
};
