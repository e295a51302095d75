// The day's tasks, and the boxes that their points open.
#include <algorithm>

#include "commands/quests/KivoSendDataQuest.h"
#include "data/furniture/FurnitureKind.h"
#include "data/quests/QuestKind.h"
#include "map/CIsometricMap.h"
#include "scene/DemoGame.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/hud/UIMain.h"
#include "screens/quests/GoTo.h"
#include "screens/quests/PannelDWMQuest.h"
#include "state/items/PostDataManager.h"
#include "state/player/PlayerFloors.h"
#include "ui/Popups.h"

// Checks the tasks of a day and a week: progress, rewards, the way to where a task is done, the
// change at midnight and the boxes that points open. count() reports progress to the server
// without doing the work, and takeRewardOf() taps the button in the right row. Tests on midnight
// advance the server's clock and need an exchange with the server before the client notices the
// new day.
class TasksTest : public DemoGame {
protected:
    TasksTest() : DemoGame(builtWorld(), "grown") {}

    const DWMQuestManager& tasks = *DWMQuestManager::getInstance();
    // Sends one request for each time and waits once for them all, so the progress is complete
    // when it returns.
    void count(int task, int times) {
        for (int i = 0; i < times; ++i) KivoSendDataQuest::callDWMQuestUpdate(KivoSendDataQuest::kCounted, task);
        ASSERT_TRUE(answered());
    }
    // Of the task that has come so far.
    void takeRewardOf(const char* progress) {
        const Label* done = read(progress);
        ASSERT_TRUE(done);
        for (const Label* button : texts())
            if (button->text() == "Take it" &&
                std::abs(button->worldBox().middle().y - done->worldBox().middle().y) < 20)
                return tap(button);
    }
};

TEST_F(TasksTest, ThoseOfAWeekAreRewardedOnTheirOwnPage) {
    constexpr int kBakeTwentyTimes = 5;
    enterShop();
    count(kBakeTwentyTimes, 20);
    ASSERT_TRUE(tasks.isHaveCompleteQuest());
    openPopup(new PannelDWMQuest, {.tag = Tag::missions});
    // The reward lies on the page of the week, which isn't the one shown first.
    tap("This week");
    takeRewardOf("20/20");
    EXPECT_TRUE(until([this] { return !tasks.isHaveCompleteQuest(); }));
}

TEST_F(TasksTest, ATipLiesAtItsRowUntilTheNextTap) {
    enterShop();
    openPopup(new PannelDWMQuest, {.tag = Tag::missions});
    ASSERT_TRUE(answered());
    frames(60);
    const Label* const key = read("Tip");
    ASSERT_TRUE(key);
    // The tip is recognised by the count: one text more than before, and the last in the list
    // because it was added last.
    const size_t before = texts().size();
    tap(key);
    ASSERT_EQ(texts().size(), before + 1);
    const Rect tip = texts().back()->worldBox();
    // Nearly centred on its key, and at most about a row above or below it.
    EXPECT_LT(std::abs(tip.middle().x - key->worldBox().middle().x), 10);
    EXPECT_LT(std::abs(tip.middle().y - key->worldBox().middle().y), 60);
    tap(key);
    EXPECT_EQ(texts().size(), before);
}

TEST_F(TasksTest, WhoeverIsToBakeAnythingFindsWhatHeCanBake) {
    constexpr int kAnything = 0, kBerrySorbet = 902;
    enterShop();
    ASSERT_TRUE(answered());                       // which recipes he has learned
    // Recipe 0 stands for any. Either window will do, depending on whether something is already
    // being made.
    EXPECT_TRUE(goTo(questMake, kAnything));
    // The baker may have been quicker.
    EXPECT_TRUE(
        until([] { return read("Make") || read("Something is in the making. Tap it to see how long it takes."); }));
    EXPECT_TRUE(goTo(questMake, kBerrySorbet));
    EXPECT_NE(PlayerFloors::sharedData()->getM_mapArea(), CIsometricMap::kFarm) << "the ice machine stands in the shop";
}

TEST_F(TasksTest, WhoeverWantsALargerShopIsLedThereFromTheFarm) {
    enterShop();
    // Changes to the farm first, so goTo() has to lead back before it can open the shop for
    // decorations.
    KivoUtility::getUIMain()->onBtnAreaChange({});
    EXPECT_TRUE(goTo(questLargerShop, 1));
    EXPECT_NE(PlayerFloors::sharedData()->getM_mapArea(), CIsometricMap::kFarm);
    EXPECT_TRUE(until([] { return findOnFloor<UIDecoShop>(); }));
}

TEST_F(TasksTest, WhoeverWantsAnIceMachineIsLedToWhereItIsSold) {
    enterShop();
    ASSERT_TRUE(isFree());
    EXPECT_TRUE(goTo(questFurnitureOfKind, kindFreeze));
    EXPECT_TRUE(until([] { return read("Ice machine"); }));
}

