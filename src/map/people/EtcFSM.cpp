/*
 * Moves visitors who come for one purpose through numbered steps, which mostly advance when a
 * walk, an animation or a delay has ended. actionIdle turns the character's type into a state, and
 * plan() ties that state to the action which FSM::onAIStateAction runs on each tick. Visits that
 * end at the door keep their own steps and hand the others to leave(), while mercenaries, farmers
 * and birds go round in a loop and find their piece of furniture through perch(). Other code may
 * set m_AIStep as well, so the values in EtcFSM::Step must not collide with the local step numbers
 * of the same action.
 */
#include "map/people/EtcFSM.h"

#include <cmath>
#include <numbers>

#include "core/KivoMath.h"
#include "core/KivoSoundManager.h"
#include "core/Order.h"
#include "data/effects/DynamicVfxDataManager.h"
#include "data/effects/DynamicVfxFurnitureDataManager.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/TaskMtrlManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/farm/CFurnitureHarvest.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureMtrl.h"
#include "map/furniture/CFurnitureTrain.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"
#include "state/KivoRuleData.h"
#include "state/staff/ClerkInven.h"

namespace act = engine::act;

namespace {

constexpr IntPoint kExit = GCharacterManager::kExitTile;
constexpr int kEndless = CkivoCharacter::kEndless;

// Accepts a null perch and then gives null, so the result of a failed furniture lookup can be
// passed straight in.
const DynamicVfxFurnitureData* landingOn(const Furniture* perch) {
    return perch ? DynamicVfxFurnitureDataManager::getInstance()->getDynamicVfxFurnitureData(perch->getType())
                 : nullptr;
}

// Goes from the type of the piece to its landing row, and from the effect in that row to the bird.
// A result other than null therefore proves that both the piece and its landing row exist, which
// flyToNewPerch relies on.
const DynamicVfxData* birdFor(const Furniture* perch) {
    const auto* landing = landingOn(perch);
    return landing ? DynamicVfxDataManager::getInstance()->getDynamicVfxData(landing->effect) : nullptr;
}

// Where a bird takes off: its animation may have moved it within the picture.
Point takeOff(const CkivoCharacter& body) {
    // A shift of exactly zero leaves the position as it is. Otherwise a body at (100, 50) with a
    // shift of (30, 20) takes off at (105.4, 57).
    const Point moved = body.getM_shiftPos();
    return moved == Point{} ? body.position() : body.position() + moved - Point{24.6f, 13};
}

// Steps of `leave`, which ends most visits.
enum Leaving { kTurnsBack = 20, kAtDoor, kOnStreet, kWalksOff };

// Steps of `actionMercenary`.
enum Recruit { kStopsUpstairs = 1, kStaysUpstairs, kAtTraining = 4 };

// Steps of `actionHarvest`.
enum Farming { kWorksOn = 2, kTakesBreak, kMovesOnField };

// Steps of `actionBird`.
enum Bird { kInFlight = 2, kHasNoPerch = 100 };

}  // namespace

const FSM::Plan& EtcFSM::plan() {
    using It = EtcFSM;
    // The state is the index into m_stateAction, so its order must follow EtcFSM::State. Only the
    // first three states have a name, and as there is no m_tableAction, onEvent does nothing here.
    // The plan is static because each machine keeps just a reference to it.
    static const Plan plan{
        .type = eAI_TYPE::etc,
        .m_stateAction = {action(&It::actionDelivery), action(&It::actionNotice), action(&It::actionSpecialNpcLeave),
                          action(&It::actionIntruder), action(&It::actionCritic), action(&It::actionMercenary),
                          action(&It::actionHarvest), action(&It::actionBird), action(&It::actionSalesMan)},
        .m_strState = {"배달원", "공지NPC", "옆점주"}};
    return plan;
}

EtcFSM::EtcFSM(NpcAI& ai) : FSM(ai, plan()) {}

