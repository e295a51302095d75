// Offers a further craft slot for gems, when materials for it are missing.
#pragma once

#include "ui/UIBasePopup.h"

struct CraftSlotExtendData;

class PopupCashExtend : public UISwallowPopup {
public:
    explicit PopupCashExtend(const CraftSlotExtendData& slot);
    void createControl(UIResource* element) override;
    void BackToGamePlay() override { BackToGamePlayWithIconControl(false); }  // to the workshop

private:
    int price() const;               // of what is missing
    void onBtnBuy();

    const CraftSlotExtendData& m_slot;
};
