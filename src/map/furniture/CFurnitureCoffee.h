// A coffee machine.
//
// Rests: no item of the shop makes one at present.
#pragma once

#include "map/furniture/FurnitureFuncDessert.h"

class CFurnitureCoffee : public FurnitureFuncDessert {};
