// The steps of each guided tutorial, in the order in which the player meets them. One more is one more name at its place:
// the rest moves on by itself. A chapter that was broken off goes on at a name with "Again".
#pragma once

namespace FarmStep {
enum {
    greeting = 1, hearAboutField, goToFarm, seeField, tapField, hearHowToPlant,
    plant,                                         // without an arrow: he drags the crop
    hearItGrows, tapGrowingField, hurry, confirmHurry, goHome, farewell
};
}

namespace BakingStep {
enum {
    greeting = 1, seeOven, openOven, hearAboutRecipe, chooseRecipe, hearItBakes, openBusyOven, hurry, confirmHurry,
    takeBread, hearAboutStand, openStand, displayBread, farewell
};
}

// A second oven, and later a second stand, are bought in the same way.
namespace FurnitureStep {
enum {
    greeting = 1, hearAboutShop, openMenu, openShop, hearAboutTab, chooseTab, chooseKind, choosePiece, placePiece,
    confirmPurchase, hearItFits, leaveFurnishing, farewell
};
}

namespace HiringStep {
enum {
    greeting = 1, openWorkplace, seeClerks, hire, confirmHiring, hearOfHiring, closeQuestion, closeClerks, farewell
};
}

namespace RecipeStep {
enum {
    greeting = 1, hearAboutBook, openMenu, openBook, hearAboutRecipe, learn, confirmLearning, closeLearned, hearOfLearning,
    closeBook, farewell
};
}

namespace StallStep {
enum {
    greeting = 1, hearAboutStall, openStall, seePlaces, choosePlace, chooseGoods, hearAboutPrice,
    offerGoods, openStallAgain = offerGoods,
    seeOffer, openAdverts, seeAdverts, closeAdverts
};
}

namespace OrderStep {
enum {
    greeting = 1, hearAboutBoard, openOrders, seeOrders, chooseOrder, hearAboutBoxes, hearHowToPack, chooseBox,
    packBox, openOrdersAgain = packBox,
    hearAllIsPacked, sendOrder, hearAboutBreak, closeThanks, closeOrders
};
}

namespace RecruitingStep {
enum {
    greeting = 1, hearAboutHeroes, openMenu, openHeroes, seeHeroes, hearAboutBoxes, chooseBoxes, hearOfGift, openBox, closeCards,
    seeNewHero, openMenuAgain = seeNewHero,
    choosePlaces, openHeroesAgain = choosePlaces,
    hearAboutPlaces, choosePlace, chooseHero, closeHeroes
};
}

namespace BattleStep {
enum {
    greeting = 1, hearAboutWorld, openMap, seeMap, choosePlace, hearAboutFlags, chooseFlag, hearWhoGoes, chooseSlot,
    chooseHero, choosePlaceAgain = chooseHero,
    setOut, chooseFlagAgain = setOut,
    leaveBattle, closeMap, farewell
};
}

namespace StorageStep {
enum {
    greeting = 1, hearAboutStorage, hearWhereItIs, openMenu, openShop, hearAboutTab, chooseTab, seeStorage, openStorage,
    hearAboutPlacing, hearAboutSelling, farewell, closeShop
};
}

// The way to one of the heroes, with which the next two begin.
namespace HeroStep {
enum { greeting = 1, hearAboutHeroes, openMenu, openHeroes, seeHeroes, chooseRoster, chooseHero, end };
}

namespace GearStep {
enum { chooseGear = HeroStep::end, wear, farewell };
}

namespace GrowthStep {
enum { chooseTeacher = HeroStep::end, teach, farewell };
}

// How far a player has come through all chapters. The server keeps these numbers: none of them may ever change.
namespace Learned {
enum {
    planted = 1, harvested, farm,
    baking, hurried, breadTaken, displayed, bread,
    ovenBought, oven,
    clerkHired, hiring,
    recipeLearned, recipes,
    standBought, stand,
    offered, stall,
    boxPacked, orders,
    heroDrawn, recruiting,
    battleBegun, battle,
    gear, storage,
    all                                            // nothing is left to teach
};
}
