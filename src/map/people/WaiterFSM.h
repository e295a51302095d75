// A waiter strolls through the shop and greets guests; he brings beer to those who sit at the party tables.
#pragma once

#include "map/people/ClerkFSM.h"

class WaiterFSM : public ClerkFSM {
public:
    explicit WaiterFSM(NpcAI& ai);
    ~WaiterFSM() override;

    enum State { kWait = 0, kIdle = 1, kServing = 2, kAskLove = 3 };

    void actionIdle() override;
    int getMentType() const override {
        return m_AIState == kServing ? 16 : m_AIState == kIdle && m_AIStep == kGreets ? 15 : 0;
    }

private:
    // Steps of `actionIdleCharacter`.
    enum Idling { kStrolls, kStandsStill, kLooksAround, kGreets };

    static const Plan& plan();
    bool isIdle() const override { return m_AIState == kIdle; }

    void actionWait();
    void actionIdleCharacter();
    void actionServing();
    void actionAskLove() { ClerkFSM::actionAskLove(); }

    void lookAround();
    bool walkToTable();
    void finishServing();
};
