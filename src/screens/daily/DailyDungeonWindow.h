// What the windows about the daily dungeons share: three tabs, and today's dungeons on the left.
#pragma once

#include "ui/UIBasePopup.h"

class UIDailyDungeonPickRateDP;
struct EventDungeonMetaData;

class DailyDungeonWindow : public UISwallowPopup {
public:
    enum Tab { kNoTab = -1, kDungeons, kPickRates, kRewards };
    void createControl(UIResource* r) override;

protected:
    explicit DailyDungeonWindow(int tab) : m_tab(tab) {}

    void setScroll();                                                          // the dungeons
    virtual UIDailyDungeonPickRateDP* makeRow(const EventDungeonMetaData& dungeon) = 0;
    virtual void onBtnDP(UIDailyDungeonPickRateDP* row) = 0;                   // it was tapped
    bool choose(int group);                                                    // false: it is that already
    UIDailyDungeonPickRateDP* row(int index) const;                            // null past the end
    void chooseFirst(int group);                                               // as if it was tapped, when it is there

    int m_selectedGroup = -1;

private:
    void onTab(int tab);

    const int m_tab;
    Ptr<CellList> m_rows;
};
