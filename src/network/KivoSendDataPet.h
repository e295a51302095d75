// Requests about pets.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataPet {
public:
    static void callPetList() NOT_BUILT();
};