// Runs when the present state is not valid, after FSM has set m_AIState to 0. It leaves m_AIStep
// alone, so a visit begins at whatever step stands there, normally 0. No type leads to
// kSpecialNpcLeave from here.
void EtcFSM::actionIdle() {
    switch (me().getM_npcType()) {
        case npcDelivery:
            m_AIState = kDelivery;
            break;
        case npcNotice:
            m_AIState = kNotice;
            break;
        case npcIntruder:
            m_AIState = kIntruder;
            break;
        case npcCritic:
            m_AIState = kCritic;
            break;
        case npcMercenary:
            m_AIState = kMercenary;
            break;
        case npcFarmWorker:
            m_AIState = kHarvest;
            break;
        case npcBird:
            m_AIState = kBird;
            break;
        case npcIdle:
            m_AIState = kSalesMan;
            break;
        default:
            break;
    }
}

// --- Through the door

void EtcFSM::openDoor() {
    if (me().getFloor() == 0) map().doorAniStart();
}

// The shared way out: inner side of the door, outer side, exit tile, gone. Its steps start at 20
// to stay clear of the actions' own numbers, so an action can send unknown steps here from its
// default case, enter at any of these steps, or handle one of them itself first. Steps that are
// not listed do nothing.
void EtcFSM::leave() {
    switch (m_AIStep) {
        case kTurnsBack:
            if (walkToDoor(false)) go(kAtDoor);
            return;
        case kAtDoor:
            // The order of the two tests matters: walkToDoor sets a new target, so it may run only
            // after he has reached the inner side. If there is no door he stays in this step and
            // asks again on the next tick.
            if (!hasArrived() || !walkToDoor(true)) return;
            openDoor();
            return go(kOnStreet);
        case kOnStreet:
            if (!hasArrived()) return;
            CFurnitureMng::sharedMng()->setUnusedForAI(index());
            walkTo(kExit);
            return go(kWalksOff);
        case kWalksOff:
            if (hasArrived()) vanish();
            return;
        default:
            return;
    }
}

// --- The delivery man brings what a storage place has ordered

void EtcFSM::actionDelivery() {
    enum { kComes, kAtStorage, kHasDelivered };
    constexpr int kParcel = 28, kPutsDown = 85;  // balloon, action
    switch (m_AIStep) {
        case kComes: {
            removeBalloon();
            allowSpeech(false);
            showBalloon(kParcel, true);
            // Without a storage place as target the step does not change, and everything here is
            // tried again on the next tick.
            const auto* storage = dynamic_cast<CFurnitureMtrl*>(m_ai.m_targetFurniture.get());
            if (!storage) return;
            const OccupyPos* place = CFurnitureMng::sharedMng()->getOccupyPosByFurniture(storage->getM_objectID(), -1);
            // With no place to stand at the storage he skips the walk and the putting down, and
            // goes on to the way back.
            if (!place) return go(kHasDelivered);
            me().m_seatFacing = place->face;
            walkTo(place->point);
            return go(kAtStorage);
        }
        case kAtStorage:
            if (!hasArrived()) return;
            play(kPutsDown, 2);
            return go(kHasDelivered);
        case kHasDelivered:
            // The walk to the inner side of the door starts here, so he joins leave() at kAtDoor
            // and skips kTurnsBack, which would only start the same walk again.
            if (!hasPlayed() || !walkToDoor(false)) return;
            removeBalloon();
            return go(kAtDoor);
        default:
            return leave();
    }
}

// --- The figure of the notice board walks past

