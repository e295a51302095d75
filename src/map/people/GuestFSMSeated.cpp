// A guest who sits down after paying: alone at a plain table, or with three others at a party table, where a waiter
// brings beer and all leave together.
#include <array>
#include <cmath>
#include <numbers>
#include <utility>

#include "core/KivoMath.h"
#include "core/KivoSoundManager.h"
#include "core/Order.h"
#include "data/GameDataManager.h"
#include "data/NpcKinds.h"
#include "data/levels/LevelCapManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/FloorView.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/CheckingManager.h"
#include "map/people/FSMUtil.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "map/people/WaiterFSM.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "state/recipes/NGameData.h"

namespace {

constexpr int kCake = 1, kClothes = 4;     // kinds of recipes
constexpr int kBrought = 3, kHasBeer = 4;  // m_partnerStep of a waiter, and of his guest
constexpr int kPlainWalk = 5;
constexpr int kRests = 175;  // seated, while 0 stands
// He does not leave when this is over: waitForBeer sees to it that he has a waiter or an order,
// and starts another minute.
constexpr int kBeerPatience = 60000;  // milliseconds

// Steps of `actionOrderBeer`.
enum Seated {
    // The order counts. getMentType compares ranges of these steps, and actionOrderBeer adds one
    // to get from kEatsAlone to kFinishes and from kDrinks to kPutsDown.
    kSitsDown,
    kGetsFood,
    kChooses,
    kOrders,
    kGrabs,
    kEatsAlone,
    kFinishes,
    kHasOrdered,
    kWaits,
    kDrinks,
    kPutsDown,
    kLeaves
};

// A table with another number of linked chairs is a plain one, where nobody orders beer and no
// list of sitters is kept.
bool isParty(const CFurnitureTable& table) {
    return table.m_linkedChairs == CFurnitureTable::kSeats;
}

}  // namespace

// What he talks about.
int GuestFSM::getMentType() const {
    constexpr int kComingIn = 7, kLeaving = 8, kBread = 4, kDessert = 5;
    if (m_AIState == kEnter) return kComingIn;
    if (m_AIState != kAfterCheck) return 0;
    const int seated = m_ai.m_seatedStep;
    // He talks about his food from kOrders to kFinishes and while he waits or drinks. kHasOrdered
    // is left out: his balloon with the order shows then, and speech is off.
    if (m_AIStep == kSits && ((seated >= kOrders && seated <= kFinishes) || seated == kWaits || seated == kDrinks))
        return m_ai.m_purchaseKind != 0 ? kDessert : kBread;
    return m_AIStep >= kGoes && m_AIStep <= kGone ? kLeaving : 0;
}

// --- His chair and his table

const OccupyPos* GuestFSM::seat() const {
    return CFurnitureMng::sharedMng()->getOccupyPosByFurniture(m_ai.m_holdFurObjId, -1);
}

CFurnitureSofa* GuestFSM::chair() const {
    return dynamic_cast<CFurnitureSofa*>(CFurnitureMng::sharedMng()->getFurniture(m_ai.m_holdFurObjId));
}

// Works from the chair he holds, even before he sits. The callers that show or remove food pass
// true, because they must tell the table whether its main part is meant.
CFurnitureTable* GuestFSM::tableOfChair(bool keepPart) const {
    const CFurnitureSofa* seat = chair();
    return seat ? CFurnitureUtil::getPairTableFurniture(*seat, keepPart) : nullptr;
}

// Goes by m_tableFurObjId, which occupyChair sets. It is therefore null before he has sat down and
// again after leaveTable, when tableOfChair may still be of use or not.
CFurnitureTable* GuestFSM::party() const {
    return dynamic_cast<CFurnitureTable*>(CFurnitureMng::sharedMng()->getFurniture(m_ai.m_tableFurObjId));
}

// True for one guest at a full table, the last in its list, and for nobody while a chair is free.
// Whatever must happen once for the whole party hangs on him.
bool GuestFSM::isLastSitter() const {
    const CFurnitureTable* table = party();
    return table && table->getSitCharCount() == CFurnitureTable::kSeats && table->sitters().back() == index();
}

