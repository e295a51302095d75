// The lucky boxes: a card for each. What a box holds is seen once it has opened.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

struct LuckyBoxWon;

class UILuckyBox : public UISwallowPopup {
public:
    UILuckyBox();
    void createControl(UIResource* element) override;
    void onExit() override;

protected:
    void loopCheckTouched(float seconds) override;    // the VIP time runs on, too

private:
    void setDPList();
    void callbackSuccess(const LuckyBoxWon& won);
    void showTickets();

    Label *m_vipTime = nullptr, *m_tickets = nullptr; // children
    InstanceManager::Entry m_entry{"UILuckyBox", this};
};
