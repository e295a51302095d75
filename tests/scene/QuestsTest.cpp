// Quests and missions in the running game, with the demo server.
#include "commands/quests/KivoSendDataQuest.h"
#include "core/Json.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/Player.h"
#include "data/quests/QuestKind.h"
#include "map/effects/UIArrowAni.h"
#include "scene/DemoGame.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/hud/UIMain.h"
#include "screens/quests/GameSceneQuest.h"
#include "screens/quests/UIMenuQuest.h"
#include "server/Wire.h"
#include "state/StateManager.h"
#include "state/player/PlayerMoney.h"
#include "state/quests/DWMQuestManager.h"
#include "state/quests/QuestBook.h"
#include "state/recipes/RecipeInven.h"
#include "tests/data/SmallTable.h"
#include "ui/Popups.h"

// Plays quests through the game's quest book against a demo server and checks that book, buttons
// and server agree. A line goes from a running story over its window and its reward to the next
// story; the tests push it with the book's calls or with taps, then wait until the answer is in.
// The fixtures share the book and the player's money, which are the game's single instances.
// FirstQuestsTest sets the server's quests before entering the shop, so the game starts with them.
// The plain test among them needs no running game and checks how rewards and missions are read.
class QuestsStage : public DemoGame {
protected:
    QuestBook& book = *QuestBook::getInstance();
    PlayerMoney& player = *PlayerMoney::sharedData();
};

class QuestsTest : public QuestsStage {
protected:
    static constexpr int kMake = 2, kRolls = 501;  // a kind of quest, and what the seventh story asks for

    QuestsTest() {
        enterShop();
        StateManager::getInstance()->m_curWorkState.m_isDailyBonusChecked = true;
        EXPECT_TRUE(until([this] { return main().state == lineRuns; }));
        // The tests start from a story that has been read and runs, so that part is done here; a
        // new story comes unread.
        book.Change_Quest_Read(1);
        EXPECT_TRUE(answered());
    }
    const QuestStateData& main() { return *book.line(1); }
    int progress() { return main().quest->objectives[0].progress; }
    bool answered() {
        return DemoGame::answered() &&
               until([this] { return main().state != lineSent && main().state != lineSeen; });
    }
};

TEST_F(QuestsTest, CountWhatThePlayerDoesAndGoOnWhenTheyAreRewarded) {
    ASSERT_EQ(main().quest->s_story_num, 7);
    EXPECT_EQ(book.getQuestTargetNumberListByQuestKind(kMake), std::vector<int>{kRolls});
    news::tell(RecipeBegun{502, 1, false});
    EXPECT_EQ(progress(), 0) << "other bread";
    news::tell(RecipeBegun{kRolls, 1, false});
    ASSERT_TRUE(answered());
    EXPECT_EQ(progress(), 1);
    EXPECT_EQ(server.player()->more["quests"][0][4].asInt(), 1);
    book.Change_Quest_Value(kMake, kRolls, 50);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(book.IsQuestOK(1));

    const int64_t gold = player.getM_gold();
    book.Change_Quest_Complete(1);
    ASSERT_TRUE(until([this] { return main().quest->s_story_num == 8 && main().state == lineRuns; }));
    EXPECT_EQ(player.getM_gold(), gold + 240);
    EXPECT_FALSE(main().quest->s_read);
}

TEST_F(QuestsTest, AreOpenedAndRewardedWithTheFinger) {
    book.Change_Quest_Value(kMake, kRolls, 50);
    ASSERT_TRUE(answered());
    tap(main().button);
    ASSERT_TRUE(until([] { return findOnFloor<GameSceneQuest>(); }));
    EXPECT_EQ(main().state, linePopupOpen);
    tap(findOnFloor<GameSceneQuest>()->element("btn_ok"));
    ASSERT_TRUE(until([] { return findOnFloor<PopupXmlOneButton>(Tag::popup); }));
    EXPECT_EQ(main().state, lineRewardOpen);
    play(40);                                      // the window still grows
    tap(findOnFloor<PopupXmlOneButton>(Tag::popup)->element("btn_confirm"));
    EXPECT_TRUE(until([this] { return main().quest->s_story_num == 8 && main().state == lineRuns; }));
    EXPECT_EQ(UIBasePopup::popupCount, 0);
}

TEST_F(QuestsTest, AreNamedBeforeTheyAreFinishedForGems) {
    tap(main().button);
    ASSERT_TRUE(until([] { return findOnFloor<GameSceneQuest>(); }));
    play(40);
    tap("Finish now");
    EXPECT_TRUE(until([] { return read("Bake bread rolls\nFulfil this wish at once?"); }));
}

