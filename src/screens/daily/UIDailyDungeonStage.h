// A run through a daily dungeon: its battle, and then the time until the heroes are back.
//
//     UIDailyDungeonStage::open({group, stage, deck, enemies}, false);
#pragma once

#include <vector>

#include "screens/battle/BattleClock.h"
#include "ui/UIBasePopup.h"

class BattleField;
class RewardChest;
struct BattleObjectData;
struct DailyDungeonSettled;
struct EventDungeonMetaData;
struct MyEventDungeonData;

class UIDailyDungeonStage : public UISwallowPopup {
public:
    struct Run {
        int group = -1, stage = -1;
        std::vector<int> deck, enemies;                    // sMERCENARY::localIndex; EventDungeonMetaData::monsters
    };
    UIDailyDungeonStage(Run run, bool resumes);            // resumes: it has begun before
    ~UIDailyDungeonStage() override;
    static UIDailyDungeonStage* open(Run run, bool resumes);  // unless one is open; null then
    // How the last battle there stood, before heroes set out again: the game may end before their first blow.
    static void forgetLast(const Run& run);

    void createControl(UIResource* element) override;
    void onExit() override;
    static void openMap();                                 // unless it is open

private:
    // --- The battle
    void addFighters();
    void startDungeon();
    void runTimeTick(float seconds);
    const MyEventDungeonData* progress() const;
    int64_t secondsLeft() const;
    void battleEnded(int end);                             // BattleScreen::End
    void onBtnExit();

    // --- What comes of it (UIDailyDungeonResults.cpp)
    void complete(bool settles, int cash);
    void settled(const DailyDungeonSettled& result);
    void showRewards(const DailyDungeonSettled& result);
    void showFail(int gold);
    void showOutcome();
    void createCashOutBtn();
    void onBtnCashOut();

    const Run m_run;
    const EventDungeonMetaData* const m_row;               // may be missing
    const bool m_resumes;
    int64_t m_endTime = 0;
    BattleField* m_field = nullptr;                        // a child
    BattleClock m_clock{BattleClock::kEmpties};
    Ptr<RewardChest> m_chest;
    Ptr<Node> m_cashOutButton;
    bool m_isWin = false, m_isTimeOver = false, m_isReported = false, m_isWaiting = false;
};
