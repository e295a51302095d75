// Cars at the shop's drive-in window.
#include "core/Format.h"
#include "core/KivoStringUtils.h"
#include "core/Order.h"
#include "data/games/DriveRewardDataManager.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "scene/DemoGame.h"
#include "screens/games/PopupGameDriveThru.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerMoney.h"
#include "ui/Popups.h"

// Plays the drive-in window from both ends. Three tests go the whole way, from a car with a
// balloon to the player's gold, and two open the stacking game alone to try its touches. The
// fixture enters the shop first; a test that serves a car then sets m_car_minigame before
// serveCar(), as 100 brings the game with the tap and 0 brings the pay without it. What a car pays
// has to be asked while it still stands there, because pays() looks at the car itself.
class DriveThruTest : public DemoGame {
protected:
    DriveThruTest() : DemoGame(builtWorld(), "grown") {
        enterShop();
        // The shortest wait, so that serveCar() soon has a car. The first test raises it later to
        // keep the next one away.
        rules.m_car_spawn = {1, 1};
    }
    // Looks through the people anew at each call and gives null when there is no car, so a test
    // can wait with it both for a car to come and for it to leave.
    GCharacter* car() {
        const auto people = floor->getM_charManager()->getM_charInstance();
        return firstOf(people, [](const GCharacter& one) { return one.getM_npcType() == npcCar; });
    }
    // The player sees a car that waits for him, and taps its balloon.
    void serveCar() {
        ASSERT_TRUE(until([&] { return car() && car()->m_stateBalloon; }));
        // The built world must have a window, since front() of an empty list is undefined.
        const Furniture* window = CFurnitureMng::sharedMng()->getArrayFurnitureKind(kindDriveThru, true, 0).front();
        EXPECT_EQ(KivoUtility::arcShiftPos(window->tile(), car()->currentCell()), (IntPoint{0, 2}));
        // The balloon has to be on the screen before a tap can reach it.
        floor->moveMapAtMapObject(car()->getM_kivoCharacter(), 0, 0, 0.1f);
        tap(car()->m_stateBalloon->picture());
    }

    // With the window's percent.
    int pays() {
        const auto* rewards = DriveRewardDataManager::getInstance()->getDataByLv(player.getM_level());
        // Whole numbers, multiplied first: a reward of 250 gives 25250 / 100 = 252, while 101 /
        // 100 on its own would be 1.
        return rewards->rewardFor(car()->getDrivethruCarNum()) * 101 / 100;
    }

    PlayerMoney& player = *PlayerMoney::sharedData();
    KivoRuleData& rules = *KivoRuleData::sharedData();
};

TEST_F(DriveThruTest, DriversPlayForTheirBurgersPayAndDriveOn) {
    rules.m_car_minigame = 100;
    serveCar();
    auto* game = findOnFloor<PopupGameDriveThru>();
    ASSERT_TRUE(game);
    // Both are read before the first burger, while the gold is still without the pay and the car
    // is still there to ask.
    const int64_t gold = player.getM_gold(), due = pays();
    // Each order is copied, so that the loop holds even if StackBurger() changes the game's own
    // list.
    while (!game->isOver())
        for (const int ingredient : std::vector(game->order())) game->StackBurger(ingredient);
    EXPECT_TRUE(read(KivoStringUtils::toCommaString(due))) << "he is told what he has earned";
    ASSERT_TRUE(until([&] { return !findOnFloor<PopupGameDriveThru>(); }));
    EXPECT_EQ(player.getM_gold(), gold + due);
    // Otherwise the next car could follow at once, and car() might not be seen empty.
    rules.m_car_spawn = {100'000, 100'000};
    EXPECT_TRUE(until([&] { return !car(); }));
}

TEST_F(DriveThruTest, DriversHavePaidWhenThePlayerReadsIt) {
    rules.m_car_minigame = 100;
    serveCar();
    auto* game = findOnFloor<PopupGameDriveThru>();
    ASSERT_TRUE(game);
    const int64_t gold = player.getM_gold() + pays();
    while (!game->isOver())
        for (const int ingredient : std::vector(game->order()))
            engine::app().tap(game->element(MakeStr("btnMtrl%d", ingredient % 3))->worldBox().middle());
    // He leaves as soon as the game is over, without waiting for the popup to close, and must
    // still find the pay after the next login.
    signOut();
    goIn();
    ASSERT_TRUE(settled());
    EXPECT_EQ(player.getM_gold(), gold);
}

TEST_F(DriveThruTest, TwoThumbsStackABurger) {
    auto* game = openPopup(new PopupGameDriveThru(2, nullptr));
    frames(60);
    const auto keyOf = [&](int ingredient) { return game->element(MakeStr("btnMtrl%d", ingredient % 3)); };
    const std::vector<int> burger = game->order();
    const Point beside{600, 300};
    engine::App& app = engine::app();
    int thumb = 0;
    // With three different ingredients thumb 0 takes the first, thumb 1 the second and thumb 0 the
    // third. The turn after the last one comes down beside the buttons, so that the third is let
    // go in the same overlapping way.
    for (size_t i = 0; i <= burger.size(); ++i, thumb = 1 - thumb) {  // one comes down before the other has left
        // The same ingredient twice means the same button twice, so there the first thumb has to
        // leave before the other comes. The check of the size keeps the extra turn from reading
        // past the end.
        const bool isSame = i > 0 && i < burger.size() && burger[i] == burger[i - 1];
        if (isSame) app.touchUp(1 - thumb), frames(1);
        app.touchDown(i < burger.size() ? keyOf(burger[i])->worldBox().middle() : beside, thumb);
        frames(1);
        if (i > 0 && !isSame) app.touchUp(1 - thumb), frames(1);
    }
    frames(2);
    EXPECT_EQ(game->served(), 1);
}

// Who is quick taps several things while a slow machine draws one picture.
TEST_F(DriveThruTest, NoTapIsLostInASlowFrame) {
    auto* game = openPopup(new PopupGameDriveThru(3, nullptr), {.tag = Tag::driveThru});
    play(40);
    for (int burger = 1; burger <= 3; ++burger) {
        for (const int ingredient : std::vector(game->order())) {
            // The whole burger is tapped without a frame in between; play(1) below is the only one
            // that may handle it.
            engine::app().touchDown(game->element(MakeStr("btnMtrl%d", ingredient % 3))->worldBox().middle());
            engine::app().touchUp();
        }
        play(1);
        EXPECT_EQ(game->served(), burger);
    }
}

TEST_F(DriveThruTest, OthersOnlyFetchTheirOrder) {
    rules.m_car_minigame = 0;
    // Read before serveCar(), as the tap on the balloon already brings the pay.
    const int64_t gold = player.getM_gold();
    serveCar();
    EXPECT_GT(player.getM_gold(), gold);
    EXPECT_FALSE(findOnFloor<PopupGameDriveThru>());

    // Without a window nobody comes.
    ASSERT_TRUE(until([&] { return !car(); }));
    for (Furniture* window : CFurnitureMng::sharedMng()->getArrayFurnitureKind(kindDriveThru, true, 0))
        CIsometricMap::sharedMap()->removeFurnitureProcessing(window);
    // Cars are still due at the shortest wait, so only the missing window can keep them away.
    play(300);
    EXPECT_FALSE(car());
}
