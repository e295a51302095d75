// The classes of the shop.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIShopClass : public NotBuiltScreen {
public:
    explicit UIShopClass(bool) : NotBuiltScreen("UIShopClass") {}
    void setStar() NOT_BUILT();
};
