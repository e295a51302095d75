// The player's riders, and those to buy.
#pragma once

#include "core/News.h"
#include "state/riders/RiderInven.h"
#include "ui/NotBuiltScreen.h"

class UIRider : public NotBuiltScreen {
public:
    UIRider() : NotBuiltScreen("UIRider") {
        news::hear<RiderBought>({this, &UIRider::recvMsg_RiderBuy});
        news::hear<RiderSold>({this, &UIRider::recvMsg_RiderSell});
        news::hear<RiderPlaced>({this, &UIRider::resetRiderInvenDPInfo});
        news::hear<RiderPlaced>({this, &UIRider::InitLabelRiderState});
    }

private:
    void recvMsg_RiderBuy(const RiderBought& bought) NOT_BUILT();
    void recvMsg_RiderSell() NOT_BUILT();
    void resetRiderInvenDPInfo(const RiderPlaced& placed) NOT_BUILT();  // his card
    void InitLabelRiderState() NOT_BUILT();                             // how many are placed
};
