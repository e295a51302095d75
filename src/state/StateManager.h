// The work state of the shop floor: a marker that quests and the daily bonus share.
#pragma once

#include "core/Engine.h"

struct WorkState {
    int m_state = 0, m_param1 = 0, m_param2 = 0, m_param3 = 0, m_param4 = 0;
    bool m_isDailyBonusChecked = false;  // quest steps wait for it
};

class StateManager {
public:
    static StateManager* getInstance() {
        static StateManager* const manager = new StateManager;
        return manager;
    }
    WorkState m_curWorkState;
};
