// The shop for materials.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIMtrlShop : public NotBuiltScreen {
public:
    UIMtrlShop() : NotBuiltScreen("UIMtrlShop") {}
};
