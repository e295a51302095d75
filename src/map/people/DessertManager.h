// The work of the clerks at the dessert machines.
#pragma once

#include "core/NotBuilt.h"

class DessertManager {
public:
    static DessertManager* getInstance() {
        static auto* const instance = new DessertManager;
        return instance;
    }
    void resetCommandList() NOT_BUILT();
    void unregistAllDessertMachine() NOT_BUILT();
    void DessertMachine_updateState() NOT_BUILT();
    void DessertMachine_Friend_updateState() NOT_BUILT();
};
