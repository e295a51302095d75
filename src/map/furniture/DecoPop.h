// How much the shop's decoration draws people in.
#pragma once

#include "core/NotBuilt.h"

class DecoPop {
public:
    int getPopPointMax() const NOT_BUILT(0);  // of the floor shown; 0 when there is none
};
