/*
 * Drives those who pass the shop, one step at a time: an action looks at m_AIStep, does what that
 * step asks and names the next with go(). Steps that take time change nothing until hasArrived(),
 * hasWaited() or hasPlayed() answers true. A cyclist who is stopped becomes a guest and later
 * needs m_streetIndex and m_bikeId to ride on. Some steps are entered from outside through the
 * header's Step values, so the numbers of the local steps must fit around those.
 */
#include "map/people/PasserbyFSM.h"

#include <cstdlib>

#include "core/KivoMath.h"
#include "core/KivoSoundManager.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/furniture/ShopInShopDataManager.h"
#include "data/quests/QuestKind.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"
#include "map/people/Street.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerVisit.h"

namespace {

// Balloons and sounds.
constexpr int kHasPaid = 3, kInLine = 19, kRidesBy = 29, kHasOrder = 36, kIsHungry = 48;
constexpr int kLeavesSound = 52, kComesSound = 53;

constexpr int kHello = 72;   // a speech type
constexpr int kMount = 405;  // walking as a delivery rider
constexpr IntPoint kRiderExit{42, 76};
constexpr int kCarExit = 1;  // a side of the map

// Steps of `actionCar`.
enum Car {
    // Five is left out because the header's kIsServed has it: kWaitsAtFriends is 4 and kHasOrdered
    // 6. actionCar() handles both enums in one switch, so one more step before kHasOrdered would
    // clash with that value.
    kDrivesUp, kChoosesWindow, kAtWindow, kWaitsToBeServed, kWaitsAtFriends, kHasOrdered = 6, kDrivesOff, kLeavesMap,
    kHasLeft,
};

// Steps of `actionWait`.
enum Queueing { kJoinsQueue, kToQueue, kInQueue, kStandsInLine };

}  // namespace

const FSM::Plan& PasserbyFSM::plan() {
    using It = PasserbyFSM;
    // Built once and shared by every passer-by. Actions and names stand in the order of the
    // header's State values, kNone first and kDragon last, so a new state needs its entry at the
    // same place in both lists.
    static const Plan plan{.type = eAI_TYPE::passerby,
                           .m_stateAction = {action(&It::actionNone), action(&It::actionMove), action(&It::actionRide),
                                             action(&It::actionStay), action(&It::actionCar), action(&It::actionRider),
                                             action(&It::actionWait), action(&It::actionDragon)},
                           .m_strState = {"NONE", "이동", "이동(자전거)", "고정", "차이동", "햄버거 배달라이더",
                                          "샵 입장 줄서기", "용 날다"}};
    return plan;
}

PasserbyFSM::PasserbyFSM(NpcAI& ai) : FSM(ai, plan()) {}

void PasserbyFSM::actionIdle() {
    m_AIState = kNone;
    playFacing(0, 1, CkivoCharacter::kEndless);
}

// The callers pass the choice of the next place as the first argument, so it is made before
// targetCell() is read here. Without a further place nobody walks, and the end step is set
// instead.
void PasserbyFSM::goOn(bool hasNextPlace, int onHisWay, int atItsEnd) {
    if (hasNextPlace) walkTo(me().targetCell());
    go(hasNextPlace ? onHisWay : atItsEnd);
    again();
}

// --- On foot

void PasserbyFSM::actionMove() {
    enum { kNextPlace = 1, kOnHisWay, kIsThere };
    switch (m_AIStep) {
        case kSetsOut:
            m_ai.Set_Passerby_WayCount();
            return go(kNextPlace);
        case kNextPlace:
            return goOn(m_ai.Set_Passerby_SpotPosition(), kOnHisWay, kIsThere);
        case kOnHisWay:
            if (hasArrived()) go(kNextPlace);
            return;
        case kIsThere:
            return passOn();
        default:
            return;
    }
}

// The common end of walkers and cyclists; cars, riders and the dragon call vanish() directly.
void PasserbyFSM::passOn() {
    m_ai.m_cashier = m_ai.m_barista = nullptr;
    leaveFurniture();
    vanish();
}

// --- By bicycle. The player may stop him; then he parks and comes in as a guest, and later he rides on.

