// A clerk who makes desserts and coffee, and serves them. Without orders he strolls between the machines.
#pragma once

#include "map/people/ClerkFSM.h"

struct DessertCommand;

class BaristaFSM : public ClerkFSM {
public:
    explicit BaristaFSM(NpcAI& ai);
    ~BaristaFSM() override;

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

    bool checkNextCommand();
    void stroll();
    bool isInTheWay() const;  // somebody works where he stands
    void beginOrder(DessertCommand& command);
    void makeStep(DessertCommand& command);
    void workStep(DessertCommand& command);
    void finishDessert(const DessertCommand& command);
    void finishStep(const Ptr<DessertCommand>& command);
    bool guestIs(int partnerStep) const;  // his guest has come so far
};
