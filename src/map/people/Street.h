// The street around the shop, on which people pass by.
#pragma once

#include <vector>

#include "map/IntPoint.h"

// Where they appear and disappear, by the side of the map, 1 to 4.
IntPoint townEnd(int side);
// Where only cars go: from the street to the shop's front, and along it to the way on its left.
std::vector<IntPoint> carLane();
