// Requests about production, display stands and play zones.
//
// `key` is the piece's key on the server, `objectId` its number on the map.
#pragma once

#include <cstdint>

#include "core/Engine.h"
#include "data/recipes/RecipeMtrl.h"

class KivoSendDataStand {
public:
    // Seconds, as the server is told; never less than one for each piece.
    static int64_t salePeriod(int count);

    // --- Production. A machine waits for the answer, and does nothing meanwhile.
    static void callRecipeCreate(int key, int objectId, int recipe, int level, int count, const Materials& materials,
                                 bool interactive, int clerkId, int64_t seconds, bool tutorial);
    static void callFuncRecipeTake(int key, int objectId, int bonus, bool tutorial);         // takes what is ready
    static void callRecipeCreateDiscard(int key, int objectId);                              // all is lost
    static void callRecipeCreateHarvestCash(int key, int objectId, int cash, bool tutorial);  // done at once
    // Each item saves half an hour. `bench`: it makes a special recipe.
    static void callRecipeQuickTime(int key, int objectId, int items, bool bench);
    // A batch ends: by itself when its time is over, or as the player takes the goods to a stand.
    static void callRecipeCreateComplete(int key, int objectId, int remaining);
    static void callRecipeCreateHarvest(int key, int objectId, int standKey, int standId, int count, int buffRate);

    // --- Stands
    // Puts goods from the inventory on a stand, or goods made at once of these materials.
    static void callRecipeDisplayFromInventory(int key, int objectId, int recipe, int level, int count, bool tutorial);
    static void callStandDisplay(int key, int objectId, int recipe, int level, int count, const Materials& materials,
                                 bool interactive, int clerkId);
    static void callStandRecipeTake(int key, int objectId, int taken, int left);  // back into the inventory
    static void callStandSell(int key, int objectId, int remaining);              // its time is over
    static void callStandSellInstantNew(int key, int objectId, int cash);         // the rest at once
    static void callStandCollectNew(int key, int objectId);                       // takes in the money

    // --- Play zones, by the type of the piece. `quiet`: one of many, which shows nothing of its own.
    static void callPlayZoneWorking(int key, int objectId, int seconds, int type, int quiet,
                                    Callback<int> done = {});
    static void callPlayZoneWordDone(int key, int objectId, int cash);
    static void callPlayZoneCollect(int key, int objectId, int type, bool requestOpen, int quiet);
    static void callPlayZoneSetPassword(int key, int password);                   // for part-timers
};
