// What bakers and baristas have in common: orders to work at a machine, step by step. When the player joins in, each
// step waits for his tap.
//
// The orders rest: no item of the shop makes such a machine at present. What bakes is CFurnitureMake.
#pragma once

#include <utility>

#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/people/ClerkFSM.h"
#include "map/people/NpcAI.h"
#include "map/people/WorkCommand.h"

// `Queue` has his orders, and his mind keeps the one he is at in `order`.
template <class Queue, class Command, Ptr<Command> NpcMemory::*order>
class MakerFSM : public ClerkFSM {
protected:
    // Events that he queues for himself.
    static constexpr int kMakes = 1, kCarries = 2, kIsDone = 5;
    static constexpr int kUntilTapped = 1000000;  // milliseconds

    using ClerkFSM::ClerkFSM;
    ~MakerFSM() override {
        leaveFurniture();
        const Ptr<Command> command = std::exchange(current(), nullptr);
        if (!command) return;
        leaveMachine(*command);
        orders().leaveCommand(*command);
    }

    static Queue& orders() { return *Queue::getInstance(); }
    Ptr<Command>& current() const { return m_ai.*order; }
    static bool isLastStep(const Command& command) {
        return command.type == WorkCommand::kStep3Well || command.type == WorkCommand::kStep3Badly;
    }

    // The next order becomes his. False: there is none.
    bool checkNextCommand() {
        current() = orders().getCommandforClerk(index());
        const Command* command = current();
        if (!command || command->type == WorkCommand::kNone) return false;
        if (command->isToDo()) m_ai.setNextEvent(kMakes);
        if (command->type == WorkCommand::kCarry) m_ai.setNextEvent(kCarries);
        return true;
    }
    // From any state, which the event then leaves.
    void takeNext(int waitingState) {
        if (checkNextCommand())
            m_AIState = waitingState;
        else
            m_ai.setNextEvent(kIsDone);
        m_ai.setM_State(NpcAI::kArrived);
    }
    void dropOrder() {
        const Ptr<Command> command = std::exchange(current(), nullptr);
        if (!command) return;
        leaveMachine(*command);
        orders().completeCommand(command);
    }

    // --- The steps. A new batch begins with an idea. These come first, whatever is made.
    enum Making { kBegins, kToMachine, kAtMachine, kWorks };
    // False while another clerk plays with the player.
    bool beginOrder(const Command& command, int makingState, int ideaStep) {
        const bool isFirst = command.type == WorkCommand::kStep1;
        if (isFirst) {
            play(0);
            if (isPlayerMaking()) return false;
        }
        startWork(orders().machineOf(command));
        enter(makingState, isFirst ? ideaStep : kToMachine);
        return true;
    }
    // At the machine. False for an order that is not one to make something.
    bool startStep(const Command& command) {
        if (command.isInteractive) orders().processCommand(command);
        if (!command.isToDo()) return false;
        auto* machine = orders().machineOf(command);
        const bool isFirst = command.type == WorkCommand::kStep1;
        if (isFirst && command.isInteractive && machine) machine->showIconMake(true);
        if (isFirst || hasPlayed()) playMake(machine, command.type);
        return true;
    }
    void refuseOrder() {
        m_ai.setNextEvent(kIsDone);
        m_ai.setM_State(NpcAI::kArrived);
    }
    // He moves until the player has tapped, or will not any more.
    bool isStepOver(const Command& command) {
        if (command.isDone())
            me().setM_delayTime(0);
        else if (hasPlayed())
            playMake(orders().machineOf(command), command.type);
        if (!hasWaited()) return false;
        me().setM_delayTime(0);
        return true;
    }
};
