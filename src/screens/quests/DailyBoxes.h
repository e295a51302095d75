// The boxes of the day stand along a gauge: the points of the day's tasks open one after the other.
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"

class UIBasePopup;
struct NewDailyQuestStepRwdData;

class DailyBoxes : public Node {
public:
    explicit DailyBoxes(UIBasePopup* panel);

private:
    void addBox(UIBasePopup* panel, Node* gauge, const NewDailyQuestStepRwdData& box);
    void onBtnBox(int step, Point at);
    void showRewards(const NewDailyQuestStepRwdData& box, Point at);

    Ptr<Node> m_rewards;  // what a box will hold
    int m_shown = 0;      // whose they are
};
