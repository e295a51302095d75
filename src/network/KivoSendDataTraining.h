// Requests about trainings and their orders.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataTraining {
public:
    static void callDataTrainingOrderList() NOT_BUILT();
};
