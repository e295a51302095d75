// What a workbench is making, and how long it still takes. It can be finished for cash, or sooner with tickets.
#pragma once

#include <cstdint>
#include <optional>

#include "screens/recipes/RecipeDPInfo.h"
#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

class PopupSpRcpQuickMake : public UISwallowPopup {
public:
    // The end is the server's YYMMDDhhmmss, as a number. `paid`: the bench was bought for cash, which makes it faster.
    PopupSpRcpQuickMake(int64_t key, int64_t end, int recipe, int level, bool paid);
    void createControl(UIResource* element) override;

private:
    // A button for one of the ways to have it sooner, at this part of the panel's width.
    void addWay(UIResource* element, void (PopupSpRcpQuickMake::*pressed)(), const std::string& text, Place at,
                float x);
    void addCount(Node* box);  // of the goods; in green when there are more of them than usual
    void timeTick(int64_t left);
    void onBuyYes();
    void onBtnTime();

    const int64_t m_key;
    const bool m_isPaid;
    const std::optional<RecipeDPInfo> m_recipe;
    int64_t m_end;    // the server's second
    int m_price = 0;  // as it was when the popup opened
    Label* m_timer = nullptr;
    Countdown m_countdown;
};
