// The player's riders, and those to buy.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIRider : public NotBuiltScreen {
public:
    UIRider() : NotBuiltScreen("UIRider") {}
    void recvMsg_RiderBuy(int rider) NOT_BUILT();
    void recvMsg_RiderSell() NOT_BUILT();
    void resetRiderInvenDPInfo(int key) NOT_BUILT();  // his card
    void InitLabelRiderState() NOT_BUILT();           // how many are placed
};
