// A piece without any behaviour of its own: doors, walls, windows, rugs, decorations, and what stands in the street.
#pragma once

#include "map/furniture/Furniture.h"

class CFurniture : public Furniture {};
