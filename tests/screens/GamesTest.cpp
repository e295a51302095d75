// The small games of the shop floor: burgers for a car, and somebody who should not be here.
#include <algorithm>

#include "core/News.h"
#include "data/NpcKinds.h"
#include "data/quests/QuestKind.h"
#include "map/CIsometricMap.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/furniture/ShopFloor.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "map/people/NpcAI.h"
#include "scene/DemoGame.h"
#include "screens/games/ConfuseFightManager.h"
#include "screens/games/PopupGameDriveThru.h"
#include "screens/games/PopupIntruder.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerMoney.h"
#include "ui/Popups.h"

// Plays three small games in the demo shop and checks how they end. Each test enters the shop
// first, then starts its game through a popup or a manager and drives it by direct calls or by
// taps, while play() and until() let time pass. The outcome is read from the deeds that are told,
// the player's gold and whether the popup is still on the floor.
class GamesTest : public DemoGame {};

TEST_F(GamesTest, EachBurgerIsStackedAsItIsShown) {
    constexpr int kBurgers = 2;
    enterShop();
    std::vector<std::pair<int, int>> told;
    // The listener is there before the first game opens, so the won game and the lost one end up
    // in the same list.
    news::hear<Deed>({floor, [&told](const Deed& deed) { told.emplace_back(deed.kind, deed.target); }});
    auto* game = openPopup(new PopupGameDriveThru(kBurgers, nullptr), {.tag = Tag::driveThru});
    // A wrong one costs the whole burger, but no served one.
    game->StackBurger(game->order()[0]);
    // Whatever is asked, this gives another one: 1 becomes 2, 2 becomes 3 and 3 becomes 1.
    game->StackBurger(game->order()[1] % 3 + 1);
    EXPECT_EQ(game->served(), 0);
    // Each burger is stacked from its first ingredient, also after the wrong one above. The order
    // is copied because the last ingredient may put a new one in its place while the loop still
    // runs.
    for (int i = 0; i < kBurgers; ++i)
        for (const int ingredient : std::vector(game->order())) game->StackBurger(ingredient);
    EXPECT_EQ(game->served(), kBurgers);
    EXPECT_TRUE(game->isOver());
    game->StackBurger(1);                          // nobody is hungry any more
    play(200);
    EXPECT_FALSE(findOnFloor<PopupGameDriveThru>());

    // This time nothing is stacked, so only the clock can end the game.
    game = openPopup(new PopupGameDriveThru(kBurgers, nullptr), {.tag = Tag::driveThru});
    ASSERT_TRUE(until([&] { return game->isOver(); }));  // too slow
    EXPECT_EQ(game->served(), 0);
    ASSERT_TRUE(until([] { return !findOnFloor<PopupGameDriveThru>(); }));
    const auto count = [&told](int kind) { return std::ranges::count(told, std::pair{kind, -1}); };
    EXPECT_EQ(count(questDriveThruWon), 1) << "quests without a target ask for -1";
    EXPECT_EQ(count(questDriveThruLost), 1);
}

TEST_F(GamesTest, AnIntruderPaysForEachTapAndRuns) {
    enterShop();
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    GCharacter* intruder = shopfloor::character(floor->addPlayer(npcIntruder, 20, 80, 0, 0, jobAny, 0, false));
    ASSERT_TRUE(intruder);
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    openPopup(new PopupIntruder(intruder), {.tag = Tag::intruder});
    play(20);
    // Three taps more than are paid for: with a limit of 10, 13 taps must bring gold 10 times.
    for (int i = 0; i < rules.m_intruder_max_touch + 3; ++i) {
        tapAt({320, 180});
        play(2);
    }
    EXPECT_FALSE(findOnFloor<PopupIntruder>());
    EXPECT_EQ(UIBasePopup::popupCount, 0) << "the last taps open nothing behind it";
    EXPECT_EQ(PlayerMoney::sharedData()->getM_gold(), gold + rules.m_intruder_gold * rules.m_intruder_max_touch);
    EXPECT_EQ(intruder->ai()->getM_curAIWork(), 2);
}

TEST_F(GamesTest, GuestsFightUntilThePlayerComesOrTheyCalmDown) {
    enterShop();
    auto* fight = ConfuseFightManager::getInstance();
    // Given to until(), this asks for a fight again and again until one starts. Called once, it
    // tells whether a fight starts right now.
    const auto begins = [&] {
        fight->startFight();
        return fight->isFighting();
    };
    ASSERT_TRUE(until(begins));                    // once there are guests
    auto* bubbles = CIconFurnitureStandMng::sharedMng();
    FurnitureFuncStand* stand = CFurnitureMng::sharedMng()->getArrFurnitureStand().front();
    bubbles->createIconCollectStand(stand);        // its goods are sold meanwhile
    EXPECT_FALSE(bubbles->getIconWithTargetFurniture(stand)->isVisible());
    // Nobody taps here, so this fight has to end by itself, and the hidden icon must come back
    // with its end.
    ASSERT_TRUE(until([&] { return !fight->isFighting(); }));
    EXPECT_TRUE(bubbles->getIconWithTargetFurniture(stand)->isVisible());
    CIsometricMap::sharedMap()->setFocusedFloor(1);
    EXPECT_FALSE(begins()) << "the player is upstairs";
    CIsometricMap::sharedMap()->setFocusedFloor(0);
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();

    int settled = 0;
    // Listening starts after the first fight, so the count holds just the one that the player
    // settles.
    news::hear<Deed>({floor, [&settled](const Deed& deed) { settled += deed.kind == questConfuseFight; }});
    ASSERT_TRUE(until(begins));
    tap("I'm coming!");
    ASSERT_TRUE(until([&] {
        tapAt({320, 180});
        return !fight->isFighting();
    }));
    EXPECT_EQ(settled, 1);
    EXPECT_GT(PlayerMoney::sharedData()->getM_gold(), gold);
}
