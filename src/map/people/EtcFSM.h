// Those who visit for one purpose, and leave: the delivery man, the figure of the notice board, a special clerk whose
// time is over, the intruder, the order messenger, mercenaries, farmers, birds and the travelling salesman.
#pragma once

#include "map/people/FSM.h"

class Furniture;

class EtcFSM : public FSM {
public:
    explicit EtcFSM(NpcAI& ai);

    enum State { kDelivery, kNotice, kSpecialNpcLeave, kIntruder, kCritic, kMercenary, kHarvest, kBird, kSalesMan };

    void actionIdle() override;

private:
    static const Plan& plan();

    void actionDelivery();
    void actionNotice();
    void actionSpecialNpcLeave();
    void actionIntruder();
    void actionCritic();
    void actionMercenary();
    void actionHarvest();
    void actionBird();
    void actionSalesMan() { actionIntruder(); }

    // --- Through the door. Without one they wait.
    void openDoor();

    void waitForPlayer();
    void sitDown();
    void moveOnField(int walk);
    Furniture* perch() const;
    void flyToNewPerch();
    void turnInFlight();
    void playFlight(int action, double angle);
};