const RecipeData* GuestFSM::dessert() const {
    return RecipeManager::getInstance()->getItemByID(m_ai.m_recipeId);
}

// Afterwards chair, seat and party no longer find anything for him, so callers finish with the
// chair first. The last one to go cuts the party short.
void GuestFSM::leaveTable() {
    if (CFurnitureTable* table = party()) {
        table->deleteSitChaIndex(index());
        if (table->sitters().empty()) table->cutShort();
    }
    m_ai.m_holdFurObjId = m_ai.m_tableFurObjId = -1;
}

// --- After paying

void GuestFSM::findService() {
    play(0);
    // Nothing bought, so there is nothing to eat here: he goes at once, without the walk with the
    // bag.
    if (m_ai.m_purchaseKind == -1) {
        m_ai.m_moveAniBase = kPlainWalk;
        return go(kGoes);
    }
    if (m_ai.m_isStreetGuest) {
        if (!CFurnitureMng::sharedMng()->getOccupyPosRandomEmptyChar()) setBalloonNoChair();
        return go(kGoes);
    }
    const RecipeData* bought = dessert();
    // The job of the clothes counts from 1: job 1 fits guests of jobGuestGroup1, job 2 the next
    // group. Only a guest of that group puts on what he has bought.
    if (bought && bought->kind == kClothes && jobGuestGroup1 + bought->job - 1 == me().m_job)
        for (int part : {9, 10, 6}) body().setClothesWithSubParts(part, bought->partsNum);
    // With a chance of 10 a draw of 9 makes him ask the player for a place, and a draw of 10 sends
    // him to find a seat himself. On a visit he does not ask.
    if (isVisiting() || !CFurnitureMng::sharedMng()->getCanDragUnexpected() ||
        randomPercent() >= KivoRuleData::sharedData()->get_iDrag_Accident_Chance())
        return go(kFindsSeat);
    // He gives up what he holds before he asks, as the player is going to choose his place.
    // kTellsWish then waits until he has reached the open floor.
    leaveFurniture();
    leaveTable();
    if (const IntPoint place = openFloor(); place != me().currentCell()) walkTo(place);
    enter(kUnexpected3);
}

void GuestFSM::findSeat() {
    leaveStaff();
    // A chair may be held already, from joinTable or from a wish given up, and is kept.
    if (m_ai.m_holdFurObjId == -1) {
        const OccupyPos* free = CFurnitureMng::sharedMng()->getOccupyPosRandomEmptyChar();
        if (!free) return setUsePlayZone();
        // Just a choice, not a claim: others may walk to the same chair. It becomes his in
        // occupyChair, when he is close.
        m_ai.m_holdFurObjId = free->furnitureId;
    }
    const OccupyPos* place = seat();
    if (!place) return go(kNoSeat);
    const CFurnitureTable* table = tableOfChair(false);
    if (table && isParty(*table) && table->m_state != TableState::idle) return go(kNoSeat);
    walkTo(place->point);
    // A chair without a table also leads to kSits; there kChooses finds no four chairs, and he
    // eats alone.
    go(!table || isParty(*table) ? kSits : kAtPlainTable);
}

// Close to his chair he takes it, unless somebody sits there.
bool GuestFSM::loseSeat() {
    // The claim is made within about 1.41 of the goal, the diagonal of a unit square. Further away
    // nothing is decided, and false means just that he has not lost the chair.
    const bool isNear = m_ai.getM_State() == NpcAI::kWalking && me().getRemainDist() <= std::numbers::sqrt2_v<float>;
    if (!isNear || occupyChair()) return false;
    // The chair has to be forgotten, or findSeat would send him straight back to it.
    m_ai.m_holdFurObjId = -1;
    stop();
    go(kFindsSeat);
    return true;
}

