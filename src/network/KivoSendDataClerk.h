// Requests about the clerks.
#pragma once

#include <cstdint>

#include "core/NotBuilt.h"

class KivoSendDataClerk {
public:
    // Makes a clerk fonder of the player. `gifts` tells how many he got for it, `cell` comes back with the answer.
    static void callAddNpcLoveDegree(int clerkId, int points, int gifts, int cell) NOT_BUILT();
    static void callClerkHire(int npcId, int price, int index, int workKey, bool tutorial) NOT_BUILT();
    static void callDataClerkFire(int clerkId, int index, int npcId) NOT_BUILT();
    static void callNpcLevelup(int clerkId, int gift, int gifts, int64_t gold, int index) NOT_BUILT();
    static void callClerkList();  // all whom the player has hired; they come to the floor with the answer
};
