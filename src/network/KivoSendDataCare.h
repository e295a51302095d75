// Requests about friends who care for the shop.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataCare {
public:
    static void callHomeCareList() NOT_BUILT();
};
