// The shop for cash and gold. It reads the player's money and experience in each frame, as the HUD does.
#pragma once

#include "core/News.h"
#include "state/furniture/StandBuffDataManager.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/NotBuiltScreen.h"

class CPannelAddCashGoldNew : public NotBuiltScreen {
public:
    enum Tab { kCash = 0, kGold = 1, kPackages = 4, kHiddenPackages = 5 };
    explicit CPannelAddCashGoldNew(int firstTab, int packageTab = 0) : NotBuiltScreen("CPannelAddCashGoldNew") {
        news::hear<ExpTicketsChanged>({this, &CPannelAddCashGoldNew::setExpTicketList});
        news::hear<StandBuffBought>({this, &CPannelAddCashGoldNew::callbackBuyBuffSuccess});
        news::hear<OffersChanged>({this, [this] {
                                       updateVipRemainTime();
                                       if (tab() == kHiddenPackages) setHiddenPkgDPList();
                                       if (tab() == kPackages) setPkgDPList();
                                   }});
    }
    int tab() const NOT_BUILT(0);
    void onClose() NOT_BUILT();                       // slides out
    void selectTab(int tab) NOT_BUILT();
    void movePackage() NOT_BUILT();                   // scrolls to the package that was asked for
    void chargeCahsGold(bool confirmed) NOT_BUILT();  // buys the product that is chosen in the store
    void updateVipRemainTime() NOT_BUILT();
    void setExpTicketList() NOT_BUILT();
    void setPkgDPList() NOT_BUILT();
    void setHiddenPkgDPList() NOT_BUILT();
    void callbackBuyBuffSuccess(const StandBuffBought& bought) NOT_BUILT();
};
