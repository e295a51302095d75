// One of the places for research: what runs there and how long, or nothing.
#pragma once

#include "ui/Gauge.h"
#include "ui/UIBase.h"

struct DoingResearch;

class UILaboratorySlot : public UIBase {
public:
    UILaboratorySlot(const DoingResearch* research, Callback<> ended);
    void createControl(UIResource* element) override;
    bool isBusy() const { return m_isBusy; }
    bool isAt(Point at);             // in points of the window

private:
    void timeTick(int64_t left);

    const bool m_isBusy;
    const Callback<> m_ended;
    Label* m_time = nullptr;         // a child
    Countdown m_countdown;
};
