// Requests about mercenaries.
#pragma once

#include "core/NotBuilt.h"

class KivoSendDataMercenary {
public:
    static void sendDataNpcMercenaryList() NOT_BUILT();         // rented ones
    static void sendDataGachaBoxMetaList() NOT_BUILT();
    static void sendDataMercEventGacha() NOT_BUILT();
    static void sendDataMercenaryTrainEnd(int key) NOT_BUILT();
    static void sendDataMercenaryInvenList(int kind) NOT_BUILT();
    static void sendDataMercenaryRantalList(int kind, int page) NOT_BUILT();
};
