#include "ui/tutorial/GuideTutorialManager.h"

#include "commands/quests/GuideTutorialHelper.h"
#include "core/KivoUtilityScene.h"
#include "engine/Scene.h"
#include "map/GameScene.h"
#include "screens/hud/UIMain.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Tags.h"
#include "ui/UIBasePopup.h"

void GuideTutorialManager::forget() {
    if (m_container) m_container->removeFromParent();
    m_container = nullptr;
    m_steps.clear();
    m_ended = {};
    m_type = GuideTutorial::kNone;
    m_step = m_lastStep = 0;
    m_isPaused = m_isWaiting = m_isRun = false;
}

void GuideTutorialManager::init(GuideTutorial::Type type) {
    m_type = type;
    m_container = make<Node>();
}

void GuideTutorialManager::run(Node* parent, int z) {
    if (isNull()) return;
    setParent(parent ? parent : engine::runningScene(), z);
    // Whoever closes the screen that has the next step would wait for it for ever, with half of the buttons asleep: the
    // lesson begins anew.
    constexpr int kPatience = 5;  // seconds
    m_container->every(1, {m_container.get(), [this, alone = 0](float) mutable {
                               const GameScene* floor = KivoUtility::getGameScenePtr();
                               const bool isLeft = floor && m_container->childCount() == 0 && UIBasePopup::popupCount == 0 &&
                                                   !floor->isNetworkLocked() && !floor->getM_gameDeco();
                               alone = isLeft ? alone + 1 : 0;
                               UIMain* hud = alone > kPatience ? KivoUtility::getUIMain() : nullptr;
                               if (hud) hud->initGuideTutorial();
                           }});
    runStep();
}

void GuideTutorialManager::setParent(Node* parent, int z) {
    if (!m_container || !parent) return;
    m_container->removeFromParent(false);
    parent->add(m_container, z);
}

void GuideTutorialManager::toTop() { getInstance()->setParent(KivoUtility::floorNode(), Z::top); }

void GuideTutorialManager::runStep() {
    if (isNull() || m_isPaused) return;
    const auto found = m_steps.find(m_step);
    m_isWaiting = found == m_steps.end();          // for the screen that has it
    if (m_isWaiting) return;
    auto* step = make<GuideTutorial::StepObject>(
        found->second, Callback<>{m_container.get(), [this, number = m_step] { stepDone(number); }});
    m_container->add(step);
    step->start();
}

void GuideTutorialManager::stepDone(int number) {
    if (isNull()) return;                          // it ended meanwhile
    if (m_step == m_lastStep) return m_ended();
    if (m_step == number) ++m_step;
    m_isWaiting = true;
    runStep();
}

void GuideTutorialManager::resume() {
    if (isNull()) return;
    m_isPaused = false;
    if (const auto rewarded = GuideTutorialHelper::getInstance()->takeRwdCallBack()) return rewarded();
    if (m_isWaiting) runStep();
}