void EtcFSM::actionNotice() {
    // This kWalksOff is 2 and hides the one of leave(), which is 23. That does no harm as long as
    // this action never calls leave(): the figure goes by way of a fixed tile to the exit and does
    // not use the door.
    enum { kComes, kIsSeen, kWalksOff };
    constexpr int kNotice = 30;  // balloon
    constexpr IntPoint kShowsUp{15, 24};
    switch (m_AIStep) {
        case kComes:
            removeBalloon();
            allowSpeech(false);
            showBalloon(kNotice, true);
            walkTo(kShowsUp);
            return go(kIsSeen);
        case kIsSeen:
            if (!hasArrived()) return;
            walkTo(kExit);
            return go(kWalksOff);
        case kWalksOff:
            if (!hasArrived()) return;
            removeBalloon();
            return vanish();
        default:
            return;
    }
}

// --- A special clerk says goodbye and leaves

void EtcFSM::actionSpecialNpcLeave() {
    // The numbers do not follow the order of events. The visit starts at kSaysGoodbye (6), then
    // runs through kHasBowed (2) and kLeavesPlace (1) to kTurnsBack (20), from where leave() takes
    // over.
    enum { kLeavesPlace = 1, kHasBowed };
    constexpr int kBows = 900, kFacesPlayer = 7;
    switch (m_AIStep) {
        case kSaysGoodbye:
            me().m_seatFacing = kFacesPlayer;
            play(kBows);
            return go(kHasBowed);
        case kHasBowed:
            if (hasPlayed()) go(kLeavesPlace);
            return;
        case kLeavesPlace:
            FSMUtil::setCommonOccupyFree(me());
            return go(kTurnsBack);
        // Replaces the last step of leave(), because the clerk must also go from the inventory's
        // list. The entry is found by the character index, so it is erased before the character is
        // removed.
        case kWalksOff:
            if (!hasArrived()) return;
            std::erase_if(ClerkInven::getInstance()->clerkList(),
                          [this](const auto& clerk) { return clerk->m_charIndex == index(); });
            return vanish();
        default:
            return leave();
    }
}

// --- Intruders and salesmen stroll through the shop until their time is over, or the player has dealt with them

void EtcFSM::actionIntruder() {
    // Value 3 is left free for kStops, which is public in EtcFSM::Step. The rounds go kGoesOn,
    // kOnHisWay, kStops, kLooksAround and back to kGoesOn, until the ways are used up.
    enum { kToDoor, kGoesOn, kOnHisWay, kLooksAround = 4 };
    constexpr int kStrolls = 750, kLooks = 755, kRuns = 760, kSneaks = 745;
    constexpr int kTapMe = 33;  // balloon
    // Decides the direction at the door: true while ways are left and he has not been sent away.
    // The steps kToDoor and kAtDoor serve both for coming and for going, so both ask this.
    const auto comesIn = [this] { return m_ai.m_wayIndex < m_ai.m_wayCount && m_ai.m_curAIWork != NpcAI::kSentAway; };
    switch (m_AIStep) {
        case kToDoor:
            removeBalloon();
            // The count is drawn only while it is 0. When he comes back to this step on his way
            // out it is kept, and m_wayIndex has reached it, so comesIn() is false and he heads
            // for the inner side of the door.
            if (m_ai.m_wayCount == 0) m_ai.Set_Intruder_WayCount();
            if (walkToDoor(comesIn())) go(kAtDoor);
            return;
        case kAtDoor:
            if (!hasArrived()) return;
            map().doorAniStart();
            // While the player looks at an upper floor, a visitor who enters on the ground floor
            // must not be drawn.
            if (m_ai.m_curAIWork == NpcAI::kVisits && map().m_focusedFloor > 0 && me().getFloor() == 0)
                body().M_bShowOnMap = false;
            if (comesIn()) return go(kGoesOn);
            // Being sent away takes precedence and is not overwritten, since the next line chooses
            // the running or the sneaking animation by it.
            if (m_ai.m_curAIWork != NpcAI::kSentAway) m_ai.m_curAIWork = NpcAI::kLeaves;
            m_ai.m_moveAniBase = m_ai.m_curAIWork == NpcAI::kSentAway ? kRuns : kSneaks;
            return go(kOnStreet);
        case kGoesOn:
            removeBalloon();
            if (m_ai.m_wayIndex < m_ai.m_wayCount) {
                m_ai.m_moveAniBase = kStrolls;
                // The next cell is read back from the character's target after this call, and
                // walkTo then sets him moving towards it.
                m_ai.Find_Intruder_Way();
                walkTo(me().targetCell());
                go(kOnHisWay);
            } else {
                go(kToDoor);
            }
            // Runs the new step at once. After walkTo he is no longer standing, so kOnHisWay
            // simply returns; kToDoor starts the walk out without losing a tick.
            return again();
        case kOnHisWay:
            if (!hasArrived()) return;
            // The rule is in seconds and wait() takes milliseconds, so 5 becomes 5000. The
            // widening to 64 bits comes before the multiplication, which keeps large values from
            // overflowing an int.
            wait(int64_t{KivoRuleData::sharedData()->m_intruder_stop_time} * 1000);
            return go(kStops);
        case kStops:
            if (!me().m_stateBalloon && map().m_focusedFloor == 0) showBalloon(kTapMe, true);
            // The animation never ends by itself. The delay set in kOnHisWay ends the stop, which
            // is why the next step asks hasWaited() and not hasPlayed().
            playFacing(kLooks, oneOf(1, -1), kEndless);
            return go(kLooksAround);
        case kLooksAround:
            if (hasWaited()) go(kGoesOn);
            return;
        case kOnStreet:
            if (hasArrived()) removeBalloon();
            return leave();
        default:
            return leave();
    }
}

