// A clerk who makes goods. He stands at his piece until an order comes, works it step by step, waits while the batch is
// baking, and carries it to a stand.
#pragma once

#include "map/people/ClerkFSM.h"

struct BakingCommand;

class BakerFSM : public ClerkFSM {
public:
    explicit BakerFSM(NpcAI& ai);
    ~BakerFSM() override;

    enum State { kWait = 0, kHarvest = 1, kBake = 2, kBaking = 3, kDisplay = 4, kIdle = 5, kAskLove = 6 };

    void actionIdle() override { m_AIState = kWait; }
    int getMentType() const override;

private:
    static const Plan& plan();
    bool isIdle() const override;

    void actionWait() {}
    void actionIdleCharacter() {}
    void actionHarvest();
    void actionBake();
    void actionBaking();
    void actionDisplay();
    void actionAskLove() { ClerkFSM::actionAskLove(); }

    bool checkNextCommand();  // takes the next order; false: there is none
    void takeNext();
    void beginOrder(BakingCommand& command);
    void makeStep(BakingCommand& command);
    void workStep(BakingCommand& command);
    void dropOrder();
    void sendToOven(const BakingCommand& command);
};
