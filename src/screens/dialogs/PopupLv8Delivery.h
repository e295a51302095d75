// Tells which level something on the shop floor needs. The floor goes on behind it.
#pragma once

#include "ui/UIBase.h"

class PopupLv8Delivery : public UIBase {
public:
    enum LIMITTYPE { kDelivery = 0, kFishing = 1, kSeashells = 2, kCraft = 3, kPet = 4 };
    PopupLv8Delivery(int level, int kind, int rider);  // the rider's number, for deliveries
    void createControl(UIResource* element) override;

private:
    int m_kind, m_rider;
};
