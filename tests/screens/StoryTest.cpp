// The story on the shop floor, read as the player does.
#include "core/KivoSoundManager.h"
#include "data/shop/DailyBonusDataManager.h"
#include "map/effects/EffectManager.h"
#include "scene/DemoGame.h"
#include "screens/dungeons/UIWorldMapLayer.h"
#include "screens/hud/UIMain.h"
#include "screens/quests/StoryNpcTalkBox.h"
#include "screens/shop/PopupAttendance.h"
#include "state/player/PlayerNotes.h"
#include "state/quests/StoryDataManager.h"
#include "ui/MainIconManager.h"
#include "ui/Popups.h"

// Plays story lines in their talk boxes and checks what has to wait for them and what must be free
// again afterwards. Taps turn the lines, and play() lets time pass between them, since a line
// can't be skipped at once. The tests cover the story that starts by itself on the shop floor, one
// told on another screen that closes, and the lines of an event.
class StoryOnTheFloorTest : public DemoGame {};

TEST_F(StoryOnTheFloorTest, IsToldLineByLineAndGoesOnWhereItStopped) {
    // Episode, level and experience are set on the server before the shop is entered, and the
    // story then begins without a tap.
    server.player()->more["episode"] = 1;
    (*server.player())["level"] = 5;
    (*server.player())["exp"] = 300;
    enterShop();
    const auto* player = PlayerNotes::sharedData();
    auto* story = StoryDataManager::getInstance();
    ASSERT_TRUE(until([&] { return story->getIsStory(); }));
    constexpr int kSecond = 60;
    play(kSecond);
    ASSERT_TRUE(read("Look at this street!\nSoon everybody will know your bread."));
    engine::app().tap({320, 60});
    // A third of a second is too short for the next tap to count.
    play(kSecond / 3);
    engine::app().tap({320, 60});  // nobody reads so fast: the second line stays
    const EffectActionMove* reward = EffectManager::sharedMng()->addEffectActionMoveExp(floor, 20, {200, 200});
    ASSERT_TRUE(reward);
    EXPECT_FALSE(reward->icon()->isVisible()) << "it would fly across the story";
    constexpr int kDaily = 0, kMonth = 1;
    // The day's bonus falls due in the midst of the story. Its window is looked for after the last
    // line.
    DailyBonusDataManager::getInstance()->setAttendance(kDaily, kMonth, 0, "");
    auto* sounds = KivoSoundManager::getInstance();
    sounds->PlaySoundBGM("sad.mp3", true);  // as of the first line; the next ones are told in silence
    story->setBGM("sad.mp3");
    // By now there are two steps to tell, of three lines and of two.
    for (const char* word :
         {"I only came to borrow sugar.\nCan I stay for ever?", "Everybody says that.\nThen they see the washing-up.",
          "Gustav Grand looked in at our window!\nThe one with the golden doorbell.",
          "He says he never buys from rivals.\nHe had crumbs on his tie."}) {
        // Five lines in all, the first of which was tapped above. The full second before each tap
        // keeps it from being ignored as too fast.
        play(kSecond);
        tap(word);
    }
    EXPECT_FALSE(story->getIsStory());
    // The sad tune must not outlast the story.
    EXPECT_EQ(sounds->getBgmNumber(), KivoSoundManager::kShop);
    EXPECT_TRUE(findOnFloor<PopupAttendance>()) << "quests wait for the day's bonus";
    EXPECT_EQ(player->getEpisodeStep(), 1);
    EXPECT_EQ(player->getStoryStep(), 3);
    ASSERT_TRUE(answered());
    // The server knows the step as well, so a later login can go on from there.
    EXPECT_EQ(server.player()->more["story"], 3);
}

class StoryElsewhereTest : public DemoGame {
protected:
    StoryElsewhereTest() : DemoGame(builtWorld(), "grown") {}
};

// Else nothing could be tapped any more.
TEST_F(StoryElsewhereTest, EndsWithTheScreenThatTellsIt) {
    enterShop();
    ASSERT_TRUE(settled());
    auto* story = StoryDataManager::getInstance();
    auto* screen = openPopup(new UIWorldMapLayer, {.tag = Tag::worldMap});
    // The box belongs to the map screen and not to the floor, so closing that screen takes the box
    // away before its line was tapped.
    StoryNpcTalkBox::show(*story->getStoryMentItem(1, 1), screen, Z::top, {});
    play(60);
    ASSERT_TRUE(story->getIsStory());
    screen->BackToGamePlay();
    play(60);
    EXPECT_FALSE(story->getIsStory());
    // A tap on the menu shows that input reaches the floor again.
    tap(KivoUtility::getUIMain()->m_btnMenu.get());
    EXPECT_TRUE(MainIconManager::getInstance()->isMenuShown());
}

TEST_F(StoryElsewhereTest, OfAnEventIsWrittenLetterByLetterAndCanBeHurried) {
    enterShop();
    ASSERT_TRUE(settled());
    bool isTold = false;
    // The callback sets the flag when the talk is over, which tells a finished text from a
    // finished talk.
    EventStoryNpcTalkBox::show(*StoryDataManager::getInstance()->getEventStoryMentItem(1, 1, 1), floor, Z::top,
                               {floor, [&] { isTold = true; }});
    // After 20 frames the text is still being written. The first tap completes it, and the second
    // one ends the talk.
    play(20);
    EXPECT_FALSE(read("The sugar team is here!\nNobody has slept."));
    engine::app().tap({320, 60});
    play(2);
    EXPECT_TRUE(read("The sugar team is here!\nNobody has slept."));
    EXPECT_FALSE(isTold);
    engine::app().tap({320, 60});
    play(2);
    EXPECT_TRUE(isTold) << "who hurries waits for nothing";
}
