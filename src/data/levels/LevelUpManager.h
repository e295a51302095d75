// The level that was reached and is not announced yet.
#pragma once

#include "core/NotBuilt.h"

class LevelUpManager {
public:
    static LevelUpManager* getInstance() {
        static auto* const manager = new LevelUpManager;
        return manager;
    }
    void setM_bLevelUp(bool pending) { m_bLevelUp = pending; }
    bool getM_bLevelUp() const { return m_bLevelUp; }
    void LevelUp_update(float seconds) NOT_BUILT();

private:
    bool m_bLevelUp = false;
};
