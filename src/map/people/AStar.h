// Finds the way from one cell of a floor to another.
#pragma once

#include <vector>

#include "core/NotBuilt.h"
#include "map/IntPoint.h"

class AStar {
public:
    AStar(IntPoint start, IntPoint goal, int floor) {}

    static void resetMapInfo() NOT_BUILT();   // the layout has changed

    // The cells from the goal back to the start, for this character; empty when there is no way.
    std::vector<IntPoint> getSolve(int characterIndex) NOT_BUILT({});
    // Opens a cell for one character, who may then walk there; -1 closes it again.
    bool SetOccupideTile(int x, int y, int characterIndex) NOT_BUILT(false);
};
