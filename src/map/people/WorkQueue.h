// The orders of the clerks who work at machines, oldest first. See BakingManager and DessertManager.
//
// The orders rest: no item of the shop makes such machines at present.
#pragma once

#include <algorithm>
#include <vector>

#include "core/Format.h"
#include "engine/Log.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncMake.h"
#include "map/people/WorkCommand.h"

// An order enters with addCommand, is handed to a clerk by getCommandforClerk and stays listed,
// marked isStarted, until it is removed or cancelled; leaveCommand opens it to others again.
// Orders hold just the machine's object id, so the machine is looked up at each use and may be
// gone.
template <class Command, class Machine>
class WorkQueue {
public:
    // Nothing when the machine waits for the same step already.
    void addCommand(const Ptr<Command>& command) {
        const auto isSame = [&](const Ptr<Command>& one) {
            return one->furniture == command->furniture && one->type == command->type;
        };
        // The null test has to come first, as isSame dereferences the command. Started orders
        // count too: with step 1 listed for furniture 7, a second step 1 is dropped, but step 2
        // gets in.
        if (command && std::none_of(m_commands.begin(), m_commands.end(), isSame)) queue(command);
    }

    // What the clerk, a character index, is to do now: first of all at the machines that are his. Null: nothing.
    Ptr<Command> getCommandforClerk(int clerk) {
        const auto isHis = [clerk](const Command& one, const Machine& machine) {
            return one.clerk == clerk || machine.m_workerCharacter == clerk || machine.getClerkKey() == clerk;
        };
        const auto isAnybodys = [](const Command& one, const Machine& machine) {
            return one.clerk == WorkCommand::kAnybody && !machine.m_isInUse && machine.getClerkKey() == -1;
        };
        Ptr<Command> taken = firstWaiting(isHis);
        // A second pass, so that an order at his own machine wins over an older one that is open
        // to anybody.
        if (!taken) taken = firstWaiting(isAnybodys);
        if (!taken) return nullptr;
        if (taken->clerk == WorkCommand::kAnybody) taken->clerk = clerk;
        machineOf(*taken)->setClerkKey(clerk);
        taken->isStarted = true;
        note("COMMAND START", *taken);
        return taken;
    }

    // Its clerk has gone: somebody else begins the step anew.
    void leaveCommand(Command& command) {
        Machine* machine = machineOf(command);
        // Must run before the clerk is reset below, as it compares with him; a machine that
        // another clerk holds keeps its key.
        if (machine && machine->getClerkKey() == command.clerk) machine->setClerkKey(-1);
        // Turns a finished step back into the same step to be done: kStep2Badly, 7, gives 1,
        // kStep2. kCarry doesn't count as done and stays.
        if (command.isDone()) command.type %= 3;
        command.clerk = WorkCommand::kAnybody;
        command.isStarted = false;
    }

    void cancelledCommand(const Ptr<Command>& command) {
        if (!command) return;
        note("COMMAND CANCEL", *command);
        command->isStarted = false;
        // Comes last: the reference may point into m_commands, as it does from resetCommandList,
        // and must not be used afterwards.
        remove(command);
    }
    void resetCommandList() {
        while (!m_commands.empty()) cancelledCommand(m_commands.front());
    }
    const std::vector<Ptr<Command>>& commands() const { return m_commands; }

    static Machine* machineOf(const Command& command) {
        return dynamic_cast<Machine*>(CFurnitureMng::sharedMng()->getFurniture(command.furniture));
    }

protected:
    explicit WorkQueue(const char* name) : m_name(name) {}

    static void startStep(Machine& machine, int step) {
        constexpr int kMilliseconds[] = {2200, 2000, 1800};
        if (step == 0) machine.make_step1_start(kMilliseconds[0]);
        if (step == 1) machine.make_step2_start(kMilliseconds[1]);
        if (step == 2) machine.make_step3_start(kMilliseconds[2]);
    }
    static void finishStep(Machine& machine, int step) {
        if (step == 0) machine.make_step1_finish();
        if (step == 1) machine.make_step2_finish();
        if (step == 2) machine.make_step3_finish();
    }

    // Pass no null: cancelledCommand would return without removing it, and resetCommandList would
    // never end.
    void queue(const Ptr<Command>& command) { m_commands.push_back(command); }
    // The copy keeps the value to compare with steady while erase shifts the elements, one of
    // which the argument may be.
    void remove(const Ptr<Command>& command) { std::erase(m_commands, Ptr<Command>(command)); }
    void note(const char* what, const Command& command) const {
        engine::log(MakeStr("%s::%s >> type:%d, fur:%d, npc:%d, recipe:%d", m_name, what, command.type,
                            command.furniture, command.clerk, command.recipe));
    }

private:
    template <class Fits>
    Ptr<Command> firstWaiting(Fits fits) const {
        for (const Ptr<Command>& one : m_commands) {
            const Machine* machine = one->isStarted ? nullptr : machineOf(*one);
            if (machine && fits(*one, *machine)) return one;
        }
        return nullptr;
    }

    // Only the pointer is kept, so the text has to outlive the queue.
    const char* const m_name;
    std::vector<Ptr<Command>> m_commands;
};
