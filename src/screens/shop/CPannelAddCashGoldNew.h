// The shop for cash and gold.
#pragma once

#include "core/NotBuilt.h"
#include "ui/UIBasePopup.h"

class CPannelAddCashGoldNew : public UIBasePopup {
public:
    void updateExpLb() NOT_BUILT();
};
