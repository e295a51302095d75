// The dungeons of the world map.
#pragma once

#include "core/NotBuilt.h"

class WorldMapDataManager {
public:
    static WorldMapDataManager* getInstance() {
        static auto* const instance = new WorldMapDataManager;
        return instance;
    }
    void checkOpenDungeon() NOT_BUILT();
    int clearedCount() const NOT_BUILT(0);          // how often dungeons were cleared
    int getDungeonIconStatus() const NOT_BUILT(0);  // 0 waiting, 1 an attack has ended
    void dungeonAttackEndProcess() NOT_BUILT();
    int getHighBattlePointOpenDungeonID() const NOT_BUILT(0);
    int getRewardItemIdForRentedFrindByDungeonId(int dungeon) const NOT_BUILT(0);  // drawn anew each time
};
