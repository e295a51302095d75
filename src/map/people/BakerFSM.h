// The mind of a clerk who makes goods. At an oven (CFurnitureMake) he waits, and wishes for affection.
//
// His orders rest: no item of the shop makes a machine that he would work step by step, to carry the batch to a stand.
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
