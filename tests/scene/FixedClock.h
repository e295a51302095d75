// The same day in each run. As a test's first base: the game and its server begin by it.
#pragma once

#include "engine/Clock.h"

struct FixedClock {
    FixedClock() { engine::setClock(1750000000); }
    ~FixedClock() { engine::useSystemClock(); }
};
