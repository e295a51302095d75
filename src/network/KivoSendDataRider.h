// Requests about the riders.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataRider {
public:
    static void callRiderOpen(int key, int price) NOT_BUILT();  // hires him
};
