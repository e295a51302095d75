/*
 * Moves a character about the map and passes its decisions to a state machine chosen by type and
 * job. ProcessAI() runs the machine, while movePlayer() runs the walk. A walk goes from
 * kWantsToWalk through planWalk() and MakePath(), which fills the character's path, to kWalking,
 * where stepOn() covers one cell after another. When the path is used up the state becomes
 * kArrived, and movePlayer() turns that into the machine's next event. Flights bypass all this:
 * setDirectMove() hands the sprite to an engine action, and finishMoveAction() brings the
 * character back to the grid.
 */
#include "map/people/NpcAI.h"

#include <cmath>
#include <cstdlib>
#include <numbers>

#include "core/KivoMath.h"
#include "engine/Action.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/AStar.h"
#include "map/people/FSMUtil.h"
#include "map/people/Street.h"
#include "map/people/WorkCommand.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerOffers.h"

namespace act = engine::act;

namespace {

constexpr IntPoint kIntruderExit{17, 23};
constexpr float kNear = 0.0001f;  // map points that count as none

// Special ways of walking, by their animation.
constexpr int kRuns = 760, kSneaks = 745;

// How walking looks in each direction: what is added to the animation, and how it is drawn (-1: mirrored).
struct Gait {
    int offset, direction;
};
constexpr Gait kGaits[] = {{2, -1}, {2, 1}, {4, 1}, {0, 1}, {3, -1}, {3, 1}, {1, -1}, {1, 1}};

CIsometricMap& map() {
    return *CIsometricMap::sharedMap();
}

}  // namespace

// The machine is picked from the character's type and job, so both have to be set before this
// runs.
NpcAI::NpcAI(GCharacter* character) : m_character(character) {
    setM_FSM(character->getM_npcType(), character->m_job);
}

NpcAI::~NpcAI() {
    // The bicycle is removed through the scene, so once the scene is gone there is nothing left to
    // do here.
    if (GCharacter* bicycle = m_bicycle.get(); bicycle && GameScene::sInstance)
        GameScene::sInstance->deleteBicycle(bicycle);
}

// --- The machine

void NpcAI::setM_FSM(int npcType, int job) {
    m_FSM = FSMUtil::getFSM(FSMUtil::getMachineType(npcType, job), *this);
}

void NpcAI::startAction() {
    m_character->m_talk.allowed = true;
    m_FSM->actionIdle();
}

void NpcAI::ProcessAI() {
    if (!GameScene::sInstance) return;
    // A state of -1 means that the machine has not begun. The first turn puts it in state 0 and
    // sends event 0; its own action first runs on a later turn.
    if (m_FSM->m_AIState != -1) {
        m_FSM->onAIStateAction();
        return;
    }
    m_FSM->m_AIState = 0;
    m_FSM->onEvent(0);
}

void NpcAI::onEvent(int event) {
    m_FSM->onEvent(event);
}

// Replaces whatever was queued. MakerFSM follows it with setM_State(kArrived), which makes the
// next movePlayer() deliver the event without a walk.
void NpcAI::setNextEvent(int event) {
    m_FSM->removeAllEvent();
    m_FSM->addEvent(event);
}

bool NpcAI::getEnableAskLove() const {
    return m_FSM->getEnableAskLove();
}
void NpcAI::startActionAskLove() {
    m_FSM->startActionAskLove();
}

// --- Walking

void NpcAI::setM_State(int state) {
    if (state >= kFlying && state <= kArrived) m_State = state;
}

void NpcAI::movePlayer() {
    if (!GameScene::sInstance) return;
    m_character->RunMentTimer();
    const int type = m_character->getM_npcType();
    if (m_State == kWalking)
        stepOn();
    else if (m_State == kWantsToWalk)
        planWalk();
    else if (m_State == kStanding && type != npcBird && !(type == npcPasserby && getM_AIState() == 0))
        placeSprite();
    if (m_State != kArrived) return;
    // Set before nextEvent(), because the machine may ask for a new walk there, and setting it
    // afterwards would wipe out that request.
    m_State = kStanding;
    m_FSM->nextEvent();
}

void NpcAI::placeSprite() {
    const Point at = m_character->getM_mapPos();
    m_character->getM_kivoCharacter()->setCoord(at.x, at.y);
    m_character->getM_kivoCharacter()->setPosition(at);
}

