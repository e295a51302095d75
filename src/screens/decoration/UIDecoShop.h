// The decoration shop.
#pragma once

#include "core/NotBuilt.h"
#include "ui/UIBasePopup.h"

class UIDecoShop : public UIBasePopup {
public:
    int mode() const NOT_BUILT(0);
};
