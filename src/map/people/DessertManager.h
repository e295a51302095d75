// The work of the baristas: making desserts at a machine, and serving them to guests.
//
// Rests: no item of the shop makes such a machine at present.
#pragma once

#include "map/furniture/FurnitureFuncDessert.h"
#include "map/people/WorkQueue.h"

class DessertManager : public WorkQueue<DessertCommand, FurnitureFuncDessert> {
public:
    static DessertManager* getInstance() {
        static auto* const instance = new DessertManager;
        return instance;
    }
    // An order to serve the guest: this dessert, or another one if it is sold out. Null when nothing is left.
    Ptr<DessertCommand> addCommandServe(const RecipeData* recipe, int guest);
    void processCommand(const DessertCommand& command);  // the barista begins
    void completeCommand(const Ptr<DessertCommand>& command);
    int getCountMakingCommand() const;  // without those to serve

    // --- The machines
    const RecipeData* DessertMachine_getExistDessert() const;  // something on sale; null: nothing
    void DessertMachine_updateState();
    void DessertMachine_updateViewState();
    void DessertMachine_Friend_updateState();  // fills a friend's machines with something

private:
    DessertManager() : WorkQueue("DessertManager") {}
};
