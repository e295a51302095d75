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
    CheckingManager::getInstance()->unregistCashier(me());
    leaveFurniture();
    if (m_ai.m_workFurObjId != -1) CFurnitureMng::sharedMng()->setOccupyPosFreeByFurniture(m_ai.m_workFurObjId);
    m_ai.m_workFurObjId = -1;
}

// --- His counter

const OccupyPos* CashierFSM::counter() const {
    auto* furniture = CFurnitureMng::sharedMng();
    const OccupyPos* place = m_ai.m_workFurObjId == -1
                                 ? furniture->getOccupyPosForAI(kindCounter, index())
                                 : furniture->getOccupyPosByFurniture(m_ai.m_workFurObjId, index());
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
    m_AIState = kWait;
    const OccupyPos* place = counter();
    if (!place) return;
    me().m_seatFacing = place->face;
    scene().movePlayer(&me(), place->point.x, place->point.y);
    playFlipped(0);
    wait(1000);
    onEvent(kHasPaid);
}

// --- Waiting for guests

bool CashierFSM::callGuest() {
    GCharacter* next = CheckingManager::getInstance()->getGuestForCheck(index());
    if (next) {
        m_ai.m_partner = next;
        m_ai.setNextEvent(kGuestPays);
    }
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
            addEvent(kIsBored);
            return go(kWaitsForGuest);
        case kWaitsForGuest:
            if (!hasWaited() && !callGuest()) {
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

bool CashierFSM::guestIs(int partnerStep) const {
    return guest() && guest()->ai()->m_cashier.get() == &me() && guest()->ai()->m_partnerStep == partnerStep;
}

bool CashierFSM::isAnimationDue() const {
    return hasPlayed() || CheckingManager::getInstance()->getCountWaiting() > 0;
}

void CashierFSM::actionCheck() {
    const auto meet = [this](int step) { m_ai.m_partnerStep = step; };
    switch (m_AIStep) {
        case kBeginsCheck:
            meet(0);
            playFlipped(0);
            return enter(kCheck, kToCounter);
        case kToCounter:
            if (walkToCounter()) go(kMeetsGuest);
            return;
        case kMeetsGuest:
            return greet();
        case kHasGreeted: {
            constexpr int kOnlyAsks = 1;  // a guest who buys nothing
            if (!isAnimationDue()) return;
            meet(1);
            if (!guest()) {
                playFlipped(0);
                return go(kMeetsGuest);
            }
            if (guest()->ai()->m_purchaseKind == kOnlyAsks) return go(kListens);
            play(0);
            return go(kShowsPrice);
        }
        case kShowsPrice:
            if (!guest()) return go(kMeetsGuest);
            if (isAnimationDue() && guestIs(1)) go(kIsPaid);
            return;
        case kListens:
            play(0);
            return go(kHearsQuestion);
        case kHearsQuestion:
            if (!guest()) return go(kMeetsGuest);
            if (guestIs(3)) go(kSaysGoodbye);
            if (guestIs(2)) go(kAnswers);
            return;
        case kAnswers:
            if (!guest()) return go(kMeetsGuest);
            play(0);
            return go(kHasAnswered);
        case kIsPaid:
            if (!isAnimationDue()) return;
            meet(3);
            return go(guest() ? kPacks : kMeetsGuest);
        case kPacks:
            return hand();
        case kHasPacked:
            if (!hasPlayed()) return;
            play(0);
            meet(4);
            return go(guest() ? kGuestTakes : kMeetsGuest);
        case kSendsOrder:
            return go(kOrdersDessert);
        case kOrdersDessert:
            if (guestIs(5)) serveDessert();
            return;
        case kSeesOff:
            if (!isAnimationDue()) return;
            meet(6);
            if (!guest() || guest()->ai()->m_cashier.get() != &me() || guestIs(6)) go(kEndsCheck);
            return;
        case kEndsCheck:
            m_ai.m_partner = nullptr;
            meet(-1);
            m_ai.setNextEvent(kHasPaid);
            m_ai.setM_State(NpcAI::kArrived);
            return go(kSaysGoodbye);
        case kSaysGoodbye:
            return sayGoodbye();
        case kHasAnswered:
            if (!hasPlayed()) return;
            m_ai.m_moveAniBase = kPlainWalk;
            return go(kIsPaid);
        case kHasSaidGoodbye:
            if (!hasPlayed()) return;
            removeBalloon();
            meet(2);
            return go(kEndsCheck);
        case kGuestTakes:
            if (!guestIs(4)) return;
            setPlayed();
            return go(kSeesOff);
        case kAtGoods: {
            constexpr int kLifts = 85;
            if (!hasArrived()) return;
            play(kLifts);
            return go(kHasGoods);
        }
        case kHasGoods:
            if (!hasPlayed() || !walkToCounter()) return;
            hold(guest() ? RecipeManager::getInstance()->getItemByID(guest()->ai()->m_recipeId) : nullptr);
            m_ai.m_moveAniBase = kWalksWithGoods;
            return go(kBringsGoods);
        case kBringsGoods:
            if (!hasArrived()) return;
            setPlayed();
            m_ai.m_moveAniBase = kPlainWalk;
            return go(kIsPaid);
        default:
            return;
    }
}

void CashierFSM::greet() {
    constexpr int kGreets = 75;
    if (!hasArrived()) return;
    if (!guest()) {
        m_AIState = kWait;
        return m_ai.setM_State(NpcAI::kArrived);
    }
    if (!guestIs(0)) return;
    play(kGreets);
    go(kHasGreeted);
}

void CashierFSM::hand() {
    constexpr int kHands = 90;
    hold(guest() ? RecipeManager::getInstance()->getItemByID(guest()->ai()->m_recipeId) : nullptr);
    play(kHands);
    go(kHasPacked);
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
        m_ai.m_partnerStep = kNothingLeft;
    }
    go(kSeesOff);
}

void CashierFSM::sayGoodbye() {
    constexpr int kGoodbye = 63;  // a speech type
    me().CreateMent(kGoodbye);
    play(0);
    go(kHasSaidGoodbye);
}
