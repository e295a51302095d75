// A clerk who makes goods. He stands at his piece until an order comes, works it step by step, waits while the batch is
// baking, and carries it to a stand.
//
// Rests: no item of the shop makes his machine at present. What bakes is CFurnitureMake.
#pragma once

#include "map/people/BakingManager.h"
#include "map/people/MakerFSM.h"

class CFurnitureMake;

class BakerFSM : public MakerFSM<BakingManager, BakingCommand, &NpcMemory::m_bakingCommand> {
public:
    explicit BakerFSM(NpcAI& ai) : MakerFSM(ai, plan(), kAskLove) {}
    ~BakerFSM() override;

    enum State { kWait = 0, kHarvest = 1, kBake = 2, kBaking = 3, kDisplay = 4, kIdle = 5, kAskLove = 6 };

    void actionIdle() override { m_AIState = kWait; }
    int getMentType() const override;

private:
    static const Plan& plan();
    bool isIdle() const override;

    void actionWait();
    void actionIdleCharacter() {}
    void actionHarvest();
    void actionBake();
    void actionBaking();
    void actionDisplay();
    void actionAskLove();
    CFurnitureMake* workplace() const;  // the production piece that he stands at, if any

    void beginOrder(const BakingCommand& command);
    void makeStep(const BakingCommand& command);
    void workStep(BakingCommand& command);
    void sendToOven(const BakingCommand& command);
};
