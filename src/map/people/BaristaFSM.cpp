/*
 * Drives a clerk who makes desserts and serves them to guests, and who strolls or fidgets while
 * there is no order. The table in plan picks the action for a state and an event, and the action
 * moves m_AIStep on from call to call, staying on a step until its walk, animation or wait is
 * over. Making a dessert takes one order per step, with finishStep dropping one and taking the
 * next. Serving is a handshake: he and the guest each read the other's m_partnerStep and move on
 * when it shows the expected number.
 */
#include "map/people/BaristaFSM.h"

#include "core/KivoSoundManager.h"
#include "core/Order.h"
#include "data/NpcKinds.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePickup.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "map/people/DessertManager.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"
#include "state/KivoRuleData.h"

namespace {

// The value is a column of m_tableAction: from waiting, event 3 leads to actionIdleCharacter.
constexpr int kIsBored = 3;  // an event

// Steps of one who has no order: what he does at last.
enum Resting { kWillStroll = 3, kStrolls };

// Steps of `actionMakeCoffee`, after those of all makers.
enum Dessert { kHasIdea = 4, kThinksOn, kWaitsForStep, kHoldsDessert, kEndsStep };

// Steps of `actionServe`.
enum Serving {
    // The steps run in this order, except that kHasPutDown leads back to kCarriesCup when the
    // counter has gone.
    kMeetsGuest, kToDessert, kAtDessert, kFillsCup, kCarriesCup, kHasPutDown, kIsReady, kHasPresented, kGuestTakes,
    kReturns, kIsBack,
};

}  // namespace

const FSM::Plan& BaristaFSM::plan() {
    using It = BaristaFSM;
    static const Action W = action(&It::actionWait), H = action(&It::actionHarvest), M = action(&It::actionMakeCoffee),
                        S = action(&It::actionServe), I = action(&It::actionIdleCharacter),
                        L = action(&It::actionAskLove);
    // The rows of m_tableAction follow the order of m_stateAction, and the columns are the six
    // events. In the last column each state but the last returns to waiting.
    static const Plan plan{
        .type = eAI_TYPE::barista,
        .m_stateAction = {W, H, M, S, I, L},
        .m_strState = {"대기상태", "재료수확", "커피만들기", "커피서빙", "유휴상태"},
        .events = 6,
        .m_tableAction = {H, M, S, I, W, W,  //
                          H, H, H, H, H, W,  //
                          M, M, M, M, M, W,  //
                          S, S, S, S, S, W,  //
                          H, M, S, I, W, W,  //
                          L, L, L, L, L, L},
    };
    return plan;
}

void BaristaFSM::actionIdle() {
    m_AIState = kWait;
    playFacing(0, 0, 0);
    wait(1000);
    onEvent(kIsDone);
}

// --- Without an order

bool BaristaFSM::isInTheWay() const {
    // He is in the way when the tile under him belongs to a piece that is in use. A tile without a
    // place or a piece counts as free.
    const OccupyPos* place = CFurnitureMng::sharedMng()->getOccupyPos(me().getM_currTileX(), me().getM_currTileY());
    const auto* piece = place ? CFurnitureMng::sharedMng()->getFuncFurniture(place->furnitureId) : nullptr;
    return piece && piece->m_isInUse;
}

// To a machine that rests, if there is room beside one.
void BaristaFSM::stroll() {
    // Set before the walk begins, so that both callers wait for his arrival in kStrolls. They can
    // share these steps because their own end at 2 and kWillStroll is 3.
    go(kStrolls);
    for (const auto* machine : CFurnitureMng::sharedMng()->all<FurnitureFuncDessert>(
             [](const auto& one) { return one.makeStep() <= MakeStep::waiting; })) {
        const OccupyPos* place = CFurnitureMng::sharedMng()->getOccupyPosByFurniture(machine->getM_objectID(), -1);
        // A machine is passed over when it has no place, or when furniture or a character already
        // stands there.
        if (!place || !map().isFurnitureEmptyArea(place->point.x, place->point.y, 0) ||
            map().isCharacterExist(place->point.x, place->point.y, 0))
            continue;
        return walkTo(place->point);
    }
    // With no free place beside a resting machine, a random tile has to do.
    walkTo(scene().getRandomTilePos(&me()));
}

