// Asks whether a workbench is to finish at once, for cash.
//
// Rests: only the tour opens it at present.
#pragma once

#include <cstdint>

#include "screens/recipes/RecipeDPInfo.h"
#include "ui/UIBasePopup.h"

class PopupSpRcpQuickMakeCnfrm : public UISwallowPopup {
public:
    PopupSpRcpQuickMakeCnfrm(int64_t bench, int cash, const RecipeDPInfo& recipe);
    void createControl(UIResource* element) override;

private:
    void onBuyYes();

    const int64_t m_bench;  // its key
    const int m_cash;
};
