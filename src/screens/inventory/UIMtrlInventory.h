// What the player keeps: materials and other items.
#pragma once

#include "core/News.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/shop/RealTicketDataManager.h"
#include "ui/NotBuiltScreen.h"

class UIMtrlInventory : public NotBuiltScreen {
public:
    explicit UIMtrlInventory(int tab) : NotBuiltScreen("UIMtrlInventory") {
        news::hear<RealTicketsChanged>({this, &UIMtrlInventory::updateRealTicketCount});
        news::hear<InventoryUsed>({this, [this] {
                                       setLabelInventory();
                                       setDPList(false);
                                   }});
    }
    void setLabelInventory() NOT_BUILT();   // how full it is
    void setDPList(bool flag) NOT_BUILT();
    void updateRealTicketCount() NOT_BUILT();
};
