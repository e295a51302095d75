// Finds the way from one cell of a floor to another: the one with the fewest steps.
//
//     AStar finder(cell, oven, floor);
//     finder.SetOccupideTile(oven.x, oven.y);  // he may step there, whatever others may
//     std::vector<IntPoint> way = finder.getSolve();
//
// What can be walked on is read from the map once, and ways that were found are remembered, until `resetMapInfo`.
#pragma once

#include <vector>

#include "map/IntPoint.h"

class AStar {
public:
    AStar(IntPoint start, IntPoint goal, int floor) : m_start(start), m_goal(goal), m_floor(floor) {}

    static void resetMapInfo();  // the layout has changed

    // Opens a cell for this search, whatever stands there.
    void SetOccupideTile(int x, int y);
    // The cells from the goal back to the first step; the start alone when it is the goal. Empty when there is no way.
    std::vector<IntPoint> getSolve() const;

private:
    IntPoint m_start, m_goal;
    int m_floor;
    std::vector<IntPoint> m_opened;
};
