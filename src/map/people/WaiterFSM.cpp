/*
 * Runs a waiter in small steps: a step starts a walk, an animation or a wait, names its successor
 * with go() and returns, and the successor holds until that has ended. Idling, he strolls, stands
 * and looks around; a guest found through CheckingManager becomes m_ai.m_partner, and kWantsBeer
 * is raised. While serving he shows his progress in his own m_partnerStep and reads the guest's,
 * until finishServing clears the partner and goes back to kIdle.
 */
#include "map/people/WaiterFSM.h"

#include "engine/Random.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/CheckingManager.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"
#include "state/KivoUtilityTime.h"

namespace {

constexpr int kWantsBeer = 0, kHasServed = 1;  // events

// How far he is with a beer; the guest takes it from `kBrings` on.
constexpr int kNothing = -1, kStarts = 0, kFetches = 1, kCarries = 2, kBrings = 3;
// Stands in the guest's own m_partnerStep, not the waiter's; actionServing waits for it there.
constexpr int kGuestHasIt = 4;

}  // namespace

const FSM::Plan& WaiterFSM::plan() {
    using It = WaiterFSM;
    static const Action W = action(&It::actionWait), I = action(&It::actionIdleCharacter),
                        S = action(&It::actionServing), L = action(&It::actionAskLove);
    // The order of m_stateAction follows the numbers of State, so W, I, S and L sit at 0 to 3; a
    // change to one needs the same change to the other.
    static const Plan plan{
        .type = eAI_TYPE::waiter,
        .m_stateAction = {W, I, S, L},
        .m_strState = {"대기상태", "유휴상태", "서빙"},
        .events = 4,
        .m_tableAction = {S, W, I, W,  //
                          S, I, I, W,  //
                          S, W, S, S,  //
                          L, L, L, L},
    };
    return plan;
}

WaiterFSM::WaiterFSM(NpcAI& ai) : ClerkFSM(ai, plan(), kAskLove) {
    CheckingManager::getInstance()->registWaiter(me());
}

WaiterFSM::~WaiterFSM() {
    CheckingManager::getInstance()->unregistWaiter(me());
    leaveFurniture();
}

// Sets the state to kWait by hand, so that kHasServed is raised from there whatever he was doing.
void WaiterFSM::actionIdle() {
    m_AIState = kWait;
    playFacing(0, FSMUtil::getFlipCharByOccupyPos(me().m_seatFacing), 0);
    wait(1000);
    onEvent(kHasServed);
}

void WaiterFSM::actionWait() {
    if (m_AIStep != 0) return;
    playFacing(0, FSMUtil::getFlipCharByOccupyPos(me().m_seatFacing), CkivoCharacter::kEndless);
    enter(kIdle);
}

// --- Strolling

void WaiterFSM::actionIdleCharacter() {
    constexpr int kStaysFor = 10000;  // milliseconds
    switch (m_AIStep) {
        case kStrolls:
            m_ai.Find_Water_Way();
            walkTo(me().targetCell());
            return go(kStandsStill);
        case kStandsStill:
            if (!hasArrived()) return;
            wait(kStaysFor);
            playFacing(engine::randomBetween(0, 19) ? 1 : 0, oneOf(1, -1), CkivoCharacter::kEndless);
            return go(kLooksAround);
        case kLooksAround:
            return lookAround();
        case kGreets:
            if (hasPlayed()) go(kStandsStill);
            return;
        default:
            return;
    }
}