// "Set up a third stand": who has two lacks one.
TEST_F(QuestsTest, ShowWhatStandsInTheShopAlready) {
    constexpr int kBreadStand = 22006;
    QuestObjective wish;
    wish.kind = questManyFurniture;
    wish.target = kBreadStand;
    const int standing = ::player::standing(kBreadStand);
    ASSERT_GT(standing, 0);
    // With two stands the first goal is 3, and 2 are shown. Then the goal becomes 1, and the tap
    // records 1, not 2.
    wish.goal = standing + 1;
    EXPECT_EQ(QuestBook::shownProgress(wish), standing);
    wish.goal = standing - 1;
    main().quest->objectives[0] = wish;
    tap(main().button);
    EXPECT_TRUE(until([] { return findOnFloor<GameSceneQuest>(); })) << "one tap counts it and opens it";
    EXPECT_EQ(progress(), wish.goal) << "and no more than he is asked for";
    wish.kind = questMake;
    EXPECT_EQ(QuestBook::shownProgress(wish), 0);
}

// It waits for the level that allows the next size, but not for a size that never comes.
TEST_F(QuestsTest, AskForALargerShopAsLongAsThereIsOne) {
    constexpr int kLargest = 17;
    player.setM_level(1);
    QuestObjective& wish = main().quest->objectives[0];
    // wish refers to the quest's own objective, so clearing it also resets the progress that is
    // checked at the end.
    wish = {};
    wish.kind = questLargerShop;
    wish.goal = 1;
    EXPECT_FALSE(book.ReComputeQuest(1));
    PlayerFloors::sharedData()->setM_shopLevel(kLargest, 0);
    EXPECT_TRUE(book.ReComputeQuest(1));
    EXPECT_EQ(progress(), wish.goal);
}

TEST_F(QuestsTest, TakeBackWhatTheServerRefuses) {
    const int cash = player.getM_cash();
    server.refuse("qupdate", 1);
    // Shown as done at once, before the answer; the refusal then sets progress and gems back.
    ASSERT_TRUE(book.Update_Quest_Cash(1, 1));
    EXPECT_TRUE(book.IsQuestOK(1));
    ASSERT_TRUE(answered());
    EXPECT_EQ(progress(), 0);
    EXPECT_EQ(player.getM_cash(), cash);
    server.refuse("qupdate", 0);

    ASSERT_TRUE(book.Update_Quest_Cash(1, 1));
    // A second update leaves while the payment is still under way. The line must stay done and
    // cost 3 gems, not 6.
    book.request_quest_update(1);                // meanwhile
    ASSERT_TRUE(answered());
    EXPECT_TRUE(book.IsQuestOK(1));
    EXPECT_EQ(player.getM_cash(), cash - 3) << "it is paid once";
    EXPECT_EQ((*server.player())["cash"], player.getM_cash());

    server.refuse("qupdate", 1);
    book.Change_Quest_Complete(1);
    // The button goes with the request, so a second tap has nothing to claim, and comes back when
    // the request fails.
    EXPECT_FALSE(main().button);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(main().button) << "the reward can be claimed again";
    EXPECT_FALSE(main().quest->s_complete);
    server.refuse("qupdate", 0);

    server.changeAnswers([](std::string) {  // recorded, but nothing is given
        return demo::packAnswer(
            *demo::parseJson(R"({"retCode":0,"rdata":"qupdate","data":[-1,0],"rdata2":[0,[1,0,7,1,0,0,0,0,1,0]]})"));
    });
    book.Change_Quest_Complete(1);
    EXPECT_FALSE(main().button);
    ASSERT_TRUE(until([this] { return main().button != nullptr; })) << "and again";
    server.changeAnswers({});
}

