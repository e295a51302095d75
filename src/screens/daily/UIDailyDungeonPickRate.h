// About the daily dungeons: with whom others win there, what one may find, and who is stronger there.
#pragma once

#include "screens/daily/DailyDungeonWindow.h"

class SortButton;

class UIDailyDungeonPickRate : public DailyDungeonWindow {
public:
    enum POPUPSTATE { kPicks, kPrizes, kBuffs };

    explicit UIDailyDungeonPickRate(POPUPSTATE state);
    static void open(POPUPSTATE state);

    void createControl(UIResource* r) override;

private:
    UIDailyDungeonPickRateDP* makeRow(const EventDungeonMetaData& dungeon) override;
    void onBtnDP(UIDailyDungeonPickRateDP* row) override;
    void setDropBtn();
    void updateSubScroll();
    void drawRewardInfoImg();

    const POPUPSTATE m_state;
    int m_selectedStage = 0;
    Ptr<Node> m_detailFrame, m_rewardImage;
    Ptr<SortButton> m_stages;
};
