// An intruder in the shop: each tap makes him drop something, until he has had enough or the time is over.
#pragma once

#include "ui/UIBasePopup.h"

class GCharacter;

class PopupIntruder : public UISwallowPopup {
public:
    explicit PopupIntruder(const GCharacter* intruder);

    bool onTouchBegan(Touch& touch) override;
    void createControl(UIResource* r) override;
    void onEnter() override;
    void onExit() override;

private:
    void addFigures(int job);
    void addReward();
    void leave();

    int m_intruder = -1, m_job = -1;               // his index
    Point m_at;
    int m_gold = 0, m_energy = 0, m_taps = 0;
    bool m_isOver = false;
    Ptr<Sprite> m_picture, m_flash;
};
