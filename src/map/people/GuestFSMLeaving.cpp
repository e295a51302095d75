// A guest at the counter, and on his way out.
#include "core/KivoMath.h"
#include "core/Order.h"
#include "data/NpcKinds.h"
#include "data/furniture/ShopInShopDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePos.h"
#include "map/furniture/CFurnitureSIS.h"
#include "map/furniture/CFurnitureStair.h"
#include "map/people/CheckingManager.h"
#include "map/people/FSMUtil.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "map/people/PasserbyFSM.h"
#include "map/people/SellingManager.h"
#include "state/KivoRuleData.h"

namespace act = engine::act;

namespace {

// Both are values of m_moveAniBase: pay sets the walk with the bag, and turnAway and findService
// go back to the plain one.
constexpr int kPlainWalk = 5, kWithBag = 200;  // how he walks

}  // namespace

// --- At the counter

void GuestFSM::actionCheck() {
    // Null if he holds no counter. In the queue he then starts afresh, while a guest who is
    // already paying finishes without one.
    auto* counter = dynamic_cast<CFurniturePos*>(taken());
    switch (m_AIStep) {
        case kJoinsQueue:
            return queueUp();
        case kInQueue:
            if (!hasArrived()) return;
            if (counter) return waitInLine(*counter);
            // A guest sent by setGuestWait comes through here too: he has walked to a place near a
            // counter without a place in its queue, and now joins one.
            m_ai.m_occupyFurObjId = -1;
            return go(kJoinsQueue);
        case kPays:
            if (hasPlayed()) pay(counter);
            return;
        default:
            return;
    }
}

// His position may be read only after moveForwardWaitPos has given him a place, because the result
// of getWaitingGuestPos is used without a test. If there is no counter or no room he looks around
// and tries later.
void GuestFSM::queueUp() {
    CFurniturePos* counter = CFurnitureMng::sharedMng()->getRandomUsableCounter();
    if (counter && counter->moveForwardWaitPos(index())) {
        m_ai.m_occupyFurObjId = counter->getM_objectID();
        walkTo(*counter->getWaitingGuestPos(index()));
        go(kInQueue);
    } else {
        m_ai.reduceWayCnt();  // he strolls a little more
        enter(kLookAround);
    }
    again();
}

void GuestFSM::waitInLine(CFurniturePos& counter) {
    constexpr int kWaitsWithCart = 61, kWaitsWithBasket = 56, kPaysWithCart = 215, kPaysWithBasket = 220;
    // Place 0 is the head of the queue. Guest and cashier start their actions together there, and
    // pay follows when his has ended.
    if (counter.getWaitingGuestIdx(index()) == 0) {
        playFacing(hasCart() ? kPaysWithCart : kPaysWithBasket, 1, 0);
        playCashier(counter, counter.getM_nAniWork());
        return go(kPays);
    }
    // The step stays kInQueue, so after this walk he comes back here and tries to move up again
    // until he is at the head.
    if (counter.moveForwardWaitPos(index())) return walkTo(*counter.getWaitingGuestPos(index()));
    playFacing(hasCart() ? kWaitsWithCart : kWaitsWithBasket, 1, CkivoCharacter::kEndless);
}

// Does nothing at a counter where nobody works.
void GuestFSM::playCashier(const CFurniturePos& counter, int action) {
    if (GCharacter* cashier = scene().getM_charManager()->getM_character(counter.m_workerCharacter))
        FSMUtil::setAnimationByDirection(cashier, action, 0);
}

void GuestFSM::pay(CFurniturePos* counter) {
    constexpr int kTakesBag = 195;
    // A guest who cannot stay skips findService and the search for a seat, and heads for the door.
    enter(kAfterCheck, canStay() ? kServed : kGoes);
    if (counter) {
        // Only the head of the queue may pay, so he has to be taken out for the next guest to have
        // his turn.
        counter->delWaitingGuest(index());
        playCashier(*counter, counter->getM_nAniIdle());
    }
    m_ai.m_occupyFurObjId = -1;
    playFacing(kTakesBag, 1, 0);
    m_ai.m_moveAniBase = kWithBag;
}

// Without a waiter and a tap nobody would ever be served at a table for four.
bool GuestFSM::canStay() const {
    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    return CheckingManager::getInstance()->hasWaiter() && furniture.getOccupyPosForAI(kindBeverage, index()) &&
           furniture.getOccupyPosRandomEmptyChar();
}

// --- Afterwards

