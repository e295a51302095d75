/*
 * Runs a cashier through three states: waiting at his counter, checking out a guest, and idling
 * when nobody comes. `callGuest` takes a guest from the queue in CheckingManager, makes him
 * `m_partner` and puts `kGuestPays` in front, which the plan's table turns into a check. During
 * the check both characters keep in step through `m_partnerStep`: `tellGuest` writes the cashier's
 * number and `guestIs` reads the guest's, so the numbers must agree on both sides. The partner may
 * be gone at a later step and is tested again before he is used. A check ends by dropping him and
 * announcing `kHasPaid`, which leads back to waiting.
 */
#include "map/people/CashierFSM.h"

#include "data/recipes/RecipeManager.h"
#include "engine/Random.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/people/CheckingManager.h"
#include "map/people/DessertManager.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"

namespace {

// Events.
constexpr int kGuestPays = 0, kHasPaid = 1, kIsBored = 2;

}  // namespace

const FSM::Plan& CashierFSM::plan() {
    using It = CashierFSM;
    static const Action W = action(&It::actionWait), C = action(&It::actionCheck), I = action(&It::actionIdleCharacter);
    // Each row of the table is a state and each column an event, both in the order of their
    // numbers. `kIsBored` in `kWait`, for example, is row 0, column 2, and leads to idling; in
    // `kCheck` it is row 1, column 2, and stays with the check. Another event needs one more
    // column in each row and a higher `events`.
    static const Plan plan{
        .type = eAI_TYPE::cashier,
        .m_stateAction = {W, C, I},
        .m_strState = {"대기상태", "계산", "유휴상태"},
        .events = 4,
        .m_tableAction = {C, W, I, W,  //
                          C, W, C, C,  //
                          C, W, I, W},
    };
    return plan;
}

CashierFSM::CashierFSM(NpcAI& ai) : ClerkFSM(ai, plan(), kIdle) {
    CheckingManager::getInstance()->registCashier(me());
}

CashierFSM::~CashierFSM() {
    // Unregistering takes his queue away, so no further guest can be sent to him while he goes.
    CheckingManager::getInstance()->unregistCashier(me());
    leaveFurniture();
    if (m_ai.m_workFurObjId != -1) CFurnitureMng::sharedMng()->setOccupyPosFreeByFurniture(m_ai.m_workFurObjId);
    m_ai.m_workFurObjId = -1;
}

// --- His counter

const OccupyPos* CashierFSM::counter() const {
    auto* furniture = CFurnitureMng::sharedMng();
    const bool hasOne = furniture->getFurniture(m_ai.m_workFurObjId);  // it may have been put away
    // The first branch asks for his place at the counter he already has, the second for one at any
    // counter.
    const OccupyPos* place = hasOne ? furniture->getOccupyPosByFurniture(m_ai.m_workFurObjId, index())
                                    : furniture->getOccupyPosForAI(kindCounter, index());
    // Remembering the id makes the next call ask for the same counter. Without a place the old id
    // stays, and the next call tries again.
    if (place) m_ai.m_workFurObjId = place->furnitureId;
    return place;
}

bool CashierFSM::walkToCounter() {
    const OccupyPos* place = counter();
    return place && walkToStand(*place);
}

void CashierFSM::playFlipped(int action, int loops) {
    playFacing(action, FSMUtil::getFlipCharByOccupyPos(me().m_seatFacing), loops);
}

// A counter without a place for him has put him where he stands, and moves him.
void CashierFSM::actionIdle() {
    // He counts as waiting even if no counter is found and the rest is skipped.
    m_AIState = kWait;
    const OccupyPos* place = counter();
    if (!place) return;
    me().m_seatFacing = place->face;
    scene().movePlayer(&me(), place->point.x, place->point.y);
    playFlipped(0);
    wait(1000);
    // `kHasPaid` leads to waiting from each row of the table, so he starts there whatever state he
    // was in.
    onEvent(kHasPaid);
}

// --- Waiting for guests

bool CashierFSM::callGuest() {
    GCharacter* next = CheckingManager::getInstance()->getGuestForCheck(index());
    // A guest returned here has already left the queue, so he must be kept as partner at once or
    // he would be lost.
    if (next) {
        m_ai.m_partner = next;
        m_ai.setNextEvent(kGuestPays);
    }
    // The answer comes from the event rather than from `next`: it is also true when `kGuestPays`
    // was in front before and nobody new was called.
    return frontEvent() == kGuestPays;
}

