// Those who pass the shop without shopping: walkers, cyclists, cars at the drive-thru, delivery riders, people in the
// queue before the door, and the dragon.
#pragma once

#include "map/people/FSM.h"

class PasserbyFSM : public FSM {
public:
    explicit PasserbyFSM(NpcAI& ai);

    enum State { kNone = 0, kMove = 1, kRide = 2, kStay = 3, kCar = 4, kRider = 5, kWait = 6, kDragon = 7 };
    // Steps that others set: a cyclist comes back from the shop to his bicycle, a car has been served, a delivery rider
    // sets out, comes back or stands before the shop, and somebody in the queue has got what he wanted.
    enum Step { kRidesAgain = 7, kIsServed = 5, kSetsOut = 0, kComesBack = 5, kHasCalled = 10, kGetsImpatient = 4 };
    static constexpr int kIsStopped = 1;  // an event: the player taps a cyclist
    // What people wear as this part is what they ride: bicycles by their number, and cars by theirs from here on.
    static constexpr int kVehiclePart = 32, kFirstCar = 10;

    void actionIdle() override;

private:
    static const Plan& plan();

    void actionNone() {}
    void actionMove();
    void actionRide();
    void actionStay() {}
    void actionCar();
    void actionRider();
    void actionWait();
    void actionDragon();

    void goOn(bool hasNextPlace, int onHisWay, int atItsEnd);  // along his way: which step follows
    void passOn();
    void park();
    void becomeGuest();
    void driveToWindow();
    void halt();
    void playAtWindow(IntPoint from);
    void standInLine();
};
