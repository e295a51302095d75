// What part-timers learn: the player's trainings or a friend's, and the help that the player has offered.
//
// Rests: only the tour opens it at present.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class UITraining : public UISwallowPopup {
public:
    enum Mode { kOwn = 1, kFriends = 2 };

    UITraining(int mode, int64_t friendNo);
    void createControl(UIResource* element) override;

private:
    enum Tab { kStore, kInven, kTabs };

    void chooseTab(int tab);
    void setDPList();
    void setStoreDPList();
    void setInvenDPList();
    void setLabelNotice();

    const int m_mode;
    int m_tab = kStore, m_sort = 0;
    Label *m_notice = nullptr, *m_count = nullptr;  // children
    InstanceManager::Entry m_entry{"UITraining", this};
};