TEST_F(QuestsTest, CountForMissionsNoMoreThanTheyNeed) {
    auto* missions = DWMQuestManager::getInstance();
    KivoSendDataQuest::callDWMQuestInfo(0);
    ASSERT_TRUE(answered());
    ASSERT_EQ(missions->getListByDWM(missionDaily).size(), 6u);
    // Two ovens report 50 rolls each, but mission 1 stops at 3.
    for (int oven = 0; oven < 2; ++oven) book.Change_Quest_Value(kMake, kRolls, 50);
    ASSERT_TRUE(answered());
    EXPECT_EQ(missions->getDWMDataByIdx(1)->progress, 3);
    // Each step that counts is one request, so the server must have seen as many as the missions'
    // progress adds up to; mission 1 alone accounts for 3.
    int counted = 0;
    for (const DWMQuestData& mission : missions->quests()) counted += mission.progress;
    EXPECT_EQ(server.asked("dwmupdate"), counted) << "the next tap waits for each request";
    EXPECT_TRUE(missions->isHaveCompleteQuest());
    const int64_t gold = player.getM_gold();
    KivoSendDataQuest::callDWMQuestUpdate(KivoSendDataQuest::kTakeReward, 1);
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_gold(), gold + 2 * 60 * (player.getM_level() + 1));
    EXPECT_EQ(missions->getListByDWM(missionDaily).back()->quest_index, 1) << "what is done comes last";
    EXPECT_FALSE(missions->isAllClearQuest(missionDaily));
}

TEST_F(QuestsTest, ShowNewAndFinishedOnesFirstThreeToAPage) {
    enum { kSecond = 2, kThird = 3 };
    const auto places = [this] {
        std::vector<float> heights;
        for (int number = 1; number <= kThird; ++number) heights.push_back(book.line(number)->button->position().y);
        return heights;
    };
    ASSERT_TRUE(until([this] { return book.line(kSecond)->button && book.line(kThird)->button; }));
    for (int number : {kSecond, kThird}) book.Change_Quest_Read(number);
    ASSERT_TRUE(answered());
    const auto before = places();
    book.Change_Quest_Value(kMake, kRolls, 1);
    ASSERT_TRUE(answered());
    EXPECT_EQ(places(), before) << "what only goes on keeps its place";
    book.Update_Quest_Cash(1, 1);
    ASSERT_TRUE(answered());
    EXPECT_GT(places()[0], places()[1]);
    EXPECT_GT(places()[0], places()[2]);
    book.PageChange();
    EXPECT_TRUE(main().button->isVisible()) << "there is one page only";
}

TEST_F(QuestsTest, AreThereAgainAfterAStayAtTheTitle) {
    floor->BackToMenuScene();
    frames(2);
    enterShop();
    StateManager::getInstance()->m_curWorkState.m_isDailyBonusChecked = true;
    EXPECT_TRUE(until([this] { return main().button && main().state == lineRuns; }));
    ASSERT_TRUE(main().button);
    EXPECT_EQ(main().button->parent(), KivoUtility::getUIMain()->questColumn());
}

TEST_F(QuestsTest, FollowOneAnotherToTheEndOfEachLine) {
    player.setM_level(player.maximumLevel);
    // Takes one step per call: reads an unread story, claims a done one, or else fulfils its
    // wishes. until() calls it again and again, and a line that waits for an answer is left alone.
    const auto playOn = [this](int number) {
        const QuestStateData& line = *book.line(number);
        if (line.state != lineRuns) return;
        if (!line.quest->s_read) return book.Change_Quest_Read(number);
        if (line.quest->isDone()) return book.Change_Quest_Complete(number);
        // Goes through a copy, since Change_Quest_Value works on the same quest while the loop
        // runs.
        for (const QuestObjective& asked : std::array(line.quest->objectives))
            if (asked.isThere()) book.Change_Quest_Value(asked.kind, asked.target, asked.goal);
    };
    EXPECT_TRUE(until([&] {
        int ended = 0;
        for (int number = 1; number <= questbook::kStoryLines; ++number) {
            playOn(number);
            ended += book.line(number)->state == lineEnded && !book.line(number)->button;
        }
        return ended == questbook::kStoryLines;
    }));
}

TEST_F(QuestsTest, OfADayFollowOneAnotherAndComeAgainWithANewLevel) {
    std::string days = "lev line count period\n";
    // The count is 2 in seven equal rows, so the line has the stories 1 and 2 and ends after the
    // second, whatever the day.
    for (int day = 0; day < 7; ++day) days += "5353 1 2 1\n";
    writeTable("DailyQuestInfo", days);
    loadTables();
    const QuestStateData& daily = *book.line(questbook::kDailyLine);
    ASSERT_TRUE(until([&] { return daily.story == 1; }));
    book.Response_OK(questbook::kDailyLine, QuestBook::kNextQuest);
    EXPECT_EQ(daily.story, 2);
    book.Response_OK(questbook::kDailyLine, QuestBook::kNextQuest);
    EXPECT_EQ(daily.state, lineEnded);
    book.lookForExtraQuests();
    EXPECT_TRUE(until([&] { return daily.story == 1; }));
}

