// A clerk who makes desserts and coffee, and serves them. Without orders he strolls between the machines.
//
// Rests: nobody has this job at present, and no item of the shop makes such a machine.
#pragma once

#include "map/people/DessertManager.h"
#include "map/people/MakerFSM.h"

class BaristaFSM : public MakerFSM<DessertManager, DessertCommand, &NpcMemory::m_dessertCommand> {
public:
    explicit BaristaFSM(NpcAI& ai) : MakerFSM(ai, plan(), kAskLove, 0) {}

    enum State { kWait = 0, kHarvest = 1, kMakeCoffee = 2, kServe = 3, kIdle = 4, kAskLove = 5 };

    void actionIdle() override;
    int getMentType() const override { return m_AIState == kIdle ? 16 : 0; }

private:
    static const Plan& plan();
    bool isIdle() const override { return m_AIState == kWait || m_AIState == kIdle; }

    void actionWait();
    void actionHarvest() {}
    void actionMakeCoffee();
    void actionServe();
    void actionIdleCharacter();
    void actionAskLove() { ClerkFSM::actionAskLove(); }

    void stroll();
    bool isInTheWay() const;  // somebody works where he stands
    void beginOrder(const DessertCommand& command);
    void makeStep(const DessertCommand& command);
    void workStep(DessertCommand& command);
    void finishDessert(const DessertCommand& command);
    void finishStep(const DessertCommand& command);
    bool guestIs(int partnerStep) const;  // his guest has come so far
    void meetGuest(const DessertCommand& command);
    void carryCup(DessertCommand& command);  // to a free counter; without one he waits
    void presentCup(DessertCommand& command);
    void finishServing();
};
