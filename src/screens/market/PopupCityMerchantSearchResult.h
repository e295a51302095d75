// What the city's merchant has found: up to three offers. He goes for one of them, once.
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
