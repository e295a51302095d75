// The city's merchant: he sells goods of his own, and once hired he looks for an item on all the town's stalls.
#pragma once

#include "data/InstanceManager.h"
#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

class UICityMerchant : public UISwallowPopup {
public:
    UICityMerchant();
    void createControl(UIResource* element) override;

private:
    void refreshScroll();
    void showButtons();
    void hireTick(int64_t left);
    void searchTick(int64_t left);
    void goodsTick(int64_t left);
    void searchDone(bool isBought);

    Label *m_hireTime = nullptr, *m_restTime = nullptr, *m_goodsTime = nullptr;  // children
    Countdown m_hire, m_rest, m_goods;
    bool m_isRenewing = false;                   // the server has been asked for other goods
    InstanceManager::Entry m_entry{"UICityMerchant", this};
};
