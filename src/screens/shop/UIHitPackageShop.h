// The packages that are recommended, in the order of their rank.
#pragma once

#include "ui/UIBasePopup.h"

class UIHitPackageShop : public UISwallowPopup {
public:
    UIHitPackageShop();
    void createControl(UIResource* element) override;

private:
    void setDPList();
};