bool GuestFSM::occupyChair() {
    auto* place = const_cast<OccupyPos*>(seat());
    CFurnitureSofa* mine = chair();
    if (!place || (place->occupant != -1 && place->occupant != index())) return false;
    // A second call changes nothing, so he is not entered in the table's list twice.
    if (place->occupant == index()) return true;
    if (!mine) return false;
    if (CFurnitureTable* table = tableOfChair(false)) {
        // Removes an entry left from before, so that the push below cannot make a duplicate.
        table->deleteSitChaIndex(index());
        if (isParty(*table)) {
            if (table->m_state != TableState::idle) return false;
            if (!table->pushSitChaIndex(index())) {
                // Whoever sat here before him has left without a word.
                table->deleteSitChaIndex(mine->m_workerCharacter);
                if (!table->pushSitChaIndex(index())) return false;
            }
        }
        // Set for plain tables as well, although these do not list him as a sitter.
        m_ai.m_tableFurObjId = table->getM_objectID();
    }
    // The chair and its place both name him: the test above reads occupant, while the lookup of a
    // former sitter reads m_workerCharacter.
    mine->m_workerCharacter = place->occupant = index();
    mine->m_isInUse = true;
    me().m_seatFacing = place->face;
    // hasSatTooLong counts from this moment, not from his order.
    m_satDown = KivoUtility::getCurrentTime();
    return true;
}

// --- Without a seat

void GuestFSM::setUsePlayZone() {
    const IntPoint here = me().currentCell();
    CFurniturePlayZone* zone = CFurnitureMng::sharedMng()->getRandomUsablePlayZone(here.x, here.y, me().getFloor(), -1);
    // Taking a zone needs both its m_workerCharacter and his m_occupyFurObjId, as in useWish. The
    // zone must be neither reserved nor in use.
    if (zone && zone->m_workerCharacter == -1 && zone->m_state != PlayZoneState::doing) {
        zone->m_workerCharacter = index();
        m_ai.m_occupyFurObjId = zone->getM_objectID();
        return enter(kUseRestFurniture);
    }
    // Without a recipe he goes back to wait near a counter. With one he has been served, so he
    // complains about the chairs and turns away.
    if (m_ai.m_recipeId == -1) return setGuestWait();
    go(kNoSeat);
    setBalloonNoChair();
}

// He waits near a counter, and queues again.
void GuestFSM::setGuestWait() {
    constexpr int kTries = 501;
    CheckingManager& checking = *CheckingManager::getInstance();
    const bool isNew = !m_ai.m_cashier;
    if (isNew && checking.getCashier()) {
        m_ai.m_cashier = checking.getCashierForCheck(index());
        if (!m_ai.m_cashier) return;
    }
    const OccupyPos* counter = isNew ? CFurnitureMng::sharedMng()->getOccupyPosByKind(kindCounter, false) : nullptr;
    if (!counter) return go(kNoSeat);
    const IntPoint here = me().currentCell();
    IntPoint target;
    for (int i = 0; i < kTries && target == IntPoint{}; ++i) {
        // The area grows with the number of tries: the first draws offsets from 0 to 1, the
        // hundred and first from 0 to 11, the last from 0 to 23. So he ends up close to the
        // counter if there is room.
        const int reach = static_cast<int>(std::sqrt(i)) + 1;
        const IntPoint cell{counter->point.x + KivoMath::sharedMath()->randomWithMinMax(0, reach),
                            counter->point.y + KivoMath::sharedMath()->randomWithMinMax(0, reach)};
        if (cell != counter->point && map().isGuestTargetingOK(cell, 0) &&
            map().checkAccessableTile(here.x, here.y, cell.x, cell.y, 0))
            target = cell;
    }
    walkTo(target);
    // He has no place in a queue yet. On arrival actionCheck finds no counter for him and sends
    // him to kJoinsQueue.
    enter(kCheck, kInQueue);
}

