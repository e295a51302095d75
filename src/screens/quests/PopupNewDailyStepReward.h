// What the player has just found in a box of the daily tasks.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

struct NewDailyQuestStepReward;
struct Place;

class PopupNewDailyStepReward : public UISwallowPopup {
public:
    explicit PopupNewDailyStepReward(int step);  // of DWMQuestManager's daily boxes
    void createControl(UIResource* r) override;

    static void addIcon(Node* parent, const NewDailyQuestStepReward& reward, Place place, float size);

private:
    void addRewards(Node* box);
    void addPerson(Node* place);

    const int m_step;
    InstanceManager::Entry m_entry{"PopupNewDailyStepReward", this};
};
