// A drinks shelf that hangs on a wall over two cells.
#pragma once

#include "map/furniture/FurnitureFunc.h"

class CFurnitureBeverage : public FurnitureFunc {};
