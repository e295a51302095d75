// The event for those who spend cash: three rewards, one after another. While it is locked, it tells how much cash has
// to be bought until it opens again.
#pragma once

#include <array>

#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

class PopupConsumeBonus : public UISwallowPopup {
public:
    static constexpr int kTag = 119;

    PopupConsumeBonus();
    void createControl(UIResource* r) override;
    void setButtonState();  // both: as the server told last
    void setLockState();

private:
    void showTime(int64_t left);
    void onBtnReward(size_t step);

    std::array<Ptr<Node>, 3> m_buttons;  // on their rows
    Ptr<Label> m_spent, m_time;
    Gauge m_charged;
    Countdown m_left;
};
