// The work state of the shop floor: a marker that quests and the daily bonus share.
#pragma once

#include "core/Lasting.h"

struct WorkState {
    int m_state = 0, m_param1 = 0, m_param2 = 0, m_param3 = 0, m_param4 = 0;
    bool m_isDailyBonusChecked = false;  // quest steps wait for it
};

class StateManager : public Lasting<StateManager, Until::otherPlayer> {
public:
    void forget() override { m_curWorkState = {}; }
    WorkState m_curWorkState;
};
