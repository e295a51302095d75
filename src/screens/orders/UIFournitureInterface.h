// The strip on top of all order boards: tabs for the customers', the guild's and the event's orders and those by air,
// what the player owns, and the way out. There is one; it moves from board to board, and goes with the last of them.
//
//     UIFournitureInterface::getInstance()->attach(this, UIFournitureInterface::kGuild);   // a board, as it enters
//     UIFournitureInterface::getInstance()->closeUI();          // leaves the orders
#pragma once

#include <array>

#include "ui/UIBase.h"

class UIBasePopup;

class UIFournitureInterface : public UIBase {
public:
    enum Tab { kCustomers = 0, kGuild = 1, kEvent = 2, kDrone = 3, kTabs = 4 };

    static UIFournitureInterface* getInstance();                  // a new one when no board is open

    void attach(UIBasePopup* board, Tab tab);
    void closeUI(Callback<> then = {});                           // the open board slides out with the strip
    bool isOnBoard() const { return m_board; }
    int getCurTab() const { return m_curTab; }
    Node* closeButton() const { return m_close; }

    // --- Open a board in place of the open one, or ask for its orders first. False: nothing happens.
    bool onBtnOrder();
    bool onBtnGuildOrder();
    bool onBtnEventFourniture();
    bool onBtnDroneOrders();
    bool onBtnBoard();
    bool onBtnGuildOrderRanking();
    void openGuildOrderSheet();
    void openGuildOrderBoard();

private:
    UIFournitureInterface();
    void onTabListener(int tab);
    void setTabVisible();
    void replaceBoard(UIBasePopup* board, int tag, int z);
    void poll();

    struct TabFace {
        Ptr<KivoSpriteTouch> button;                              // while another tab is chosen
        Ptr<Node> highlight;
    };
    std::array<TabFace, kTabs> m_tabs;
    Ptr<KivoSpriteTouch> m_close;
    Weak<UIBasePopup> m_board;
    int m_curTab = kCustomers;
};
