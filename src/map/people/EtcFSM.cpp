#include "map/people/EtcFSM.h"

#include <cmath>
#include <numbers>

#include "core/KivoMath.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "data/effects/DynamicVfxDataManager.h"
#include "data/effects/DynamicVfxFurnitureDataManager.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/TaskMtrlManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/ClerkData.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureHarvest.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureMtrl.h"
#include "map/furniture/CFurnitureTrain.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"
#include "scene/CStateBalloon.h"
#include "scene/GameScene.h"
#include "state/KivoRuleData.h"

namespace act = engine::act;

namespace {

constexpr IntPoint kExit = GCharacterManager::kExitTile;
constexpr int kEndless = CkivoCharacter::kEndless;

// What an intruder is doing.
constexpr int kVisits = 0, kLeaves = 1, kSentAway = 2;

const DynamicVfxFurnitureData* landingOn(const Furniture* perch) {
    return perch ? DynamicVfxFurnitureDataManager::getInstance()->getDynamicVfxFurnitureData(perch->getType())
                 : nullptr;
}

const DynamicVfxData* birdFor(const Furniture* perch) {
    const auto* landing = landingOn(perch);
    return landing ? DynamicVfxDataManager::getInstance()->getDynamicVfxData(landing->effect) : nullptr;
}

// Where a bird takes off, from where it stands in its picture.
Point takeOff(const CkivoCharacter& body) {
    return body.position() + body.getM_shiftPos() - Point{24.6f, 13};
}

}  // namespace

const FSM::Plan& EtcFSM::plan() {
    using It = EtcFSM;
    static const Plan plan{
        .type = eAI_TYPE::etc,
        .m_stateAction = {action(&It::actionDelivery), action(&It::actionNotice), action(&It::actionSpecialNpcLeave),
                          action(&It::actionIntruder), action(&It::actionCritic), action(&It::actionMercenary),
                          action(&It::actionHarvest), action(&It::actionBird), action(&It::actionSalesMan)},
        .m_strState = {"배달원", "공지NPC", "옆점주"}};
    return plan;
}

EtcFSM::EtcFSM(NpcAI& ai) : FSM(ai, plan()) {}

void EtcFSM::actionIdle() {
    switch (me().getM_npcType()) {
        case npcDelivery:
            m_AIState = 0;
            break;
        case npcNotice:
            m_AIState = 1;
            break;
        case npcIntruder:
            m_AIState = 3;
            break;
        case npcCritic:
            m_AIState = 4;
            break;
        case npcMercenary:
            m_AIState = 5;
            break;
        case npcFarmWorker:
            m_AIState = 6;
            break;
        case npcBird:
            m_AIState = 7;
            break;
        case npcIdle:
            m_AIState = 8;
            break;
        default:
            break;
    }
}

// --- Through the door

bool EtcFSM::walkToDoor(bool street) {
    const std::optional<IntPoint> door = map().getDoorOpenPosition(street);
    return door && walkToPlace(*door);
}

void EtcFSM::openDoor() {
    if (me().getFloor() == 0) map().doorAniStart();
}

// --- The delivery man brings what a storage place has ordered

void EtcFSM::actionDelivery() {
    constexpr int kParcel = 28, kHandsOver = 85;  // balloon, action
    switch (m_AIStep) {
        case 0: {
            removeBalloon();
            allowSpeech(false);
            showBalloon(kParcel, true);
            const auto* storage = dynamic_cast<CFurnitureMtrl*>(m_ai.m_targetFurniture.get());
            if (!storage) return;
            const OccupyPos* place = CFurnitureMng::sharedMng()->getOccupyPosByFurniture(storage->getM_objectID(), -1);
            if (!place) return go(2);
            me().m_seatFacing = place->face;
            walkTo(place->point);
            return go(1);
        }
        case 1:
            if (!hasArrived()) return;
            play(kHandsOver, 2);
            return go(2);
        case 2:
            if (!hasPlayed() || !walkToDoor(false)) return;
            removeBalloon();
            return go(3);
        case 3:
            if (!hasArrived() || !walkToDoor(true)) return;
            openDoor();
            return go(4);
        case 4:
            if (!hasArrived()) return;
            CFurnitureMng::sharedMng()->setUnusedForAI(index());
            walkTo(kExit);
            return go(5);
        case 5:
            if (hasArrived()) vanish();
            return;
        default:
            return;
    }
}

// --- The figure of the notice board walks past