TEST_F(TasksTest, ANewDayBringsNewOnesToAnOpenGame) {
    constexpr int kBakeThreeTimes = 1, kDay = 24 * 3600;
    enterShop();
    count(kBakeThreeTimes, 3);
    // Fetched from the manager at each call, so it also reads the new day's entry.
    const auto baked = [] { return DWMQuestManager::getInstance()->getDWMDataByIdx(1)->progress; };
    EXPECT_EQ(baked(), 3);
    // The letters are emptied first, so those found later came with the new day.
    server.player()->more["posts"] = demo::list();
    server.advance(kDay);
    ASSERT_TRUE(answered());                       // the game hears how late it is
    EXPECT_TRUE(until([&] { return baked() == 0; }));
    constexpr int kTitle = 10;
    const Json::Value& letters = server.player()->more["posts"];
    const auto title = [](const Json::Value& letter) { return letter[kTitle].asString(); };
    // The last argument makes the count compare titles and not whole letters. Exactly one is
    // expected, for the one finished task.
    EXPECT_EQ(std::ranges::count(letters, "Tasks of the day", title), 1) << "the reward that he hadn't taken";
    EXPECT_EQ(PostDataManager::getInstance()->getCheckPostCount(), static_cast<int>(letters.size()));
}

// Whoever taps a reward before the page knows is told where it went.
TEST_F(TasksTest, APageThatStaysOpenOverMidnightShowsTheNewOnes) {
    constexpr int kBakeThreeTimes = 1;
    enterShop();
    count(kBakeThreeTimes, 3);
    // The division drops what has passed of the day, and adding one gives the next midnight: two
    // days and 100 seconds become three days.
    const int64_t now = server.now(), midnight = (now / demo::kDay + 1) * demo::kDay;
    // Stops 20 seconds before midnight, and the 25 further down cross it. The open page still
    // shows 3/3 then, and its button is tapped in that state.
    server.advance(midnight - 20 - now);
    KivoSendDataQuest::callDWMQuestInfo(1);
    ASSERT_TRUE(until([] { return findOnFloor<PannelDWMQuest>(); }));
    play(60);                                      // it has slid in
    server.advance(25);
    takeRewardOf("3/3");
    // The tap on the old reward is answered with a message, which has to be closed before the new
    // tasks can be read.
    tap("OK");
    EXPECT_TRUE(until([] { return read("0/3"); }));

    count(kBakeThreeTimes, 3);
    ASSERT_TRUE(until([] { return read("3/3"); }));
    // This time nothing is tapped: the open page must change to the new tasks by itself.
    server.advance(demo::kDay);
    ASSERT_TRUE(answered());                       // the game hears how late it is
    EXPECT_TRUE(until([] { return read("0/3"); }));
}

TEST_F(TasksTest, PayNoExperienceOnceNoLevelFollows) {
    enum { gold = 1, experience = 14 };
    constexpr int kFillStands = 3;
    // Level 31 still earns experience, while at 32 the same task pays gold.
    for (const auto& [level, reward] : {std::pair{31, experience}, {32, gold}}) {
        (*server.player())["level"] = level;
        // Entered anew in each round, after the server's level was set, so the tasks are made for
        // that level.
        enterShop();
        ASSERT_TRUE(until([&] { return tasks.getListByDWM(missionDaily).size() == 6; }));
        EXPECT_EQ(DWMQuestData::find(kFillStands)->rewards[0].reward_type, reward) << level;
    }
}

TEST_F(TasksTest, ThePageCountsTheTimeThatIsLeft) {
    enterShop();
    ASSERT_TRUE(answered());
    openPopup(new PannelDWMQuest, {.tag = Tag::missions});
    // Gives an empty text while the page shows no time yet, which is what the next line waits on.
    const auto left = [] {
        for (const Label* text : texts())
            if (text->text().ends_with(" left")) return text->text();
        return std::string();
    };
    ASSERT_TRUE(until([&] { return !left().empty(); }));
    const std::string before = left();
    // An hour is enough to change the text, however coarsely it is written.
    server.advance(3600);
    ASSERT_TRUE(answered());  // which tells the time
    EXPECT_TRUE(until([&] { return left() != before; }));
}

TEST_F(TasksTest, PointsOpenTheBoxesOneAfterTheOther) {
    constexpr int kBakeThreeTimes = 1;
    enterShop();
    openPopup(new PannelDWMQuest, {.tag = Tag::missions});
    ASSERT_TRUE(answered());
    // The label is the first child of its tab, so a second one is the tick.
    const auto isTicked = [] { return read("Boxes")->parent()->childCount() > 1; };
    EXPECT_FALSE(isTicked());
    count(kBakeThreeTimes, 3);
    EXPECT_TRUE(until(isTicked)) << "points wait behind it";
    tap("Boxes");
    tap("Take it");
    const auto& tasks = *DWMQuestManager::getInstance();
    // The finished task brings 25 points: enough for the box at 20 and too few for the one at 40.
    ASSERT_TRUE(until([&] { return tasks.getNewDailyQuestPoint() == 25; }));

    tap("40");                                     // it needs more, and tells what it holds
    EXPECT_TRUE(read("It holds"));
    EXPECT_EQ(tasks.getNewDailyQuestRwdGet(), 0);
    tap("20");
    ASSERT_TRUE(until([&] { return tasks.getNewDailyQuestRwdGet() == 1; }));
    ASSERT_TRUE(until([] { return read("Well done! This is for you."); }));
    tap("OK");
    // The tick goes, because the box at 20 is taken and 25 points don't reach the next.
    EXPECT_TRUE(until([&] { return read("Boxes") && !isTicked(); }));
}
