/*
 * Ties each level to its experience and action points. getMaxAp() asks for the player's level on
 * each call, so its answer follows a level-up.
 */
#include "data/Player.h"
#include "data/levels/LevelExpManager.h"


LevelExpManager::LevelExpManager()
    : TableStore("level_xp.plist",
                 {{"level", &LevelExpData::level}, {"exp", &LevelExpData::exp}, {"ap_max", &LevelExpData::apMax}}) {}

LevelExpManager* LevelExpManager::getInstance() {
    static LevelExpManager* const manager = new LevelExpManager;
    return manager;
}

int LevelExpManager::getMaxAp() const {
    return value(&LevelExpData::level, player::level(), &LevelExpData::apMax, -1);
}
