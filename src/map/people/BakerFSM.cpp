/*
 * Runs a clerk through a batch of goods: making it step by step, handing it to the server, idling
 * while it bakes and carrying it to a stand. The table in plan picks the action for a state and an
 * event; each action then moves m_AIStep on, returning until an animation, a walk or a wait is
 * over. The order in current() ties them together: actionBake works on it, sendToOven swaps it for
 * a carry order, and actionDisplay uses that one up. With no order left, both fall back to
 * actionWait.
 */
#include "map/people/BakerFSM.h"

#include <cmath>

#include "core/KivoSoundManager.h"
#include "core/Order.h"
#include "data/NpcKinds.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/staff/NpcWorkSkillDataManager.h"
#include "engine/Log.h"
#include "map/FloorCalls.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/BakingManager.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"
#include "state/staff/ClerkInven.h"

namespace {

// Steps of `actionBake`, after those of all makers.
enum Baking { kEndsStep = 4, kHasBaked, kHasIdea, kThinksOn, kWaitsForStep, kSendsBatch };

constexpr int kRests = 2;  // a step of `actionWait`: there is no order for him

}  // namespace

// A batch that is still baking waits for nobody else: the server tells who carries it.
BakerFSM::~BakerFSM() {
    // The exchange empties current() before the base destructor runs, so the order cancelled here
    // is not found there a second time.
    if (m_AIState == kBaking) orders().cancelledCommand(std::exchange(current(), nullptr));
}

const FSM::Plan& BakerFSM::plan() {
    using It = BakerFSM;
    static const Action W = action(&It::actionWait), I = action(&It::actionIdleCharacter),
                        H = action(&It::actionHarvest), B = action(&It::actionBake), O = action(&It::actionBaking),
                        D = action(&It::actionDisplay), L = action(&It::actionAskLove);
    // The rows of m_tableAction follow the order of m_stateAction, and the columns are the six
    // events. Both also follow the State values: kDisplay is 4, and D stands at index 4.
    static const Plan plan{
        .type = eAI_TYPE::baker,
        .m_stateAction = {W, H, B, O, D, I, L},
        .m_strState = {"대기상태", "재료수확", "빵만들기", "빵만드는중", "진열하기", "유휴상태"},
        .events = 6,
        .m_tableAction = {H, B, D, I, W, W,  //
                          H, H, H, H, H, W,  //
                          B, B, B, B, B, W,  //
                          O, O, O, O, O, W,  //
                          D, D, D, I, W, W,  //
                          H, B, D, I, W, W,  //
                          L, L, L, L, L, L},
    };
    return plan;
}

int BakerFSM::getMentType() const {
    constexpr int kSpeechTypes[] = {0, 18, 0, 0, 17, 16, 0};
    return nearest(kSpeechTypes, m_AIState);
}

CFurnitureMake* BakerFSM::workplace() const {
    return CFurnitureMng::sharedMng()->first<CFurnitureMake>(
        [this](const CFurnitureMake& piece) { return piece.m_workerCharacter == index(); });
}

bool BakerFSM::isIdle() const {
    // A piece that is working keeps him busy, even when his own steps say that he rests.
    const CFurnitureMake* piece = workplace();
    if (piece && piece->isWorking()) return false;
    return (m_AIState == kWait && m_AIStep == kRests) || (m_AIState == kIdle && m_AIStep == 1);
}

// Whatever he did before, the next order is his.
void BakerFSM::actionWait() {
    if (current()) return;
    if (checkNextCommand()) {
        m_AIState = kWait;
        m_ai.setM_State(NpcAI::kArrived);
    } else if (m_AIState == kWait) {
        // actionBake and actionDisplay also come here when their order is gone. Their own state is
        // still set then, so the step is left alone and the queue is asked again on the next call.
        go(kRests);
    }
}

void BakerFSM::actionAskLove() {
    ClerkFSM::actionAskLove();
    // While the base action keeps the state, his pose belongs to it; the piece takes over again
    // once the state has changed.
    if (m_AIState == kAskLove) return;
    if (CFurnitureMake* piece = workplace()) piece->animateClerk();  // back to how one stands there
}

// --- Waiting for the batch