void GuestFSM::setBalloonNoChair() {
    constexpr int kTooFew = 70, kUntidy = 71;  // speech types
    const LevelCapData* cap = LevelCapManager::getInstance()->getItemByLevel(PlayerMoney::sharedData()->getM_level());
    const auto chairs =
        CFurnitureMng::sharedMng()->all<CFurnitureSofa>([](const auto& one) { return one.isMainFurniture(); });
    const bool areUntidy = std::any_of(chairs.begin(), chairs.end(), [](const auto* one) { return one->isMessedUp(); });
    const bool areTooFew = cap && static_cast<int>(chairs.size()) < cap->chair;
    // Too few chairs for the level goes before untidy ones. If the level asks for 8, then 7 chairs
    // give speech 70; 8 chairs with an untidy one give 71, and 8 tidy ones nothing.
    if (!areTooFew && !areUntidy) return;
    allowSpeech(true);
    me().CreateMent(areTooFew ? kTooFew : kUntidy);
    allowSpeech(false);
}

// --- At a party table

void GuestFSM::sitAtTable() {
    // loseSeat comes first because it claims the chair while he is still walking. The steps at the
    // table begin once he has arrived.
    if (!loseSeat() && hasArrived()) actionOrderBeer();
}

void GuestFSM::actionOrderBeer() {
    // A reference, so setting step changes m_seatedStep itself, which the methods called below set
    // too. At a party table the path is kOrders, kHasOrdered, kWaits, kDrinks, kPutsDown, kLeaves;
    // elsewhere it is kGrabs, kEatsAlone, kFinishes.
    int& step = m_ai.m_seatedStep;
    switch (step) {
        case kSitsDown:
            me().showChairBack(true);
            play(kRests);
            m_ai.m_interaction = 0;
            step = kGetsFood;
            return;
        case kGetsFood:
            getFood();
            step = kChooses;
            return;
        case kChooses: {
            const CFurnitureTable* table = tableOfChair(false);
            step = table && table->chairs().size() == CFurnitureTable::kSeats ? kOrders : kGrabs;
            return;
        }
        case kOrders:
            return orderBeer();
        case kGrabs:
            if (hasPlayed()) step = kEatsAlone;
            return;
        case kEatsAlone:
        case kDrinks:
            eat();
            ++step;
            return;
        case kFinishes:
            if (hasPlayed()) leaveSatisfied();
            return;
        case kHasOrdered:
            // The order ends when its action has run out, or earlier if the waiter is already
            // there with the beer.
            if (!hasPlayed() && !isBeerThere()) return;
            removeBalloon();
            allowSpeech(true);
            play(kRests);
            wait(kBeerPatience);
            m_ai.m_partnerStep = 0;
            step = kWaits;
            return;
        case kWaits:
            return waitForBeer();
        case kPutsDown:
            if (hasPlayed()) putDownGlass();
            return;
        default:
            return joinLeaving();
    }
}

// Nobody at present: only a cashier's own work brings desserts (CashierFSM).
bool GuestFSM::hasCake() const {
    const RecipeData* food = dessert();
    return food && food->kind == kCake;
}

void GuestFSM::getFood() {
    constexpr int kHands = 15;
    if (!hasCake()) return;
    showFood(true);
    body().setClothesWithSubParts(kHands, dessert()->partsNum);
}

// He has eaten, and no party keeps him.
void GuestFSM::leaveSatisfied() {
    constexpr int kStretches = 95, kSatisfiedSound = 43;
    // He is leaving the table, so the next time he sits down has to start at the first step.
    m_ai.m_seatedStep = kSitsDown;
    play(oneOf(kStretches, 0));
    playSound(kSatisfiedSound);
    go(kGoes);
}

void GuestFSM::putDownGlass() {
    m_ai.m_partnerStep = -1;
    const CFurnitureTable* table = tableOfChair(false);
    // During a game the food stays as it is.
    if (table && table->m_guestAction == 0 && hasCake()) showFood(false);
    play(kRests);
    m_ai.m_seatedStep = kLeaves;
}

