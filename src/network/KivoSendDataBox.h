// Requests about lucky boxes.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataBox {
public:
    static void callLuckyBoxLog() NOT_BUILT();
};
