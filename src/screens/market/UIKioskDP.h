// One slot of a stall, or one bundle of the merchant's.
#pragma once

#include "state/market/MarketItemDataManager.h"
#include "state/market/MarketSlotDataManager.h"
#include "ui/lists/PopupCell.h"

class UIKiosk;

class UIKioskDP : public PopupCell {
public:
    UIKioskDP(UIKiosk& kiosk, const MarketItemData& sale);
    UIKioskDP(UIKiosk& kiosk, const NpcMarketItemData& goods);
    void createControl(UIResource* element) override;
    bool touchEndedWithLocation(Point at) override;
    void onSelectDPBox();

private:
    bool isState(int state) const { return !m_isGoods && m_sale.state == state; }
    bool hasItem() const { return m_isGoods || m_sale.state >= MarketItemData::kOnSale; }
    bool isRaised() const;
    void onSelectLockDp();                       // buys the slot
    void choose();                               // what is to be sold there

    // Copies: answers replace the records.
    const MarketItemData m_sale;
    const NpcMarketItemData m_goods;
    const bool m_isGoods, m_isOwn;
    const int64_t m_owner;
};
