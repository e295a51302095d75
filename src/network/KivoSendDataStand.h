// Requests about production, display stands and play zones.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataStand {
public:
    // Puts goods from the inventory on a stand.
    static void callRecipeDisplayFromInventory(int key, int objectId, int recipe, int level, int count, bool tutorial)
        NOT_BUILT();
    static void callFuncRecipeTake(int key, int objectId, int bonus, bool tutorial) NOT_BUILT();  // takes what is ready
    static void callPlayZoneWorking(int key, int objectId, int seconds, int type, int flag) NOT_BUILT();
    static void callPlayZoneCollect(int key, int objectId, int type, bool requestOpen, int flag) NOT_BUILT();
};
