// Those who visit for one purpose, and leave: the delivery man, the figure of the notice board, a special clerk whose
// time is over, the intruder, the order messenger, mercenaries, farmers, birds and the travelling salesman.
#pragma once

#include "map/people/FSM.h"

class Furniture;

class EtcFSM : public FSM {
public:
    explicit EtcFSM(NpcAI& ai);

    enum State { kDelivery, kNotice, kSpecialNpcLeave, kIntruder, kCritic, kMercenary, kHarvest, kBird, kSalesMan };
    // Steps that others see or set: an intruder is stopped, the messenger hands his order over, a special clerk leaves,
    // a bird lands or sits, a mercenary strolls upstairs, goes to his training or is at it, and a farmer may work.
    enum Step {
        kStops = 3, kHandsOver = 4, kSaysGoodbye = 6, kLands = 0, kPerches = 1,
        kStrollsUpstairs = 0, kToTraining = 3, kTrains = 5, kHasNoWork = 0, kBeginsWork = 1,
    };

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
    void leave();

    void waitForPlayer();
    void sitDown();
    void moveOnField(int walk);
    Furniture* perch() const;
    void flyToNewPerch();
    void turnInFlight();
    void playFlight(int action, double angle);
};
