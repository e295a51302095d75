// One order on a page of the event's board.
#pragma once

#include "screens/orders/OrderCell.h"
#include "state/orders/EventFournitureDataManager.h"

class UIFournitureEventDP : public OrderCell {
public:
    UIFournitureEventDP(UIBasePopup* board, int page, int mission, const EventFournitureMissionData& data);

protected:
    void createControl(UIResource*) override {}
    bool canOpen() const override { return !m_data.done; }
    void fillBubble(Node& bubble) override;

private:
    void onBtnPacking();
    void goToSource();
    int place() const;                             // where its material comes from; 0 for goods

    const int m_page, m_mission;
    const EventFournitureMissionData m_data;
};
