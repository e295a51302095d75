// Requests about the world map.
#pragma once

#include "core/NotBuilt.h"

class WorldMapNetworkHelper {
public:
    static void requestWorldMapList() NOT_BUILT();
};