// --- The messenger waits inside until the player has taken the order

void EtcFSM::actionCritic() {
    enum { kToDoor, kComesIn = 2, kWaitsForPlayer, kHasHandedOver = 5, kInDoorway };
    // Read anew on each tick, because the messenger can be told to go home at several points:
    // before the door, at it, while he waits, or as he hands over.
    const bool goesHome = me().getIsReturnHome();
    switch (m_AIStep) {
        case kToDoor:
            if (goesHome)
                go(kInDoorway);
            else if (walkToDoor(true))
                go(kAtDoor);
            return;
        case kAtDoor: {
            if (!hasArrived()) return;
            if (goesHome) return go(kTurnsBack);
            openDoor();
            constexpr int kDirections = 7;
            // The search starts one column and two rows in from where he stands, then takes a
            // neighbour in one of seven random directions, 0 to 6. If that cell is not walkable
            // the step stays, and the next tick draws again.
            const IntPoint inside{me().getM_currTileX() + 1, me().getM_currTileY() + 2};
            const auto direction = static_cast<TileDirection>(engine::randomBetween(0, kDirections - 1));
            const IntPoint cell = CFurnitureUtil::getTargetPoint(inside, direction);
            if (!map().isWalkable(cell.x, cell.y, index(), 0)) return;
            walkTo(cell);
            return go(kComesIn);
        }
        case kComesIn:
            if (!hasArrived()) return;
            waitForPlayer();
            go(kWaitsForPlayer);
            return again();
        case kWaitsForPlayer:
            if (goesHome) go(kHasHandedOver);
            return;
        // No step here leads to this one; it is set from elsewhere once the order is taken. It
        // goes directly to kTurnsBack, which removes the balloon and allows speech again, so the
        // steps of kHasHandedOver are not needed.
        case kHandsOver:
            if (goesHome) return go(kHasHandedOver);
            play(0);
            return go(kTurnsBack);
        case kHasHandedOver:
            removeBalloon();
            play(0);
            allowSpeech(true);
            if (m_ai.m_savedAIState != -1) resumeState();
            return go(kTurnsBack);
        // Stands in for the step of leave() with the same number. He goes on to kInDoorway, and
        // from leave() he uses only kWalksOff.
        case kTurnsBack:
            if (!walkToDoor(false)) return;
            removeBalloon();
            allowSpeech(true);
            return go(kInDoorway);
        case kInDoorway:
            if (!hasArrived()) return;
            openDoor();
            walkTo(kExit);
            return go(kWalksOff);
        default:
            return leave();
    }
}

