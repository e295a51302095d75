// What the player keeps: materials and other items.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIMtrlInventory : public NotBuiltScreen {
public:
    explicit UIMtrlInventory(int tab) : NotBuiltScreen("UIMtrlInventory") {}
    void setLabelInventory() NOT_BUILT();   // how full it is
    void setDPList(bool flag) NOT_BUILT();
    void updateRealTicketCount() NOT_BUILT();
};
