/*
 * Builds the step lists of all tutorials at compile time and hands them out as chapters. A step's
 * name and its Manner go through says, points or shows, which set whether it has words, an arrow
 * or both. The arrays are wrapped by chapter(), which checks their order and adds the table row
 * and the Learned number of the chapter. At run time chapterOf picks a chapter by tutorial type,
 * and its methods work on that constant list: no state is kept here, and pointers to steps stay
 * valid for the whole run.
 */
#include "ui/tutorial/GuideTutorialSteps.h"

#include <algorithm>
#include <array>

namespace GuideTutorial {

namespace {

// The value of the enumerator becomes the step's number, counted from 1, so a screen that names a
// step and the list that holds it mean the same place. It is a template because each tutorial has
// its own enum.
template <class Name>
consteval Step says(Name name, Manner manner = {}) {
    // The braces fill the Manner base first, then number, isSaid and isShown. The two flags are
    // told apart by their order alone.
    return {manner, static_cast<int>(name), true, false};
}
// Such a step uses up none of the mentor's words. Turning a says into a points, or back, therefore
// moves the words of all later steps of its list by one `ment`.
template <class Name>
consteval Step points(Name name, Manner manner = {}) {
    return {manner, static_cast<int>(name), false, true};
}
// Counts as one spoken step, like says, however the arrow is set.
template <class Name>
consteval Step shows(Name name, Manner manner = {}) {  // she speaks, and an arrow points at what she means
    return {manner, static_cast<int>(name), true, true};
}

constexpr float kOpens = 0.8f, kPopsUp = 0.6f;         // seconds until a menu or a popup stands still
constexpr float kFlourFalls = 3;                       // into the oven, and is not what the arrow means
// What isn't named keeps Manner's default: the arrow points down, there is no delay, and the step
// doesn't wait for a screen.
constexpr Manner kMenu{.offset = {0, -20}};
// The delay lets the menu come to rest before the arrow appears, since its items are still moving
// until then. The step waits because the item opens another screen, which has to call resume().
constexpr Manner kMenuItem{.offset = {2, -10}, .delay = kOpens, .waits = true};
constexpr Point kOverPiece{0, 14};

// A lambda that is called on the spot, so that `using enum` ends with it: names such as greeting,
// hurry and farewell are in several enums and would clash in the namespace. std::array takes its
// size from the list, so no count has to be kept up to date.
constexpr auto kFarmSteps = [] {
    using enum FarmStep;
    // The order must be that of FarmStep. The two steps with a learned number, plant and
    // confirmHurry, are those that asking() can find here.
    return std::array{says(greeting),
                      says(hearAboutField),
                      points(goToFarm, {.offset = {2, -13}, .event = 3}),
                      says(seeField),
                      points(tapField, {.event = 4, .waits = true}),
                      says(hearHowToPlant),
                      points(plant, {.event = 5, .learned = Learned::planted}),  // at nothing: he drags the crop
                      says(hearItGrows),
                      points(tapGrowingField, {.event = 6}),
                      points(hurry, {.arrow = kUp, .event = 7}),
                      points(confirmHurry, {.arrow = kUp, .event = 8, .learned = Learned::harvested}),
                      points(goHome, {.offset = {2, -13}, .event = 9}),
                      says(farewell, {.event = 10})};
}();

// Two steps, openOven and openBusyOven, touch the same kind of place but are told apart by number,
// so the screen must set a target for both.
constexpr auto kRecipeCreateSteps = [] {
    using enum RecipeCreateStep;
    // The shows steps count among the words: greeting has 0, seeOven 1, and hearAboutRecipe 2,
    // although it is the fourth step.
    return std::array{
        says(greeting),
        shows(seeOven, {.offset = kOverPiece}),
        points(openOven, {.offset = kOverPiece, .event = 12, .waits = true}),
        says(hearAboutRecipe),
        points(chooseRecipe, {.event = 13, .learned = Learned::baking}),
        shows(hearItBakes, {.delay = kFlourFalls}),
        points(openBusyOven, {.event = 14, .waits = true}),
        points(hurry, {.arrow = kUp, .event = 15}),
        points(confirmHurry, {.arrow = kUp, .event = 16, .learned = Learned::hurried}),
        points(takeBread, {.offset = kOverPiece, .delay = 2.5f, .event = 17, .learned = Learned::breadTaken}),
        shows(hearAboutStand, {.offset = kOverPiece}),
        points(openStand, {.offset = kOverPiece, .event = 18, .waits = true}),
        points(displayBread, {.event = 19, .learned = Learned::displayed}),
        says(farewell, {.event = 20})};
}();

// Makes the lists of both kStand and kDisplay, which share StandStep. They differ in these four
// numbers: what the purchase asks for, and the events of the purchase, the way out and the
// farewell.
consteval auto furnishing(int bought, int purchase, int exit, int end) {
    using enum StandStep;
    // The words of hearItFits come from this row, the one of kStandSteps below, in both tutorials.
    // wordsOf still counts the step, so farewell is part 4 in the row of either chapter.
    constexpr int kStandRow = 3;
    return std::array{says(greeting),
                      says(hearAboutShop),
                      points(openMenu, kMenu),
                      points(openShop, kMenuItem),
                      shows(hearAboutTab, {.arrow = kUp}),
                      points(chooseTab, {.arrow = kUp}),
                      points(chooseKind, {.arrow = kUp}),
                      points(choosePiece, {.offset = {0, -20}, .waits = true}),
                      points(placePiece, {.waits = true}),
                      points(confirmPurchase, {.arrow = kUp, .event = purchase, .learned = bought}),
                      says(hearItFits, {.row = kStandRow}),
                      points(leaveFurnishing, {.offset = {0, 10}, .event = exit}),
                      says(farewell, {.event = end})};
}
constexpr auto kStandSteps = furnishing(Learned::ovenBought, 21, 22, 23);
// An end of 0 is the same as naming no event, as 0 is Manner's default.
constexpr auto kDisplaySteps = furnishing(Learned::standBought, 30, 31, 0);

// The answer is asked for at confirmHiring, in the middle of the list. The steps after it close
// what is open, and the chapter as a whole ends at Learned::hiring, which no step asks for.
constexpr auto kClerkSteps = [] {
    using enum ClerkStep;
    return std::array{says(greeting),
                      points(openWorkplace, {.offset = kOverPiece, .event = 25, .waits = true}),
                      says(seeClerks),
                      points(hire, {.event = 26}),
                      points(confirmHiring, {.arrow = kUp, .learned = Learned::clerkHired}),
                      says(hearOfHiring),
                      points(closeQuestion, {.arrow = kUp, .event = 27}),
                      points(closeClerks),
                      says(farewell)};
}();

constexpr auto kRecipeLearnSteps = [] {
    using enum RecipeLearnStep;
    return std::array{
        says(greeting),
        says(hearAboutBook),
        points(openMenu, kMenu),
        // From above the arrow would lie over another key.
        points(openBook, {.arrow = kUp, .offset = {0, -10}, .delay = kOpens, .waits = true}),
        says(hearAboutRecipe),
        points(learn, {.waits = true}),
        points(confirmLearning, {.arrow = kUp, .delay = kPopsUp, .event = 28, .learned = Learned::recipeLearned}),
        points(closeLearned, {.arrow = kUp, .delay = kPopsUp, .event = 29}),
        says(hearOfLearning),
        points(closeBook, {.offset = {2, 0}}),
        says(farewell)};
}();

// The offer is the one step with a learned number. What follows it explains the adverts and ends
// with an arrow, not with words.
constexpr auto kKioskSteps = [] {
    using enum KioskStep;
    return std::array{says(greeting),
                      says(hearAboutStall),
                      points(openStall, {.arrow = kRight, .waits = true}),
                      says(seePlaces),
                      points(choosePlace, {.waits = true}),
                      points(chooseGoods, {.waits = true}),
                      says(hearAboutPrice),
                      points(offerGoods, {.arrow = kUp, .learned = Learned::offered}),
                      says(seeOffer),
                      points(openAdverts, {.arrow = kUp, .waits = true}),
                      says(seeAdverts),
                      points(closeAdverts, {.arrow = kUp})};
}();

// sendOrder asks for Learned::orders, which is also the number of the whole chapter, and three
// steps still come after it.
constexpr auto kFournitureSteps = [] {
    using enum FournitureStep;
    return std::array{says(greeting),
                      says(hearAboutBoard),
                      points(openOrders, {.arrow = kRight, .waits = true}),
                      says(seeOrders),
                      points(chooseOrder, {.arrow = kLeft}),
                      says(hearAboutBoxes, {.delay = 2}),
                      says(hearHowToPack),
                      points(chooseBox, {.arrow = kUp, .waits = true}),
                      points(packBox, {.arrow = kUp, .learned = Learned::boxPacked}),
                      says(hearAllIsPacked),
                      points(sendOrder, {.learned = Learned::orders}),
                      says(hearAboutBreak),
                      points(closeThanks, {.arrow = kUp}),
                      points(closeOrders, {.arrow = kUp})};
}();

constexpr auto kMercGachaSteps = [] {
    using enum MercGachaStep;
    return std::array{says(greeting),
                      says(hearAboutHeroes),
                      points(openMenu, kMenu),
                      points(openHeroes, kMenuItem),
                      says(seeHeroes, {.delay = 2}),
                      says(hearAboutBoxes),
                      points(chooseBoxes, {.arrow = kUp}),
                      says(hearOfGift),
                      points(openBox, {.learned = Learned::heroDrawn}),
                      points(closeCards),
                      says(seeNewHero),
                      points(choosePlaces, {.arrow = kUp}),
                      says(hearAboutPlaces),
                      points(choosePlace),
                      points(chooseHero, {.learned = Learned::recruiting}),
                      points(closeHeroes, {.arrow = kUp})};
}();

// setOut asks for Learned::battle, and leaveBattle comes three seconds later at the earliest.
constexpr auto kBattleZoneSteps = [] {
    using enum BattleZoneStep;
    return std::array{says(greeting),
                      says(hearAboutWorld),
                      points(openMap, {.arrow = kRight, .offset = {20, 0}, .waits = true}),
                      says(seeMap),
                      points(choosePlace, {.waits = true}),
                      says(hearAboutFlags),
                      points(chooseFlag, {.waits = true}),
                      says(hearWhoGoes),
                      points(chooseSlot),
                      points(chooseHero),
                      points(setOut, {.learned = Learned::battle}),
                      points(leaveBattle, {.arrow = kUp, .delay = 3, .waits = true}),
                      points(closeMap, {.arrow = kUp}),
                      says(farewell)};
}();

// No step here has a learned number, so asking() gives null for whatever it is asked.
constexpr auto kPackCenterSteps = [] {
    using enum PackCenterStep;
    return std::array{says(greeting),
                      says(hearAboutStorage),
                      says(hearWhereItIs),
                      points(openMenu, kMenu),
                      points(openShop, kMenuItem),
                      says(hearAboutTab),
                      points(chooseTab, {.arrow = kUp}),
                      says(seeStorage),
                      points(openStorage, {.arrow = kUp}),
                      says(hearAboutPlacing, {.delay = 2}),
                      says(hearAboutSelling),
                      says(farewell),
                      points(closeShop, {.arrow = kUp})};
}();

// Here, too, asking() finds nothing: wear is followed by the farewell after its two seconds.
constexpr auto kEquipmentEquipSteps = [] {
    using enum EquipmentEquipStep;
    return std::array{says(greeting),
                      says(hearAboutHeroes),
                      points(openMenu, kMenu),
                      points(openHeroes, kMenuItem),
                      says(seeHeroes),
                      points(chooseRoster, {.arrow = kUp, .waits = true}),
                      points(chooseHero, {.waits = true}),
                      points(chooseGear, {.offset = {0, -10}, .waits = true}),
                      points(wear),
                      says(farewell, {.delay = 2})};
}();

// Same way to the hero as in kEquipmentEquipSteps, but under another enum, so targets set for one
// list don't reach the other.
constexpr auto kMercEnhanceSteps = [] {
    using enum MercEnhanceStep;
    return std::array{says(greeting),
                      says(hearAboutHeroes),
                      points(openMenu, kMenu),
                      points(openHeroes, kMenuItem),
                      says(seeHeroes),
                      points(chooseRoster, {.arrow = kUp, .waits = true}),
                      points(chooseHero, {.waits = true}),
                      points(chooseTeacher, {.offset = {0, 50}}),
                      points(teach, {.learned = Learned::all}),
                      says(farewell, {.delay = 2})};
}();

// A list in another order than its names does not compile.
consteval Chapter chapter(int row, int learned, std::span<const Step> steps) {
    // The step at index 0 must have number 1, the one at index 1 number 2, and so on. A throw
    // can't be part of a constant expression, so a mismatch stops the build. Order and gaps are
    // checked, not the length.
    for (size_t i = 0; i < steps.size(); ++i)
        if (steps[i].number != static_cast<int>(i) + 1) throw "a step is not at the place of its name";
    // The chapter holds a span, not a copy, so the lists must be constants with static storage, as
    // they are above.
    return {row, learned, steps};
}

// Must be in the order of Type, which chapterOf counts on and the compiler doesn't check. The
// first number is the table row and may differ from the place: kKiosk is the seventh, with row 11.
// The Learned numbers decide isRewarded: the first six chapters end at Learned::stand or before
// it, the others after it.
constexpr Chapter kChapters[] = {chapter(1, Learned::farm, kFarmSteps),
                                 chapter(2, Learned::bread, kRecipeCreateSteps),
                                 chapter(3, Learned::oven, kStandSteps),
                                 chapter(4, Learned::hiring, kClerkSteps),
                                 chapter(5, Learned::recipes, kRecipeLearnSteps),
                                 chapter(6, Learned::stand, kDisplaySteps),
                                 chapter(11, Learned::stall, kKioskSteps),
                                 chapter(9, Learned::orders, kFournitureSteps),
                                 chapter(7, Learned::recruiting, kMercGachaSteps),
                                 chapter(8, Learned::battle, kBattleZoneSteps),
                                 chapter(10, Learned::storage, kPackCenterSteps),
                                 chapter(12, Learned::gear, kEquipmentEquipSteps),
                                 chapter(13, Learned::all, kMercEnhanceSteps)};

}  // namespace

// kNone is 0 and has no chapter, hence the one less; with kNone this would read before the array.
// kFarm, 1, gives kChapters[0].
const Chapter& chapterOf(Type tutorial) { return kChapters[tutorial - 1]; }

// Counts the spoken steps before this one, which gives a part from 0 on. For hearHowToPlant,
// number 6 of kFarmSteps, greeting, hearAboutField and seeField come before it, so it has part 3.
// The number must be at least 1. The talk box takes parts 0 to 9, so a row has words for ten
// spoken steps.
int Chapter::wordsOf(int number) const {
    return static_cast<int>(
        std::count_if(steps.begin(), steps.begin() + number - 1, [](const Step& one) { return one.isSaid; }));
}

// Gives the first step with that number: Learned::baking in kRecipeCreateSteps finds chooseRecipe,
// step 5. GuideTutorialManager::noteAnswer uses the result without a check, so asksFor has to be
// true first.
const Step* Chapter::asking(int what) const {
    const auto found = std::ranges::find(steps, what, &Step::learned);
    // Steps that ask for nothing have 0, so without the first condition a 0 would find one of
    // them.
    return what > 0 && found != steps.end() ? &*found : nullptr;
}

// Those that lead to the first whole shop.
bool Chapter::isRewarded() const { return learned <= Learned::stand; }

}  // namespace GuideTutorial
