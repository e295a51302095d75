// The player's riders, and those to buy.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class UIRiderDP;
struct RiderBought;

class UIRider : public UISwallowPopup {
public:
    // The values double as the numbers of the page buttons in the layout, so their order matters.
    // pageCount is no page but the end of the loop over the buttons.
    enum eRiderPageState { pageMine, pageShop, pageCount };

    explicit UIRider(int page);
    void createControl(UIResource* element) override;

private:
    void UpdateStateBtn();
    void setDPList();
    void InitLabelRiderState();  // how many are placed
    void recvMsg_RiderBuy(const RiderBought& bought);
    void recvMsg_RiderSell();

    // One of the pages above, never pageCount.
    int m_page;
    Label *m_help = nullptr, *m_count = nullptr;  // children
    InstanceManager::Entry m_entry{"UIRider", this};
};
