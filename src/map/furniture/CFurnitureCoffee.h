// A coffee machine.
#pragma once

#include "map/furniture/FurnitureFuncDessert.h"

class CFurnitureCoffee : public FurnitureFuncDessert {};