void GuestFSM::SetActionGuestExit(Exit how) {
    // A satisfied guest leaves directly. Otherwise he goes from kEmptyHanded through kGrumbles,
    // kNoSeat and kTurnsAway before he reaches kGoes.
    enter(kAfterCheck, how == kSatisfied ? kGoes : kEmptyHanded);
    setPlayed();
    stop();
    CFurnitureMng::sharedMng()->setOccupyPosFree(index());
}

// Hands the step to the method that owns it. Those methods move on with go, so the next call may
// end up in a different one; steps not listed, such as kGoes and kAtDoor, belong to walkOut.
void GuestFSM::actionAfterCheck() {
    switch (m_AIStep) {
        case kServed:
            return findService();
        case kFindsSeat:
            return findSeat();
        case kSits:
            return sitAtTable();
        case kPartyEnds:
        case kWaitsForParty:
            return endParty();
        case kStandsUp:
            if (hasPlayed()) standUp();
            return;
        case kAtPlainTable:
        case kEats:
        case kHasEaten:
            return eatAtPlainTable();
        case kNoSeat:
        case kTurnsAway:
        case kEmptyHanded:
        case kGrumbles:
            return turnAway();
        case kToShopInShop:
        case kAtShopInShop:
        case kInShopInShop:
            return visitShopInShop();
        default:
            return walkOut();
    }
}

// Bread, while he was on his way: nobody should hear then that there is none.
bool GuestFSM::isFilledAgain() const {
    return m_ai.m_purchaseKind == 0 && SellingManager::getInstance()->selling_isReaminBread();
}

void GuestFSM::turnAway() {
    constexpr int kShakesHead = 835, kGrumblesAbout[] = {56, 69};  // speech types
    switch (m_AIStep) {
        case kEmptyHanded:
            play(0);
            return go(kGrumbles);
        case kGrumbles:
            if (!hasPlayed()) return;
            // The kind of purchase picks the speech: 0, bread, gives 56, and 1 gives 69. A kind
            // outside the table, such as -1 for nothing bought, brings none.
            if (const int* type = at(kGrumblesAbout, m_ai.m_purchaseKind); type && !isFilledAgain())
                me().CreateMent(*type);
            allowSpeech(false);
            return go(kNoSeat);
        case kNoSeat:
            m_ai.m_partnerStep = -1;
            play(kShakesHead);
            m_ai.m_moveAniBase = kPlainWalk;
            return go(kTurnsAway);
        default:
            if (!hasPlayed()) return;
            go(kGoes);
            return again();
    }
}

// The usual path is kGoes, kWayOut, kAtDoor, kHeadsHome, kGone. Furniture and staff are released
// before he looks for a way, so others can have them while he is still walking.
void GuestFSM::walkOut() {
    switch (m_AIStep) {
        case kGoes:
            leaveStaff();
            leaveFurniture();
            return go(kWayOut);
        case kWayOut:
            return findWayOut();
        case kAtDoor:
            if (!hasArrived()) return;
            // findWayOut notes the staircase he chose. With one, the state kStair takes over and
            // he does not pass the door here.
            if (m_ai.m_usingStair == -1) return passDoor();
            removeBalloon();
            setPlayed();
            m_ai.m_stairStep = kGoesDown;
            return enter(kStair);
        // standUp has already chosen the way and started the walk, so a guest from a party table
        // enters here and skips kGoes to kAtDoor.
        case kToDoor:
            if (hasArrived()) passDoor();
            return;
        case kHeadsHome:
            if (hasArrived()) goHome();
            return;
        case kGone:
            // On the ground floor the walk to the exit holds him here, upstairs the time of the
            // fade.
            if (hasArrived() && hasWaited()) vanish();
            return;
        default:
            return go(kGoes);
    }
}

void GuestFSM::leaveStaff() {
    m_ai.m_cashier = m_ai.m_barista = nullptr;
}

void GuestFSM::leaveQueues() {
    CheckingManager::getInstance()->cancelWaitForCheck(index());
    CheckingManager::getInstance()->cancelOrderBeerForCheck(index());
}

// The last piece of the stairs on his floor.
std::optional<IntPoint> GuestFSM::stairs(bool main) const {
    // Main and other pieces are kept apart because the callers want different ends: door asks for
    // the main piece, standUp for one of the others.
    const auto pieces = CFurnitureMng::sharedMng()->all<Furniture>([&](const Furniture& piece) {
        return piece.getKind() == kindStairs && piece.isMainFurniture() == main &&
               piece.getM_floor() == me().getFloor();
    });
    return pieces.empty() ? std::nullopt : std::optional(pieces.back()->tile());
}

