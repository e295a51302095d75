// Who has earned the most points with orders this week: those of customers, or those that the drone carries.
#pragma once

#include "data/InstanceManager.h"
#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

struct OrderRankingRewarded;
struct OrderRankingTold;

class PopupFournitureRanking : public UISwallowPopup {
public:
    explicit PopupFournitureRanking(bool drone);
    void createControl(UIResource* element) override;

private:
    void setDpList();
    void told(const OrderRankingTold& answer);
    void countDown();                                 // to the end of the week, and of the next one
    void showRemainTime(int64_t left);
    void onBtnReward();
    void rewarded(const OrderRankingRewarded& answer);

    const bool m_drone;
    Label* m_remainTime = nullptr;                    // a child
    Ptr<Node> m_own;                                  // the player's row, below the list
    Countdown m_left;
    InstanceManager::Entry m_entry{"PopupFournitureRanking", this};
};