void EtcFSM::actionNotice() {
    constexpr int kNotice = 30;  // balloon
    constexpr IntPoint kShowsUp{15, 24};
    switch (m_AIStep) {
        case 0:
            removeBalloon();
            allowSpeech(false);
            showBalloon(kNotice, true);
            walkTo(kShowsUp);
            return go(1);
        case 1:
            if (!hasArrived()) return;
            walkTo(kExit);
            return go(2);
        case 2:
            if (!hasArrived()) return;
            removeBalloon();
            return vanish();
        default:
            return;
    }
}

// --- A special clerk says goodbye and leaves

void EtcFSM::actionSpecialNpcLeave() {
    constexpr int kBows = 900, kFacesPlayer = 7;
    switch (m_AIStep) {
        case 6:
            me().m_seatFacing = kFacesPlayer;
            play(kBows);
            return go(7);
        case 7:
            if (hasPlayed()) go(1);
            return;
        case 1:
            FSMUtil::setCommonOccupyFree(me());
            return go(2);
        case 2:
            if (walkToDoor(false)) go(3);
            return;
        case 3:
            if (!hasArrived() || !walkToDoor(true)) return;
            openDoor();
            return go(4);
        case 4:
            if (!hasArrived()) return;
            CFurnitureMng::sharedMng()->setUnusedForAI(index());
            walkTo(kExit);
            return go(5);
        case 5:
            if (!hasArrived()) return;
            std::erase_if(scene().clerkList(), [this](const auto& clerk) { return clerk->m_charIndex == index(); });
            return vanish();
        default:
            return;
    }
}

// --- Intruders and salesmen stroll through the shop until their time is over, or the player has dealt with them

void EtcFSM::actionIntruder() {
    constexpr int kStrolls = 750, kLooks = 755, kRuns = 760, kSneaks = 745;
    constexpr int kTapMe = 33;  // balloon
    const auto comesIn = [this] { return m_ai.m_wayIndex < m_ai.m_wayCount && m_ai.m_curAIWork != kSentAway; };
    switch (m_AIStep) {
        case 0:
            removeBalloon();
            if (m_ai.m_wayCount == 0) m_ai.Set_Intruder_WayCount();
            if (walkToDoor(comesIn())) go(7);
            return;
        case 7:
            if (!hasArrived()) return;
            map().doorAniStart();
            if (m_ai.m_curAIWork == kVisits && map().m_focusedFloor > 0 && me().getFloor() == 0)
                body().M_bShowOnMap = false;
            if (comesIn()) return go(1);
            if (m_ai.m_curAIWork != kSentAway) m_ai.m_curAIWork = kLeaves;
            m_ai.m_moveAniBase = m_ai.m_curAIWork == kSentAway ? kRuns : kSneaks;
            return go(5);
        case 1:
            removeBalloon();
            if (m_ai.m_wayIndex < m_ai.m_wayCount) {
                m_ai.m_moveAniBase = kStrolls;
                m_ai.Find_Intruder_Way();
                walkTo(me().targetCell());
                go(2);
            } else {
                go(0);
            }
            return again();
        case 2:
            if (!hasArrived()) return;
            wait(int64_t{KivoRuleData::sharedData()->m_intruder_stop_time} * 1000);
            return go(3);
        case 3:
            if (!me().m_stateBalloon && map().m_focusedFloor == 0) showBalloon(kTapMe, true);
            playFacing(kLooks, oneOf(1, -1), kEndless);
            return go(4);
        case 4:
            if (hasWaited()) go(1);
            return;
        case 5:
            if (!hasArrived()) return;
            removeBalloon();
            CFurnitureMng::sharedMng()->setUnusedForAI(index());
            walkTo(kExit);
            return go(6);
        case 6:
            if (hasArrived()) vanish();
            return;
        default:
            return;
    }
}

// --- The messenger waits inside until the player has taken the order

