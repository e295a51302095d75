// One of the boxes of the material shop: an order on its way, one that has come, room for another, or the next box that
// can be bought.
#pragma once

#include <memory>

#include "ui/Gauge.h"
#include "ui/UIBase.h"

class UIBasePopup;
struct MtrlOrderData;

class UIMtrlShopOrderDP : public UIBase {
public:
    UIMtrlShopOrderDP(UIBasePopup* shop, int box);
    void createControl(UIResource* element) override;
    void show();  // as the box is now
    void onEnter() override;
    bool onTouchBegan(Touch& touch) override;
    bool isDelivered() const;  // a tap takes it

private:
    struct BubbleOpened {  // news: the others close
        const UIMtrlShopOrderDP* box;
    };

    const MtrlOrderData& order() const;
    int64_t secondsLeft() const;
    void showOrder();
    void timeTick(int64_t left);
    void setBubble(bool on);
    void onSelectDPBox();
    void onBtnBuyCash();
    void get();  // for gems while it is still on its way
    void buyBox();

    const int m_box;
    Weak<UIBasePopup> m_shop;
    Ptr<Node> m_shown, m_bubble;
    Ptr<Label> m_time;
    Countdown m_left;
    std::weak_ptr<void> m_press;
};
