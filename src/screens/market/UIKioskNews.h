// What other players advertise, page by page, and how long the visiting merchant stays with his goods.
#pragma once

#include "data/InstanceManager.h"
#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class UIKioskNews : public UISwallowPopup, public GuideTutorialObject {
public:
    UIKioskNews();
    void createControl(UIResource* element) override;
    void initGuideTutorial() override;
    void onTouchEnded(Touch& touch) override;    // a swipe turns the page

private:
    static constexpr int kColumns = 4, kRows = 2;

    void setDPList();
    void turn(int by);
    void startTimer();                           // until the list may be asked for again
    void timeTick(int64_t left);
    void onBtnReset();
    void onBtnClose() { slideOut(tUiMove::toRight); }

    Ptr<CellList> m_list;
    int m_page = 0;
    Label* m_timer = nullptr;                    // a child
    Countdown m_countdown;
    InstanceManager::Entry m_entry{"UIKioskNews", this};
};
