// Requests about shops in the shop.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataSis {
public:
    static void callSisCollect(int key, int objectId) NOT_BUILT();
};