void GuestFSM::joinLeaving() {
    CFurnitureTable* table = tableOfChair(false);
    if (!table) return;
    // Needs a full table, so a party counts as formed only when the fourth has finished too. The
    // others go on to kPartyEnds and wait there.
    if (isLastSitter()) table->m_isPartyFormed = true;
    m_ai.m_seatedStep = kSitsDown;
    go(kPartyEnds);
}

void GuestFSM::orderBeer() {
    constexpr int kWantsBeer = 20, kLoops = 24;  // a balloon; a loop is a second
    if (m_ai.m_waiter) return;
    // About half of these draws let a base guest skip the waiter, and he drinks or puts down his
    // glass at once. The last sitter does not skip, so somebody at a full table still orders.
    if (m_ai.m_isBaseGuest && !isLastSitter() && engine::randomBits() & 1) {
        m_ai.m_seatedStep = oneOf(kDrinks, kPutsDown);
        return setPlayed();
    }
    m_ai.m_waiter = CheckingManager::getInstance()->getWaiterForCheck(index());
    // With no waiter to be had, the step stays kOrders and he asks again on the next call, until
    // he has sat too long.
    if (!m_ai.m_waiter) return hasSatTooLong() ? leaveEarly() : void();
    m_ai.m_seatedStep = kHasOrdered;
    // A base guest orders without a balloon, and the finished action takes him through kHasOrdered
    // without delay.
    if (m_ai.m_isBaseGuest) return setPlayed();
    playAnew(kRests, kLoops);  // the balloon can be tapped until then, or until the beer comes
    removeBalloon();
    allowSpeech(false);
    showBalloon(kWantsBeer, true);
}

// It is not enough that a waiter is assigned: he must have this guest as his partner and have
// reached the step where the beer is brought.
bool GuestFSM::isBeerThere() const {
    const GCharacter* waiter = m_ai.m_waiter;
    return waiter && waiter->ai()->m_partner.get() == &me() && waiter->ai()->m_partnerStep == kBrought;
}

void GuestFSM::waitForBeer() {
    CheckingManager& checking = *CheckingManager::getInstance();
    const GCharacter* waiter = m_ai.m_waiter;
    const bool isServed = waiter && waiter->ai()->m_partner.get() == &me();
    if (hasWaited()) {
        // Once a minute he asks anew, unless the waiter is with him or his order is still listed.
        // This may leave him with none, and after five minutes in his chair he then goes.
        if (!isServed && !checking.myBeerInOrderList(index())) m_ai.m_waiter = checking.getWaiterForCheck(index());
        if (!m_ai.m_waiter && hasSatTooLong()) return leaveEarly();  // nobody is there to serve him
        wait(kBeerPatience);
    }
    if (!isBeerThere()) return;
    // One brings it for the whole table.
    const CFurnitureTable* table = party();
    for (int sitter : table ? table->sitters() : std::vector<int>()) {
        const GCharacter* other = scene().getM_charManager()->getM_character(sitter);
        if (!other || other == &me()) continue;
        NpcAI& mind = *other->ai();
        // Just those who are waiting get a share. A guest still at kHasOrdered, or one in a game,
        // is passed over, and his order stays.
        if (mind.getM_AIState() != kAfterCheck || mind.getM_AIStep() != kSits || mind.m_seatedStep != kWaits) continue;
        mind.m_partnerStep = kHasBeer;
        mind.m_seatedStep = kDrinks;
        // Otherwise a waiter would bring this guest another beer for an order that has been met.
        checking.cancelOrderBeerForCheck(sitter);
    }
    m_ai.m_waiter = nullptr;
    m_ai.m_partnerStep = kHasBeer;
    m_ai.m_seatedStep = kDrinks;
}

