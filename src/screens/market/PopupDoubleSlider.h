// Puts an item up for sale on the player's stall: how many, for how much each, and whether a PIN guards it or an advert
// tells of it. Not both: who reads the advert could not buy.
#pragma once

#include "screens/market/TradedItem.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class AmountPicker;

class PopupDoubleSlider : public UISwallowPopup, public GuideTutorialObject {
public:
    explicit PopupDoubleSlider(const InventoryItemData& item);
    void createControl(UIResource* element) override;
    void initGuideTutorial() override;
    void setPassword(int pin);                   // 0: none

private:
    bool checkCanAdvertise() const;
    void showTotal();
    void showAdvert(bool on);
    void onBtnAdver();
    void onBtnRegCash();                         // an advert for a gem, before the next free one
    void timeTick(int64_t left);
    void onBtnRegist();

    const InventoryItemData m_item;
    const PriceRange m_range;
    AmountPicker *m_count = nullptr, *m_price = nullptr;         // these are children
    Label *m_total = nullptr, *m_pinText = nullptr, *m_notice = nullptr, *m_rest = nullptr;
    int m_pin = 0;
    Countdown m_countdown;
};
