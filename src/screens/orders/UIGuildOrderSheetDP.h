// One box of the guild's orders. Whoever takes a box has some time to fill it; the others see his photo on it.
#pragma once

#include "screens/orders/OrderCell.h"
#include "state/guild/GuildOrderManager.h"
#include "ui/Gauge.h"

class CommonPopup;
struct Cost;

class UIGuildOrderSheetDP : public OrderCell {
public:
    // `place`: on its page, from 0 to 11.
    UIGuildOrderSheetDP(UIBasePopup* sheet, int place, const GuildOrderSubMission& box);

    void onExit() override;

    static int priceOfRest(int64_t seconds);       // cash to end a break that still takes so long
    static int priceOfMissing(const GuildOrderSubMission& box);
    static int priceOfPick();                      // 0 while some are free

protected:
    void createControl(UIResource* r) override;
    bool canOpen() const override;
    void onSelectDPBox() override;
    Node* makeBubble() override;
    void fillBubble(Node& bubble) override;
    std::string countText() const override;

private:
    bool isPacked() const { return m_box.state == 1; }
    bool isMine() const;
    bool hasAll() const;  // in his bag
    void addRest(Node* cover);
    void addWorker();
    void restTick(int64_t left);
    void workTick(int64_t left);
    CommonPopup* askAbout(const std::string& text, const Cost& cost, Callback<> yes);
    void onBtnRequest();
    static void take(UIBasePopup& board, int box);
    void onBtnChange();
    void onBtnPacking();
    void onBtnUseCash();
    void onBtnCoolReset();

    const int m_place;
    const GuildOrderSubMission m_box;
    const bool m_isResting;
    Countdown m_rest, m_work;
    Ptr<Node> m_cover;
    Ptr<Label> m_restTime, m_restPrice, m_workTime;
};
