// One delivery: who waits for it, what it takes and brings, and how long the rider is away.
#pragma once

#include "ui/Gauge.h"
#include "ui/lists/PopupCell.h"

struct InvenRiderInfo;
struct RiderTaskData;

class UIRiderTaskDP : public PopupCell {
public:
    static bool hasMaterials(const RiderTaskData& task);
    static int quickFinishCash(const RiderTaskData& task, int64_t secondsLeft);

    // With the rider who is on the road for it, or null.
    UIRiderTaskDP(UIBasePopup* screen, int number, const RiderTaskData& task, const InvenRiderInfo* rider);
    void createControl(UIResource* element) override;
    void loadSprite() override;

private:
    struct Need {
        int type, item, count;
    };
    Need need(int place) const;
    void setTaskInfoLabel();
    void addCustomer(UIResource* element);
    void addNeed(UIResource* element, int place);
    void SetMtrlBubble(UIResource* element, int place);
    void timeTick(int64_t left);
    void finishNow();

    const int m_number, m_riderKey, m_riderNumber;
    const int64_t m_end;  // the server's second; 0 for a delivery that nobody is on the road for
    const RiderTaskData& m_task;
    Label* m_duration = nullptr;  // a child
    Countdown m_countdown;
};
