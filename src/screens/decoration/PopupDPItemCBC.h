// Asks whether the tapped piece is to finish its work at once, for cash: a machine its batch, a stand its sale.
#pragma once

#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

struct RecipeData;

enum class POPUP_DPITEM_TYPE { quickSell = 1, quickMake = 2 };

class PopupDPItemCBC : public UISwallowPopup, public GuideTutorialObject {
public:
    static PopupDPItemCBC* open(POPUP_DPITEM_TYPE type, int cash, const RecipeData* recipe);  // which may be unknown

    void createControl(UIResource* element) override;
    void initGuideTutorial() override;

private:
    PopupDPItemCBC(POPUP_DPITEM_TYPE type, int cash, const RecipeData* recipe);
    void confirm();
    void send() const;

    const POPUP_DPITEM_TYPE m_type;
    const int m_cash;
};
