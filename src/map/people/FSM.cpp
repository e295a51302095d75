/*
 * Runs the state machine shared by all characters on the shop map. A tick or an event picks a
 * member function from the plan by the present state, and that function moves m_AIState and
 * m_AIStep on. The helpers below it pass walks, animations, balloons and rewards on to the NpcAI,
 * the character and the managers, and the has... tests tell a step whether what it started has
 * ended.
 */
#include "map/people/FSM.h"

#include <algorithm>

#include "core/Order.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"
#include "state/KivoUtilityTime.h"
#include "state/player/PlayerEarnings.h"

// Both the plan and the character are kept by reference, so they must outlive the machine, and
// ai.m_character must be set beforehand.
FSM::FSM(NpcAI& ai, const Plan& plan) : m_ai(ai), m_character(*ai.m_character), m_plan(plan) {}

bool FSM::onAIStateAction() {
    // Also the way in for a new machine, whose state is -1. The action of the chosen state first
    // runs on the next tick.
    if (!isState(m_AIState)) {
        m_AIState = 0;
        actionIdle();
        return false;
    }
    const Ptr<FSM> held(this);  // an action may replace the machine
    (this->*m_plan.m_stateAction[static_cast<size_t>(m_AIState)])();
    return true;
}

bool FSM::onEvent(int event) {
    if (m_plan.m_tableAction.empty()) return true;
    if (!isState(m_AIState)) {
        m_AIState = 0;
        actionIdle();
        return false;
    }
    if (event < 0 || event >= m_plan.events) {
        actionIdle();
        return false;
    }
    // The event's action starts from its first step, and a delay left by the interrupted one must
    // not hold it up.
    m_AIStep = 0;
    m_character.setM_delayTime(0);
    // Held for the same reason as above. The table lies row by row: with 4 events, state 2 and
    // event 1 lead to entry 9, so it needs an entry for each pair.
    const Ptr<FSM> held(this);
    (this->*m_plan.m_tableAction[static_cast<size_t>(m_AIState * m_plan.events + event)])();
    return true;
}

void FSM::nextEvent() {
    if (m_events.empty()) return;
    const int event = m_events.front();
    // Taken out before it runs, so that the action may add or clear events itself.
    m_events.erase(m_events.begin());
    onEvent(event);
}

const char* FSM::getStrState() const {
    return at(m_plan.m_strState, m_AIState);
}

CkivoCharacter& FSM::body() const {
    return *m_character.getM_kivoCharacter();
}
GameScene& FSM::scene() {
    return *GameScene::sInstance;
}
CIsometricMap& FSM::map() {
    return *CIsometricMap::sharedMap();
}
int FSM::index() const {
    return m_character.getM_charIndex();
}

// --- Going on

void FSM::saveState() {
    m_ai.m_savedAIState = m_AIState;
    m_ai.m_savedAIStep = m_AIStep;
}

void FSM::resumeState() {
    enter(m_ai.m_savedAIState, m_ai.m_savedAIStep);
    // Cleared before the step runs, so that this step can save anew.
    m_ai.m_savedAIState = m_ai.m_savedAIStep = -1;
    again();
}

// --- Waiting

bool FSM::hasArrived() const {
    return m_ai.getM_State() == NpcAI::kStanding;
}
bool FSM::hasPlayed() const {
    return body().M_isAniEnd;
}
bool FSM::hasWaited() const {
    return FSMUtil::isDelayTimeOut(m_character);
}
// Stores the moment when the delay ends, not its length; a second call replaces the first.
void FSM::wait(int64_t milliseconds) {
    m_character.setM_delayTime(KivoUtility::getCurrentTime() + milliseconds);
}

// --- Doing

void FSM::walkTo(IntPoint cell) {
    m_character.setTargetCell(cell);
    m_ai.setM_State(NpcAI::kWantsToWalk);
}

bool FSM::walkToPlace(IntPoint cell) {
    if (cell == IntPoint{}) return false;
    walkTo(cell);
    return true;
}

bool FSM::walkToDoor(bool street) {
    const std::optional<IntPoint> door = map().getDoorOpenPosition(street);
    return door && walkToPlace(*door);
}

bool FSM::walkToStand(const OccupyPos& place) {
    m_character.m_seatFacing = place.face;
    walkTo(place.point);
    return true;
}

int FSM::oneOf(int a, int b) { return engine::randomBits() & 1 ? a : b; }

void FSM::stop() {
    m_ai.setM_State(NpcAI::kStanding);
}

void FSM::play(int action, int loops) {
    FSMUtil::setAnimationByDirection(&m_character, action, loops);
}

// The preload flag is on only around this call, so that later calls to play() behave as usual.
void FSM::playAnew(int action, int loops) {
    body().setPreLoad(true);
    play(action, loops);
    body().setPreLoad(false);
}

void FSM::playFacing(int action, int direction, int loops) {
    body().setAnimation(action, direction, loops, false, false);
}

void FSM::setPlayed(bool played) {
    body().M_isAniEnd = played;
}

void FSM::showBalloon(int kind, bool repeat, int itemId) {
    scene().AddStateBalloonWithKind(kind, &m_character, repeat, -1, false, 0, itemId);
}

void FSM::removeBalloon() {
    m_character.removeStateBalloon();
}

void FSM::allowSpeech(bool on) {
    m_character.m_talk.allowed = on;
}

void FSM::leaveFurniture() {
    CFurnitureMng::sharedMng()->setOccupyPosFree(index());
    CFurnitureMng::sharedMng()->setUnusedForAI(index());
}

void FSM::vanish() {
    scene().deletePlayer(index());
}

// Starts from the balloon's picture if there is one, otherwise from the body, and adds one floor
// height for each floor above 0.
Point FSM::overHead() const {
    const CStateBalloon* balloon = m_character.m_stateBalloon;
    const Node* from = balloon && balloon->picture() ? static_cast<const Node*>(balloon->picture()) : &body();
    return from->position() + Point{0, CIsometricMap::kFloorHeight * static_cast<float>(m_character.getFloor())};
}

void FSM::give(int gold, int exp) {
    drop(gold, exp);
    earn(gold, exp);
}

void FSM::drop(int gold, int exp) const {
    const Point at = overHead();
    EffectManager& effects = *EffectManager::sharedMng();
    if (gold > 0) effects.addEffectActionGold(&scene(), gold, at, {0, -5});
    if (exp > 0) effects.addEffectActionExp(&scene(), exp, at, {-12, -5});
}

// Negative amounts never take anything away: earn(50, -3) saves 50 and 0, and nothing is saved if
// neither is above 0.
void FSM::earn(int gold, int exp) {
    if (gold > 0 || exp > 0) PlayerEarnings::sharedData()->saveSaveActivity(std::max(0, gold), std::max(0, exp));
}