void NpcAI::stepOn() {
    const Point next = m_character->nextPath(), from = m_character->getM_mapPos(), way = next - from;
    const float speed = m_character->getM_speed();
    // Whole degrees, clockwise from below.
    const float a = std::atan2(std::abs(way.y), std::abs(way.x)) * 180 / std::numbers::pi_v<float>;
    // A heading of 0 lowers y and 90 raises x. For a way of (3, 4), a is 53.13 and the heading
    // 143.13, cut to 143; at speed 1 that adds about 0.60 to x and 0.80 to y.
    const float heading = way.y > 0 ? (way.x > 0 ? a + 90 : 270 - a) : way.x > 0 ? 90 - a : a + 270;
    const auto degrees = static_cast<unsigned>(heading);
    const KivoMath& math = *KivoMath::sharedMath();
    m_character->setM_mapPos({from.x + speed * static_cast<float>(math.getSin(degrees)),
                              from.y - speed * static_cast<float>(math.getCos(degrees))});
    placeSprite();
    GameScene::sInstance->reorderObjectByMove(m_character);

    const auto isNear = [speed](float distance) {
        distance = std::abs(distance);
        // A rest no longer than one step counts as reached: at speed 1.5, 1.2 is near. Without
        // this he would step past the point and turn back again and again. Snapping to the point
        // also removes the error of the whole degrees.
        return distance < kNear || distance <= speed;
    };
    const Point left = m_character->getM_mapPos() - next;
    if (!(isNear(left.x) && isNear(left.y)) && !GameScene::sInstance->getM_charManager()->isOverMoved(m_character))
        return;
    m_character->setM_mapPos(next);
    placeSprite();
    if (m_character->getM_pathList().empty()) {
        m_State = kArrived;
        m_character->setCurrentCell(m_character->getM_goal());
        return;
    }
    // Has to come before takeNextTile(), which overwrites m_nextTile and measures the new
    // direction from the current cell.
    m_character->setCurrentCell(m_character->m_nextTile);
    takeNextTile();
}

// The path's next cell becomes the one he is stepping onto.
void NpcAI::takeNextTile() {
    std::vector<IntPoint>& path = m_character->getM_pathList();
    const IntPoint next = path.back();
    path.pop_back();
    const Point at = map().getNextMapPosFromTilePos(next).point();
    m_character->setNextPath(at.x, at.y);
    m_character->m_nextTile = next;
    // While he is walking, a cell that gives no direction leaves the old facing in place. The
    // facing has to be settled before the two calls below, which choose animation and speed by it.
    if (const int direction = getDirection(next); direction != GCharacter::kNoDirection || m_State != kWalking)
        m_character->setM_direction(direction);
    m_State = kWalking;
    setMovingAnimationID();
    setMovingSpeed();
}

void NpcAI::planWalk() {
    const IntPoint target = m_character->targetCell();
    const int floor = m_character->getFloor();
    m_character->getM_pathList().clear();
    if (!gridSize(0).has(target.x, target.y)) return;  // he waits for another target
    m_character->setStartTile();
    m_character->getM_goal() = target;
    const bool drives = m_character->getM_npcType() == npcCar;
    // A target off his own floor's grid, or one he cannot walk on, ends the attempt and he stands.
    // Cars skip the second test, since MakePath() opens their lane for them.
    if (!gridSize(floor).has(target.x, target.y) ||
        (!drives && !map().isWalkable(target.x, target.y, m_character->getM_charIndex(), floor))) {
        m_State = kStanding;
        return;
    }
    // What is in his way gives in more and more; at last he is simply there.
    constexpr int kJumps = 4;
    for (int mode = 0; mode <= kJumps && !MakePath(mode); ++mode) {
    }
    placeSprite();
}