void PasserbyFSM::actionRide() {
    // Numbered around the header's kRidesAgain, which is 7: kEnters is 6 and kToBicycle 8. Steps
    // up to kEnters bring him to the shop; those from kRidesAgain on take him back to the bicycle
    // and into the same riding loop.
    enum Step {
        kStart,
        kNextPlace,
        kRiding,
        kStops,
        kToShop,
        kWalkingToShop,
        kEnters,
        kToBicycle = kRidesAgain + 1,
        kWalkingToBicycle,
        kMounts,
        kGone
    };
    switch (m_AIStep) {
        case kStart:
            showBalloon(kRidesBy, true);
            allowSpeech(false);
            m_ai.Set_Passerby_WayCount();
            return go(kNextPlace);
        case kNextPlace:
            return goOn(m_ai.Set_Passerby_SpotPosition(), kRiding, kGone);
        case kRiding:
            if (frontEvent() == kIsStopped) {
                stop();
                go(kStops);
            } else if (hasArrived()) {
                go(kNextPlace);
            }
            return;
        case kStops:
            park();
            m_ai.Set_Passerby_Bicycle_In_WayCount();
            return go(kToShop);
        case kToShop:
            return goOn(m_ai.Set_Passerby_Bicycle_In_SpotPosition(), kWalkingToShop, kEnters);
        case kWalkingToShop:
            if (hasArrived()) go(kToShop);
            return;
        case kEnters:
            return becomeGuest();
        case kRidesAgain:
            // m_streetIndex is what becomeGuest() put away; it goes back into m_wayIndex before
            // the places are counted again.
            m_ai.m_wayIndex = m_ai.m_streetIndex;
            m_ai.Set_Passerby_WayCount();
            m_ai.Set_Passerby_Bicycle_Out_WayCount();
            return go(kToBicycle);
        case kToBicycle:
            return goOn(m_ai.Set_Passerby_Bicycle_Out_SpotPosition(), kWalkingToBicycle, kMounts);
        case kWalkingToBicycle:
            if (hasArrived()) go(kToBicycle);
            return;
        case kMounts:
            // If the bicycle is gone from the map already, only its removal is skipped: he still
            // gets m_bikeId back as clothing and rides on.
            if (GCharacter* bicycle = m_ai.m_bicycle.get()) scene().deleteBicycle(bicycle);
            m_ai.m_bicycle = nullptr;
            body().setClothesWithSubParts(kVehiclePart, m_ai.m_bikeId);
            --m_ai.m_wayIndex;  // to the place that he was heading for
            return go(kNextPlace);
        case kGone:
            removeBalloon();
            return passOn();
        default:
            return;
    }
}

void PasserbyFSM::park() {
    constexpr int kEdge = 10;  // columns near the map's edge
    removeBalloon();
    // He has been silent since kStart; speech is let through for the greeting alone.
    allowSpeech(true);
    me().CreateMent(kHello);
    allowSpeech(false);
    const IntPoint here = me().currentCell();
    const IntPoint beside =
        CFurnitureUtil::getTargetPoint(here, here.x < kEdge ? TileDirection::downLeft : TileDirection::downRight);
    for (const int part : {kVehiclePart, kVehiclePart + 1}) body().removeClothesWithKind(part);
    m_ai.m_bicycle = scene().addBicycle(m_ai.m_bikeId, me().getM_direction(), beside.x, beside.y);
    m_ai.m_bDismounted = true;
}

// Hands the same character over to the guests' machine. After setM_FSM() only the local reference
// ai is used and no member of this object, which matters if that call replaces the object.
void PasserbyFSM::becomeGuest() {
    NpcAI& ai = m_ai;
    me().m_npcType = npcGuest;
    ai.setM_FSM(npcGuest, jobAny);
    ai.m_purchaseKind = 0;
    ai.m_isStreetGuest = true;
    // Stopped at way index 3, he keeps 3 in m_streetIndex and enters the shop with 0; kRidesAgain
    // copies the 3 back.
    ai.m_streetIndex = std::exchange(ai.m_wayIndex, 0);
    ai.m_wayCount = 0;  // a guest counts the places in the shop
    ai.m_pathType = FSMUtil::getArrPathTypeRandom();
    // Otherwise the guest would start with what the ride has left: state kRide and step kEnters,
    // which is 6.
    ai.setM_AIState(0);
    ai.setM_AIStep(0);
}

// --- By car, to the drive-thru window

