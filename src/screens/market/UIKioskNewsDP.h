// An advert for what somebody sells on his stall, or the visiting merchant's banner.
#pragma once

#include "state/market/MarketNewsDataManager.h"
#include "ui/Gauge.h"
#include "ui/lists/PopupCell.h"

class UIKioskNewsDP : public PopupCell {
public:
    UIKioskNewsDP(UIBasePopup& board, const MarketNewsData& advert);
    void createControl(UIResource* element) override;
    void loadSprite() override;
    bool touchEndedWithLocation(Point at) override;

private:
    bool isMerchants() const { return m_advert.owner == MarketNewsData::kMerchant; }
    int64_t member() const;
    void showPhoto(Node* frame);
    void timeTick(int64_t left);                 // until the merchant has other goods

    const MarketNewsData m_advert;
    Label* m_time = nullptr;                     // a child
    Countdown m_countdown;
};