void GuestFSM::cancelBeer() {
    const int seated = m_ai.m_seatedStep;
    // Does nothing unless an order is open, so joinOthers can call it whatever the guest is doing.
    if (m_AIState != kAfterCheck || m_AIStep != kSits || (seated != kHasOrdered && seated != kWaits)) return;
    GCharacter* waiter = std::exchange(m_ai.m_waiter, {});
    const bool isServed = waiter && waiter->ai()->m_partner.get() == &me();
    CheckingManager::getInstance()->cancelOrderBeerForCheck(index());
    // A waiter already on his way to this guest is sent back to waiting and forgets the beer. If
    // he is serving somebody else, he is left alone and just the order goes.
    if (isServed) {
        NpcAI& mind = *waiter->ai();
        mind.m_partnerStep = mind.m_beerFurObjId = -1;
        mind.setM_AIState(WaiterFSM::kWait);
        mind.setM_AIStep(0);
    }
    removeBalloon();
    allowSpeech(true);
    // Back from the game, he starts from the first step and orders again.
    m_ai.m_seatedStep = kSitsDown;
}

void GuestFSM::eat() {
    // The last sitter of a full table has an action of his own, 1115 with cake and 1120 without;
    // the others draw between two.
    if (hasCake())
        play(isLastSitter() ? 1115 : oneOf(kRests, 1110));
    else
        play(isLastSitter() ? 1120 : oneOf(705, 1125));
}

void GuestFSM::showFood(bool withFood) {
    // chair() needs no test here, because tableOfChair finds a table only through an existing
    // chair. The chair's direction tells at which seat the food lies.
    if (CFurnitureTable* table = tableOfChair(true))
        table->setRecipeSprite(chair()->getDirection(), m_ai.m_recipeId, table->isMainFurniture(), withFood, false);
}

// --- All four leave together

void GuestFSM::endParty() {
    CFurnitureTable* table = party();
    if (!table) return go(kStandsUp);
    if (m_AIStep == kPartyEnds) {
        // The last sitter gives the sign for all four by changing the state of the table; the
        // others see it at kWaitsForParty.
        if (isLastSitter()) table->m_state = TableState::answered;
        return go(kWaitsForParty);
    }
    // Who stands up first shows the reward, and the player may take it before the others have noticed.
    const bool isOver = table->m_state == TableState::answered || table->m_state == TableState::reward;
    if (!isOver && table->isInPartyCharac(index())) {
        // A fourth may never come: the last chair is untidy, say.
        if (table->getSitCharCount() < CFurnitureTable::kSeats && hasSatTooLong()) leaveEarly();
        return;
    }
    table->removeRecipeSprite(CFurnitureTable::kAllSeats, true);
    // kStandsUp waits for an action to end, and he may still be in a long one.
    setPlayed();
    go(kStandsUp);
}

bool GuestFSM::hasSatTooLong() const {
    constexpr int64_t kPatience = 300'000;  // milliseconds
    // Five minutes since he took the chair. The absolute value covers a clock that has been set
    // back: six minutes into the past also ends his patience.
    return std::abs(KivoUtility::getCurrentTime() - m_satDown) > kPatience;
}

void GuestFSM::leaveEarly() {
    // Clears his own place, while endParty clears all seats; the others may go on eating.
    if (CFurnitureTable* table = tableOfChair(true))
        table->removeRecipeSprite(chair()->getDirection(), table->isMainFurniture());
    m_ai.m_seatedStep = kSitsDown;
    setPlayed();
    go(kStandsUp);
}

void GuestFSM::standUp() {
    const std::optional<IntPoint> way = isOnGround() ? map().getDoorOpenPosition(false) : stairs(false);
    // Nothing has been changed yet, so with no way out he stays seated and tries again on the next
    // call.
    if (!way || *way == IntPoint{}) return;
    CFurnitureTable* table = party();
    if (isLastSitter()) {
        for (int sitter : std::vector<int>(table->sitters())) {
            const GCharacter* other = scene().getM_charManager()->getM_character(sitter);
            // Steps from kStandsUp on belong to guests who are already getting up or leaving. The
            // rest are brought to that step with their action ended, so nobody stays behind at the
            // cleared table.
            if (!other || other->ai()->getM_AIStep() >= kStandsUp) continue;
            other->ai()->setM_AIStep(kStandsUp);
            other->getM_kivoCharacter()->M_isAniEnd = true;
        }
        table->clearPartyData();
    }
    me().showChairBack(false);
    // messUpChair finds the chair through m_holdFurObjId, so it has to run before leaveTable
    // clears that.
    messUpChair();
    StyleBonus();
    leaveFurniture();
    // The first to stand up finds the state still answered. The local pointer is needed further
    // on, as party() gives null after leaveTable.
    if (table && table->m_state == TableState::answered) table->showRewardIcon();
    leaveTable();
    walkTo(*way);
    go(kToDoor);
}