void EtcFSM::waitForPlayer() {
    constexpr int kWaits = 785, kHasOrder = 37, kArrives = 217;  // action, balloon, sound
    m_ai.m_touchState = NpcAI::kAsks;
    removeBalloon();
    play(kWaits);
    allowSpeech(false);
    showBalloon(kHasOrder, true);
    // The balloon is created in any case but shown only while the player looks at the ground
    // floor. The pointer is tested since there may be no balloon to hide.
    if (CStateBalloon* balloon = me().m_stateBalloon.get()) balloon->setBalloonVisible(map().m_focusedFloor == 0);
    playSound(kArrives);
}

// --- Mercenaries stroll over the upper floor, or train at a piece

void EtcFSM::actionMercenary() {
    // Two separate paths: strolling runs 0, 1, 2 and back to 0, while training runs 3, 4, 5.
    // kTrains has no case, so he stays at his piece until other code sets another step.
    switch (m_AIStep) {
        case kStrollsUpstairs:
            if (walkToPlace(map().getRandomShopTilePosForCharac(me().getFloor()))) go(kStopsUpstairs);
            return;
        case kStopsUpstairs:
            if (!hasArrived()) return;
            // Gives direction -1 or 0, thus mirrored or not. The animation plays once, and its end
            // starts the next stroll.
            playFacing(0, engine::randomBetween(0, 1) - 1, 0);
            return go(kStaysUpstairs);
        case kStaysUpstairs:
            if (hasPlayed()) go(kStrollsUpstairs);
            return;
        case kToTraining:
            return sitDown();
        case kAtTraining:
            if (!hasArrived()) return;
            if (const auto* seat = dynamic_cast<FurnitureStaffed*>(perch())) play(seat->getM_nAniWork(), kEndless);
            return go(kTrains);
        default:
            return;
    }
}

// Needs m_occupyFurObjId to name the piece already; as long as it is not found he remains in
// kToTraining and tries again.
void EtcFSM::sitDown() {
    constexpr int kUsualFace = 7;
    const Furniture* seat = perch();
    if (!seat) return;
    const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(seat->getType());
    // The place beside the piece depends on whether the piece is turned. Without a row or a place
    // in it he goes to the tile of the piece itself and faces 7.
    const ActionTile tile =
        (row ? row->npcTile(seat->getDirection() != 0) : std::nullopt).value_or(ActionTile{0, 0, kUsualFace});
    me().m_seatFacing = tile.face;
    walkTo(KivoUtility::shiftPos(tile.a, tile.b, seat->tile()));
    go(kAtTraining);
}

// --- Farmers work on their field, and move about on it

void EtcFSM::actionHarvest() {
    constexpr size_t kWorks = 0, kRests[] = {1, 2}, kWalks = 3;  // among the task's animations
    // Stops idle farmers before the lookups below. Nothing in this action leaves kHasNoWork; other
    // code sets kBeginsWork when there is something to do.
    if (m_AIStep == kHasNoWork) return;
    const auto* field = dynamic_cast<CFurnitureHarvest*>(perch());
    const TaskMtrlData* task = field ? field->getTaskData() : nullptr;
    // True only if there is a field, a task on it and a known material. The steps that read
    // task->actions must test it first, as task may be null.
    const bool grows = task && RecipeMtrlManager::getInstance()->getItemByID(task->mtrlNum);
    switch (m_AIStep) {
        case kBeginsWork:
            if (!grows) return go(kHasNoWork);
            playFacing(task->actions[kWorks], oneOf(1, -1), kEndless);
            // The working animation is endless, so this delay of 8000 to 11999 ms ends it.
            wait(8000 + engine::randomBetween(0, 3999));
            return go(kWorksOn);
        case kWorksOn:
            if (!hasWaited()) return;
            // Tested again because the task may have gone during the delay. After that he moves to
            // another cell or takes a break, with equal chances.
            if (!grows) return go(kHasNoWork);
            if (engine::randomBetween(0, 1)) return moveOnField(task->actions[kWalks]);
            playFacing(task->actions[*pick(kRests)], oneOf(1, -1), 0);
            return go(kTakesBreak);
        case kTakesBreak:
            if (hasPlayed()) go(kBeginsWork);
            return;
        case kMovesOnField:
            if (hasArrived()) go(kBeginsWork);
            return;
        default:
            return;
    }
}

