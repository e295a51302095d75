// The older options screen: a switch for music, effects and each kind of message, and a page for the account.
//
// Rests: only the tour opens it at present.
#pragma once

#include <array>

#include "ui/UIBasePopup.h"

class GameSceneOptionNew : public UISwallowPopup {
public:
    GameSceneOptionNew();
    void createControl(UIResource* element) override;
    void BackToGamePlay() override;   // tells the server what has changed

    void onBtnAccount();
    void onBtnScreenShot();
    void onBtnInitinfo();             // forgets this device's settings, but not a guest's account
    void onBtnCoupon();
    void onBtnCafe();

private:
    enum Row { kMusic, kEffects, kFirstMessage, kLastMessage = 5, kRows };
    struct Switch {
        Ptr<cUIButtonAction> on, off;
    };
    void addSwitch(UIResource* element, int row, bool on);
    void flip(int row);
    void show(int row);

    std::array<Switch, kRows> m_switches;
    std::array<bool, kRows> m_isOn{};
};

class GameSceneOptionNewAccount : public UISwallowPopup {
public:
    GameSceneOptionNewAccount();
    void createControl(UIResource* element) override;
};