void CashierFSM::actionWait() {
    enum { kStands, kToCounter, kAtCounter, kWaitsForGuest, kIsCalled };
    constexpr int kLooksAround = 785, kPatience = 30000;  // milliseconds
    switch (m_AIStep) {
        case kStands:
            return enter(kWait, kToCounter);
        case kToCounter:
            if (walkToCounter()) go(kAtCounter);
            return;
        case kAtCounter:
            if (!hasArrived()) return;
            playFlipped(oneOf(kLooksAround, 0));
            wait(kPatience);
            // The event is queued now but counts only when the wait is over. If a guest comes
            // first, `callGuest` puts `kGuestPays` before it.
            addEvent(kIsBored);
            return go(kWaitsForGuest);
        case kWaitsForGuest:
            // Patience is tested first: after 30000 ms the condition is false without calling
            // `callGuest`, so no guest is taken from the queue just as the cashier turns to
            // idling.
            if (!hasWaited() && !callGuest()) {
                // Another event in front, such as a tap, gives way to `kIsBored`, so that the end
                // of the wait still leads to idling.
                if (frontEvent() != -1 && frontEvent() != kIsBored) m_ai.setNextEvent(kIsBored);
                return;
            }
            m_ai.setM_State(NpcAI::kArrived);
            return go(kIsCalled);
        default:
            return;
    }
}

void CashierFSM::actionIdleCharacter() {
    enum { kFidgets, kIdles, kIsCalled };
    constexpr int kStretches = 205, kYawns = 210;
    switch (m_AIStep) {
        case kFidgets:
            play(oneOf(kStretches, kYawns));
            return enter(kIdle, kIdles);
        case kIdles:
            // A tap ends the idling only after the animation in `kIsCalled` has played; a guest,
            // below, ends it at once.
            if (frontEvent() == kTapped) {
                playFlipped(0);
                return go(kIsCalled);
            }
            if (callGuest()) {
                m_ai.setM_State(NpcAI::kArrived);
                return go(kIsCalled);
            }
            if (frontEvent() != -1 && frontEvent() != kIsBored && hasPlayed()) go(kFidgets);
            return;
        case kIsCalled:
            if (hasPlayed()) m_ai.setM_State(NpcAI::kArrived);
            return;
        default:
            return;
    }
}

// --- A guest pays. He and the cashier tell each other how far they are.

GCharacter* CashierFSM::guest() const {
    return m_ai.m_partner.get();
}

// A guest who has meanwhile gone to another cashier doesn't count, even if his step number fits.
bool CashierFSM::guestIs(int partnerStep) const {
    return guest() && guest()->ai()->m_cashier.get() == &me() && guest()->ai()->m_partnerStep == partnerStep;
}

// The count is that of the shortest queue. With queues of 2 and 0 it is 0 and he finishes his
// animation; with 2 and 1 it is 1 and he cuts it short.
bool CashierFSM::isAnimationDue() const {
    return hasPlayed() || CheckingManager::getInstance()->getCountWaiting() > 0;
}

// The numbers of the steps don't give their order. A usual sale goes from `kHasGreeted` to
// `kShowsPrice`, `kIsPaid`, `kPacks`, `kHasPacked`, `kGuestTakes`, `kSeesOff` and `kEndsCheck`; a
// guest who only asks goes through `kListens` instead of `kShowsPrice`.
void CashierFSM::actionCheck() {
    switch (m_AIStep) {
        case kBeginsCheck:
        case kToCounter:
        case kMeetsGuest:
        case kHasGreeted:
            return meetGuest();
        case kListens:
        case kHearsQuestion:
        case kAnswers:
        case kHasAnswered:
            return answerGuest();
        case kAtGoods:
        case kHasGoods:
        case kBringsGoods:
            return fetchGoods();
        case kShowsPrice:
        case kIsPaid:
        case kPacks:
        case kHasPacked:
        case kGuestTakes:
            return sell();
        case kSendsOrder:
            return go(kOrdersDessert);
        case kOrdersDessert:
            if (guestIs(5)) serveDessert();
            return;
        default:
            return seeOff();
    }
}

void CashierFSM::tellGuest(int partnerStep) {
    m_ai.m_partnerStep = partnerStep;
}

void CashierFSM::meetGuest() {
    switch (m_AIStep) {
        case kBeginsCheck:
            tellGuest(0);
            playFlipped(0);
            return enter(kCheck, kToCounter);
        case kToCounter:
            if (walkToCounter()) go(kMeetsGuest);
            return;
        case kMeetsGuest:
            return greet();
        default: {
            constexpr int kOnlyAsks = 1;  // a guest who buys nothing
            if (!isAnimationDue()) return;
            tellGuest(1);
            // Without a guest he returns to `kMeetsGuest`, where `greet` finds nobody and ends the
            // check.
            if (!guest()) {
                playFlipped(0);
                return go(kMeetsGuest);
            }
            if (guest()->ai()->m_purchaseKind == kOnlyAsks) return go(kListens);
            play(0);
            return go(kShowsPrice);
        }
    }
}