// Looks up the field from the cell where the farmer stands, then picks one of its cells that is
// neither occupied nor the target of a guest. Without a field or a free cell he ends in
// kHasNoWork.
void EtcFSM::moveOnField(int walk) {
    constexpr int kColumns = 3, kCells = 8;
    const IntPoint here = me().currentCell();
    const Furniture* field = CFurnitureMng::sharedMng()->getFurnitureByTileXY(here.x, here.y, 0, 0);
    if (field) field = field->mainPiece();
    const GCharacterManager& people = *scene().getM_charManager();
    std::vector<IntPoint> cells;
    for (int i = 0; field && i < kCells; ++i) {
        // Counts back from the tile of the main piece in rows of three: i = 5 gives the shift (-2,
        // -1), and the last one, i = 7, gives (-1, -2). The ninth cell of the square, (-2, -2), is
        // left out.
        const IntPoint cell = KivoUtility::shiftPos(-(i % kColumns), -(i / kColumns), field->tile());
        if (!people.IsCharExist(cell.x, cell.y, 0) && !people.IsGuestTargetedTile(cell.x, cell.y, 0))
            cells.push_back(cell);
    }
    const IntPoint* cell = pick(cells);
    if (!cell) return go(kHasNoWork);
    m_ai.m_moveAniBase = walk;
    walkTo(*cell);
    go(kMovesOnField);
}

// --- Birds sit on the farm's decorations, and fly from one to another

Furniture* EtcFSM::perch() const {
    // The same id serves for a bird's perch, a mercenary's piece and a farmer's field. Callers
    // must expect null.
    return CFurnitureMng::sharedMng()->getFurniture(m_ai.m_occupyFurObjId);
}

void EtcFSM::actionBird() {
    constexpr int kFlies = 30;  // chance in percent
    switch (m_AIStep) {
        case kLands: {
            Furniture* seat = perch();
            const DynamicVfxData* bird = birdFor(seat);
            if (!bird) {
                // Frees the piece for others. kHasNoPerch has no case, so nothing more happens
                // should the action run again before the character is gone.
                if (seat) seat->m_workerCharacter = -1;
                go(kHasNoPerch);
                return vanish();
            }
            const int* action = pick(bird->actions);
            if (m_ai.m_bFright) body().setPosition(takeOff(body()));
            body().setPreLoad(!m_ai.m_bFright);  // it may sit so already, and sits for a whole animation more
            playFacing(m_ai.m_bFright ? bird->triggerAction : action ? *action : 0, 1, 0);
            body().setPreLoad(false);
            return go(kPerches);
        }
        case kPerches:
            if (!hasPlayed()) return;
            if (randomPercent() < kFlies) return flyToNewPerch();
            return go(kLands);
        // The flight itself is an action on the body. This step only watches m_movingDirect, which
        // the end of the flight clears, and turns the picture until then.
        case kInFlight:
            if (!m_ai.m_movingDirect) return go(kLands);
            return turnInFlight();
        default:
            return;
    }
}