void BaristaFSM::actionWait() {
    enum { kStands, kGetsBored, kWaitsForOrder };
    constexpr int kPatience = 30000;  // milliseconds
    switch (m_AIStep) {
        case kStands:
            playFacing(0, 0, 0);
            return enter(kWait, kGetsBored);
        case kGetsBored:
            // The wait and the event are set in a step of their own, because kWaitsForOrder runs
            // on each call and would start the 30 seconds over.
            wait(kPatience);
            addEvent(kIsBored);
            return go(kWaitsForOrder);
        case kWaitsForOrder:
            // Comes before the look at the queue: he first clears the place, and asks for orders
            // when he stands again.
            if (isInTheWay()) return go(kWillStroll);
            if (hasWaited() || checkNextCommand()) {
                m_ai.setM_State(NpcAI::kArrived);
                return go(kWillStroll);
            }
            // Keeps boredom at the front of the events, so that idling is what follows when the
            // patience runs out without an order.
            if (frontEvent() != kIsBored) m_ai.setNextEvent(kIsBored);
            return;
        case kWillStroll:
            return stroll();
        case kStrolls:
            if (hasArrived()) go(kStands);
            return;
        default:
            return;
    }
}

void BaristaFSM::actionIdleCharacter() {
    enum { kFidgets, kIdles, kIsCalled };
    switch (m_AIStep) {
        case kFidgets:
            play(0);
            return enter(kIdle, kIdles);
        case kIdles:
            if (isInTheWay()) return go(kWillStroll);
            // A tap ends the fidgeting as an order does; in both cases kIsCalled lets the current
            // animation finish first.
            if (frontEvent() == kTapped) {
                playFacing(0, 0, 0);
                return go(kIsCalled);
            }
            if (checkNextCommand()) {
                m_ai.setM_State(NpcAI::kArrived);
                return go(kIsCalled);
            }
            // Starts the next round of fidgeting, so he goes on until he is tapped, gets an order
            // or is in the way.
            if (hasPlayed()) go(kFidgets);
            return;
        case kIsCalled:
            if (!hasPlayed()) return;
            m_ai.setNextEvent(kIsDone);
            return m_ai.setM_State(NpcAI::kArrived);
        case kWillStroll:
            return stroll();
        case kStrolls:
            if (hasArrived()) go(kFidgets);
            return;
        default:
            return;
    }
}

// --- Making a dessert, in three steps

void BaristaFSM::actionMakeCoffee() {
    constexpr int kIdea = 2, kThinks = 1500, kIdeaSound = 12, kReadySound = 43;  // balloon, milliseconds
    // Holds the order for the whole call: finishStep drops it from current() and still reads it
    // afterwards.
    const Ptr<DessertCommand> command = current();
    if (!command) return;
    switch (m_AIStep) {
        case kBegins:
            return beginOrder(*command);
        case kToMachine:
            if (walkBackToPiece(command->furniture)) go(kAtMachine);
            return;
        case kAtMachine:
            if (hasArrived()) makeStep(*command);
            return;
        case kWorks:
            return workStep(*command);
        // Also reached from workStep when a step is over but not done: he thinks again and returns
        // to the machine with the same order.
        case kHasIdea:
            showBalloon(kIdea, true);
            wait(kThinks);
            play(0);
            playSound(kIdeaSound);
            if (command->isInteractive) startGame(command->getRecipeData());
            return go(kThinksOn);
        case kThinksOn:
            if (!hasWaited()) return;
            removeBalloon();
            return go(kToMachine);
        case kWaitsForStep:
            if (!hasWaited()) return;
            // Earlier steps just end their order. After the last one he lifts the dessert first,
            // and kHoldsDessert waits for that animation.
            if (!isLastStep(*command)) return go(kEndsStep);
            finishDessert(*command);
            playSound(kReadySound);
            return go(kHoldsDessert);
        case kHoldsDessert:
            if (hasPlayed()) go(kEndsStep);
            return;
        case kEndsStep:
            return finishStep(*command);
        default:
            return;
    }
}

