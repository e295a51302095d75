// A display stand for cakes, which no item of the shop makes at present.
#pragma once

#include "map/furniture/FurnitureFuncStand.h"

class CFurnitureStandCake : public FurnitureFuncStand {};
