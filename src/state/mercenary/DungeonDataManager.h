// The dungeons of the world map.
#pragma once

#include <string>

#include "core/NotBuilt.h"

struct DungeonData {
    int id = -1;
    int stage = 0, difficulty = 0;
};

class DungeonDataManager {
public:
    std::string getDropStageName(const DungeonData& dungeon) const NOT_BUILT({});
    static DungeonDataManager* getInstance() {
        static auto* const manager = new DungeonDataManager;
        return manager;
    }
    const DungeonData* getItemById(int id) const NOT_BUILT(nullptr);
    const DungeonData* getItemByBoxNum(int box) const NOT_BUILT(nullptr);  // whose prize is this box
};
