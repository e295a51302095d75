// The tasks of the day and of the week, and what the player has reached over the years.
#pragma once

#include <vector>

#include "data/InstanceManager.h"
#include "state/quests/DWMQuestManager.h"
#include "ui/UIBasePopup.h"

class DailyBoxes;

class PannelDWMQuest : public UISwallowPopup {
public:
    PannelDWMQuest();
    void createControl(UIResource* element) override;
    void close();
    void onQuestTab(int tab);

private:
    void addTab(UIResource* element, int tab, const char* caption);
    void setQuestDPList(int tab);
    void askPoints();
    void showPoints();
    void showTime();
    void setCompIcon();

    int m_tab = missionDaily;
    int m_counted = -1;  // of the day's tasks, when their points were asked for
    Ptr<CellList> m_list;
    Label *m_time = nullptr, *m_points = nullptr;  // children
    Ptr<DailyBoxes> m_boxes;
    InstanceManager::Entry m_entry{"PannelDWMQuest", this};
};
