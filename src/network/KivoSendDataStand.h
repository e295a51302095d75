// Requests about production, display stands and play zones.
#pragma once

#include <array>
#include <cstdint>

#include "core/NotBuilt.h"

struct RecipeMtrl;

class KivoSendDataStand {
public:
    // Puts goods from the inventory on a stand.
    static void callRecipeDisplayFromInventory(int key, int objectId, int recipe, int level, int count, bool tutorial)
        NOT_BUILT();
    static void callFuncRecipeTake(int key, int objectId, int bonus, bool tutorial) NOT_BUILT();  // takes what is ready
    // Starts a batch, and ends it: by itself when its time is over, or as the player takes the goods to a stand.
    static void callRecipeCreate(int key, int objectId, int recipe, int level, int count,
                                 const std::array<RecipeMtrl, 3>& materials, bool interactive, int clerkId, int64_t seconds,
                                 bool tutorial) NOT_BUILT();
    static void callRecipeCreateComplete(int key, int objectId, int remaining) NOT_BUILT();
    static void callRecipeCreateHarvest(int key, int objectId, int standKey, int standId, int count, int buffRate)
        NOT_BUILT();
    static void callRecipeCreateDiscard(int key, int objectId) NOT_BUILT();                          // all is lost
    static void callRecipeCreateHarvestCash(int key, int objectId, int cash, bool tutorial) NOT_BUILT();  // done at once
    // Each item saves half an hour. `bench`: it makes a special recipe.
    static void callRecipeQuickTime(int key, int objectId, int items, bool bench) NOT_BUILT();
    static void callStandSell(int key, int objectId, int remaining) NOT_BUILT();  // its time is over
    static void callStandSellInstantNew(int key, int objectId, int cash) NOT_BUILT();  // the rest at once
    static void callStandCollectNew(int key, int objectId) NOT_BUILT();           // takes in the money
    static void callPlayZoneWordDone(int key, int objectId, int cash) NOT_BUILT();
    static void callPlayZoneWorking(int key, int objectId, int seconds, int type, int flag) NOT_BUILT();
    static void callPlayZoneCollect(int key, int objectId, int type, bool requestOpen, int flag) NOT_BUILT();
};