void EtcFSM::actionCritic() {
    const bool goesHome = me().getIsReturnHome();
    switch (m_AIStep) {
        case 0:
            if (goesHome)
                go(7);
            else if (walkToDoor(true))
                go(1);
            return;
        case 1: {
            if (!hasArrived()) return;
            if (goesHome) return go(6);
            openDoor();
            constexpr int kDirections = 7;
            const IntPoint inside{me().getM_currTileX() + 1, me().getM_currTileY() + 2};
            const auto direction = static_cast<TileDirection>(engine::randomBetween(0, kDirections - 1));
            const IntPoint cell = CFurnitureUtil::getTargetPoint(inside, direction);
            if (!map().isWalkable(cell.x, cell.y, index(), 0)) return;
            walkTo(cell);
            return go(2);
        }
        case 2:
            if (hasArrived()) waitForPlayer();
            return;
        case 3:
            if (goesHome) go(5);
            return;
        case 4:
            if (goesHome) return go(5);
            play(0);
            return go(6);
        case 5:
            removeBalloon();
            play(0);
            allowSpeech(true);
            if (m_ai.m_savedAIState != -1) resumeState();
            return go(6);
        case 6:
            if (!walkToDoor(false)) return;
            removeBalloon();
            allowSpeech(true);
            return go(7);
        case 7:
            if (!hasArrived()) return;
            openDoor();
            walkTo(kExit);
            return go(8);
        case 8:
            if (hasArrived()) vanish();
            return;
        default:
            return;
    }
}

void EtcFSM::waitForPlayer() {
    constexpr int kReady = 2, kWaits = 785, kHasOrder = 37, kArrives = 217;  // touch state, action, balloon, sound
    m_ai.m_touchState = kReady;
    removeBalloon();
    play(kWaits);
    allowSpeech(false);
    showBalloon(kHasOrder, true);
    if (CStateBalloon* balloon = me().m_stateBalloon.get()) balloon->setBalloonVisible(map().m_focusedFloor == 0);
    KivoSoundManager::getInstance()->PlaySoundEffecIdx(kArrives);
    go(3);
    again();
}

// --- Mercenaries stroll over the upper floor, or train at a piece

void EtcFSM::actionMercenary() {
    switch (m_AIStep) {
        case 0:
            if (walkToPlace(map().getRandomShopTilePosForCharac(me().getFloor()))) go(1);
            return;
        case 1:
            if (!hasArrived()) return;
            playFacing(0, engine::randomBetween(0, 1) - 1, 0);
            return go(2);
        case 2:
            if (hasPlayed()) go(0);
            return;
        case 3:
            return sitDown();
        case 4:
            if (!hasArrived()) return;
            if (const auto* seat = dynamic_cast<FurnitureStaffed*>(perch())) play(seat->getM_nAniWork(), kEndless);
            return go(5);
        default:
            return;
    }
}

void EtcFSM::sitDown() {
    constexpr int kUsualFace = 7;
    const Furniture* seat = perch();
    if (!seat) return;
    const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(seat->getType());
    const ActionTile tile =
        (row ? row->npcTile(seat->getDirection() != 0) : std::nullopt).value_or(ActionTile{0, 0, kUsualFace});
    me().m_seatFacing = tile.face;
    walkTo(KivoUtility::shiftPos(tile.a, tile.b, seat->tile()));
    go(4);
}

// --- Farmers work on their field, and move about on it

void EtcFSM::actionHarvest() {
    constexpr size_t kWorks = 0, kRests[] = {1, 2}, kWalks = 3;  // among the task's animations
    if (m_AIStep == 0) return;
    const auto* field = dynamic_cast<CFurnitureHarvest*>(perch());
    const TaskMtrlData* task = field ? field->getTaskData() : nullptr;
    const bool grows = task && RecipeMtrlManager::getInstance()->getItemByID(task->mtrlNum);
    switch (m_AIStep) {
        case 1:
            if (!grows) return go(0);
            playFacing(task->actions[kWorks], oneOf(1, -1), kEndless);
            wait(8000 + engine::randomBetween(0, 3999));
            return go(2);
        case 2:
            if (!hasWaited()) return;
            if (!grows) return go(0);
            if (engine::randomBetween(0, 1)) return moveOnField(task->actions[kWalks]);
            playFacing(task->actions[*pick(kRests)], oneOf(1, -1), 0);
            return go(3);
        case 3:
            if (hasPlayed()) go(1);
            return;
        case 4:
            if (hasArrived()) go(1);
            return;
        default:
            return;
    }
}

void EtcFSM::moveOnField(int walk) {
    constexpr int kColumns = 3, kCells = 8;
    const IntPoint here = me().currentCell();
    const Furniture* field = CFurnitureMng::sharedMng()->getFurnitureByTileXY(here.x, here.y, 0, 0);
    if (field) field = field->mainPiece();
    const GCharacterManager& people = *scene().getM_charManager();
    std::vector<IntPoint> cells;
    for (int i = 0; field && i < kCells; ++i) {
        const IntPoint cell = KivoUtility::shiftPos(-(i % kColumns), -(i / kColumns), field->tile());
        if (!people.IsCharExist(cell.x, cell.y, 0) && !people.IsGuestTargetedTile(cell.x, cell.y, 0))
            cells.push_back(cell);
    }
    const IntPoint* cell = pick(cells);
    if (!cell) return go(0);
    m_ai.m_moveAniBase = walk;
    walkTo(*cell);
    go(4);
}

