// A new level in the running game.
#include <algorithm>

#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/NpcKinds.h"
#include "engine/Sprite.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "scene/DemoGame.h"
#include "screens/hud/UIMain.h"
#include "screens/notices/CLevelUpPopup.h"
#include "screens/orders/UIFourniture.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/levels/LevelUpManager.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/quests/StoryDataManager.h"
#include "ui/Popups.h"

// Drives the running shop through level-ups and checks when CLevelUpPopup appears on the floor,
// what it holds back and what it sets off. A level comes in one of two ways: reach() changes the
// game's own state, while a rise of "exp" on the server's player, followed by answered(), takes
// the road through the server. The tests then let frames pass, sixty to a second, or wait with
// until(), and look at the popups, the story flag or the server's count of requests.
class LevelsTest : public DemoGame {
protected:
    // Looks at the floor's direct children, in their order there. The pointers are borrowed from
    // the floor, so ask again after a close() instead of keeping the list.
    std::vector<CLevelUpPopup*> news() {
        std::vector<CLevelUpPopup*> found;
        for (const auto& one : floor->children())
            if (auto* popup = dynamic_cast<CLevelUpPopup*>(one.get())) found.push_back(popup);
        return found;
    }
    // Changes the game's side and leaves the server's player at its old level. Tests that compare
    // both sides or count requests for gifts therefore raise "exp" on the server instead.
    void reach(int level) {
        PlayerMoney::sharedData()->setM_level(level);
        LevelUpManager::getInstance()->setM_bLevelUp(true);
    }
};

TEST_F(LevelsTest, AreAnnouncedOnceWhenThePlayerIsFree) {
    constexpr int kSecond = 60;
    enterShop();
    const Sprite* guide = KivoUtility::getUIMain()->m_spMenuGuide;
    ASSERT_TRUE(guide);
    floor->setIsMakingMode(true);
    reach(7);
    frames(2 * kSecond);
    EXPECT_TRUE(news().empty()) << "he is making something";
    floor->setIsMakingMode(false);
    // Half a second of freedom is too short for the popup. It has to stand there after 30 + 60 =
    // 90 frames.
    frames(kSecond / 2);
    EXPECT_TRUE(news().empty());
    EXPECT_FALSE(guide->isVisible());
    // Level 8 comes while 7 is still untold, so a count of one below means that both share a
    // popup.
    reach(8);
    frames(kSecond);
    ASSERT_EQ(news().size(), 1u);
    EXPECT_TRUE(guide->isVisible()) << "the menu has grown";
    EXPECT_TRUE(std::ranges::any_of(
        texts(), [](const Label* one) { return one->text().find("world map") != std::string::npos; }));
    news().front()->close();
    reach(10);
    frames(2 * kSecond);
    // One again, not two: the closed popup has left the floor.
    EXPECT_EQ(news().size(), 1u);
    EXPECT_FALSE(guide->isVisible());
}

// The board is read first: what is new comes onto it a second later.
TEST_F(LevelsTest, ShowWhatTheyBringAfterAMoment) {
    constexpr int kSecond = 60, kBerryBuns = 5;
    enterShop();
    reach(kBerryBuns);
    ASSERT_TRUE(until([this] { return !news().empty(); }));
    const Ptr<Label> caption = read("New Recipe");
    ASSERT_TRUE(caption);
    // 54 frames after the popup was found the caption's parent is still fully transparent; 30
    // more, 84 in all, and it is fully opaque. The opacity is read from the parent, as the label
    // is faded together with it.
    frames(kSecond * 9 / 10);
    EXPECT_EQ(caption->parent()->opacity(), 0);
    frames(kSecond / 2);
    EXPECT_EQ(caption->parent()->opacity(), 255);
}

TEST_F(LevelsTest, AreSeenAtOnceOnWhoHasWaitedForThem) {
    constexpr int kSmith = 10;
    static constexpr IntPoint kAtHisAnvil{25, 38};
    enterShop();
    const auto isAtWork = [this] {
        return std::ranges::any_of(floor->getM_charManager()->getM_charInstance(), [&](const auto& one) {
            return one->getM_npcType() == npcCrafter && one->currentCell() == kAtHisAnvil;
        });
    };
    // Had a crafter stood at the anvil from the start, the wait at the end would prove nothing.
    EXPECT_FALSE(isAtWork());
    reach(kSmith);
    EXPECT_TRUE(until(isAtWork));
}

// The level's gifts may come while its popup is open.
TEST_F(LevelsTest, AreAnnouncedBeforeTheStoryGoesOn) {
    enterShop();
    PlayerNotes& player = *PlayerNotes::sharedData();
    PlayerMoney& money = *PlayerMoney::sharedData();
    player.setEpisodeStep(1);
    player.setStoryStep(3);
    reach(7);
    ASSERT_TRUE(until([this] { return !news().empty(); }));
    // One more point of experience stands for a gift that arrives. Level, episode and step are
    // already such that the story can begin, as the last line shows, so it is the open popup that
    // holds it back.
    money.setEXP(money.getM_Exp() + 1);
    EXPECT_FALSE(StoryDataManager::getInstance()->getIsStory());
    news().front()->close();
    EXPECT_TRUE(until([] { return StoryDataManager::getInstance()->getIsStory(); }));
}

