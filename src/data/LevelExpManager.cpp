/*
 * Ties three columns of level_xp.plist to the fields of LevelExpData and looks up the action point
 * limit by the player's current level.
 */
#include "data/LevelExpManager.h"

#include "state/KivoGameData.h"

LevelExpManager::LevelExpManager()
    : TableStore("level_xp.plist",
                 {{"level", &LevelExpData::level}, {"exp", &LevelExpData::exp}, {"ap_max", &LevelExpData::ap_max}}) {}

LevelExpManager* LevelExpManager::getInstance() {
    static auto* const instance = new LevelExpManager;
    return instance;
}

int LevelExpManager::getMaxAp() const {
    return value(&LevelExpData::level, KivoGameData::sharedData()->getM_level(), &LevelExpData::ap_max, -1);
}
