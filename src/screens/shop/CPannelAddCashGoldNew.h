// The shop for cash and gold.
#pragma once

#include "ui/NotBuiltScreen.h"

class CPannelAddCashGoldNew : public NotBuiltScreen {
public:
    enum Tab { kCash = 0, kGold = 1, kPackages = 4, kHiddenPackages = 5 };
    explicit CPannelAddCashGoldNew(int tab, int packageTab = 0) : NotBuiltScreen("CPannelAddCashGoldNew") {}
    int tab() const NOT_BUILT(0);
    void onClose() NOT_BUILT();                       // slides out
    void selectTab(int tab) NOT_BUILT();
    void movePackage() NOT_BUILT();                   // scrolls to the package that was asked for
    void chargeCahsGold(bool confirmed) NOT_BUILT();  // buys the product that is chosen in the store
    void resetGoldCash() NOT_BUILT();                 // the labels
    void updateVipRemainTime() NOT_BUILT();
    void setExpTicketList() NOT_BUILT();
    void setPkgDPList() NOT_BUILT();
    void setHiddenPkgDPList() NOT_BUILT();
    void callbackBuyBuffSuccess(int standId) NOT_BUILT();
    void updateExpLb() NOT_BUILT();
};