TEST_F(LevelsTest, LetTheStoryWaitForOpenWindows) {
    enterShop();
    PlayerMoney& player = *PlayerMoney::sharedData();
    PlayerNotes& notes = *PlayerNotes::sharedData();
    // The level is set without the level-up flag that reach() raises, so that the furniture window
    // is what the story waits for, not a popup with news.
    player.setM_level(7);
    notes.setEpisodeStep(1);
    notes.setStoryStep(3);
    const auto isTold = [] { return StoryDataManager::getInstance()->getIsStory(); };
    openPopup(new UIFourniture(0, 0));
    player.setEXP(player.getM_Exp() + 1);
    EXPECT_FALSE(isTold());
    findOnFloor<UIFourniture>()->BackToGamePlay();
    // No further experience is given after the window has closed: the story has to remember by
    // itself that it is due.
    EXPECT_TRUE(until(isTold));
}

// He takes bread out of one oven after the other, and would turn the first page unread.
TEST_F(LevelsTest, LetTheStoryWaitForBusyHands) {
    enterShop();
    PlayerMoney& player = *PlayerMoney::sharedData();
    player.setM_level(7);
    PlayerNotes::sharedData()->setEpisodeStep(1);
    PlayerNotes::sharedData()->setStoryStep(3);
    const auto isTold = [] { return StoryDataManager::getInstance()->getIsStory(); };
    constexpr int kSecond = 60, kTaps = 5;
    constexpr Point kStreet{330, 12};
    // Each round taps, gives a reason for the story to begin and lets a second pass. Five rounds
    // make 300 frames without a story, so a wait that counted from the first tap alone and was
    // shorter than that would fail here.
    for (int i = 0; i < kTaps; ++i) {
        engine::app().tap(kStreet);
        player.setEXP(player.getM_Exp() + 1);
        frames(kSecond);
        EXPECT_FALSE(isTold());
    }
    EXPECT_TRUE(until(isTold));
}

TEST_F(LevelsTest, TellTheNewsOfEachThatWasReached) {
    constexpr int kSecond = 60;
    enterShop();
    const int before = PlayerMoney::sharedData()->getM_level();
    const auto newThings = [&](int level) {
        reach(level);
        frames(2 * kSecond);
        const auto captions =
            std::ranges::count_if(texts(), [](const Label* one) { return one->text() == "New Recipe"; });
        // The popup has to go before the next call, or its captions would be counted again with
        // the new ones.
        news().front()->close();
        return captions;
    };
    // The jump over three levels has to come first and is kept in a variable, because C++ does not
    // fix the order in which two arguments are evaluated. From level 4, say, it goes to 7, and the
    // second call then adds 8 alone.
    const auto ofThree = newThings(before + 3);
    EXPECT_GT(ofThree, newThings(before + 4));
}

// What is left over counts towards the last of the levels.
TEST_F(LevelsTest, MayComeSeveralAtOnce) {
    enterShop();
    const PlayerMoney& player = *PlayerMoney::sharedData();
    const int before = player.getM_level();
    // The gifts counted at the end belong to levels 6 and 7, so the player has to start below
    // both.
    ASSERT_LT(before, 6);
    (*server.player())["exp"] += 5000;
    ASSERT_TRUE(answered());
    EXPECT_GT(player.getM_level(), before + 1);
    EXPECT_EQ(player.getM_level(), (*server.player())["level"]);
    EXPECT_EQ(player.getM_Exp(), (*server.player())["exp"]);
    EXPECT_TRUE(until([&] { return server.asked("setinventoryitem") == 2; })) << "the gifts of the levels between";
}

// He may close the game before he is free for the news.
TEST_F(LevelsTest, AreAnnouncedOnceThoughTheGameEndsBefore) {
    constexpr int kSecond = 60;
    enterShop();
    floor->setIsMakingMode(true);
    (*server.player())["exp"] += 5000;
    ASSERT_TRUE(answered());
    frames(2 * kSecond);
    ASSERT_TRUE(news().empty());
    // Entering again stands for the next start. The news that was held back has to come now, and
    // the gifts are asked for with it.
    enterShop();
    ASSERT_TRUE(until([this] { return !news().empty(); }));
    EXPECT_TRUE(until([&] { return server.asked("setinventoryitem") == 2; })) << "the gifts of levels 6 and 7";
    // The popup was never closed, yet having been shown is enough: a third start stays silent and
    // the count of gift requests remains two.
    enterShop();
    frames(2 * kSecond);
    EXPECT_TRUE(news().empty());
    EXPECT_EQ(server.asked("setinventoryitem"), 2);
}

TEST_F(LevelsTest, AreAnnouncedInTheGemShopAndTakeEffectOnTheFloor) {
    enterShop();
    const int before = PlayerMoney::sharedData()->getM_level();
    int seen = 0;
    // Zero means that nothing was heard yet. The listener writes into a local variable, so it must
    // not be called after the test's body has ended.
    news::hear<LevelSeen>({floor, [&seen](const LevelSeen& level) { seen = level.level; }});
    floor->onStartAddCashGold(CPannelAddCashGoldNew::kGold);
    const auto shop = [] { return findOnFloor<CPannelAddCashGoldNew>(); };
    ASSERT_TRUE(until([&] { return shop() != nullptr; }));
    (*server.player())["exp"] += 500;
    ASSERT_TRUE(answered());
    ASSERT_EQ(news().size(), 1u);
    news().front()->close();
    // Closing the popup is not enough for LevelSeen while the gem shop is open; the event follows
    // once the shop is left.
    EXPECT_EQ(seen, 0) << "chapters and stories would begin under the shop";
    shop()->BackToGamePlay();
    EXPECT_TRUE(until([&] { return seen > before; }));
    // Back on the floor the level takes effect without being announced a second time.
    EXPECT_TRUE(news().empty());
}
