// What clerks are to do: make goods in steps at a machine, and carry them away.
#pragma once

#include <array>

#include "core/Engine.h"
#include "data/recipes/RecipeManager.h"

// An order of a work queue. The clerk who has taken it keeps it until he is done, even when the queue has dropped it.
struct WorkCommand : Ref {
    enum Type {
        kNone = -1,
        kStep1 = 0,
        kStep2 = 1,
        kStep3 = 2,  // to be done
        kStep1Well = 3,
        kStep2Well = 4,
        kStep3Well = 5,  // the player tapped in time
        kStep1Badly = 6,
        kStep2Badly = 7,
        kStep3Badly = 8,
        kCarry = 9,  // the goods to a stand, or a dessert to its guest
    };
    static constexpr int kAnybody = -1;

    int type = kNone;
    int furniture = -1;    // the machine's object id
    int clerk = kAnybody;  // character index
    int recipe = -1;
    bool isInteractive = false;  // the player taps each step
    bool isStarted = false;      // a clerk has taken it

    bool isToDo() const { return type >= kStep1 && type <= kStep3; }
    bool isDone() const { return type >= kStep1Well && type <= kStep3Badly; }
    const RecipeData* getRecipeData() const { return RecipeManager::getInstance()->getItemByID(recipe); }
};

struct BakingCommand : WorkCommand {
    int recipeLevel = -1;
    int stand = -1;  // where the goods go
    int count = 0;   // of the batch
    std::array<RecipeMtrl, 3> materials;
};

struct DessertCommand : WorkCommand {
    int guest = -1;   // who is served
    int pickup = -1;  // the counter on which he finds it
};