// --- Birds sit on the farm's decorations, and fly from one to another

Furniture* EtcFSM::perch() const {
    return CFurnitureMng::sharedMng()->getFurniture(m_ai.m_occupyFurObjId);
}

void EtcFSM::actionBird() {
    constexpr int kFlies = 30, kGone = 100;  // chance in percent; a step
    switch (m_AIStep) {
        case 0: {
            Furniture* seat = perch();
            const DynamicVfxData* bird = birdFor(seat);
            if (!bird) {
                if (seat) seat->m_workerCharacter = -1;
                go(kGone);
                return vanish();
            }
            const int* action = pick(bird->actions);
            if (m_ai.m_bFright) body().setPosition(takeOff(body()));
            playFacing(m_ai.m_bFright ? bird->triggerAction : action ? *action : 0, 1, 0);
            return go(1);
        }
        case 1:
            if (!hasPlayed()) return;
            if (randomPercent() < kFlies) return flyToNewPerch();
            return go(0);
        case 2:
            if (!m_ai.m_movingDirect) return go(0);
            return turnInFlight();
        default:
            return;
    }
}

void EtcFSM::flyToNewPerch() {
    constexpr int kSlowBird = 2, kHighInTheAir = 109;  // an effect; a row
    if (Furniture* old = m_ai.m_bFright ? perch() : nullptr) old->m_workerCharacter = -1;
    Furniture* next = CFurnitureMng::sharedMng()->getRandomFurnitureForBird(me().getM_dVfxId());
    const DynamicVfxData* bird = birdFor(next);
    if (!bird) return go(0);
    const auto* landing = landingOn(next);
    const IntPoint cell = next->tile();
    const Point end = map().getNextMapPosFromTilePos(cell).point() +
                      Point{static_cast<float>(landing->x), static_cast<float>(landing->y)};
    me().setM_currTileY(kHighInTheAir);
    const Point start = takeOff(body());
    body().setPosition(start);
    body().setM_prePosition(start);

    const float way = std::hypot(end.x - start.x, 2 * (end.y - start.y));
    const auto anyAngle = [] { return randomPercent() * 2 * std::numbers::pi / 100; };
    const auto towards = [way](double angle) {
        return Point{static_cast<float>(std::cos(angle)), static_cast<float>(std::sin(angle))} * (way / 3);
    };
    const double first = anyAngle();
    body().run(act::sequence({act::bezierTo(way * (me().getM_dVfxId() == kSlowBird ? 0.07f : 0.02f),
                                            start + towards(first), end + towards(anyAngle()), end),
                              act::call({this, [this, cell, end] {
                                             m_ai.m_movingDirect = false;
                                             me().setCurrentCell(cell);
                                             me().setM_mapPos(end);
                                         }})}));
    m_ai.m_movingDirect = true;
    playFlight(bird->moveAction, first);
    if (Furniture* old = perch()) old->m_workerCharacter = -1;
    next->m_workerCharacter = index();
    m_ai.m_occupyFurObjId = next->getM_objectID();
    m_ai.m_bFright = false;
    go(2);
}

void EtcFSM::turnInFlight() {
    const Point moved = body().position() - body().getM_prePosition();
    if (std::abs(moved.x) < 0.5f && std::abs(2 * moved.y) < 1) return;
    const double angle = std::atan2(2 * moved.y, moved.x);
    playFlight(std::abs(body().getAnimationID()) / 5 * 5, angle < 0 ? angle + 2 * std::numbers::pi : angle);
    body().setM_prePosition(body().position());
}

// Birds have a form for each eighth of the circle, from the right and on to above.
void EtcFSM::playFlight(int action, double angle) {
    constexpr int kOffsets[] = {2, 3, 4, 3, 2, 1, 0, 1}, kDirections[] = {-1, -1, 0, 0, 0, 0, 0, -1};
    const auto eighth = static_cast<size_t>(std::lround(angle / (std::numbers::pi / 4))) % 8;
    playFacing(action + kOffsets[eighth], kDirections[eighth], kEndless);
}