void EtcFSM::flyToNewPerch() {
    constexpr int kSlowBird = 2, kHighInTheAir = 109;  // an effect; a row
    // A frightened bird gives up its perch before the search, even if no new one is found. A calm
    // one keeps it until the flight has begun.
    if (Furniture* old = m_ai.m_bFright ? perch() : nullptr) old->m_workerCharacter = -1;
    Furniture* next = CFurnitureMng::sharedMng()->getRandomFurnitureForBird(me().getM_dVfxId());
    const DynamicVfxData* bird = birdFor(next);
    if (!bird) return go(kLands);
    const auto* landing = landingOn(next);
    const IntPoint cell = next->tile();
    const Point end = map().getNextMapPosFromTilePos(cell).point() +
                      Point{static_cast<float>(landing->x), static_cast<float>(landing->y)};
    // This row holds only during the flight; the callback at its end sets the real cell.
    me().setM_currTileY(kHighInTheAir);
    const Point start = takeOff(body());
    body().setPosition(start);
    body().setM_prePosition(start);

    // Vertical distance counts double, as in turnInFlight. 180 across and 120 up give hypot(180,
    // 240) = 300, hence a duration of 6, or 21 for the slow bird, and control points 100 away from
    // start and end.
    const float way = std::hypot(end.x - start.x, 2 * (end.y - start.y));
    const auto anyAngle = [] { return randomPercent() * 2 * std::numbers::pi / 100; };
    const auto towards = [way](double angle) {
        return Point{static_cast<float>(std::cos(angle)), static_cast<float>(std::sin(angle))} * (way / 3);
    };
    // Used for the first control point and for the first picture, so the bird faces the way it
    // sets out.
    const double first = anyAngle();
    body().run(act::sequence({act::bezierTo(way * (me().getM_dVfxId() == kSlowBird ? 0.07f : 0.02f),
                                            start + towards(first), end + towards(anyAngle()), end),
                              act::call({this, [this, cell, end] {
                                             m_ai.m_movingDirect = false;
                                             me().setCurrentCell(cell);
                                             me().setM_mapPos(end);
                                         }})}));
    // Must be set before the next tick, or kInFlight would take the bird for landed.
    m_ai.m_movingDirect = true;
    playFlight(bird->moveAction, first);
    // perch() reads m_occupyFurObjId, so the old piece is freed before the id changes. Freeing it
    // before the claim also keeps the claim if both are the same piece.
    if (Furniture* old = perch()) old->m_workerCharacter = -1;
    next->m_workerCharacter = index();
    m_ai.m_occupyFurObjId = next->getM_objectID();
    m_ai.m_bFright = false;
    go(kInFlight);
}

void EtcFSM::turnInFlight() {
    const Point moved = body().position() - body().getM_prePosition();
    // Moves this small give no reliable direction. The earlier position is kept, so slow movement
    // adds up over several ticks until it is enough.
    if (std::abs(moved.x) < 0.5f && std::abs(2 * moved.y) < 1) return;
    const double angle = std::atan2(2 * moved.y, moved.x);
    // Rounding down to a multiple of 5 removes the offset of 0 to 4 that playFlight added, for
    // example 1203 becomes 1200. This needs a moveAction that is itself a multiple of 5.
    playFlight(std::abs(body().getAnimationID()) / 5 * 5, angle < 0 ? angle + 2 * std::numbers::pi : angle);
    body().setM_prePosition(body().position());
}

// Birds have a form for each eighth of the circle, from the right and on to above.
void EtcFSM::playFlight(int action, double angle) {
    // Five pictures cover eight directions: offset 0 is downwards, 4 upwards, and the three
    // directions with a part to the right are the left ones mirrored by -1.
    constexpr int kOffsets[] = {2, 3, 4, 3, 2, 1, 0, 1}, kDirections[] = {-1, -1, 0, 0, 0, 0, 0, -1};
    // Rounds to the nearest eighth, so 3π/4 gives 3. An angle just below 2π rounds to 8, which the
    // remainder brings back to 0, the right.
    const auto eighth = static_cast<size_t>(std::lround(angle / (std::numbers::pi / 4))) % 8;
    playFacing(action + kOffsets[eighth], kDirections[eighth], kEndless);
}
