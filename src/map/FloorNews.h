// What happens on the shop floor and leads to a window, a game or a request. The HUD sees to it.
#pragma once

class CIconCare;
class FurnitureFuncStand;
class FurnitureSelling;
struct RecipeData;

struct SaleTapped {
    FurnitureSelling& piece;
};

// An empty stand was tapped.
struct GoodsWanted {
    FurnitureFuncStand& stand;
};

// A friend may shorten the work on the piece under this balloon.
struct HelpWanted {
    CIconCare& balloon;
};

// The player has done his part there.
struct CareDone {
    CIconCare& balloon;
};

// Guests at a party table fall out with one another.
struct GuestsQuarrel {};

// A clerk works with the player's help, in a game of timing.
struct MakingBegins {
    const RecipeData* recipe;
};
struct MakingEnds {};
