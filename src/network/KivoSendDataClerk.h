// Requests about the clerks.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataClerk {
public:
    static void callClerkList();  // all whom the player has hired; they come to the floor with the answer
};
