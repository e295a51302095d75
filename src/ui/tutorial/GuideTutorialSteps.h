// The guided tutorials: each is one list of steps (GuideTutorialSteps.cpp), in the order in which the player meets
// them. Whoever shows what an arrow points at says where that is (GuideTutorialManager::setObject). One step more is
// its name and its line at their place, and what the mentor says one more `ment` in her row of the tutorial table.
#pragma once

#include <span>

#include "core/Engine.h"

namespace GuideTutorial {

enum Type {
    kNone, kFarm, kRecipeCreate, kStand, kClerkHire, kRecipeLearn, kDisplay, kKiosk, kOrders, kRecruit, kBattleZone,
    kPackCenter, kEquipment, kEnhance
};
enum ArrowDirection { kUp = 1, kDown = 2, kLeft = 3, kRight = 4 };  // where it points

enum class FarmStep {
    greeting = 1, hearAboutField, goToFarm, seeField, tapField, hearHowToPlant, plant, hearItGrows, tapGrowingField,
    hurry, confirmHurry, goHome, farewell
};
enum class RecipeCreateStep {
    greeting = 1, seeOven, openOven, hearAboutRecipe, chooseRecipe, hearItBakes, openBusyOven, hurry, confirmHurry,
    takeBread, hearAboutStand, openStand, displayBread, farewell
};
// A second oven, and later a second stand, are bought in the same way.
enum class StandStep {
    greeting = 1, hearAboutShop, openMenu, openShop, hearAboutTab, chooseTab, chooseKind, choosePiece, placePiece,
    confirmPurchase, hearItFits, leaveFurnishing, farewell
};
using DisplayStep = StandStep;
enum class ClerkStep {
    greeting = 1, openWorkplace, seeClerks, hire, confirmHiring, hearOfHiring, closeQuestion, closeClerks, farewell
};
enum class RecipeLearnStep {
    greeting = 1, hearAboutBook, openMenu, openBook, hearAboutRecipe, learn, confirmLearning, closeLearned,
    hearOfLearning, closeBook, farewell
};
enum class KioskStep {
    greeting = 1, hearAboutStall, openStall, seePlaces, choosePlace, chooseGoods, hearAboutPrice, offerGoods, seeOffer,
    openAdverts, seeAdverts, closeAdverts
};
enum class FournitureStep {
    greeting = 1, hearAboutBoard, openOrders, seeOrders, chooseOrder, hearAboutBoxes, hearHowToPack, chooseBox, packBox,
    hearAllIsPacked, sendOrder, hearAboutBreak, closeThanks, closeOrders
};
enum class MercGachaStep {
    greeting = 1, hearAboutHeroes, openMenu, openHeroes, seeHeroes, hearAboutBoxes, chooseBoxes, hearOfGift, openBox,
    closeCards, seeNewHero, choosePlaces, hearAboutPlaces, choosePlace, chooseHero, closeHeroes
};
enum class BattleZoneStep {
    greeting = 1, hearAboutWorld, openMap, seeMap, choosePlace, hearAboutFlags, chooseFlag, hearWhoGoes, chooseSlot,
    chooseHero, setOut, leaveBattle, closeMap, farewell
};
enum class PackCenterStep {
    greeting = 1, hearAboutStorage, hearWhereItIs, openMenu, openShop, hearAboutTab, chooseTab, seeStorage, openStorage,
    hearAboutPlacing, hearAboutSelling, farewell, closeShop
};
enum class EquipmentEquipStep {
    greeting = 1, hearAboutHeroes, openMenu, openHeroes, seeHeroes, chooseRoster, chooseHero, chooseGear, wear, farewell
};
enum class MercEnhanceStep {
    greeting = 1, hearAboutHeroes, openMenu, openHeroes, seeHeroes, chooseRoster, chooseHero, chooseTeacher, teach,
    farewell
};

constexpr bool isOf(Type tutorial, FarmStep) { return tutorial == kFarm; }
constexpr bool isOf(Type tutorial, RecipeCreateStep) { return tutorial == kRecipeCreate; }
constexpr bool isOf(Type tutorial, StandStep) { return tutorial == kStand || tutorial == kDisplay; }
constexpr bool isOf(Type tutorial, ClerkStep) { return tutorial == kClerkHire; }
constexpr bool isOf(Type tutorial, RecipeLearnStep) { return tutorial == kRecipeLearn; }
constexpr bool isOf(Type tutorial, KioskStep) { return tutorial == kKiosk; }
constexpr bool isOf(Type tutorial, FournitureStep) { return tutorial == kOrders; }
constexpr bool isOf(Type tutorial, MercGachaStep) { return tutorial == kRecruit; }
constexpr bool isOf(Type tutorial, BattleZoneStep) { return tutorial == kBattleZone; }
constexpr bool isOf(Type tutorial, PackCenterStep) { return tutorial == kPackCenter; }
constexpr bool isOf(Type tutorial, EquipmentEquipStep) { return tutorial == kEquipment; }
constexpr bool isOf(Type tutorial, MercEnhanceStep) { return tutorial == kEnhance; }

// What is the same about a step wherever it is shown.
struct Manner {
    ArrowDirection arrow = kDown;
    Point offset{};                                // of the arrow
    float delay = 0;                               // seconds
    int event = 0;                                 // that is reported when it is done
    int learned = 0;  // Learned::…: it asks for this, and the tutorial waits for the answer
    bool waits = false;                            // for the screen that it opens to say that it is there
    int row = 0;                                   // of the tutorial table, for words that another tutorial has
};
struct Step : Manner {
    int number;
    bool isSaid, isShown;                          // by the mentor's next words, by an arrow, or by both
};

struct Chapter {
    int row;                                       // of the tutorial table: the mentor's words, and the reward
    int learned;                                   // Learned::… at its end
    std::span<const Step> steps;

    const Step& step(int number) const { return steps[static_cast<size_t>(number - 1)]; }
    int last() const { return static_cast<int>(steps.size()); }
    int wordsOf(int number) const;                 // which `ment` of the row
    const Step* asking(int learned) const;         // null when none of its steps asks for that
    bool isRewarded() const;
};
const Chapter& chapterOf(Type tutorial);           // not kNone

}  // namespace GuideTutorial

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
