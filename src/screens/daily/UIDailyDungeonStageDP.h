// A stage of a daily dungeon: locked, ready or cleared, and the way into it.
#pragma once

#include "ui/Gauge.h"
#include "ui/lists/PopupCell.h"

class UIDailyDungeon;
struct EventDungeonMetaData;
struct MyEventDungeonData;
namespace engine {
class Button;
}

class UIDailyDungeonStageDP : public PopupCell {
public:
    static constexpr Size kCell{276.5f, 53};

    UIDailyDungeonStageDP(UIDailyDungeon* window, const EventDungeonMetaData& stage);
    void createControl(UIResource* r) override;
    void removeSprites() override;

private:
    void addTitle(Node* panel);
    void addGoButton(UIResource* r);
    int enemyLevel() const;                       // 0 unknown
    const MyEventDungeonData* run() const;        // while heroes are there
    void timeTick(int64_t left);

    void onBtnGo();
    void buyVisit();
    void stageApCheckAndGo();
    void createWaitRoomUI();

    UIDailyDungeon& m_window;
    const EventDungeonMetaData& m_data;           // a row of the table
    Ptr<engine::Button> m_goButton;
    Ptr<Label> m_timeLabel;
    Countdown m_left;
};
