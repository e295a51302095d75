// Somebody in a car at the drive-through window orders burgers: the player stacks each one as it is shown, before the
// driver has to go.
#pragma once

#include <array>
#include <vector>

#include "ui/UIBasePopup.h"

class GCharacter;

class PopupGameDriveThru : public UISwallowPopup {
public:
    enum Ingredient { kSalad = 1, kCheese, kMeat, kIngredients = 3 };

    PopupGameDriveThru(int burgers, GCharacter* customer);

    // What a served car pays: some windows are worth more than others.
    static int raisedByWindow(int gold, const GCharacter& car);

    void StackBurger(int ingredient);
    const std::vector<int>& order() const { return m_order; }     // the burger at hand, from the bottom up
    int served() const { return m_served; }
    bool isOver() const { return m_isOver; }

    void createControl(UIResource* r) override;

private:
    static constexpr int kMostBurgers = 10;

    void CreateTargetBurger();
    Sprite* addLayer(const std::string& picture, Point at, float scale);
    void showBubble(const char* which);
    void TimeSpend();
    void TimerSet();
    void GameEnded(bool won);
    void leave();
    int reward(const GCharacter& customer) const;

    const int m_burgers, m_customer, m_car;
    int m_served = 0, m_gold = 0;
    float m_remainTime = 10;
    bool m_isOver = false, m_isWon = false;
    std::vector<int> m_order;
    std::vector<Ptr<Sprite>> m_shown, m_stack, m_icons;
    std::array<Point, kMostBurgers> m_slots;
    Ptr<Node> m_digits;
    Ptr<Sprite> m_result, m_bubble;
};
