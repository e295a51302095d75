#include "ui/tutorial/GuideTutorialManager.h"

#include <algorithm>
#include <utility>

#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/Player.h"
#include "engine/Scene.h"
#include "platform/TrackingSDK.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"
#include "ui/Tags.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/TutorialNpcTalkBox.h"

using GuideTutorial::Step;
using GuideTutorial::Target;

void GuideTutorialManager::forget() {
    if (m_container) m_container->removeFromParent();
    m_container = nullptr;
    m_targets.clear();
    m_ended = {};
    m_type = GuideTutorial::kNone;
    m_step = m_answered = 0;
    m_read.reset();
    m_isPaused = m_isWaiting = m_isRun = m_isLeft = false;
}

void GuideTutorialManager::init(GuideTutorial::Type type) {
    m_type = type;
    m_step = 1;
    m_container = make<Node>();
}

bool GuideTutorialManager::canPoint() const {
    return std::none_of(m_targets.lower_bound(m_step), m_targets.end(),
                        [](const auto& one) { return one.second.at && one.second.at().width <= 0; });
}

void GuideTutorialManager::run(Node* parent, int z) {
    if (isNull()) return;
    setParent(parent ? parent : engine::runningScene(), z);
    m_ofFloor.clear();
    for (const auto& [number, target] : m_targets) m_ofFloor.insert(number);
    // Whoever closes the screen that has the next step would wait for it for ever, with half of the buttons asleep. The
    // screen below points the way again; on the bare floor the lesson begins anew.
    constexpr float kTick = 0.1f, kSoon = 2, kPatience = 5;  // seconds
    m_container->every(kTick, {m_container.get(), [this, alone = 0.0f, lost = 0.0f, step = 0, most = 0](float) mutable {
                                   const int open = UIBasePopup::popupCount;
                                   lost = isLost() ? lost + kTick : 0;
                                   if (lost > kSoon) m_container->removeChildren(), m_isLeft = true;
                                   const bool isSilent = m_container->childCount() == 0 && KivoUtility::isFloorAtRest();
                                   most = std::exchange(step, m_step) == m_step ? std::max(most, open) : open;
                                   alone = isSilent && (open == 0 || open < most || m_isLeft) ? alone + kTick : 0;
                                   if (open == 0 && alone > kPatience) return news::tell(LessonLost{});
                                   if (open > 0 && alone > kSoon) step = 0, stepBack();
                               }});
    m_container->every(0, {m_container.get(), [this](float) { giveWay(); }});
    runStep();
}

namespace {

bool isOn(const Node& window, const Ref* one) {
    const Node* node = dynamic_cast<const Node*>(one);
    while (node && node != &window) node = node->parent();
    return node;
}

}  // namespace

// Whatever comes by itself, like the news of a level, is answered first: it is no window that the lesson leads through.
void GuideTutorialManager::giveWay() {
    const Node* front = frontWindow();
    m_container->setVisible(!front || std::ranges::any_of(m_targets, [front](const auto& one) {
        return isOn(*front, one.second.at.target()) || isOn(*front, one.second.touched.target());
    }));
}

// Its screen may say it anew, when a list has other rows.
Rect GuideTutorialManager::boxAt(int number) const {
    const auto target = m_targets.find(number);
    return target == m_targets.end() ? Rect{} : target->second.at();
}

// What its arrow points at was closed.
bool GuideTutorialManager::isLost() const {
    return isShown() && !chapter().step(m_step).isSaid && boxAt(m_step).width <= 0;
}

void GuideTutorialManager::stepBack() {
    m_isLeft = false;
    for (auto one = m_targets.lower_bound(m_step); one != m_targets.begin();) {
        --one;
        if (one->first <= m_answered) return;
        if (m_ofFloor.contains(one->first) || one->second.at().width <= 0) continue;
        m_step = one->first;
        m_isPaused = false;
        return runStep();
    }
}

void GuideTutorialManager::setParent(Node* parent, int z) {
    if (!m_container || !parent) return;
    m_container->removeFromParent(false);
    parent->add(m_container, z);
}

namespace {

void keepOff(const Node& step, const Rect& box) {
    for (const Ptr<Node>& part : step.children())
        if (auto* mentor = dynamic_cast<TutorialNpcTalkBox*>(part.get())) mentor->keepOff(box);
}

}  // namespace

