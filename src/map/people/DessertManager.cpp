/*
 * Turns dessert orders into work on the dessert machines and picks the machine that serves a
 * guest. `addCommandServe` queues an order to carry, `processCommand` starts what an order asks of
 * its machine, and `completeCommand` finishes that and removes the order. An order names its
 * machine by id, so the machine is looked up each time and may be gone by then.
 */
#include "map/people/DessertManager.h"

#include "core/Order.h"
#include "state/recipes/RecipeInven.h"

static std::vector<FurnitureFuncDessert*> machines() {
    return CFurnitureMng::sharedMng()->all<FurnitureFuncDessert>([](const auto&) { return true; });
}

void DessertManager::processCommand(const DessertCommand& command) {
    FurnitureFuncDessert* machine = machineOf(command);
    // An order whose machine or recipe can't be found starts nothing, and stays queued.
    if (!machine || !command.getRecipeData()) return;
    if (command.isToDo()) startStep(*machine, command.type);
    if (command.type == WorkCommand::kCarry) machine->make_complete_start(0);
}

void DessertManager::completeCommand(const Ptr<DessertCommand>& command) {
    if (!command) return;
    if (FurnitureFuncDessert* machine = machineOf(*command)) {
        if (command->type == WorkCommand::kCarry) machine->dessert_serve_finish();
        // The remainder gives types three apart the same step: 1 and 4 both finish step 1.
        if (command->isToDo() || command->isDone()) finishStep(*machine, command->type % 3);
    }
    note("COMMAND COMPLETE", *command);
    // The order is removed even if its machine is gone, so it can't block the queue.
    remove(command);
}

Ptr<DessertCommand> DessertManager::addCommandServe(const RecipeData* recipe, int guest) {
    if (!recipe) return nullptr;
    const auto seller = [&](bool ofAnything) {
        return CFurnitureMng::sharedMng()->first<FurnitureFuncDessert>([&](const FurnitureFuncDessert& one) {
            return one.addDessertReserve() && (ofAnything || one.recipeId() == recipe->recipeNum);
        });
    };
    const FurnitureFuncDessert* machine = seller(false);
    // The wanted dessert comes first, then any other that can be had.
    if (!machine) machine = seller(true);
    if (!machine) return nullptr;
    const auto command = Ptr<DessertCommand>::adopt(new DessertCommand);
    command->type = WorkCommand::kCarry;
    command->furniture = machine->getM_objectID();
    // The recipe is the machine's, not the wanted one. If 8 is asked for and only a machine with 5
    // can serve, the order says 5, and callers must read it from there.
    command->recipe = machine->recipeId();
    command->guest = guest;
    queue(command);
    return command;
}

int DessertManager::getCountMakingCommand() const {
    return static_cast<int>(std::count_if(commands().begin(), commands().end(),
                                          [](const auto& one) { return one->type != WorkCommand::kCarry; }));
}

// --- The machines

const RecipeData* DessertManager::DessertMachine_getExistDessert() const {
    for (const FurnitureFuncDessert* machine : machines())
        if (machine->state() == SaleState::selling)
            return RecipeManager::getInstance()->getItemByID(machine->recipeId());
    return nullptr;
}

void DessertManager::DessertMachine_updateState() {
    for (FurnitureFuncDessert* machine : machines()) machine->initDessertMachineState();
}

void DessertManager::DessertMachine_updateViewState() {
    for (FurnitureFuncDessert* machine : machines()) machine->initViewDessertMachineState();
}

void DessertManager::DessertMachine_Friend_updateState() {
    constexpr int kDesserts[] = {12, 13, 14};  // kinds of recipes
    std::vector<const RecipeData*> recipes;
    for (int kind : kDesserts) {
        const auto some = RecipeInven::getInstance()->getListByKind(kind);
        recipes.insert(recipes.end(), some.begin(), some.end());
    }
    // Each machine gets its own pick, so they may show different desserts. Without any recipe they
    // are left as they are.
    for (FurnitureFuncDessert* machine : machines())
        if (const RecipeData* recipe = pick(recipes)) machine->displayItem(recipe, 1, -1);
}
