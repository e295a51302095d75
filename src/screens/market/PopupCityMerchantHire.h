// For how long the city's merchant is hired.
#pragma once

#include "ui/UIBasePopup.h"

class PopupCityMerchantHire : public UISwallowPopup {
public:
    PopupCityMerchantHire() { load("UI_Resources_Q/Xml/errand_popup.xml"); }
    void createControl(UIResource* element) override;
    void BackToGamePlay() override { BackToGamePlayWithIconControl(false); }

private:
    void onBtnHire(int option);                  // from 1 on
};
