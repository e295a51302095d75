// The daily dungeons: on the left those of today, on the right the stages of the chosen one.
#pragma once

#include "screens/daily/DailyDungeonWindow.h"

class UIDailyDungeon : public DailyDungeonWindow {
public:
    UIDailyDungeon();
    static void open();                           // unless it is open

    void createControl(UIResource* r) override;

private:
    UIDailyDungeonPickRateDP* makeRow(const EventDungeonMetaData& dungeon) override;
    void onBtnDP(UIDailyDungeonPickRateDP* row) override;
    void initScrollLayer();
    void refreshUI();
    void settleFinished(float seconds);
    static void offerPass(int group);

    int64_t m_settledRun = -1;                    // its start
};