void BakerFSM::actionHarvest() {
    constexpr int kPresents = 580;
    if (m_AIStep != 0) return;
    body().setM_bUseBatchNode(true);
    play(kPresents);
    enter(kHarvest, 1);
}

void BakerFSM::actionBaking() {
    constexpr int kActions[] = {135, 1275, 135, 140, 155, 145, 150};  // by job
    if (m_AIStep == 0) {
        enter(kBaking, 1);
        body().setM_bUseBatchNode(false);
        // When there is no entry for his job, the first action stands in. Job 3, for example, gets
        // 140.
        const int* action = at(kActions, me().m_job);
        play(action ? *action : kActions[0]);
    } else if (hasPlayed()) {
        // Step 0 starts the action anew, so he repeats it until something else changes his state.
        go(0);
    }
}

// --- Making a batch, in three steps

void BakerFSM::actionBake() {
    constexpr int kIdea = 2, kThinks = 1500;  // balloon, milliseconds
    // This Ptr keeps the order alive for the whole call: the steps get it by reference, and some
    // of them take it out of current() midway.
    const Ptr<BakingCommand> command = current();
    if (!command) return actionWait();
    switch (m_AIStep) {
        case kBegins:
            return beginOrder(*command);
        case kToMachine:
            if (walkToPiece(command->furniture)) go(kAtMachine);
            return;
        case kAtMachine:
            if (hasArrived()) makeStep(*command);
            return;
        case kWorks:
            return workStep(*command);
        case kEndsStep:
            if (!hasWaited()) return;
            removeBalloon();
            // The order of this step has to go before the next one can be taken.
            dropOrder();
            go(kHasBaked);
            return takeNext(kWait);
        case kHasBaked:
            return go(kSendsBatch);
        case kHasIdea:
            showBalloon(kIdea, true);
            body().M_bPlaySound = true;
            wait(kThinks);
            play(0);
            if (command->isInteractive) startGame(command->getRecipeData());
            return go(kThinksOn);
        case kThinksOn:
            if (!hasPlayed()) return;
            removeBalloon();
            return go(kToMachine);
        case kWaitsForStep:
            // The last step leads through kHasBaked to sendToOven; an earlier one ends its order
            // in kEndsStep.
            if (hasWaited()) go(isLastStep(*command) ? kHasBaked : kEndsStep);
            return;
        case kSendsBatch:
            return sendToOven(*command);
        default:
            return;
    }
}

void BakerFSM::beginOrder(const BakingCommand& command) {
    const FurnitureFuncBake* machine = orders().machineOf(command);
    if (!MakerFSM::beginOrder(command, kBake, kHasIdea) || command.type != WorkCommand::kStep1 ||
        !command.isInteractive || !machine)
        return;
    // A machine of size 2 may name a front tile. For other sizes, or when it names none,
    // generatePointOccupied decides.
    const auto front = machine->getSize() == 2 ? machine->getOccupiedTilePointByDirection() : std::nullopt;
    const IntPoint place = front.value_or(machine->generatePointOccupied());
    scene().movePlayer(&me(), place.x, place.y);
}

void BakerFSM::makeStep(const BakingCommand& command) {
    go(kWorks);
    if (startStep(command)) return wait(kUntilTapped);
    engine::log("[!] BakerFSM::MAKE_step2_예외처리_Command_타입오류");
    dropOrder();
    refuseOrder();
}

void BakerFSM::workStep(BakingCommand& command) {
    constexpr int kFailure = 38;  // sound
    const FurnitureFuncBake* machine = orders().machineOf(command);
    // Without the player nobody taps through the steps: the machine is started and the order at
    // once becomes a third step done well.
    if (!command.isInteractive) {
        orders().processCommand(command);
        command.type = WorkCommand::kStep3Well;
    }
    if (!isStepOver(command)) return;
    // A step can be over without being done. Its order then ends without a make animation or a
    // sound.
    if (!command.isDone()) {
        play(0);
        return go(kEndsStep);
    }
    if (command.type >= WorkCommand::kStep1Badly) playSound(kFailure);
    playMake(machine, command.type);
    if (machine) wait(FSMUtil::getAnimationTimeMake(machine->getKind(), command.type));
    go(kWaitsForStep);
}