void GuestFSM::messUpChair() {
    constexpr int kIsCareless = 35;  // percent
    CFurnitureSofa* mine = chair();
    // A draw of 34 leaves the chair untidy, 35 does not. On a visit the chairs stay as they are.
    if (!mine || isVisiting() || randomPercent() >= kIsCareless) return;
    mine->messUpChair();
    if (mine->balloon() && scene().isMakingMode()) mine->balloon()->setVisible(false);
}

void GuestFSM::StyleBonus() {
    if (isVisiting()) return;
    const std::vector<int> bonuses = GameDataManager::getInstance()->getBonusList();
    // The style of the shop is the index into the list of bonuses. A style without an entry, or
    // with zero gold, pays nothing and shows no effect.
    const int* gold = at(bonuses, NGameData::getInstance()->getShopStyleSet().styleType);
    if (!gold || *gold <= 0) return;
    PlayerEarnings::sharedData()->saveSaveActivity(*gold, 0);
    EffectManager::sharedMng()->addEffectActionTodayGold(&scene(), *gold, overHead(), {0, -5});
}

// --- At a plain table

void GuestFSM::eatAtPlainTable() {
    constexpr int kEatsCake = 1110, kIsFull = 105;
    // He serves himself here: no waiter, no beer and no waiting for others. He eats, shows that he
    // is full, and goes by kGoes.
    switch (m_AIStep) {
        case kAtPlainTable:
            if (loseSeat() || !hasArrived()) return;
            if (hasCake()) showFood(true);
            play(oneOf(kRests, kEatsCake));
            return go(kEats);
        case kEats:
            if (!hasPlayed()) return;
            play(kIsFull);
            return go(kHasEaten);
        default:
            if (!hasPlayed()) return;
            me().showChairBack(false);
            // Done while he still holds the chair, from which both the table and the seat's
            // direction are found.
            if (CFurnitureTable* table = tableOfChair(true))
                table->removeRecipeSprite(chair()->getDirection(), table->isMainFurniture());
            messUpChair();
            StyleBonus();
            leaveFurniture();
            // Clearing the numbers is enough, without leaveTable, because occupyChair enters
            // guests in the list of a party table only.
            m_ai.m_holdFurObjId = m_ai.m_tableFurObjId = -1;
            return go(kGoes);
    }
}

// --- On the tour

namespace {

// Fills the floor with as many guests as a party table seats and starts them after paying, so that
// they look for chairs by themselves.
class PartyView : public Node {
public:
    explicit PartyView(GameScene& floor) {
        for (Weak<GCharacter>& guest : m_guests) {
            const IntPoint cell = CIsometricMap::sharedMap()->getRandomShopTilePosForCharac(0);
            guest = floor.getM_charManager()->getM_character(
                floor.addPlayer(npcGuest, cell.x, cell.y, 0, 0, jobAny, 0, false));
            if (guest) guest->ai()->setM_AIState(GuestFSM::kAfterCheck);
        }
    }
    void onExit() override {
        // A guest may have left on his own and the scene may be gone first, so both are tested
        // before one is deleted.
        for (const Weak<GCharacter>& guest : m_guests)
            if (guest && GameScene::sInstance) GameScene::sInstance->deletePlayer(guest->getM_charIndex());
        Node::onExit();
    }

private:
    // Weak, since the guests belong to the floor and may vanish before this view does.
    std::array<Weak<GCharacter>, CFurnitureTable::kSeats> m_guests;
};

TourStop party{"party table", &viewFloor<PartyView>, 10};

}  // namespace
