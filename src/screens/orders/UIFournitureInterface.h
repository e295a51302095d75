// The strip on top of all order boards: tabs for the customers', the guild's and the event's orders. There is one, and
// it rides on the board that is open.
//
//     UIFournitureInterface::getInstance()->attach(this);       // a board, as it enters
//     UIFournitureInterface::getInstance()->closeUI();          // leaves the orders
#pragma once

#include "core/NotBuilt.h"
#include "ui/UIBase.h"

class UIBasePopup;

class UIFournitureInterface : public UIBase {
public:
    enum Tab { kCustomers = 0, kGuild = 1, kEvent = 2 };

    static UIFournitureInterface* getInstance() {                 // made anew when the last one was closed
        static const auto strip = Ptr<UIFournitureInterface>::adopt(new UIFournitureInterface);
        return strip.get();
    }
    void attach(UIBasePopup* board) NOT_BUILT();
    void detach() NOT_BUILT();
    void closeUI() NOT_BUILT();                                   // the open board slides out with the strip
    int getCurTab() const { return m_curTab; }

    // --- Open a board in place of the open one, or ask for its orders first. False: nothing happens.
    bool onBtnOrder() NOT_BUILT(false);
    bool onBtnGuildOrder() NOT_BUILT(false);
    bool onBtnEventFourniture() NOT_BUILT(false);
    bool onBtnBoard() NOT_BUILT(false);
    bool onBtnGuildOrderRanking() NOT_BUILT(false);
    void openGuildOrderSheet() NOT_BUILT();
    void openGuildOrderBoard() NOT_BUILT();

private:
    int m_curTab = kCustomers;
};