// The server takes over; he stays at the machine, and will carry the batch away.
void BakerFSM::sendToOven(const BakingCommand& order) {
    removeBalloon();
    // The parameter refers to the object in current(). This second Ptr holds it while that slot
    // goes to the carry order, since it is still read at the end.
    const Ptr<BakingCommand> done = current();
    const FurnitureFuncBake* machine = orders().machineOf(order);
    const ClerkData* clerk = ClerkInven::getInstance()->getClerkData(index());
    if (const RecipeData* recipe = machine ? order.getRecipeData() : nullptr) {
        const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(machine->getType());
        const auto* skill = clerk ? NpcWorkSkillDataManager::getInstance()->getSkillDataByNpcIdAndLv(
                                        clerk->m_npcId, clerk->m_loveLevel, NpcWorkSkillData::kMoreGoods)
                                  : nullptr;
        // The skill is a percentage of the batch. A bonus below one piece is rounded up, a larger
        // one loses its fraction: 3 percent of 20 is 0.6 and gives 21 pieces, 5 percent of 50 is
        // 2.5 and gives 52.
        const double more = skill ? skill->value * order.count / 100.0 : 0;
        server::bake(*machine, order, static_cast<int>(order.count + (more < 1 ? std::ceil(more) : more)),
                     item ? item->productionTime(recipe->makingTime) : recipe->makingTime,
                     clerk ? clerk->m_clerkId : -1);
    }
    leaveMachine(order);
    const auto carry = Ptr<BakingCommand>::adopt(new BakingCommand(order));
    carry->type = WorkCommand::kCarry;
    // No stand is chosen yet; actionDisplay walks to the one that the order names by then.
    carry->stand = -1;
    carry->isStarted = true;
    orders().addCommand(carry);
    orders().completeCommand(done);
    current() = carry;
    enter(kBaking);
    m_ai.setM_State(NpcAI::kArrived);
    if (order.isInteractive) endGame();
}

// --- Carrying the batch to its stand

void BakerFSM::actionDisplay() {
    enum { kTakesBatch, kHasBatch, kLeavesOven = 3, kAtStand, kHasDisplayed, kReturns, kIsBack };
    constexpr int kLifts = 85, kPutsDown = 90;
    const Ptr<BakingCommand> command = current();
    // kHasDisplayed drops the order, so from kReturns on he walks without one. Before that, a
    // missing order ends the carrying.
    if (!command && m_AIStep < kReturns) return actionWait();
    switch (m_AIStep) {
        case kTakesBatch:
            orders().processCommand(*command);
            startWork(orders().machineOf(*command));
            hold(command->getRecipeData());
            play(kLifts);
            return enter(kDisplay, kHasBatch);
        case kHasBatch:
            if (hasPlayed() && walkToPiece(command->furniture)) go(kLeavesOven);
            return;
        case kLeavesOven:
            if (!hasArrived() || !walkToPiece(command->stand)) return;
            hold(command->getRecipeData());
            m_ai.m_moveAniBase = kWalksWithGoods;
            return go(kAtStand);
        case kAtStand:
            if (!hasArrived()) return;
            // Undoes kWalksWithGoods, which would otherwise stay on for his later walks.
            m_ai.m_moveAniBase = kPlainWalk;
            play(kPutsDown);
            return go(kHasDisplayed);
        case kHasDisplayed: {
            // The way back is sought first. If there is none, the step repeats with the goods
            // still in his hands and nothing shown on the stand.
            if (!hasPlayed() || !walkBackToPiece(command->furniture)) return;
            Furniture* piece = CFurnitureMng::sharedMng()->getFurniture(command->stand);
            // The cast gives null for a missing piece as well as for one of another type, so
            // nothing is shown when the stand is gone.
            if (auto* stand = dynamic_cast<FurnitureFuncStand*>(piece))
                stand->showRecipeSpriteSync(command->getRecipeData());
            hold(nullptr);
            dropOrder();
            return go(kReturns);
        }
        case kReturns:
            if (!hasArrived()) return;
            go(kIsBack);
            return takeNext(kWait);
        default:
            return;
    }
}
