// Achievements and the story, over small tables.
#include <gtest/gtest.h>

#include "core/Json.h"
#include "data/SmallTable.h"
#include "engine/Clock.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/quests/DWMQuestManager.h"
#include "state/quests/StoryDataManager.h"

namespace {

// Both helpers hand out the shared objects, so a value set through them is what the managers under
// test go on to read.
PlayerNotes& player() { return *PlayerNotes::sharedData(); }
PlayerMoney& money() { return *PlayerMoney::sharedData(); }

}  // namespace

TEST(Achievements, FollowOneAnotherAndAreToldOnce) {
    // Number 2 names 1 as its predecessor, while 1 and 3 have 0 there and are offered from the
    // start. The progress of number 3, of kind 96, is the player's fame.
    writeTable("Achievement", "index pre_achievement achieve_kind achieve_value\n"
                              "1 0 5 10\n"
                              "2 1 5 20\n"
                              "3 0 96 50\n");
    loadTables();
    auto* missions = DWMQuestManager::getInstance();
    money().setFame(60);
    const auto log = [&](const char* text) {
        const auto rows = parseJson(text);
        missions->readAchievementLog(rows);
    };
    const auto offered = [&] {
        std::vector<int> indexes;
        for (const DWMAchieveData& one : missions->achieveList()) indexes.push_back(one.index);
        return indexes;
    };
    EXPECT_EQ(offered(), (std::vector<int>{1, 3}));
    // A row begins with an index and its progress. The 12 for number 2 is kept while it is still
    // held back, and shows up as its progress once 1 has been rewarded.
    log("[[1, 12, 0], [2, 12, 0]]");
    EXPECT_EQ(offered(), (std::vector<int>{1, 3})) << "the second one waits for the first one's reward";
    EXPECT_EQ(missions->getAchieveDataByIdx(3)->progress, 60) << "fame counts from the start";
    // A lower count in the log must not pull progress back: 40 against a fame of 60 leaves 60.
    log("[[3, 40, 0]]");
    EXPECT_EQ(missions->getAchieveDataByIdx(3)->progress, 60) << "and has grown since the server told of it";

    // Number 1 already has 12 of the 10 it needs, yet it goes unnoticed at level 7 and is noticed
    // at 8. The log read after that must not clear the mark.
    money().setM_level(7);
    missions->checkAchieveComplete();
    EXPECT_FALSE(missions->getAchieveDataByIdx(1)->noticed);
    money().setM_level(8);
    missions->checkAchieveComplete();
    log("[[1, 13, 0]]");
    EXPECT_TRUE(missions->getAchieveDataByIdx(1)->noticed);

    missions->setGottenRewardAchieve(1);
    EXPECT_EQ(offered(), (std::vector<int>{1, 2, 3}));
    EXPECT_EQ(missions->getAchieveDataByIdx(2)->progress, 12);
}

TEST(Stories, GoOnFromStepToStepAndTellOfEventsOnceADay) {
    writeTable("story", "ep_no story_no\n1 1\n1 2\n2 1\n");
    writeTable("story_event", "ep_no story_no when\n0 3 2\n");
    loadTables();
    auto* stories = StoryDataManager::getInstance();
    // Puts the player at a position and returns where one step takes him. From 1,1 there is a row
    // for step 2; from 1,2 there is no step 3, so episode 2 begins; 7,4 has no rows at all and
    // still leads to 8,1.
    const auto next = [&](int episode, int step) {
        player().setEpisodeStep(episode);
        player().setStoryStep(step);
        stories->nextStep();
        return std::pair{player().getEpisodeStep(), player().getStoryStep()};
    };
    EXPECT_EQ(next(1, 1), (std::pair{1, 2}));
    EXPECT_EQ(next(1, 2), (std::pair{2, 1}));
    EXPECT_EQ(next(7, 4), (std::pair{8, 1}));

    constexpr int kDay = 24 * 60 * 60;
    // The clock is set by hand because a yes also uses up the event for the day. The refusal for
    // moment 1 comes first and uses up nothing.
    engine::setClock(1'000'000'000);
    EXPECT_FALSE(stories->isCanEventStory(0, 3, 1)) << "another moment";
    EXPECT_TRUE(stories->isCanEventStory(0, 3, 2));
    EXPECT_FALSE(stories->isCanEventStory(0, 3, 2));
    engine::setClock(1'000'000'000 + kDay);
    EXPECT_TRUE(stories->isCanEventStory(0, 3, 2));
}
