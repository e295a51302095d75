// Those who pass the shop without shopping: walkers, cyclists, cars at the drive-thru, delivery riders, people in the
// queue before the door, and the dragon.
#pragma once

#include "map/people/FSM.h"

class PasserbyFSM : public FSM {
public:
    explicit PasserbyFSM(NpcAI& ai);

    enum State { kNone = 0, kMove = 1, kRide = 2, kStay = 3, kCar = 4, kRider = 5, kWait = 6, kDragon = 7 };
    // A cyclist who comes back from the shop takes his bicycle.
    static constexpr int kRidesAgain = 7;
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

    void passOn();
    void park();
    void becomeGuest();
    void driveToWindow();
    void halt();
    void playAtWindow(IntPoint from);
    void standInLine();
};