// Finds a path and starts on it. Each mode searches with a new finder, so cells opened for one
// attempt do not carry over to the next. False leaves m_State as it was, and planWalk() goes on to
// the next mode.
bool NpcAI::MakePath(int mode) {
    constexpr int kAroundNear = 1, kAroundFar = 2, kBetween = 3, kJumps = 4;
    const int floor = m_character->getFloor();
    const IntPoint goal = m_character->getM_goal();
    if (mode == kJumps) GameScene::sInstance->movePlayer(m_character, goal.x, goal.y);
    // Read after the jump above, so that the search begins from wherever the jump has left him.
    const IntPoint start = m_character->getM_start();
    AStar finder(start, goal, floor);
    const auto open = [&finder](IntPoint from, IntPoint to) {
        for (int x = from.x; x <= to.x; ++x)
            for (int y = from.y; y <= to.y; ++y) finder.SetOccupideTile(x, y);
    };
    if (m_character->getM_npcType() == npcCar)
        for (const IntPoint cell : carLane()) finder.SetOccupideTile(cell.x, cell.y);
    if (mode == kAroundNear || mode == kAroundFar) {
        // The mode doubles as the radius. For a goal at (10, 8), mode 2 opens x 8 to 12 and y 6 to
        // 10, which is 25 cells, and as many around the start.
        for (IntPoint cell : {start, goal}) open({cell.x - mode, cell.y - mode}, {cell.x + mode, cell.y + mode});
    } else if (mode == kBetween) {
        const IntPoint corner{std::min(start.x, goal.x), std::min(start.y, goal.y)};
        open(corner, {std::max(start.x, goal.x) - 1, std::max(start.y, goal.y) - 1});
    } else if (const Furniture* seat = CFurnitureMng::sharedMng()->getFurnitureByTileXY(goal.x, goal.y, 0, floor);
               seat && CFurnitureUtil::isSitOnFurniture(seat->getKind())) {
        // A seat is a goal that its own furniture blocks, so this one cell is opened to let him
        // reach it.
        finder.SetOccupideTile(goal.x, goal.y);
    }
    m_character->getM_pathList() = finder.getSolve();
    if (m_character->getM_pathList().empty()) return false;
    takeNextTile();
    return true;
}

int NpcAI::getDirection(IntPoint to) const {
    constexpr int kFacings[] = {5, 4, 6, 7, 2, 3, 1, 0};  // by TileDirection
    const int direction = CFurnitureUtil::getDirectionBetweenObjects(m_character->currentCell(), to);
    return direction < 0 ? GCharacter::kNoDirection : kFacings[direction];
}

void NpcAI::setMovingAnimationID() {
    if (m_character->getM_direction() == GCharacter::kNoDirection) return;
    // Facing 5, for example, adds 3 and is drawn as it is, so a runner with base 760 shows 763;
    // facing 4 shows the same animation mirrored.
    const Gait& gait = kGaits[m_character->getM_direction()];
    m_character->getM_kivoCharacter()->setAnimation(m_moveAniBase + gait.offset, gait.direction,
                                                    CkivoCharacter::kEndless, false, false);
}

void NpcAI::setMovingSpeed() {
    constexpr float kPoint = 0.5f, kFast = 1.5f, kSlow = 0.5f;  // a texture pixel is half a point
    const int direction = m_character->getM_direction();
    if (direction == GCharacter::kNoDirection) return;
    float speed = direction == 2 || direction == 3 ? GCharacterManager::kSpeedUpDown : GCharacterManager::kSpeed;
    // The factors multiply: a running clerk with wings gets 0.5 * 1.5 * 1.5, or 1.125 times the
    // base speed. This is worked out anew for each cell, so a change in the wings shows from the
    // next cell on.
    speed *= kPoint;
    if (m_character->getM_npcType() == npcClerk && PlayerOffers::sharedData()->getM_remainWing() > 0) speed *= kFast;
    if (m_moveAniBase == kRuns || m_character->getM_npcType() == npcCar) speed *= kFast;
    if (m_moveAniBase == kSneaks) speed *= kSlow;
    m_character->setM_speed(speed);
}

// --- Flying