void BaristaFSM::beginOrder(const DessertCommand& command) {
    if (!MakerFSM::beginOrder(command, kMakeCoffee, kHasIdea)) return;
    CFurnitureMng::sharedMng()->getOccupyPosForAIByFurniture(command.furniture, index());
    const FurnitureFuncDessert* machine = orders().machineOf(command);
    // The scene is given his place just once per dessert, at the first step, and just when the
    // player takes part.
    if (command.type != WorkCommand::kStep1 || !command.isInteractive || !machine) return;
    const IntPoint place = machine->generatePointOccupied();
    scene().movePlayer(&me(), place.x, place.y);
}

void BaristaFSM::makeStep(const DessertCommand& command) {
    go(kWorks);
    if (!startStep(command)) {
        // He leaves the machine before the order is refused, as he will not work there.
        leaveMachine(command);
        return refuseOrder();
    }
    const FurnitureFuncDessert* machine = orders().machineOf(command);
    // With the player the step stays open until a tap; without, it lasts as long as the animation
    // of this step on this kind of machine.
    wait(command.isInteractive || !machine ? kUntilTapped
                                           : FSMUtil::getAnimationTimeMake(machine->getKind(), command.type));
}

void BaristaFSM::workStep(DessertCommand& command) {
    constexpr int kSuccess = 37, kFailure = 38;  // sounds
    FurnitureFuncDessert* machine = orders().machineOf(command);
    // Without the player he taps the gauge himself.
    if (CIconCircularProgress* gauge =
            command.isToDo() && !command.isInteractive && machine ? machine->gauge(command.type) : nullptr;
        gauge && !gauge->getEnableSelect()) {
        // The order is processed while its type still names the step to do; after that the gauge
        // is tapped, which can settle the outcome for the check below.
        orders().processCommand(command);
        machine->selectedIconMake(gauge);
    }
    if (!isStepOver(command)) return;
    // Over but not done means another try, so the order is kept and not dropped.
    if (!command.isDone()) return go(kHasIdea);
    playSound(command.type <= WorkCommand::kStep3Well ? kSuccess : kFailure);
    if (machine) {
        const auto timeOf = [machine](int type) { return FSMUtil::getAnimationTimeMake(machine->getKind(), type); };
        // One bar covers the whole dessert, so it is made at the first step alone and gets the sum
        // of all three times: steps of 2, 3 and 4 would give 9.
        if (!command.isInteractive && command.type == WorkCommand::kStep1Well)
            CIconFunitureMakeMng::sharedMng()->createMakProgressBar(
                machine, static_cast<float>(timeOf(WorkCommand::kStep1Well) + timeOf(WorkCommand::kStep2Well) +
                                            timeOf(WorkCommand::kStep3Well)));
        playMake(machine, command.type);
        // kWaitsForStep waits for this time, so the next step does not cut the animation short.
        wait(timeOf(command.type));
    }
    go(kWaitsForStep);
}

void BaristaFSM::finishDessert(const DessertCommand& command) {
    constexpr int kLifts = 85;
    hold(command.getRecipeData());
    play(kLifts);
    give(0, KivoRuleData::sharedData()->m_breadcomp_xp);
}

void BaristaFSM::finishStep(const DessertCommand& command) {
    // Dropping comes first, so that current() afterwards tells whether another order was taken.
    dropOrder();
    takeNext(kWait);
    // The game goes on between steps. It ends after the last one, or earlier when no order
    // follows.
    if (command.isInteractive && (isLastStep(command) || !current())) endGame();
}

// --- Serving a dessert. He and the guest tell each other how far they are.

bool BaristaFSM::guestIs(int partnerStep) const {
    const GCharacter* guest = m_ai.m_partner;
    // The guest must also name him as barista, so the step of a guest who is with somebody else
    // does not move him on.
    return guest && guest->ai()->m_barista.get() == &me() && guest->ai()->m_partnerStep == partnerStep;
}

