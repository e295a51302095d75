// What the city's merchant has found: up to three offers, of which one is bought.
#pragma once

#include "ui/UIBasePopup.h"

class PopupCityMerchantSearchResult : public UISwallowPopup {
public:
    PopupCityMerchantSearchResult();
    void createControl(UIResource* element) override;
    void BackToGamePlay() override { BackToGamePlayWithIconControl(false); }

private:
    void updateBuyBtn();
    void onBtnBuy(int place);
};
