// The guild window's page about its orders: who has done how much this week, and what that brings.
#pragma once

#include "ui/UIBasePopup.h"

class UIGuildOrderContribute : public UIBasePopup {
public:
    static UIGuildOrderContribute* create();       // released at the end of the frame, unless somebody adds it

    UIGuildOrderContribute();
    void onBtnLastRank();

    void createControl(UIResource* r) override;
    void BackToGamePlay() override { removeFromParent(); }

private:
    void initRankingList();
    void initRewardList();

    Ptr<Label> m_nobody;                           // while that is so
};
