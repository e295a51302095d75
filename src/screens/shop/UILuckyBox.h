// The lucky boxes: a card for each. What a box holds is seen once it has opened.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class CkivoCharacter;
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
    Ptr<CkivoCharacter> m_opening;                    // the box as it opens
    InstanceManager::Entry m_entry{"UILuckyBox", this};
};
