// The flag of a dungeon on the map: closed, open, or with heroes who are away there for a while yet.
#pragma once

#include "ui/Gauge.h"
#include "ui/UIBase.h"

struct DungeonData;
namespace engine {
class ProgressTimer;
}

enum class DungeonStatus { closed, idle, attacked };
DungeonStatus statusOf(const DungeonData& dungeon);

class UIMapDungeonNode : public UIBase {
public:
    UIMapDungeonNode(const DungeonData& dungeon, Callback<> clicked);

    const DungeonData& dungeon() const { return m_dungeon; }
    void reset();                                  // as it stands now
    void setSelected(bool selected);

private:
    void addTouchArea(Node* parent, Size size, Point middle);
    void showAttack();
    void updateTime(int64_t left);

    const DungeonData& m_dungeon;
    const Callback<> m_clicked;
    DungeonStatus m_status = DungeonStatus::closed;
    Ptr<Node> m_look;
    Ptr<Sprite> m_flag;
    Ptr<Node> m_fight, m_time;                     // until the heroes are back
    Ptr<engine::ProgressTimer> m_progress;
    Ptr<Label> m_timeLabel;
    Countdown m_left;
};