// Upstairs the stairs serve as the door, and the landing of the floor if there is no main piece of
// them.
std::optional<IntPoint> GuestFSM::door() const {
    if (isOnGround()) return map().getDoorOpenPosition(false);
    const std::optional<IntPoint> stairway = stairs(true);
    return stairway ? stairway : map().landing(me().getFloor());
}

void GuestFSM::findWayOut() {
    // From an upper floor he takes the stairs if they have a head there. On the ground floor it is
    // a draw: with a rate of 20, 19 sends him to the stairs and 20 to the door.
    const bool wantsStairs = !isOnGround() || KivoMath::sharedMath()->randomWithMinMax(0, 100) <
                                                  KivoRuleData::sharedData()->getM_customerOnStairRate();
    if (const CFurnitureStair* head = wantsStairs ? CFurnitureMng::sharedMng()->stairHead(me().getFloor()) : nullptr) {
        m_ai.m_usingStair = head->getM_objectID();
        walkTo(head->tile());
    } else if (const std::optional<IntPoint> way = door(); !way || !walkToPlace(*way)) {
        return;
    }
    // Reached only with a way found. Until then he stays at kWayOut, keeps his place in the lists
    // and tries again on the next call.
    leaveQueues();
    go(kAtDoor);
}

// Out of the shop, or off an upper floor.
void GuestFSM::passDoor() {
    if (isOnGround()) {
        // If he cannot be sent through the door yet, nothing has changed and the same step tries
        // again.
        if (!walkToDoor(true)) return;
        map().doorAniStart();
    } else {
        walkTo(KivoUtility::shiftPos(0, -1, me().currentCell()));
    }
    removeBalloon();
    // Released again because a guest who comes by kToDoor has passed neither kGoes nor findWayOut.
    leaveStaff();
    leaveFurniture();
    leaveQueues();
    if (map().m_focusedFloor != 0) body().M_bShowOnMap = true;  // the street is seen from every floor
    go(kHeadsHome);
}

void GuestFSM::goHome() {
    if (m_ai.m_bicycle) {
        NpcAI& ai = m_ai;
        me().m_npcType = npcPasserby;
        // Puts another state machine in place of this one. From here on the code uses the local
        // reference and touches no member of GuestFSM before it returns.
        ai.setM_FSM(npcPasserby, jobAny);
        ai.setM_AIState(PasserbyFSM::kRide);
        ai.setM_AIStep(PasserbyFSM::kRidesAgain);
        return;
    }
    CFurnitureMng::sharedMng()->setUnusedForAI(index());
    if (isOnGround()) {
        walkTo(GCharacterManager::kExitTile);
    } else {
        constexpr float kSeconds = 0.5f;
        body().run(act::fadeOut(kSeconds));
        // Half a second gives 500 milliseconds, so kGone removes him when the fade is over.
        wait(static_cast<int64_t>(1000 * kSeconds));
    }
    go(kGone);
}

// --- At a shop in the shop

void GuestFSM::visitShopInShop() {
    // Looked up on each call, so that the later steps can finish without the shop if it is no
    // longer there.
    auto* shop = dynamic_cast<CFurnitureSIS*>(taken());
    switch (m_AIStep) {
        case kToShopInShop: {
            const OccupyPos* place = CFurnitureMng::sharedMng()->getOccupyPosForAI(kindShopInShop, index());
            if (!place) return go(kGoes);
            m_ai.m_occupyFurObjId = place->furnitureId;
            // Marked as his before he sets out, not on arrival, so the piece shows as taken while
            // he walks.
            if (Furniture* piece = taken()) piece->m_workerCharacter = index();
            me().m_seatFacing = place->face;
            walkTo(place->point);
            return go(kAtShopInShop);
        }
        case kAtShopInShop: {
            if (!hasArrived()) return;
            const ShopInShopData* row =
                shop ? ShopInShopDataManager::getInstance()->getItemByObjectNum(shop->getType()) : nullptr;
            if (shop) shop->setStaffAni(1);
            play(row ? row->aniCustomer : 0);
            return go(kInShopInShop);
        }
        default:
            if (!hasPlayed()) return;
            if (shop) shop->setStaffAni(0);
            m_ai.m_occupyFurObjId = -1;
            leaveFurniture();
            play(0);
            return go(kGoes);
    }
}