void PasserbyFSM::actionCar() {
    constexpr int kWaitsAsVisitor = 3000, kWaits = 15000;  // milliseconds
    const IntPoint here = me().currentCell();
    switch (m_AIStep) {
        case kDrivesUp:
            return go(kChoosesWindow);
        case kChoosesWindow:
            return driveToWindow();
        case kAtWindow:
            if (!hasArrived()) return;
            // In a friend's shop the car goes on to kIsServed by itself after 3 seconds. In the
            // player's own it waits up to 15 seconds, unless kIsServed is set from outside before.
            if (isVisiting()) {
                wait(kWaitsAsVisitor);
                go(kWaitsAtFriends);
            } else {
                allowSpeech(false);
                playSound(kComesSound);
                showBalloon(me().m_job == jobCarToPay ? kHasPaid : kIsHungry, true);
                wait(kWaits);
                go(kWaitsToBeServed);
            }
            return halt();
        case kWaitsToBeServed:
        case kIsServed:
            // Both outcomes share this code. A car whose time runs out goes through the same
            // motions, but the deed is told only in kIsServed.
            if (m_AIStep == kWaitsToBeServed && !hasWaited()) return;
            halt();
            playAtWindow(here);
            removeBalloon();
            allowSpeech(true);
            if (m_AIStep == kIsServed) news::tell(Deed{questServeCar, -1});
            return go(kHasOrdered);
        case kWaitsAtFriends:
            if (hasWaited()) go(kIsServed);
            return;
        case kHasOrdered:
            if (!hasPlayed()) return;
            playAtWindow(here);
            return go(kDrivesOff);
        case kDrivesOff:
            walkTo(townEnd(kCarExit));
            go(kLeavesMap);
            return again();
        case kLeavesMap:
            if (hasArrived()) go(kHasLeft);
            return;
        case kHasLeft:
            return vanish();
        default:
            return;
    }
}

// Most cars come to the window that rewards best; the more windows there are, the more of them choose another.
void PasserbyFSM::driveToWindow() {
    std::vector<Furniture*> windows =
        CFurnitureMng::sharedMng()->getArrayFurnitureKind(kindDriveThru, true, CFurnitureMng::kAnyFloor);
    // Without a drive-thru window the car vanishes in its next step, having driven nowhere.
    if (windows.empty()) return go(kHasLeft);
    const auto reward = [](const Furniture* one) {
        return ShopInShopDataManager::getInstance()->getDrivethruRewardRate(one->getType());
    };
    sortBy(windows, reward, Order::falling);
    Furniture* chosen = windows.front();
    if (windows.size() > 1) {
        const KivoRuleData& rules = *KivoRuleData::sharedData();
        const float others = static_cast<float>(windows.size() - 1);
        // The chance to keep the best window shrinks with the number of others. With
        // m_variance_rate 1, m_adddrive_rate 50 and three windows it is 1 / (1 * (0.5 * 2) + 1) =
        // 0.5, so a draw of 50 or more sends the car elsewhere.
        const float stays =
            1 / (rules.m_variance_rate * (static_cast<float>(rules.m_adddrive_rate) / 100 * others) + 1);
        if (stays <= static_cast<float>(randomPercent()) / 100) {
            windows.erase(windows.begin());
            chosen = pick(windows);
        }
    }
    m_ai.m_targetFurniture = chosen;
    // The shop may have grown since the window was put up: the car stays in the street.
    const int column = KivoUtility::arcShiftPos(CIsometricMap::kShopOrigin, chosen->tile()).x;
    walkTo(CIsometricMap::shopCell(column, PlayerFloors::sharedData()->getM_shopSizeX(0) + 1));
    go(kAtWindow);
    again();
}

// The way that it came: a car does not turn on the spot.
void PasserbyFSM::halt() {
    constexpr int kViews = 5;
    // The remainder by five is the view, and the sign goes on as the second argument. For -7 that
    // gives view 2 and -1; without abs() the remainder would be -2.
    const int action = body().getAnimationID();
    playFacing(std::abs(action) % kViews, action < 0 ? -1 : 1, 0);
}

void PasserbyFSM::playAtWindow(IntPoint car) {
    const IntPoint window = KivoUtility::shiftPos(-1, -2, car);
    if (const GCharacter* staff = scene().getM_charManager()->getCharacterByTilePos(window.x, window.y, npcAny, 0, -1))
        staff->getM_kivoCharacter()->setAnimation(0, 0, 0, false, false);
}

// --- Delivery riders wait in a row beside the shop for their orders

