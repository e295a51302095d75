// The street around the shop, on which people pass by.
#pragma once

#include "map/IntPoint.h"

// Where they appear and disappear, by the side of the map, 1 to 4.
IntPoint townEnd(int side);
// The place in the street that is nearest to a cell.
IntPoint streetBeside(IntPoint cell);
