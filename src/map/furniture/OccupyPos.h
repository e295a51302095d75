// A cell beside a piece of furniture where somebody stands to work at it or to use it.
#pragma once

#include "map/IntPoint.h"

struct OccupyPos {
    int kind = 0;  // of the piece
    IntPoint point;
    int face = 0;       // 4 or 5: the guests' side; 6 or 7: the clerks'
    int occupant = -1;  // character index; -1: free
    int furnitureId = -1, floor = 0;
    bool reserved = false, reachable = true, marked = false;
};