void CashierFSM::greet() {
    constexpr int kGreets = 75;
    if (!hasArrived()) return;
    if (!guest()) {
        m_AIState = kWait;
        return m_ai.setM_State(NpcAI::kArrived);
    }
    // The guest must have reached step 0 with this cashier; until then the greeting is tried again
    // on each call.
    if (!guestIs(0)) return;
    play(kGreets);
    go(kHasGreeted);
}

void CashierFSM::answerGuest() {
    switch (m_AIStep) {
        case kListens:
            play(0);
            return go(kHearsQuestion);
        case kHearsQuestion:
            if (!guest()) return go(kMeetsGuest);
            // The guest's step chooses the way on: 3 goes straight to the goodbye, 2 to an answer.
            // Any other number keeps the cashier listening.
            if (guestIs(3)) go(kSaysGoodbye);
            if (guestIs(2)) go(kAnswers);
            return;
        case kAnswers:
            if (!guest()) return go(kMeetsGuest);
            play(0);
            return go(kHasAnswered);
        default:
            if (!hasPlayed()) return;
            m_ai.m_moveAniBase = kPlainWalk;
            // From here a guest who asked takes the same steps as one who buys.
            return go(kIsPaid);
    }
}

void CashierFSM::fetchGoods() {
    constexpr int kLifts = 85;
    switch (m_AIStep) {
        case kAtGoods:
            if (!hasArrived()) return;
            play(kLifts);
            return go(kHasGoods);
        case kHasGoods:
            if (!hasPlayed() || !walkToCounter()) return;
            holdPurchase();
            m_ai.m_moveAniBase = kWalksWithGoods;
            return go(kBringsGoods);
        default:
            if (!hasArrived()) return;
            setPlayed();
            m_ai.m_moveAniBase = kPlainWalk;
            return go(kIsPaid);
    }
}

void CashierFSM::sell() {
    constexpr int kHands = 90;
    switch (m_AIStep) {
        case kShowsPrice:
            if (!guest()) return go(kMeetsGuest);
            // Both sides must be ready: the cashier's animation is due and the guest has answered
            // with step 1.
            if (isAnimationDue() && guestIs(1)) go(kIsPaid);
            return;
        case kIsPaid:
            if (!isAnimationDue()) return;
            tellGuest(3);
            return go(guest() ? kPacks : kMeetsGuest);
        case kPacks:
            holdPurchase();
            play(kHands);
            return go(kHasPacked);
        case kHasPacked:
            // Handing over waits for the whole animation, even when others queue; `isAnimationDue`
            // would cut it short.
            if (!hasPlayed()) return;
            play(0);
            tellGuest(4);
            return go(guest() ? kGuestTakes : kMeetsGuest);
        default:
            if (!guestIs(4)) return;
            setPlayed();
            return go(kSeesOff);
    }
}

// Without a guest he passes null, which empties his hands.
void CashierFSM::holdPurchase() {
    hold(guest() ? RecipeManager::getInstance()->getItemByID(guest()->ai()->m_recipeId) : nullptr);
}

// A barista will bring whatever dessert there is.
void CashierFSM::serveDessert() {
    constexpr int kNothingLeft = 5;
    DessertManager& desserts = *DessertManager::getInstance();
    const Ptr<DessertCommand> order =
        desserts.addCommandServe(desserts.DessertMachine_getExistDessert(), guest()->getM_charIndex());
    if (order) {
        guest()->ai()->m_dessertCommand = order;
        guest()->ai()->m_recipeId = order->recipe;
        play(0);
    } else {
        tellGuest(kNothingLeft);
    }
    go(kSeesOff);
}

void CashierFSM::seeOff() {
    constexpr int kGoodbye = 63;  // a speech type
    switch (m_AIStep) {
        case kSeesOff:
            if (!isAnimationDue()) return;
            tellGuest(6);
            // The guest's absence and his change of cashier are tested apart, because `guestIs` is
            // false for both and the cashier would wait on for step 6.
            if (!guest() || guest()->ai()->m_cashier.get() != &me() || guestIs(6)) go(kEndsCheck);
            return;
        case kEndsCheck:
            // The partner goes before the state ends, so that the next wait begins without the old
            // guest. Step -1 matches none of the steps used in a check.
            m_ai.m_partner = nullptr;
            tellGuest(-1);
            m_ai.setNextEvent(kHasPaid);
            m_ai.setM_State(NpcAI::kArrived);
            return go(kSaysGoodbye);
        case kSaysGoodbye:
            me().CreateMent(kGoodbye);
            play(0);
            return go(kHasSaidGoodbye);
        case kHasSaidGoodbye:
            if (!hasPlayed()) return;
            removeBalloon();
            tellGuest(2);
            return go(kEndsCheck);
        default:
            return;
    }
}
