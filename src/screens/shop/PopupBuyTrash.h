// Sells the collector that keeps the shop clean for a while.
#pragma once

#include "core/News.h"
#include "state/shop/AllCleanDataManager.h"
#include "ui/NotBuiltScreen.h"

class PopupBuyTrash : public NotBuiltScreen {
public:
    PopupBuyTrash() : NotBuiltScreen("PopupBuyTrash") {
        news::hear<AutoTrashBought>({this, &PopupBuyTrash::onBuyOk});
    }
    void onBuyOk() NOT_BUILT();
};
