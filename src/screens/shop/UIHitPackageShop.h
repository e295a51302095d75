// Packages that are offered right now.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIHitPackageShop : public NotBuiltScreen {
public:
    explicit UIHitPackageShop(int type) : NotBuiltScreen("UIHitPackageShop") {}
    void setDPList() NOT_BUILT();
};
