#include "state/player/PlayerMoney.h"

#include <algorithm>

#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/levels/LevelExpManager.h"
#include "state/PlayerNews.h"
#include "state/ServerCalls.h"
#include "state/levels/LevelUpManager.h"
#include "state/player/PlayerVisit.h"

void PlayerMoney::reduceGold(int64_t amount) { m_gold = std::max<int64_t>(0, m_gold - amount); }

void PlayerMoney::reduceCash(int amount) { m_cash = std::max(0, m_cash - amount); }

// At the last level it is full: nothing comes after it.
void PlayerMoney::addEXP(int64_t amount) {
    m_exp += amount;
    const LevelExpData* row = LevelExpManager::getInstance()->getItemByLevel(m_level);
    if (row && amIMaxLevel()) m_exp = std::min<int64_t>(m_exp, row->exp);
}

// What is left over counts towards the next level, which may rise again with the server's next answer.
void PlayerMoney::setEXP(int64_t exp) {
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

void PlayerMoney::setM_level(int level) {
    m_level = level;
    m_APlimit = LevelExpManager::getInstance()->getMaxAp();
}

void PlayerMoney::LevelUp() { server::askLevelUp(); }
