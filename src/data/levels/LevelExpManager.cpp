#include "data/levels/LevelExpManager.h"

#include "state/KivoGameData.h"

LevelExpManager::LevelExpManager()
    : TableStore("level_xp.plist",
                 {{"level", &LevelExpData::level}, {"exp", &LevelExpData::exp}, {"ap_max", &LevelExpData::apMax}}) {}

LevelExpManager* LevelExpManager::getInstance() {
    static LevelExpManager* const manager = new LevelExpManager;
    return manager;
}

int LevelExpManager::getMaxAp() const {
    return value(&LevelExpData::level, KivoGameData::sharedData()->getM_level(), &LevelExpData::apMax, -1);
}
