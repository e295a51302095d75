#include "map/people/PasserbyFSM.h"

#include "core/KivoMath.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/furniture/ShopInShopDataManager.h"
#include "data/quests/QuestKind.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"
#include "scene/GameScene.h"
#include "state/KivoGameData.h"
#include "state/KivoRuleData.h"

namespace {

// Balloons and sounds.
constexpr int kInLine = 19, kRidesBy = 29, kHasOrder = 36;
constexpr int kLeavesSound = 52, kComesSound = 53;

constexpr int kHello = 72;   // a speech type
constexpr int kMount = 405;  // walking as a delivery rider
constexpr IntPoint kCarExit{23, 83}, kRiderExit{42, 76};

void sound(int number) {
    KivoSoundManager::getInstance()->PlaySoundEffecIdx(number);
}

}  // namespace

const FSM::Plan& PasserbyFSM::plan() {
    using It = PasserbyFSM;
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

// --- On foot

void PasserbyFSM::actionMove() {
    switch (m_AIStep) {
        case 0:
            m_ai.Set_Passerby_WayCount();
            return go(1);
        case 1:
            if (m_ai.Set_Passerby_SpotPosition()) {
                walkTo(me().targetCell());
                go(2);
            } else {
                go(4);
            }
            return again();
        case 2:
            if (hasArrived()) go(1);
            return;
        case 4:
            return passOn();
        default:
            return;
    }
}

void PasserbyFSM::passOn() {
    m_ai.m_cashier = m_ai.m_barista = nullptr;
    leaveFurniture();
    vanish();
}

// --- By bicycle. The player may stop him; then he parks and comes in as a guest, and later he rides on.

void PasserbyFSM::actionRide() {
    enum Step {
        kStart,
        kNextPlace,
        kRiding,
        kStops,
        kToShop,
        kWalkingToShop,
        kEnters,
        kBack = kRidesAgain,
        kToBicycle,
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
        case kNextPlace: {
            const bool goesOn = m_ai.Set_Passerby_SpotPosition();
            if (goesOn) walkTo(me().targetCell());
            go(goesOn ? kRiding : kGone);
            return again();
        }
        case kRiding:
            if (frontEvent() == 1) {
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
        case kToShop: {
            const bool goesOn = m_ai.Set_Passerby_Bicycle_In_SpotPosition();
            if (goesOn) walkTo(me().targetCell());
            go(goesOn ? kWalkingToShop : kEnters);
            return again();
        }
        case kWalkingToShop:
            if (hasArrived()) go(kToShop);
            return;
        case kEnters:
            return becomeGuest();
        case kBack:
            m_ai.m_wayIndex = m_ai.m_streetIndex;
            m_ai.Set_Passerby_WayCount();
            m_ai.Set_Passerby_Bicycle_Out_WayCount();
            return go(kToBicycle);
        case kToBicycle: {
            const bool goesOn = m_ai.Set_Passerby_Bicycle_Out_SpotPosition();
            if (goesOn) walkTo(me().targetCell());
            go(goesOn ? kWalkingToBicycle : kMounts);
            return again();
        }
        case kWalkingToBicycle:
            if (hasArrived()) go(kToBicycle);
            return;
        case kMounts:
            if (GCharacter* bicycle = m_ai.m_bicycle.get()) scene().deleteBicycle(bicycle);
            m_ai.m_bicycle = nullptr;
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
    allowSpeech(true);
    me().CreateMent(kHello);
    allowSpeech(false);
    const IntPoint here = me().currentCell();
    const IntPoint beside =
        CFurnitureUtil::getTargetPoint(here, here.x < kEdge ? TileDirection::downLeft : TileDirection::downRight);
    m_ai.m_bicycle = scene().addBicycle(m_ai.m_bikeId, me().getM_direction(), beside.x, beside.y);
    m_ai.m_bDismounted = true;
}

void PasserbyFSM::becomeGuest() {
    NpcAI& ai = m_ai;
    me().m_npcType = npcGuest;
    ai.setM_FSM(npcGuest, jobAny);
    ai.m_purchaseKind = 0;
    ai.m_isStreetGuest = true;
    ai.m_streetIndex = std::exchange(ai.m_wayIndex, 0);
    ai.m_wayCount = 0;  // a guest counts the places in the shop
    ai.m_pathType = FSMUtil::getArrPathTypeRandom();
    ai.setM_AIState(0);
    ai.setM_AIStep(0);
}

// --- By car, to the drive-thru window

void PasserbyFSM::actionCar() {
    constexpr int kWaitsAsVisitor = 3000, kWaits = 15000;  // milliseconds
    const IntPoint here = me().currentCell();
    switch (m_AIStep) {
        case 0:
            return go(1);
        case 1:
            return driveToWindow();
        case 2:
            if (!hasArrived()) return;
            if (scene().m_bVisitingFriend) {
                wait(kWaitsAsVisitor);
                go(4);
            } else {
                allowSpeech(false);
                sound(kComesSound);
                wait(kWaits);
                go(3);
            }
            return playFacing(0, 0, 0);
        case 3:
        case 5:
            if (m_AIStep == 3 && !hasWaited()) return;
            playFacing(0, 0, 0);
            playAtWindow(here);
            removeBalloon();
            allowSpeech(true);
            if (m_AIStep == 5) news::tell(Deed{questServeCar, -1});
            return go(6);
        case 4:
            if (hasWaited()) go(5);
            return;
        case 6:
            if (!hasPlayed()) return;
            playAtWindow(here);
            return go(7);
        case 7:
            walkTo(kCarExit);
            go(8);
            return again();
        case 8:
            if (hasArrived()) go(9);
            return;
        case 9:
            return vanish();
        default:
            return;
    }
}

// Most cars come to the window that rewards best; the more windows there are, the more of them choose another.
void PasserbyFSM::driveToWindow() {
    std::vector<Furniture*> windows =
        CFurnitureMng::sharedMng()->getArrayFurnitureKind(kindDriveThru, true, CFurnitureMng::kAnyFloor);
    if (windows.empty()) return go(9);
    const auto reward = [](const Furniture* one) {
        return ShopInShopDataManager::getInstance()->getDrivethruRewardRate(one->getType());
    };
    sortBy(windows, reward, Order::falling);
    const Furniture* chosen = windows.front();
    if (windows.size() > 1) {
        const KivoRuleData& rules = *KivoRuleData::sharedData();
        const float others = static_cast<float>(windows.size() - 1);
        const float stays =
            1 / (rules.m_variance_rate * (static_cast<float>(rules.m_adddrive_rate) / 100 * others) + 1);
        if (stays <= static_cast<float>(randomPercent()) / 100) {
            windows.erase(windows.begin());
            chosen = pick(windows);
        }
    }
    walkTo(KivoUtility::shiftPos(0, 2, chosen->tile()));
    go(2);
    again();
}

void PasserbyFSM::playAtWindow(IntPoint car) {
    const IntPoint window = KivoUtility::shiftPos(-1, -2, car);
    if (const GCharacter* staff = scene().getM_charManager()->getCharacterByTilePos(window.x, window.y, npcAny, 0, -1))
        staff->getM_kivoCharacter()->setAnimation(0, 0, 0, false, false);
}

// --- Delivery riders wait in a row beside the shop for their orders

void PasserbyFSM::actionRider() {
    constexpr int kWaits = 400, kFacesShop = 5;
    const int slot = me().getRiderIndex();
    switch (m_AIStep) {
        case 0:
            return go(1);
        case 1:
            sound(kLeavesSound);
            m_ai.m_moveAniBase = kMount;
            walkTo(kRiderExit);
            go(2);
            return again();
        case 2:
            if (hasArrived()) go(3);
            return;
        case 3:
            scene().getM_charManager()->addRiderCharacIdx(slot, -1);
            return vanish();
        case 5:
            m_ai.m_moveAniBase = kMount;
            walkTo(CIsometricMap::shopCell(slot * 3 + 1, KivoGameData::sharedData()->getM_shopSizeX(0) + 4));
            go(7);
            return again();
        case 7:
            if (hasArrived()) go(8);
            return;
        case 8:
            removeBalloon();
            allowSpeech(false);
            showBalloon(kHasOrder, true);
            me().m_seatFacing = kFacesShop;
            setPlayed();
            sound(kComesSound);
            return go(10);
        case 10: {
            if (!hasPlayed()) return;
            play(kWaits, CkivoCharacter::kEndless);
            const int last = body().getCurAniTotFrame();
            body().setCurAnimationFrame(last > 1 ? engine::randomBetween(0, last - 2) : 1);
            return go(11);
        }
        default:
            return;  // he waits until he is sent off
    }
}

// --- In the queue before the door

void PasserbyFSM::actionWait() {
    constexpr int kPatience = 4000;  // milliseconds
    switch (m_AIStep) {
        case 0:
            return go(1);
        case 1:
            walkTo(me().targetCell());
            go(2);
            return again();
        case 2:
            if (!hasArrived()) return;
            if (randomPercent() >= KivoRuleData::sharedData()->getLineAccidentChance()) return standInLine();
            wait(kPatience);
            playFacing(0, 1, CkivoCharacter::kEndless);
            allowSpeech(false);
            showBalloon(kInLine, true);
            return go(4);
        case 4:
            if (!hasWaited()) return;
            removeBalloon();
            allowSpeech(true);
            return standInLine();
        default:
            return;
    }
}

void PasserbyFSM::standInLine() {
    playFacing(engine::randomBetween(0, 3) * 5 + 2, 1, CkivoCharacter::kEndless);
    go(3);
}

// --- The dragon takes off and flies away

void PasserbyFSM::actionDragon() {
    constexpr int kTakesOff = 510;
    switch (m_AIStep) {
        case 0:
            FSMUtil::setAnimationByDirectionForDragon(&me(), kTakesOff);
            return go(1);
        case 1:
            if (!hasPlayed()) return;
            m_ai.setDirectMove();
            return go(2);
        case 2:
            if (!m_ai.m_movingDirect) vanish();
            return;
        default:
            return;
    }
}
