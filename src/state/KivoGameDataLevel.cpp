// Experience, and the level that it drives.
#include "core/KivoUtility.h"
#include "data/levels/LevelExpManager.h"
#include "network/KivoSendData.h"
#include "scene/GameScene.h"
#include "scene/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/KivoGameData.h"
#include "state/levels/LevelUpManager.h"

namespace {

constexpr int kGoOnWithStory = -2;

}  // namespace

void KivoGameData::addEXP(int64_t amount) {
    m_exp += amount;
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->LabelTTFWithExp();
}

// What is left over counts towards the next level, which may rise again with the server's next answer.
void KivoGameData::setEXP(int64_t exp) {
    const GameScene* floor = KivoUtility::getGameScenePtr();
    if (floor && floor->m_bVisitingFriend) return;
    m_exp = exp;
    const LevelExpData* row = LevelExpManager::getInstance()->getItemByLevel(m_level);
    if (!row || exp <= row->exp) {
        if (UIMain* hud = KivoUtility::getUIMain()) hud->initGuideStory(kGoOnWithStory);
        return;
    }
    m_exp -= row->exp;
    if (!amIMaxLevel()) {
        setM_level(m_level + 1);
        LevelUpManager::getInstance()->setM_bLevelUp(true);
    }
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->LabelTTFWithLevel();
}

void KivoGameData::setM_level(int level) {
    m_level = level;
    m_APlimit = LevelExpManager::getInstance()->getMaxAp();
}

void KivoGameData::LevelUp() { KivoSendData::callConfirmLevelUp(); }