void BaristaFSM::actionServe() {
    constexpr int kFills = 135, kPutsDown = 90, kPresents = 730;  // actions
    // He shows 1 when the cup is on the counter and waits for the guest's 7, then presents it and
    // shows 2, waits for 8 and walks back.
    constexpr int kFillsFor = 6000, kTakesIt = 7, kHasIt = 8;     // milliseconds; the guest's steps
    const Ptr<DessertCommand> command = current();
    if (!command) return;
    switch (m_AIStep) {
        case kMeetsGuest:
            return meetGuest(*command);
        case kToDessert:
            if (walkBackToPiece(command->furniture)) go(kAtDessert);
            return;
        case kAtDessert:
            if (!hasArrived()) return;
            play(kFills);
            wait(kFillsFor);
            return go(kFillsCup);
        case kFillsCup:
            if (hasWaited()) carryCup(*command);
            return;
        case kCarriesCup:
            if (!hasArrived()) return;
            m_ai.m_moveAniBase = kPlainWalk;
            play(kPutsDown);
            return go(kHasPutDown);
        case kHasPutDown:
            if (hasPlayed()) presentCup(*command);
            return;
        case kIsReady:
            if (!guestIs(kTakesIt)) return;
            play(kPresents);
            return go(kHasPresented);
        case kHasPresented:
            if (!hasPlayed()) return;
            m_ai.m_partnerStep = 2;
            play(0);
            return go(kGuestTakes);
        case kGuestTakes:
            // The guest is asked first, so he does not set off before the dessert is taken.
            // Without a way back he tries again on the next call.
            if (guestIs(kHasIt) && walkBackToPiece(command->furniture)) go(kReturns);
            return;
        case kReturns:
            if (hasArrived()) finishServing();
            return;
        default:
            return;
    }
}

void BaristaFSM::meetGuest(const DessertCommand& command) {
    GCharacter* guest = scene().getM_charManager()->getM_character(command.guest);
    // The step stays at kMeetsGuest, so the guest is looked up again on the next call.
    if (!guest) return;
    playFacing(0, 0, 0);
    orders().processCommand(command);
    m_ai.m_partner = guest;
    m_ai.m_partnerStep = 0;
    startWork(orders().machineOf(command));
    CFurnitureMng::sharedMng()->getOccupyPosForAIByFurniture(command.furniture, index());
    enter(kServe, kToDessert);
}

void BaristaFSM::carryCup(DessertCommand& command) {
    const OccupyPos* counter = CFurnitureMng::sharedMng()->getOccupyPosForAI(kindPickup, index());
    // Neither caller's step changes here, so the search for a counter is repeated on the next
    // call. The goods appear in his hands once there is a place to bring them.
    if (!counter) return;
    // Remembered in the order because presentCup needs the same counter after the walk, and checks
    // then whether it still exists.
    command.pickup = counter->furnitureId;
    walkToStand(*counter);
    m_ai.m_moveAniBase = kWalksWithGoods;
    hold(command.getRecipeData());
    go(kCarriesCup);
}

void BaristaFSM::presentCup(DessertCommand& command) {
    constexpr int kHereYouAre = 64;  // a speech type
    auto* counter = dynamic_cast<CFurniturePickup*>(CFurnitureMng::sharedMng()->getFurniture(command.pickup));
    if (!counter) return carryCup(command);  // to another: this one has been put away
    counter->setRecipeSprite(command.recipe);
    hold(nullptr);
    // Tells the guest that the cup is ready; it follows the sprite on the counter, so there is
    // something to take by then.
    m_ai.m_partnerStep = 1;
    play(0);
    if (randomPercent() < KivoRuleData::sharedData()->m_serveMentChance) me().CreateMent(kHereYouAre);
    go(kIsReady);
    again();
}

void BaristaFSM::finishServing() {
    // The handshake is closed before the next order is taken, so that a new guest does not meet
    // the old step or partner.
    m_ai.m_partnerStep = -1;
    m_ai.m_partner = nullptr;
    dropOrder();
    takeNext(kWait);
    go(kIsBack);
}
