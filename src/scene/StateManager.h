// The work state of the shop floor.
#pragma once

class StateManager {
public:
    static StateManager* getInstance() {
        static StateManager* const manager = new StateManager;
        return manager;
    }
    bool m_isDailyBonusChecked = false;
};
