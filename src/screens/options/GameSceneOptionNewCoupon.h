// The player types a coupon's number on the host's keyboard, and gets what it is worth.
#pragma once

#include <string>

#include "state/PlayerNews.h"
#include "ui/UIBasePopup.h"

class GameSceneOptionNewCoupon : public UISwallowPopup {
public:
    GameSceneOptionNewCoupon();
    void createControl(UIResource* element) override;
    void BackToGamePlay() override { BackToGamePlayWithIconControl(popupCount < 2); }  // the options lie below
    bool onTouchBegan(Touch& touch) override;        // on the field: the keyboard comes back

    void onBtnConfirm();                             // the host hands over what was typed
    void recvCouponText(const char* text);           // shows it
    void viewRewardPopup(const CouponAnswered& answer);  // the server has answered

private:
    void showLabel();
    void openKeyboard();

    Ptr<Label> m_number;
};

// What the server said to it.
class GameSceneOptionNewCouponSub : public UISwallowPopup {
public:
    explicit GameSceneOptionNewCouponSub(const CouponAnswered& answer);
    void createControl(UIResource* element) override;
    void BackToGamePlay() override { BackToGamePlayWithIconControl(popupCount < 2); }
    void onBtnOk();

private:
    void showLabel(const CouponAnswered& answer);
};
