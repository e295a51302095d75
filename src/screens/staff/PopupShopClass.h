// Tells what the end of a shop class opens: first that it is entered, then that it is done.
#pragma once

#include "ui/UIBasePopup.h"

struct ShopClassData;

enum POPUP_SHOPCLASS_STATE { shopClassRegistered, shopClassCompleted };

class PopupShopClass : public UISwallowPopup {
public:
    PopupShopClass(POPUP_SHOPCLASS_STATE state, const ShopClassData& shopClass);
    void createControl(UIResource* element) override;

private:
    void setRegist();
    void setComplete();
    void onSelectYes();

    const POPUP_SHOPCLASS_STATE m_state;
    const ShopClassData& m_class;
};
