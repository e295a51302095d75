// Experience, and the level that it drives.
#include <algorithm>

#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/levels/LevelExpManager.h"
#include "state/KivoGameData.h"
#include "state/PlayerNews.h"
#include "state/ServerCalls.h"
#include "state/levels/LevelUpManager.h"

// At the last level it is full: nothing comes after it.
void KivoGameData::addEXP(int64_t amount) {
    m_exp += amount;
    const LevelExpData* row = LevelExpManager::getInstance()->getItemByLevel(m_level);
    if (row && amIMaxLevel()) m_exp = std::min<int64_t>(m_exp, row->exp);
}

// What is left over counts towards the next level, which may rise again with the server's next answer.
void KivoGameData::setEXP(int64_t exp) {
    if (isVisiting()) return;
    m_exp = exp;
    const LevelExpData* row = LevelExpManager::getInstance()->getItemByLevel(m_level);
    if (!row || exp <= row->exp) {
        news::tell(ExperienceChanged{});
        return;
    }
    if (amIMaxLevel()) return void(m_exp = row->exp);
    m_exp -= row->exp;
    setM_level(m_level + 1);
    LevelUpManager::getInstance()->setM_bLevelUp(true);
}

void KivoGameData::setM_level(int level) {
    m_level = level;
    m_APlimit = LevelExpManager::getInstance()->getMaxAp();
}

void KivoGameData::LevelUp() { server::askLevelUp(); }