void GuideTutorialManager::runStep() {
    if (isNull() || m_isPaused) return m_read.reset();
    const Step& step = chapter().step(m_step);
    const auto found = m_targets.find(m_step);
    m_isWaiting = step.isShown && (found == m_targets.end() || !found->second.at);  // for the screen that has it
    if (m_isWaiting) return m_read.reset();
    const auto onContainer = [this, number = m_step](void (GuideTutorialManager::*react)(int)) {
        return Callback<>{m_container.get(), [this, number, react] { (this->*react)(number); }};
    };
    const GuideTutorial::Box at{m_container.get(), [this, number = m_step] { return boxAt(number); }};
    auto* shown = make<GuideTutorial::StepObject>(
        GuideTutorial::Plan{.row = step.row > 0 ? step.row : chapter().row,
                            .part = step.isSaid ? chapter().wordsOf(m_step) : -1,
                            .target = step.isShown ? at : GuideTutorial::Box{},
                            .arrow = step.arrow,
                            .offset = step.offset,
                            .delay = step.delay,
                            .prepared = onContainer(&GuideTutorialManager::prepare),
                            .completed = onContainer(&GuideTutorialManager::touched),
                            .read = {m_container.get(), [this](Point at) { m_read = at; }}},
        onContainer(&GuideTutorialManager::stepDone));
    // Her words hide nothing that is to be touched after them, on a screen that may still slide in.
    const auto clearView = [this, shown, number = m_step] {
        const auto next = std::find_if(m_targets.lower_bound(number), m_targets.end(),
                                       [](const auto& one) { return bool(one.second.at); });
        keepOff(*shown, next == m_targets.end() ? Rect{} : next->second.at());
    };
    if (step.isSaid) shown->every(0, {shown, clearView});
    m_container->add(shown);
    giveWay();                                     // at once, or the keys of its window are awake for a frame
    m_isLeft = false;
    const Ptr<GuideTutorial::StepObject> kept(shown);
    shown->start();
    // "Tap it!" and he does, with her words still there: one tap is enough.
    if (const auto at = step.isSaid ? std::nullopt : std::exchange(m_read, {})) shown->touchedAt(*at);
}

// The mentor speaks where something was pointed at last.
bool GuideTutorialManager::isOnFloor(int number) const {
    int last = number;
    while (last > 0 && !chapter().step(last).isShown) --last;
    const bool hasLeft = last < number && last > 0 && chapter().step(last).waits;
    return last == 0 || (m_ofFloor.contains(last) && !hasLeft);
}

// Above all that is open; on the floor under what may still open, like the news of a level.
void GuideTutorialManager::prepare(int number) {
    setParent(KivoUtility::floorNode(), isOnFloor(number) ? Z::hud : Z::top);
    if (const auto found = m_targets.find(number); found != m_targets.end()) found->second.prepared();
}

void GuideTutorialManager::touched(int number) {
    const Step& step = chapter().step(number);
    m_isPaused = step.waits || step.learned > 0;
    if (const auto found = m_targets.find(number); found != m_targets.end()) Target{found->second}.touched();
    if (step.event > 0) TrackingSDK::getInstance()->setAdjustStep(step.event);
}

void GuideTutorialManager::stepDone(int number) {
    if (isNull()) return;                          // it ended meanwhile
    if (number == chapter().last()) return m_ended();
    if (m_step == number) ++m_step;
    m_isWaiting = true;
    runStep();
}

void GuideTutorialManager::resume() {
    if (isNull()) return;
    m_isPaused = false;
    if (const auto rewarded = takeReward()) return rewarded();
    if (m_isWaiting) runStep();
}

void GuideTutorialManager::answered(int learned) {
    const Step* asked = chapter().asking(learned);
    if (m_step == asked->number && asked->event > 0)
        TrackingSDK::getInstance()->setAdjustStep(asked->event);  // nobody touched it
    if (m_step <= asked->number) {
        m_step = asked->number + 1;
        // Whoever was faster than the arrow could never do what it points at.
        for (const Ptr<Node>& shown : std::vector(m_container->children()))
            if (auto* step = dynamic_cast<GuideTutorial::StepObject*>(shown.get())) step->leaveOut();
    }
    resume();
}

bool player::isInLesson() { return GuideTutorialManager::getInstance()->getIsRun(); }
