// Sells somebody who keeps the shop clean for some days.
//
// Rests: only the tour opens it at present.
#pragma once

#include "state/shop/AllCleanDataManager.h"
#include "ui/UIBasePopup.h"

class PopupBuyTrash : public UISwallowPopup {
public:
    explicit PopupBuyTrash(const AllCleanData& cleaner);
    void createControl(UIResource* element) override;

private:
    void onSelectYes();
    void onBuyOk();

    const AllCleanData& m_cleaner;
    Label* m_text = nullptr;                     // a child
};
