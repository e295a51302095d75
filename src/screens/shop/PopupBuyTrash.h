// Sells the collector that keeps the shop clean for a while.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupBuyTrash : public NotBuiltScreen {
public:
    PopupBuyTrash() : NotBuiltScreen("PopupBuyTrash") {}
    void onBuyOk() NOT_BUILT();
};