void NpcAI::setDirectMove() {
    constexpr float kPointsPerSecond = 70;
    constexpr int kArrives = 3, kHighInTheAir = 109;  // a step; a row
    constexpr int kDragonIn = 495, kDragonOut = 520, kRiderIn = 497;
    CkivoCharacter* body = m_character->getM_kivoCharacter();
    const int type = m_character->getM_npcType();
    const bool arrives = getM_AIStep() > kArrives;
    const auto upTo = [](int end) { return static_cast<float>(KivoMath::sharedMath()->randomWithMinMax(0, end)); };
    Point curve[2], end;
    if (type == npcGuest) {
        body->setPosition({1200, upTo(300) + 150});
        curve[0] = {800, upTo(1000) - 250}, curve[1] = {400, upTo(600) - 220}, end = {171, 61};
    } else if (type == npcPasserby) {
        curve[0] = {-50, upTo(500) - 200}, curve[1] = {-350, upTo(800) - 800}, end = {-500, upTo(300) - 600};
    } else if (type == npcRider && arrives) {
        body->setPosition({1200, upTo(700) - 1000});
        curve[0] = {1000, upTo(500) - 700}, curve[1] = {800, upTo(300) - 500};
        end = map().getNextMapPosFromTilePos(m_character->targetCell()).point();
    } else if (type == npcRider) {
        curve[0] = {800, upTo(500) - 500}, curve[1] = {1000, upTo(700) - 700}, end = {1200, upTo(800) - 800};
    } else {
        // Other types do not fly; they leave before the state or the sprite is touched.
        return;
    }
    m_movingDirect = true;
    m_character->setM_currTileY(kHighInTheAir);
    // The time comes from the straight distance, not from the length of the curve. From (1200,
    // 150) to (171, 61) that is about 1033 points, or 14.8 seconds. Where a start position is set,
    // it has to be set before this, because the distance is measured from it.
    body->run(act::sequence({act::bezierTo(body->position().distance(end) / kPointsPerSecond, curve[0], curve[1], end),
                             act::call({this, &NpcAI::finishMoveAction})}));
    if (type == npcRider)
        body->setAnimationForMonster(arrives ? kRiderIn : kDragonIn, arrives ? 1 : -1);
    else
        body->setAnimationForMonster(type == npcGuest ? kDragonIn : kDragonOut, 1);
    // In this state movePlayer() does not place the sprite, which would otherwise be pulled back
    // to the map position during the flight.
    m_State = kFlying;
}

void NpcAI::finishMoveAction() {
    constexpr IntPoint kLanding{16, 39};
    // The same point as the end of the guest's curve in setDirectMove(); if the two differ, he
    // jumps on landing.
    constexpr Point kLandingPoint{171, 61};
    constexpr int kLands = 4;  // a step
    m_movingDirect = false;
    if (m_character->getM_npcType() == npcGuest) {
        m_character->setCurrentCell(kLanding);
        m_character->setM_mapPos(kLandingPoint);
    } else if (m_character->getM_npcType() == npcRider) {
        m_State = kStanding;
        // The step counts as it is when the flight ends, not when it began. Up to 4 the rider is
        // hidden and keeps his old cell; from 5 on he is put on his target cell.
        if (getM_AIStep() <= kLands) {
            m_character->getM_kivoCharacter()->M_bShowOnMap = false;
            return;
        }
        m_character->setCurrentCell(m_character->targetCell());
        m_character->setM_mapPos(map().getNextMapPosFromTilePos(m_character->targetCell()).point());
    } else {
        return;  // a dragon flies on until its machine removes it
    }
    m_character->setStartTile();
    // Copies the map position set above to the sprite, so it has to follow both branches.
    placeSprite();
    m_State = kStanding;
}

// --- Ways through the shop

void NpcAI::Set_Guest_WayCount() {
    m_wayCount = KivoRuleData::sharedData()->m_spot_count;
}
void NpcAI::Set_Intruder_WayCount() {
    m_wayCount = KivoRuleData::sharedData()->m_intruder_point;
}

// With a way count of 3, the first three calls give random cells, the fourth gives the exit, and
// the fifth returns false and leaves the target alone.
bool NpcAI::Find_Intruder_Way() {
    if (m_wayCount < m_wayIndex) return false;
    m_character->setTargetCell(m_wayIndex < m_wayCount ? map().getRandomShopTilePosForCharac(m_character->getFloor())
                                                       : kIntruderExit);
    ++m_wayIndex;
    return true;
}

// Unlike the intruder's way this one is not counted, so it can be asked for any number of times.
void NpcAI::Find_Water_Way() {
    m_character->setTargetCell(map().getRandomShopTilePosForCharac(m_character->getFloor()));
}
