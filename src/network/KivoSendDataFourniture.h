// Requests about orders.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataFourniture {
public:
    static void callFournitureList(int kind, int page) NOT_BUILT();
    static void callFournitureRankList(bool last) NOT_BUILT();
};