void WaiterFSM::lookAround() {
    // An order goes before greeting and before the end of his wait, so it is asked for first on
    // every call.
    if (GCharacter* guest = CheckingManager::getInstance()->getTableGuestForCheck(index())) {
        m_ai.m_partner = guest;
        onEvent(kWantsBeer);
        return;
    }
    constexpr int kBows = 900, kGreetsAgainAfter = 15000;  // milliseconds
    const int64_t now = KivoUtility::getCurrentTime();
    const IntPoint here = me().currentCell();
    // After a bow at 100000 the next can come from 115001 on, as now has to be greater than the
    // delay. Until then no guest is looked for.
    const int towards = now > m_ai.m_greetingDelay
                            ? scene().getM_charManager()->getCloseGuestDirection(here.x, here.y, me().getFloor())
                            : GCharacter::kNoDirection;
    if (towards != GCharacter::kNoDirection) {
        me().m_seatFacing = towards;
        play(kBows);
        m_ai.m_greetingDelay = now + kGreetsAgainAfter;
        go(kGreets);
    } else if (hasWaited()) {
        go(engine::randomBits() & 1 ? kStandsStill : kStrolls);
    }
}

// --- Serving his partner

void WaiterFSM::actionServing() {
    enum { kTakesOrder, kToTap, kAtTap, kHasBeer, kAtTable, kHasServedIt, kIsFree };
    constexpr int kServes = 70;
    // Read anew on each call, as the guest may be gone by then; the later steps test it for null
    // and go to kIsFree.
    const GCharacter* guest = m_ai.m_partner;
    switch (m_AIStep) {
        case kTakesOrder:
            m_ai.m_partnerStep = kStarts;
            playFacing(0, oneOf(0, -1), 0);
            return enter(kServing, kToTap);
        case kToTap: {
            if (!hasPlayed()) return;
            m_ai.m_partnerStep = kFetches;
            const OccupyPos* tap = CFurnitureMng::sharedMng()->getOccupyPosForAI(kindBeverage, index());
            // Without a tap he stays at this step and asks again on the next call.
            if (!tap) return;
            m_ai.m_beerFurObjId = tap->furnitureId;
            walkToStand(*tap);
            return go(kAtTap);
        }
        case kAtTap:
            if (!hasArrived()) return;
            play(0);
            return go(kHasBeer);
        case kHasBeer:
            if (!hasPlayed()) return;
            m_ai.m_beerFurObjId = -1;
            m_ai.m_partnerStep = kCarries;
            if (!guest) return go(kIsFree);
            if (walkToTable()) go(kAtTable);
            return;
        case kAtTable:
            if (!hasArrived()) return;
            if (!guest) {
                setPlayed();
                return go(kIsFree);
            }
            play(kServes);
            return go(kHasServedIt);
        case kHasServedIt:
            if (!hasPlayed()) return;
            // This step runs again until the guest has the beer. On the first pass m_partnerStep
            // is still kCarries, so play(0) runs once; kBrings then bars it.
            if (m_ai.m_partnerStep != kBrings) play(0);
            setPlayed();
            m_ai.m_partnerStep = kBrings;
            // He waits only for a guest who still names him as waiter; if the guest is gone or has
            // another, he is free at once.
            if (guest && guest->ai()->m_waiter.get() == &me() && guest->ai()->m_partnerStep != kGuestHasIt) return;
            return go(kIsFree);
        case kIsFree:
            return finishServing();
        default:
            return;
    }
}

// Finds the table by way of the chair that the guest holds; the caller must have checked
// m_partner. False means no chair or no table, and the caller then tries again on its next call.
bool WaiterFSM::walkToTable() {
    const auto* furniture = CFurnitureMng::sharedMng();
    const Furniture* chair = furniture->getFurniture(m_ai.m_partner->ai()->m_holdFurObjId);
    const CFurnitureTable* table = chair ? CFurnitureUtil::getPairTableFurniture(*chair, true) : nullptr;
    if (!table) return false;
    const auto front = furniture->getFrontPosForTalbe(table->getM_objectID());
    if (front) me().m_seatFacing = front->face;
    walkTo(front ? front->point : me().targetCell());
    return true;
}

void WaiterFSM::finishServing() {
    m_ai.m_partner = nullptr;
    m_ai.m_partnerStep = kNothing;
    // With orders waiting he skips the stroll: kGreets leads through kStandsStill to looking
    // around.
    enter(kIdle, CheckingManager::getInstance()->getCountBeerOrderWaiting() > 0 ? kGreets : kStrolls);
}
