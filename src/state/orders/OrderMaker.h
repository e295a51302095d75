// New orders: the game draws them by chance, from the tables of the player's level, and then tells the server.
#pragma once

#include <optional>

#include "state/orders/FournitureMissionDataManager.h"

struct FournitureSelectData;

class OrderMaker {
public:
    static constexpr size_t kMostBoxes = 12;

    // Nothing without goods, a story or a row for it in the tables.
    static std::optional<FournitureMissionData> make(int id, int difficulty);
    static FournitureMissionData makeTutorialOrder();          // one thing, in the first place
    static bool canPupilPack();                                // he has what that order would ask for
    static std::optional<FournitureMissionData> makeDroneOrder();  // nine boxes, in three lines that pay more and more
    static int secondsFor(int difficulty);                     // that the player has for it

    // Premium orders come once their dungeon has been cleared.
    static bool isPremiumOpen();

    // Cash for what is missing of a box that costs so much as a whole.
    static int priceOfMissing(int held, int wanted, int cash);
    // Cash to end a break that still takes so long.
    static int priceOfRest(int64_t seconds);
};
