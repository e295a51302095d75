#include "ui/tutorial/GuideTutorialManager.h"

#include <algorithm>
#include <utility>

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
    m_isPaused = m_isWaiting = m_isRun = m_isLeft = false;
}

void GuideTutorialManager::init(GuideTutorial::Type type) {
    m_type = type;
    m_container = make<Node>();
}

void GuideTutorialManager::run(Node* parent, int z) {
    if (isNull()) return;
    setParent(parent ? parent : engine::runningScene(), z);
    m_ofFloor.clear();
    for (const auto& [number, plan] : m_steps) m_ofFloor.insert(number);
    // Whoever closes the screen that has the next step would wait for it for ever, with half of the buttons asleep. The
    // screen below points the way again; on the bare floor the lesson begins anew.
    constexpr float kTick = 0.1f, kSoon = 2, kPatience = 5;  // seconds
    m_container->every(kTick, {m_container.get(), [this, alone = 0.0f, lost = 0.0f, step = 0, most = 0](float) mutable {
                                   const GameScene* floor = KivoUtility::getGameScenePtr();
                                   const int open = UIBasePopup::popupCount;
                                   lost = isLost() ? lost + kTick : 0;
                                   if (lost > kSoon) m_container->removeChildren();
                                   const bool isSilent = floor && m_container->childCount() == 0 && !floor->isNetworkLocked() &&
                                                         !floor->getM_gameDeco();
                                   most = std::exchange(step, m_step) == m_step ? std::max(most, open) : open;
                                   alone = isSilent && (open == 0 || open < most || m_isLeft) ? alone + kTick : 0;
                                   UIMain* hud = open == 0 && alone > kPatience ? KivoUtility::getUIMain() : nullptr;
                                   if (hud) return hud->initGuideTutorial();
                                   if (open > 0 && alone > kSoon) step = 0, stepBack();
                               }});
    runStep();
}

// What its arrow points at was closed.
bool GuideTutorialManager::isLost() const {
    const auto step = m_steps.find(m_step);
    if (m_container->childCount() == 0 || step == m_steps.end() || step->second.part >= 0) return false;
    return !step->second.target || step->second.target().width <= 0;
}

void GuideTutorialManager::stepBack() {
    m_isLeft = false;
    if (const auto now = m_steps.find(m_step); now != m_steps.end() && now->second.part >= 0) return resume();
    for (auto step = m_steps.lower_bound(m_step); step != m_steps.begin();) {
        --step;
        if (m_ofFloor.contains(step->first) || !step->second.target || step->second.target().width <= 0) continue;
        m_step = step->first;
        m_isPaused = false;
        return runStep();
    }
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
    const bool isGone = found != m_steps.end() && found->second.part < 0 && !found->second.target;  // with its screen
    m_isWaiting = found == m_steps.end() || isGone;                                                 // for one that has it
    if (m_isWaiting) return;
    auto* step = make<GuideTutorial::StepObject>(
        found->second, Callback<>{m_container.get(), [this, number = m_step] { stepDone(number); }});
    m_container->add(step);
    m_isLeft = false;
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
