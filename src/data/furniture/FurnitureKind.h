// The kinds of furniture. Tables, files and the server name them by these numbers, so functions take an int.
#pragma once

enum FurnitureKind : int {
    kindDoor = 0,    // with a wing to its left and right
    kindWindow = 1,  // and what else hangs on a wall
    kindDecoration = 2,
    kindTile = 3,  // a floor
    kindWall = 4,
    kindRug = 5,
    kindStairs = 6,
    kindSpecialRecipe = 7,  // a workbench
    kindCart = 8,           // and shopping baskets
    kindMovingWalk = 9,     // the front of the stairs
    kindVegetables = 11,    // 11 to 19 make the nine lines of goods
    kindGrain = 12,
    kindFreeze = 17,  // the last three are factories
    kindIndustrial = 18,
    kindFresh = 19,
    kindVegetablesDisplay = 31,  // 31 to 39 sell them
    kindFreshDisplay = 39,
    kindField = 43,
    kindTree = 44,
    kindPlot = 45,  // carries a fence and an animal
    kindLivestock = 46,
    kindBoat = 47,
    kindPlotFence = 48,
    kindCounter = 52,
    kindPlayZone = 53,
    kindStreetBack = 100,  // the street: what stands behind everybody, among them, and in front
    kindStreetMiddle = 101,
    kindStreetFront = 102,
    kindBeverage = 200,  // hangs on a wall over two cells
    kindPickup = 201,
    kindStorage = 202,  // 202 to 206 hold materials
    kindLastStorage = 206,
    kindDriveThru = 207,
    kindTurnable = 208,    // more decoration that may be turned
    kindArch = 209,        // in the back wall; people walk through
    kindRouteStart = 211,  // where the guests' rounds begin
    kindHidden = 215,
    kindTriedWall = 216,
    kindTraining = 217,
    kindWallIn = 218,  // built into the upper floor's walls
    kindRest = 219,    // 219 to 222 are for a rest: beside it, on it, and the last one on a wall
    kindRestOn = 220,
    kindWallRest = 222,
    kindShopInShop = 223,
    kindTable = 225,
    kindChair = 226,
    kindNone = 500,
};

constexpr bool isBakingFurniture(int kind) { return kind >= kindVegetables && kind <= kindFresh; }
constexpr bool isStandFurniture(int kind) { return kind >= kindVegetablesDisplay && kind <= kindFreshDisplay; }
// Built, or a wallpaper that is being tried on.
constexpr bool isWallKind(int kind) { return kind == kindWall || kind == kindTriedWall; }
constexpr bool isStreetKind(int kind) { return kind >= kindStreetBack && kind <= kindStreetFront; }
