// Packages that are offered right now.
#pragma once

#include "core/News.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/NotBuiltScreen.h"

class UIHitPackageShop : public NotBuiltScreen {
public:
    explicit UIHitPackageShop(int type) : NotBuiltScreen("UIHitPackageShop") {
        news::hear<OffersChanged>({this, &UIHitPackageShop::setDPList});
    }
    void setDPList() NOT_BUILT();
};