// An old player's quests may still stand at the lessons.
class FirstQuestsTest : public QuestsStage {
protected:
    FirstQuestsTest() {
        Json::Value first;
        for (int value : {1, 0, 3, 0, 0, 0, 1, 100, 0}) first.append(value);
        server.player()->more["quests"].append(first);
        enterShop();
        StateManager::getInstance()->m_curWorkState.m_isDailyBonusChecked = true;
    }
};

TEST_F(FirstQuestsTest, AreTaughtByTheMentorAndRewarded) {
    constexpr int kHire = 25, kJoon = 2;
    const auto isAt = [this](int state) { return [this, state] { return book.line(1)->state == state; }; };
    ASSERT_TRUE(until(isAt(lineTeaches)));
    tap(book.line(1)->button);
    ASSERT_TRUE(until([] { return findOnFloor<UIArrowAni>(); }));

    book.m_guide_step = 2;                        // the staff's screen is open
    book.SetTutorialGuide(false);
    EXPECT_TRUE(book.isTutorialGuideVisible());
    EXPECT_FALSE(findOnFloor<UIArrowAni>());
    // The step is still 2 before each touch and 3 after the second: the first touch completes the
    // text, the next one closes the guide and moves on.
    for (int touches = 0; touches < 2; ++touches) {  // the first one only ends the typing
        EXPECT_EQ(book.m_guide_step, 2);
        engine::app().tap({320, 300});
        frames(1);
    }
    EXPECT_FALSE(book.isTutorialGuideVisible());
    EXPECT_EQ(book.m_guide_step, 3);
    EXPECT_TRUE(findOnFloor<UIArrowAni>());

    book.Change_Quest_Value(kHire, kJoon, 1);
    ASSERT_TRUE(until(isAt(lineTeaches)));
    EXPECT_FALSE(findOnFloor<UIArrowAni>());
    tap(book.line(1)->button);
    ASSERT_TRUE(until([] { return findOnFloor<PopupXmlOneButton>(Tag::popup); }));
    tap(findOnFloor<PopupXmlOneButton>(Tag::popup)->element("btn_confirm"));
    EXPECT_TRUE(until([this] { return book.line(1)->story == 4; }));
    EXPECT_EQ(book.m_guide_step, 0);
}

TEST(Quests, RewardByLevelAndReadMissions) {
    QuestData quest;
    // Pairs of level and reward; the first pair whose level is not below the asked one counts. 10
    // gives 100, 11 falls to the pair of 20 and gives 0, 21 gives 300, and 31 lies beyond the last
    // pair and gives 0.
    quest.s_level_rewards = {{10, 100}, {20, 0}, {30, 300}};
    EXPECT_EQ(quest.rewardAtLevel(10), 100);
    EXPECT_EQ(quest.rewardAtLevel(11), 0);
    EXPECT_EQ(quest.rewardAtLevel(21), 300);
    EXPECT_EQ(quest.rewardAtLevel(31), 0);

    auto* missions = DWMQuestManager::getInstance();
    // Three parts: points, quests, and steps with their rewards. Kinds and values are split at ^
    // and belong together by place, so 9^2 with [[3,40,500]]^1500 makes two rewards. Step 2 names
    // two kinds but one value, and is read with no rewards. The target 17 is the last part of
    // 5_2_17.
    const auto data =
        parseJson(R"([[120, 1], [[4, "5_2_17", 9, 3, 40, 0, "1^2", "10^20"], [5, "8", 1, 0, 0, 0, "", ""]],
                                    [[1, 30, "9^2", "[[3,40,500]]^1500"], [2, 100, "1^2", "5"]]])");
    missions->readNewDaily(data);
    EXPECT_EQ(missions->getNewDailyQuestPoint(), 120);
    EXPECT_EQ(missions->getNewDailyQuestTargetByKind(5), 17);
    EXPECT_EQ(missions->newDailyQuests()[0].reward_values, (std::vector<int>{10, 20}));
    EXPECT_EQ(missions->getNewDailyQuestMaxPoint(), 100);
    const auto& rewards = missions->getNewDailyQuestStepRwdDataByStep(1)->rewards;
    ASSERT_EQ(rewards.size(), 2u);
    EXPECT_EQ((std::array{rewards[0].itemType, rewards[0].item, rewards[0].amount}), (std::array{3, 40, 500}));
    EXPECT_EQ(rewards[1].amount, 1500);
    EXPECT_TRUE(missions->getNewDailyQuestStepRwdDataByStep(2)->rewards.empty());
}
