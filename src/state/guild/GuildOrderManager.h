// The orders that the guild fills together.
#pragma once

#include "core/NotBuilt.h"

class GuildOrderManager {
public:
    enum MissionType { kMakeRecipes = 2 };

    static GuildOrderManager* getInstance() {
        static auto* const manager = new GuildOrderManager;
        return manager;
    }
    int getDoingMissionTypeNum() const NOT_BUILT(-1);  // what the player's current part asks for
    void setNeedUpdateList(bool on) NOT_BUILT();       // its progress has changed
};
