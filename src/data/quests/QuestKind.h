// What quests and missions ask for, and beside each kind its target, if it has one. Tables and the server name them by
// these numbers. Whoever has done it tells it (core/News.h): `news::tell(Deed{questClothes, kind})`. What is news for
// others, too, like RecipeLearned, the quest book hears by itself (state/quests/QuestBookNews.cpp).
#pragma once

enum QuestKind : int {
    questOrderMaterial = 1,        // material
    questMake = 2,                 // recipe
    questLearn = 3,                // recipe
    questMasterRecipe = 4,         // recipe, which rises a level
    questFurnitureOfKind = 6,      // kind of furniture
    questFavour = 7,               // what the guest did first
    questClothes = 13,             // kind of clothes
    questCollectSales = 15,        // kind of furniture
    questClean = 16,               // kind of dirt, from 1
    questLargerShop = 18,          // size
    questCareForFriend = 19,
    questRefillFriend = 20,
    questTidyChair = 21,
    questHire = 25,                // clerk
    questGuestGift = 27,
    questCritic = 30,              // what the critic says
    questBuyMaterial = 32,         // material
    questTidyTable = 35,
    questDriveThruWon = 36,
    questDriveThruLost = 37,
    questServeCar = 38,
    questIntruder = 41,            // kind of intruder, from 1; 0: another one
    questSendRider = 42,           // task
    questBuyRider = 43,            // rider
    questAddFriend = 44,
    questAttackDungeon = 46,
    questDungeonWay = 47,          // 47 and 48 are never reported, but lead to the world map, too
    questDungeonWay2 = 48,
    questConfuseFight = 49,
    questLearnOfKind = 51,         // `RecipeManager::getQuestKindValue`
    questConfirmMaterial = 52,     // material
    questRecruit = 53,
    questArrangeMercenaries = 54,  // arrangement
    questConfirmTraining = 55,     // training
    questPlayZone = 56,
    questGuestBook = 57,
    questAttackStage = 58,         // stage
    questWinItem = 59,             // item from a dungeon
    questOrder = 61,               // order
    questExtendInventory = 62,
    questPlaceRider = 63,
    questLearnSpecial = 64,        // special recipe
    questTakeSpecial = 65,         // special recipe
    questOrderPart = 66,           // difficulty
    questFurniture = 68,           // furniture
    questMakeSpecial = 70,         // special recipe
    questAmountOfMaterial = 71,    // material
    questTouchCare = 72,
    questRemoveDirt = 73,
    questManyFurniture = 74,       // furniture
    questHarvestOfKind = 75,       // kind of material
    questMakeMaterial = 76,        // task
    questHarvestField = 77,        // item
    questHarvestTree = 78,         // item
    questHarvestLivestock = 79,    // item
    questEnchantGear = 80,
    questAnyOrderPart = 81,
    questBuyFromMerchant = 82,
    questSell = 83,
    questBuyFromPlayer = 84,       // or from a merchant
    questBorrowMercenary = 85,
    questAnyTraining = 86,
    questWish = 87,                // what the guest did third, from 1
    questPhoto = 88,               // 2
    questPetExperience = 89,
    questDisplay = 90,
    questWinArena = 91,            // missions only
};

// So much more of it is done.
struct Deed {
    QuestKind kind;
    int target = 0, amount = 1;
};