void PasserbyFSM::actionRider() {
    // The header has the steps that others set: kSetsOut 0, kComesBack 5 and kHasCalled 10. The
    // local values fit in between, so leaving runs from 0 to 3 and coming back from 5 to 11.
    enum { kRidesOff = 1, kOnHisWay, kHasLeft, kAtPlace = 7, kCallsOut, kWaitsForOrder = 11 };
    constexpr int kWaits = 400, kFacesShop = 5;
    const int slot = me().getRiderIndex();
    switch (m_AIStep) {
        case kSetsOut:
            return go(kRidesOff);
        case kRidesOff:
            playSound(kLeavesSound);
            m_ai.m_moveAniBase = kMount;
            walkTo(kRiderExit);
            go(kOnHisWay);
            return again();
        case kOnHisWay:
            if (hasArrived()) go(kHasLeft);
            return;
        case kHasLeft:
            scene().getM_charManager()->addRiderCharacIdx(slot, -1);
            return vanish();
        case kComesBack:
            m_ai.m_moveAniBase = kMount;
            // Each slot has its own place, three cells from the next: slots 0, 1 and 2 stand at 1,
            // 4 and 7. The other coordinate follows the size of floor 0, so the row moves out as
            // the shop grows.
            walkTo(CIsometricMap::shopCell(slot * 3 + 1, PlayerFloors::sharedData()->getM_shopSizeX(0) + 4));
            go(kAtPlace);
            return again();
        case kAtPlace:
            if (hasArrived()) go(kCallsOut);
            return;
        case kCallsOut:
            removeBalloon();
            allowSpeech(false);
            showBalloon(kHasOrder, true);
            me().m_seatFacing = kFacesShop;
            // kHasCalled waits for hasPlayed(); this lets it go on without waiting for an earlier
            // animation.
            setPlayed();
            playSound(kComesSound);
            return go(kHasCalled);
        case kHasCalled: {
            if (!hasPlayed()) return;
            play(kWaits, CkivoCharacter::kEndless);
            // A random first frame keeps riders side by side from moving in step. With 10 frames
            // the bounds are 0 and 8; with one frame the upper bound would be -1, so that case is
            // kept apart.
            const int last = body().getCurAniTotFrame();
            body().setCurAnimationFrame(last > 1 ? engine::randomBetween(0, last - 2) : 1);
            return go(kWaitsForOrder);
        }
        default:
            return;  // he waits until he is sent off
    }
}

// --- In the queue before the door

void PasserbyFSM::actionWait() {
    constexpr int kPatience = 4000;  // milliseconds
    switch (m_AIStep) {
        case kJoinsQueue:
            return go(kToQueue);
        case kToQueue:
            walkTo(me().targetCell());
            go(kInQueue);
            return again();
        case kInQueue:
            if (!hasArrived()) return;
            // With a chance of 20, a draw of 19 shows the balloon and makes him wait 4 seconds,
            // while a draw of 20 puts him straight in line.
            if (randomPercent() >= KivoRuleData::sharedData()->getLineAccidentChance()) return standInLine();
            wait(kPatience);
            playFacing(0, 1, CkivoCharacter::kEndless);
            allowSpeech(false);
            showBalloon(kInLine, true);
            return go(kGetsImpatient);
        case kGetsImpatient:
            if (!hasWaited()) return;
            removeBalloon();
            allowSpeech(true);
            return standInLine();
        default:
            return;
    }
}

void PasserbyFSM::standInLine() {
    // The values that this can give, such as 2, 7 and 12, all leave 2 when divided by the five
    // views of halt().
    playFacing(engine::randomBetween(0, 3) * 5 + 2, 1, CkivoCharacter::kEndless);
    go(kStandsInLine);
}

// --- The dragon takes off and flies away

void PasserbyFSM::actionDragon() {
    enum { kSpreadsWings, kLiftsOff, kFliesAway };
    constexpr int kTakesOff = 510;
    switch (m_AIStep) {
        case kSpreadsWings:
            FSMUtil::setAnimationByDirectionForDragon(&me(), kTakesOff);
            return go(kLiftsOff);
        case kLiftsOff:
            if (!hasPlayed()) return;
            // The next step takes a false m_movingDirect as the end of the flight, so the move is
            // started before that step is set.
            m_ai.setDirectMove();
            return go(kFliesAway);
        case kFliesAway:
            if (!m_ai.m_movingDirect) vanish();
            return;
        default:
            return;
    }
}
