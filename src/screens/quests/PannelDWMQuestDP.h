// One task or achievement: how far it is, what it brings, and a way to where it is done.
#pragma once

#include <string>
#include <vector>

#include "state/quests/DWMQuestManager.h"
#include "ui/lists/PopupCell.h"

class PannelDWMQuest;

// What a row shows of a task, of the reward for all of them, or of an achievement.
struct MissionRow {
    explicit MissionRow(const DWMQuestData& quest);
    explicit MissionRow(const DWMAchieveData& achievement);
    explicit MissionRow(const NewDailyQuestProgressData& quest);

    int tab = missionDaily, index = -1;
    int kind = 0, target = 0, goal = 0, progress = 0;
    int price = 0;  // gems that finish it at once
    bool isAllClear = false, isTaken = false;
    std::string title, subject, tip;
    std::vector<DWMQuestRewardData> rewards;

    bool isDone() const { return progress >= goal; }

private:
    void nameIt(int nameKind);
};

class PannelDWMQuestDP : public PopupCell {
public:
    PannelDWMQuestDP(PannelDWMQuest& panel, MissionRow row);
    void createControl(UIResource* element) override;

private:
    void addNames(Sprite* ground);
    void addReward(UIResource* element);
    void toggleTip(engine::Widget* key);
    void onBtnReceiveReward();
    void onBtnClearImmediately();
    void onBtnGoImmediately();

    const MissionRow m_row;
    Weak<Sprite> m_tip;
};
