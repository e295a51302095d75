// The secret shop for those who have never bought anything: three packages.
#pragma once

#include "ui/UIBasePopup.h"

class PopupFirstBuyEvent : public UISwallowPopup {
public:
    PopupFirstBuyEvent();
    void createControl(UIResource* element) override;

private:
    void addPackage(UIResource* element, int number);
    void onSelectBuy(int package);
};
