// The orders of an event: pages, each with a story and a handful of orders, and a reward when all are packed.
#pragma once

#include <array>
#include <vector>

#include "data/InstanceManager.h"
#include "screens/orders/OrderEffects.h"
#include "screens/orders/OrderStory.h"
#include "state/orders/EventFournitureDataManager.h"
#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

class UIFournitureEventDP;

class UIFournitureEvent : public UISwallowPopup {
public:
    UIFournitureEvent();

    void onBtnOrder(int position);                 // shows this page
    void onBtnComplete();
    OrderEffects& effects() { return m_effects; }

    void createControl(UIResource* r) override;
    void onEnter() override;
    void onExit() override;

private:
    static constexpr int kPages = 6, kNone = -1;

    const EventFourniturePageData* shown() const;
    void createPageButton();
    void markChosen();
    void showPage();
    void showReward(bool show);
    void showStory(const EventFourniturePageData& page);
    void clear();
    void timeTick(int64_t left);
    void setTimeOverState();
    void packed(const EventOrderPacked& news);
    void paid(const EventPagePaid& news);

    int m_position = kNone;
    std::array<Ptr<cUIButtonAction>, kPages> m_pages;
    std::array<Ptr<Sprite>, kPages> m_marks;       // on the chosen one
    std::vector<Weak<UIFournitureEventDP>> m_cells;
    OrderStory m_story;
    OrderEffects m_effects;
    Countdown m_countdown;
    Ptr<cUIButtonAction> m_btnComplete;
    Ptr<Node> m_rewardPanel, m_timePanel, m_boxPicture, m_bubbleL, m_bubbleR;
    Ptr<Label> m_remain, m_gold, m_exp;
    InstanceManager::Entry m_entry{"UIFournitureEvent", this};
};
