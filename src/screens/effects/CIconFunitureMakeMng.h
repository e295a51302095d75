// The round gauges over the machines that make something.
#pragma once

#include "core/NotBuilt.h"

class CIconFunitureMakeMng {
public:
    static CIconFunitureMakeMng* sharedMng() {
        static auto* const manager = new CIconFunitureMakeMng;
        return manager;
    }
    void showIconWait(int floor) NOT_BUILT();
    void hideIconWait(int floor) NOT_BUILT();
};
