// A new player follows the mentor's arrows, from his first minute on.
#include <set>
#include <tuple>

#include "commands/quests/GuideTutorialHelper.h"
#include "data/levels/LevelExpManager.h"
#include "engine/Settings.h"
#include "map/BackgroundMap.h"
#include "map/CIsometricMap.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "scene/Visit.h"
#include "scene/WildGame.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/dialogs/PopupAdExit.h"
#include "screens/dialogs/PopupOneButton.h"
#include "screens/friends/UIFriendShop.h"
#include "screens/heroes/UIMercenary.h"
#include "screens/hud/UIMain.h"
#include "screens/recipes/UIRecipePannel.h"
#include "server/Furnishing.h"
#include "server/Heroes.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/quests/QuestBook.h"
#include "state/quests/StoryDataManager.h"
#include "ui/MainIconManager.h"
#include "ui/Popups.h"
#include "ui/Tags.h"
#include "ui/tutorial/GuideTutorialManager.h"
#include "ui/tutorial/TutorialNpcTalkBox.h"

extern "C" void Java_com_kivokivo_zunaEN_LumoJniMgr_JNI_1createExitPopup(void* java, void* self);

class ChaptersTest : public WildGame {
protected:
    // The server's player is changed before anybody enters the shop, so the game already gets
    // these values with its first answers. Fixtures further down rely on the same order in their
    // own constructors.
    explicit ChaptersTest(const std::string& state = "new") : WildGame(state) {
        server.player()->isNew = false;
        server.player()->tutorial = 0;
    }

    // Does what is shown now.
    void goOn() {
        const bool hasPaid = GuideTutorialManager::getInstance()->isAt(GuideTutorial::RecipeLearnStep::closeBook);
        EXPECT_FALSE(hasPaid && read("Learn: 0")) << "she pays for one recipe";
        // Each round of each lesson passes through here, so a placeholder text is noticed wherever
        // it turns up.
        for (const Label* label : texts()) {
            EXPECT_FALSE(label->text().starts_with("empty ment")) << label->text();
            if (label->text().starts_with("Your shop has grown!")) return tap("OK");
        }
        // The order counts: the window about the new level lies over the rest, then comes the
        // arrow, then the story, and general keys are tried last. One call does at most one of
        // these, so callers play some frames and call again.
        if (follow()) return;
        if (StoryDataManager::getInstance()->getIsStory()) return app().tap({320, 60});
        for (const char* key : {"OK", "Great!", "Tap the screen to go on"})
            if (const Label* found = read(key)) return app().tap(found->worldBox().middle());
    }

    // Until so much is learned; else tells where he is stuck.
    testing::AssertionResult learns(int progress) {
        const auto& tutorial = *GuideTutorialManager::getInstance();
        const auto& helper = *GuideTutorialHelper::getInstance();
        // Gives up after 1500 rounds of 20 frames, 30000 in all. Progress beyond the wanted number
        // counts as well, so a lesson that is skipped does not hold up the test, and one already
        // learned returns at once.
        for (int i = 0; i < 1500 && helper.getProgressStep() < progress; ++i) {
            goOn();
            play(20);
        }
        if (helper.getProgressStep() >= progress) return testing::AssertionSuccess();
        return testing::AssertionFailure()
               << "stuck in chapter " << tutorial.getType() << " at step " << tutorial.getStep() << ", progress "
               << helper.getProgressStep() << ", " << where();
    }

    void comeBack() {
        // Closing the game is played as a way to the menu and back. The two frames let the menu
        // take the stage before he goes in again.
        floor->BackToMenuScene();
        frames(2);
        goIn();
    }

    // The shop is his again.
    bool ends() {
        // Progress may be booked before the last words are spoken, so this goes on until the
        // lesson itself no longer runs, for 300 rounds at most.
        for (int i = 0; i < 300 && GuideTutorialManager::getInstance()->getIsRun(); ++i) {
            goOn();
            play(20);
        }
        return !GuideTutorialManager::getInstance()->getIsRun();
    }
};

// The first thing that he does by himself. Nobody has told him that a flat pull scrolls the list.
TEST_F(ChaptersTest, AnyStraightPullTakesTheFirstSackToTheField) {
    enterShop();
    // Once the farm's list is open goOn is no longer called, for it would follow the arrow and sow
    // the sack itself.
    ASSERT_TRUE(until([this] {
        if (!findOnFloor<UIFarm>()) goOn();
        play(20);
        return findOnFloor<UIFarm>() && read("120s");
    })) << where();
    play(60);
    const auto* piece = CFurnitureMng::sharedMng()->first<CFurnitureField>([](const auto&) { return true; });
    const Rect sack = read("120s")->parent()->worldBox(), field = KivoUtility::getRectInMap(piece->getM_sprite(), 0, 0);
    const auto& hand = *PlayerNotes::sharedData();
    // Five places on the sack, five on the field and three speeds make 75 pulls. The pairs are
    // fractions of width and height, so {0.1, 0.9} lies near a corner.
    for (const Point from : {Point{0.5f, 0.5f}, {0.1f, 0.1f}, {0.9f, 0.1f}, {0.1f, 0.9f}, {0.9f, 0.9f}})
        for (const Point to : {Point{0.5f, 0.5f}, {0, 0.5f}, {1, 0.5f}, {0.5f, 0}, {0.5f, 1}})
            for (const int moves : {1, 5, 60}) {
                const Point start = sack.corner() + Point{from.x * sack.width, from.y * sack.height},
                            end = field.corner() + Point{to.x * field.width, to.y * field.height};
                app().touchDown(start);
                for (int i = 1; i <= moves; ++i) {
                    // Stops at 70 percent of the way, so the pull must be understood before the
                    // finger is on the field. With 5 moves it stands at 0.14, 0.28, 0.42, 0.56 and
                    // 0.7; with 1 move it jumps there at once.
                    app().touchMove(start + (end - start) * (0.7f * static_cast<float>(i) / static_cast<float>(moves)));
                    play(1);
                }
                EXPECT_TRUE(hand.farmDrag())
                    << from.x << " " << from.y << " to " << to.x << " " << to.y << ", " << moves;
                // Let go over the list, the sack is not sown, and the next pull finds everything
                // as this one did.
                app().touchMove(sack.middle());  // back into the list
                app().touchUp();
                play(2);
            }
    drag(sack.middle(), field.middle());
    EXPECT_TRUE(until([&] { return piece->getMakeState() == eHARVEST_FUR_STATE::growing; })) << where();
}

TEST_F(ChaptersTest, LeadTheNewPlayerThroughHisFirstShop) {
    enterShop();
    // Asked for in stages, so a failure tells in which part of the way he got stuck.
    for (const int chapter : {3, 8, 10, 12, 14, 16}) ASSERT_TRUE(learns(chapter));
    const auto* pieces = CFurnitureMng::sharedMng();
    const auto ovens = pieces->all<CFurnitureMake>([](const auto& one) { return one.isMainFurniture(); });
    EXPECT_EQ(ovens.size(), 2u);
    for (const CFurnitureMake* oven : ovens) {
        // The tile one step on in y is where stairs would cover the oven. Nothing at all may stand
        // there, so a null is fine.
        const IntPoint next = KivoUtility::shiftPos(0, 1, oven->tile());
        const Furniture* beside = pieces->getFurnitureByTileXY(next.x, next.y, slot::kMain, 0);
        EXPECT_FALSE(beside && beside->getKind() == kindStairs) << "they hide it";
    }
}

TEST_F(ChaptersTest, TellWhoeverTapsElsewhereThatTheArrowComesFirst) {
    enterShop();
    EXPECT_TRUE(until([&] {
        app().tap({300, 180});                     // her words end, and then the oven sleeps on
        return read("First where the arrow points, then all the rest!");
    }));
    // The stray taps must not have moved the lesson on either.
    EXPECT_TRUE(GuideTutorialManager::getInstance()->isAt(GuideTutorial::FarmStep::goToFarm));
}

// He sees its keys before the arrow, and is as quick as a slow machine lets him be.
TEST_F(ChaptersTest, LeaveNoKeyAwakeOnceAWindowIsSeen) {
    enterShop();
    ASSERT_TRUE(until([this] {
        if (!findOnFloor<UIRecipePannel>()) goOn();
        return findOnFloor<UIRecipePannel>();
    })) << where();
    // A weak pointer, because the window may be destroyed while the frames below are played. It is
    // then null, and the last check fails instead of reading freed memory.
    const Weak<UIRecipePannel> book = findOnFloor<UIRecipePannel>();
    play(1);
    // Down and up without a frame between them, one frame after the window was found: no player
    // can be quicker. The close key has to ignore it.
    app().touchDown(book->element("btn_close")->worldBox().middle());
    app().touchUp();
    play(60);
    EXPECT_TRUE(book && !book->isLeaving());
}

TEST_F(ChaptersTest, GoOnWhereTheGameWasClosed) {
    enterShop();
    // He leaves after each of the numbers 1 to 15. Where one lesson moves the progress by more
    // than one, learns returns at once and he just leaves once more.
    for (int progress = 1; progress < 16; ++progress) {
        ASSERT_TRUE(learns(progress));
        comeBack();
    }
}

TEST_F(ChaptersTest, LeadToTheFirstQuestEvenIfTheGameEndsBeforeItIsBooked) {
    constexpr int kStandLesson = 14, kFirstShop = 16;
    server.player()->tutorial = kStandLesson;
    server.refuse("qupdate", 1);
    enterShop();
    ASSERT_TRUE(learns(kFirstShop));
    // Everything under way has to be answered before the refusal is lifted. Otherwise a late
    // request could still book the quest, and coming back would prove nothing.
    ASSERT_TRUE(settled());
    server.refuse("qupdate", 0);
    comeBack();
    EXPECT_TRUE(until([] { return QuestBook::getInstance()->get_cur_quest(1); }));
}

// What he did last is booked, and the game ends before it is written down that he has learned it.
TEST_F(ChaptersTest, SeeInTheShopWhatWasDoneLast) {
    constexpr int kBread = 8;
    const auto& helper = *GuideTutorialHelper::getInstance();
    enterShop();
    // Progress is read anew after each round, since a lesson may add more than one. Within a round
    // he plays on with set_tutorial refused until the game counts him further, or for 400 rounds
    // of 10 frames; after his return the step must be found done.
    for (int progress = 0; progress < kBread; progress = helper.getProgressStep()) {
        server.refuse("set_tutorial", 1);
        for (int i = 0; i < 400 && helper.getProgressStep() <= progress; ++i) {
            goOn();
            play(10);
        }
        ASSERT_TRUE(settled());
        server.refuse("set_tutorial", 0);
        comeBack();
        ASSERT_TRUE(learns(progress + 1));
    }
}

// Then the lesson begins anew while he stands on the farm.
TEST_F(ChaptersTest, SowAgainWhatTheServerHasRefused) {
    server.refuse("makerecipemtrl", 1);
    enterShop();
    // Stops with the first request to sow, which is the one that gets refused. The refusal is
    // lifted only after its answer has arrived.
    for (int i = 0; i < 400 && server.asked("makerecipemtrl") == 0; ++i, play(20)) goOn();
    ASSERT_TRUE(answered());
    server.refuse("makerecipemtrl", 0);
    const auto& tutorial = *GuideTutorialManager::getInstance();
    EXPECT_TRUE(until([&] { return tutorial.isAt(GuideTutorial::FarmStep::seeField); })) << "nobody leads him there";
    EXPECT_TRUE(learns(1));
}

TEST_F(ChaptersTest, GoOnWhenTheOvenIsFasterThanThePlayer) {
    // 1920 frames pass without a tap, so the oven is done before the lesson has led him to wait
    // for it.
    constexpr int kBakes = 4, kBaked = 8, kUntilReady = 32 * 60;  // frames
    enterShop();
    ASSERT_TRUE(learns(kBakes));
    play(kUntilReady);
    EXPECT_TRUE(learns(kBaked));
}

// In a friend's shop an arrow would lie over the way home, and what grows there is not the pupil's.
TEST_F(ChaptersTest, WaitWhileThePlayerVisitsAFriend) {
    constexpr int kFieldLesson = 0, kFriend = 2001, kPatience = 10 * 60;  // frames
    server.player()->tutorial = kFieldLesson;
    enterShop();
    const auto& tutorial = *GuideTutorialManager::getInstance();
    // The lesson must have begun before he leaves, or the visit would have nothing to interrupt.
    ASSERT_TRUE(until([&] { return !tutorial.isNull(); }));
    startVisit(kFriend, kFriend);
    ASSERT_TRUE(until([&] { return findOnFloor<UIFriendShop>() && !tutorial.getIsRun(); }));
    play(kPatience);
    EXPECT_FALSE(tutorial.getIsRun());
    EXPECT_FALSE(StoryDataManager::getInstance()->getIsStory());
    // The visit may neither teach him anything nor lose him the lesson: progress is unchanged here
    // and goes up by one at home.
    EXPECT_EQ(GuideTutorialHelper::getInstance()->getProgressStep(), kFieldLesson);
    if (read("OK")) tap("OK");                     // he is thanked for his visit
    tap(findOnFloor<UIFriendShop>()->element("btn_home"));
    EXPECT_TRUE(learns(kFieldLesson + 1));
}

// Their gifts come to the same two places; he may have moved his oven there before.
TEST_F(ChaptersTest, FindRoomForWhatTheyGive) {
    constexpr IntPoint kWhereTheStandComes{25, 59};
    (*server.player())["gold"] = 0;                // so the first one waits
    enterShop();
    play(60);
    const CIsometricMap& map = *CIsometricMap::sharedMap();
    const auto* oven =
        CFurnitureMng::sharedMng()->first<CFurnitureMake>([](const auto& one) { return one.isMainFurniture(); });
    floor->onStartDecoMode();
    play(30);
    const Point from = KivoUtility::getRectInMap(oven->getM_sprite(), 0, 0).middle();
    app().tap(from);
    play(10);
    // Tile points are in the map's own measure and the finger moves on the screen, so the way
    // between the two tiles is multiplied by the map's scale.
    const Point way = map.getTilePoint(kWhereTheStandComes.x, kWhereTheStandComes.y) -
                      map.getTilePoint(oven->getM_tileX(), oven->getM_tileY());
    drag(from, from + way * floor->getLayerMap()->scale());
    // If the drag had missed, the place would still be free and the rest would pass without
    // testing anything.
    ASSERT_EQ(oven->tile(), kWhereTheStandComes);
    floor->getM_gameDeco()->onLeave();
    ASSERT_TRUE(answered());
    PlayerEarnings::sharedData()->saveSaveActivity(1000, 0);  // he picks up coins
    EXPECT_TRUE(learns(16));
}

TEST_F(ChaptersTest, LeaveInSightWhatIsToBeTouchedNext) {
    enterShop();
    bool isRead = false;
    auto* words = make<TutorialNpcTalkBox>(1, 0, Callback<Point>{floor, [&] { isRead = true; }});
    const float home = words->position().y;
    floor->add(words, Z::top);
    struct Case {
        Rect touched;
        bool isAbove;
    };
    // At home the words sit low. A target at 40 to 70 sends them up, one at 300 does not, and
    // neither does an empty box. One that reaches from 40 to 340 leaves them at home too.
    for (const Case& c : {Case{{300, 40, 60, 30}, true}, Case{{}, false}, Case{{300, 300, 60, 30}, false},
                          Case{{300, 40, 60, 300}, false}, Case{{580, 70, 50, 50}, true}}) {
        words->keepOff(c.touched);
        EXPECT_EQ(words->position().y > home, c.isAbove) << c.touched.x << ", " << c.touched.height;
    }
    play(40);
    app().tap({320, 20});
    EXPECT_TRUE(isRead) << "a touch anywhere ends them";
}

// Later chapters wait for a level each.
struct Lesson {
    // The progress that the server knows at the start, and the one that the lesson must reach. The
    // name of the demo player says which state the server begins with.
    int level, from, to;
    const char* player;
    friend void PrintTo(const Lesson& one, std::ostream* out) { *out << "level " << one.level << ", until " << one.to; }
};
class LaterChaptersTest : public ChaptersTest, public testing::WithParamInterface<Lesson> {
protected:
    static constexpr int kRecruited = 21;          // who leaves then is taught the rest at the next level

    // GoogleTest sets the parameter before it makes the fixture, so GetParam may be used here
    // already.
    LaterChaptersTest() : ChaptersTest(GetParam().player) {
        server.player()->tutorial = GetParam().from;
        (*server.player())["level"] = GetParam().level;
        server.player()->more.removeMember("attacks");  // a pupil has never sent anybody out
        constexpr int kOrders = 18;
        if (GetParam().from == kOrders) {  // all that he has baked lies on the stands
            // A copy, because the inventory itself is emptied and refilled with everything but the
            // goods.
            const Json::Value bag = server.player()->inventory;
            server.player()->inventory = Json::arrayValue;
            for (const Json::Value& item : bag)
                if (item[1] != demo::goods) server.player()->inventory.append(item);
        }
    }
};

TEST_P(LaterChaptersTest, LeadOnAtTheirLevel) {
    enterShop();
    auto& tutorial = *GuideTutorialManager::getInstance();
    // Drops the lesson that began on entering, so that it can be started again below with the farm
    // in view and the menu open, as when a level is reached there.
    tutorial.purgeManager();
    KivoUtility::getUIMain()->onBtnAreaChange();   // he has reached it on the farm
    play(60);
    KivoUtility::getUIMain()->onClickMenu();
    KivoUtility::getUIMain()->initGuideTutorial();
    EXPECT_FALSE(MainIconManager::getInstance()->isMenuShown()) << "the key that she points at would close it";
    play(60);
    constexpr int kStorage = 26;                   // is sold for the shop alone
    // The lesson has to choose the area itself: all of them stay on the farm, except the one that
    // ends at 26, which takes him back to the shop.
    EXPECT_EQ(PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kFarm, GetParam().to != kStorage);
    // From 16 to 18 he learns 17, closes the game, comes back and learns 18. From 20 to 22 he
    // stays in between, because leaving at 21 would put off the rest.
    for (int progress = GetParam().from + 1; progress < GetParam().to; ++progress) {
        ASSERT_TRUE(learns(progress));
        if (progress != kRecruited) comeBack();    // after he has closed the game half-way
    }
    EXPECT_TRUE(learns(GetParam().to));
    EXPECT_TRUE(ends()) << "step " << GuideTutorialManager::getInstance()->getStep();
    constexpr int kAskedHowHeLikesIt = 10;
    EXPECT_EQ(engine::settings::flag("ALREADY_SHOW_REVIEW_POPUP"), GetParam().level == kAskedHowHeLikesIt);
}

// Whatever the player closes, and whenever: the lesson leads on, or begins anew.
TEST_P(LaterChaptersTest, SurviveEachWayOut) {
    // The last name is no way out but the end of the loop, so two ways are tried.
    enum Way { kBackKey, kCloses, kGoesOn };
    // Where the lesson would end at 22, 21 is enough here: after leaving at that point the rest
    // waits for a level that he does not gain in this test.
    const int learned = GetParam().to == kRecruited + 1 ? kRecruited : GetParam().to;
    auto& tutorial = *GuideTutorialManager::getInstance();
    // Kept to put the server back after each round; coming back then loads the lesson from its
    // beginning.
    const demo::Player before = *server.player();
    enterShop();
    // He leaves at step 1, then 2, and so on up to 16. The first step that is not reached shows
    // that the lesson has no more of them, and the next way out begins.
    for (int way = kBackKey; way < kGoesOn; ++way)
        for (int leavesAt = 1, reached = 0; leavesAt <= 16; ++leavesAt, reached = 0) {
            SCOPED_TRACE("way " + std::to_string(way) + " at step " + std::to_string(leavesAt));
            // The lesson gets 20 rounds to begin. After that the loop also ends as soon as there
            // is none, instead of using up all 200.
            for (int i = 0; i < 200 && reached < leavesAt && (i < 20 || !tutorial.isNull()); ++i) {
                goOn();
                play(10);
                reached = tutorial.getStep();
            }
            if (reached < leavesAt) break;
            if (way == kBackKey) engine::app().pressBack();
            // Closes window after window from the front. Any other kind of screen ends the loop,
            // since the cast then gives null; without that check it would go on forever.
            while (way == kCloses && frontScreen()) {
                auto* open = dynamic_cast<UIBasePopup*>(frontScreen());
                if (!open) break;
                open->BackToGamePlay();
                play(1);
            }
            play(60);
            ASSERT_TRUE(learns(learned));
            ASSERT_TRUE(ends()) << "step " << tutorial.getStep();
            *server.player() = before;
            comeBack();
        }
}

// Each row starts at the progress where the one before ended, so together they lead from 16 to 27.
INSTANTIATE_TEST_SUITE_P(All, LaterChaptersTest,
                         testing::Values(Lesson{6, 16, 18, "bakery"}, Lesson{7, 18, 20, "bakery"},
                                         Lesson{8, 20, 22, "bakery"}, Lesson{8, 22, 24, "grown"},
                                         Lesson{9, 24, 25, "grown"}, Lesson{10, 25, 26, "bakery"},
                                         Lesson{11, 26, 27, "grown"}));

// Whatever comes between him and her arrow, he goes on with what he sees. A key under the arrow would be refused, and
// what it points at may not vanish.
class DisturbedLessonTest : public LaterChaptersTest {
protected:
    DisturbedLessonTest() { server.setDelay(std::chrono::milliseconds(20)); }  // so much may come before an answer

    bool answersNews() {
        // The window about leaving is answered with "Stay", because its other way out would end
        // the game. Returns whether there was a key to tap, so the caller knows that this round is
        // used up.
        const Label* key = findOnFloor<PopupAdExit>()      ? read("Stay")
                           : findOnFloor<PopupOneButton>() ? read("OK")
                                                           : nullptr;
        if (key) app().tap(key->worldBox().middle());
        return key;
    }

    // At each step, and while she is silent after it.
    template <class Disturb>
    void learnWith(Disturb disturb) {
        enterShop();
        const auto& tutorial = *GuideTutorialManager::getInstance();
        const auto& helper = *GuideTutorialHelper::getInstance();
        // Each pair of chapter and step is disturbed once while an arrow is shown and once while
        // none is. Without this memory the same step would be disturbed in each round and the
        // lesson could not go on.
        std::set<std::tuple<int, int, bool>> disturbed;
        for (int i = 0; i < 1000 && helper.getProgressStep() < GetParam().to; ++i, play(20)) {
            const bool isSilent = ::shown<GuideTutorial::StepObject>(engine::runningScene()).empty();
            const bool isNew =
                !tutorial.isNull() && disturbed.insert({tutorial.getType(), tutorial.getStep(), isSilent}).second;
            // One round does one thing: disturb, else answer what came of it, else follow the
            // lesson. So the news is out of the way before the next arrow is tapped.
            if (isNew)
                disturb();
            else if (!answersNews())
                goOn();
        }
        EXPECT_EQ(helper.getProgressStep(), GetParam().to) << "step " << tutorial.getStep() << ", " << where();
        // A lesson that begins anew after a disturbance must not make him draw a hero twice.
        EXPECT_LE(server.asked("randombuy"), 1);
    }
};

TEST_P(DisturbedLessonTest, GoesOnAfterTheBackKey) {
    app().onBackKey([] {  // as the host does
        Java_com_kivokivo_zunaEN_LumoJniMgr_JNI_1createExitPopup(nullptr, nullptr);
        return true;
    });
    learnWith([this] {
        // All this is noted before the key is pressed, since the key may change it. The menu must
        // be as it was, and while he furnishes the lesson must still be there afterwards.
        const bool isTaught = GuideTutorialManager::getInstance()->isShown();
        const bool hasMenu = MainIconManager::getInstance()->isMenuShown(), furnishes = floor->getM_gameDeco();
        app().pressBack();
        EXPECT_EQ(MainIconManager::getInstance()->isMenuShown(), hasMenu) << where();
        if (!isTaught || !furnishes) return;
        play(150);  // or she would have noticed by now that it is gone
        EXPECT_TRUE(GuideTutorialManager::getInstance()->isShown()) << "what he places lies under her arrow";
    });
}

TEST_P(DisturbedLessonTest, GoesOnAfterTenMinutesInThePocket) {
    int welcomed = 0;
    learnWith([&] {
        for (Json::Value& piece : server.player()->pieces)  // on each stand something is sold meanwhile
            if (demo::isStand(piece)) piece[demo::pieceState][demo::standSince] = demo::dateText(engine::nowSeconds());
        // The clock moves between pause and resume, so the game finds the ten minutes missing when
        // it wakes, as it would on a phone.
        app().pause();
        engine::advanceClock(600);
        app().resume();
        ASSERT_TRUE(answered());
        if (findOnFloor<PopupOneButton>()) ++welcomed;
    });
    // Makes sure that the test disturbs at all: at least one window must have come up. The new
    // player at level 1 is let off this.
    EXPECT_TRUE(welcomed > 0 || GetParam().level == 1) << "nothing came between them";
}

INSTANTIATE_TEST_SUITE_P(All, DisturbedLessonTest,
                         testing::Values(Lesson{1, 0, 10, "new"}, Lesson{8, 20, 22, "bakery"},
                                         Lesson{8, 22, 24, "grown"}));

// Whoever closes the board before his first order is celebrated has learned to send one.
class HastyOrderTest : public ChaptersTest {
protected:
    HastyOrderTest() : ChaptersTest("bakery") {
        server.player()->tutorial = 18;
        (*server.player())["level"] = 7;
    }
};

TEST_F(HastyOrderTest, IsNoLongerAskedFor) {
    using Step = GuideTutorial::FournitureStep;
    const auto& tutorial = *GuideTutorialManager::getInstance();
    enterShop();
    // Goes in strides of 20 frames up to the order, then frame by frame in the loop below, so that
    // the back key comes right after the step has ended and before the celebration is over.
    for (int i = 0; i < 1000 && !tutorial.isAt(Step::sendOrder); ++i, play(20)) goOn();
    while (tutorial.isAt(Step::sendOrder)) goOn(), play(1);
    app().pressBack();
    EXPECT_TRUE(until([&] { return !tutorial.getIsRun(); })) << "step " << tutorial.getStep();
    // Asked of the server, not of the game: the progress has to be booked, or the lesson would
    // return with the next start.
    EXPECT_EQ(server.player()->tutorial, 20);
}

// Who closes the game after his first draw may give his hero a place himself: there is nobody left to be taught with.
class PlacedHeroTest : public ChaptersTest {
protected:
    PlacedHeroTest() : ChaptersTest("grown") {
        constexpr int kDrawn = 21;
        demo::Player& player = *server.player();
        player.tutorial = kDrawn;
        player["level"] = 8;
        player["exp"] = 0;
        player.more.removeMember("attacks");
        Json::Value& heroes = player.more["heroes"];
        // One hero is left, and he has no place yet. Once the player places him, the lesson has
        // nobody to point at and must count as learned.
        heroes.resize(1);
        heroes[0][demo::heroArranged] = 0;
    }
};

TEST_F(PlacedHeroTest, HasLearnedThatPart) {
    constexpr int kFought = 24;
    enterShop();
    // Opened without the lesson, which is not due here; the two keys below give the hero his
    // place.
    openPopup(new UIMercenary(UIMercenary::kArrange), {.tag = Tag::mercenaries});
    tap("Choose");
    tap("Take this one");
    ASSERT_TRUE(answered());
    findOnFloor<UIMercenary>()->BackToGamePlay();
    (*server.player())["exp"] += 950;              // to the next level
    ASSERT_TRUE(answered());
    // From 21 he must get to 24 without being asked to place anybody.
    EXPECT_TRUE(learns(kFought));
}

// The best heroes have grown up already: the lesson about training is about another one, farther back in the list.
class GrownHeroesTest : public ChaptersTest {
protected:
    // Heroes who have a place are set to ten times the last digit of their npc number, so one that
    // ends in 3 gets level 30. The others keep their level and are left for the lesson to find.
    GrownHeroesTest() : ChaptersTest("grown") {
        constexpr int kBeforeTraining = 26;
        demo::Player& player = *server.player();
        player.tutorial = kBeforeTraining;
        player["level"] = 11;
        for (Json::Value& hero : player.more["heroes"])
            if (hero[demo::heroArranged] == 1) hero[demo::heroLevel] = 10 * (hero[demo::heroNpc].asInt() % 10);
    }
};

TEST_F(GrownHeroesTest, LeaveTheLessonToTheOthers) {
    enterShop();
    EXPECT_TRUE(learns(27));
    EXPECT_TRUE(ends());
}

// Players go on while a lesson waits. Whoever comes to it late has grown, and has some of what it is about already.
struct Late {
    const char* with;
    // The recipes include the one that he starts with; ovens and plants are added to what already
    // stands there.
    int level, progress, recipes, ovens, plants;
    friend void PrintTo(const Late& one, std::ostream* out) { *out << one.with; }
};
class LateLessonsTest : public ChaptersTest, public testing::WithParamInterface<Late> {
protected:
    LateLessonsTest() : ChaptersTest("new") {
        const Late& late = GetParam();
        demo::Player& player = *server.player();
        player.tutorial = late.progress;
        player["level"] = late.level;
        // Starts at 1 for that reason: a count of 1 adds nothing, 2 adds recipe 502, and 5 adds
        // 502 to 505.
        for (int i = 1; i < late.recipes; ++i) player.recipes.append(demo::list(std::to_string(501 + i), "1", "0"));
        for (int i = 0; i < late.ovens; ++i)
            demo::furnish(player, 0, {{2 + 2 * i, 1, demo::furniture::bakeryOven, 13}});
        // Fills rows of eight. With 24 plants, the first eight stand at x 2, the next at 3 and the
        // last at 5, because i / 16 adds one more from the 17th on; x 4 stays free.
        for (int i = 0; i < late.plants; ++i) demo::furnish(player, 0, {{2 + i / 8 + i / 16, i % 8, 23301, 2}});
    }
};

// Whatever he has already, a lesson that can't be given has to be passed over and not waited for.
TEST_P(LateLessonsTest, LeadToTheFirstQuestsAllTheSame) {
    constexpr int kFirstShop = 16;
    enterShop();
    ASSERT_TRUE(learns(kFirstShop));
    EXPECT_TRUE(ends());
    EXPECT_TRUE(until([] { return QuestBook::getInstance()->get_cur_quest(1); }));
}

INSTANTIATE_TEST_SUITE_P(All, LateLessonsTest,
                         testing::Values(Late{"a level at which nobody needs a second oven", 4, 8, 1, 0, 0},
                                         Late{"as many ovens as he may have", 1, 8, 1, 1, 0},
                                         Late{"a full shop", 2, 8, 1, 0, 24},
                                         Late{"the recipe that is taught", 3, 12, 2, 1, 0},
                                         Late{"all recipes of his level", 5, 12, 5, 1, 0},
                                         Late{"all but the last recipe of his level", 5, 12, 4, 1, 0},
                                         Late{"nothing but his level", 6, 0, 1, 0, 0}));

// What he has begun by himself meanwhile leaves him a way on, too.
struct Busy {
    const char* with;
    int level, from, to;
    // Run from the fixture's constructor on the server's player, with the current time, so the
    // game finds the matter already begun when it starts.
    void (*begin)(demo::Player& player, int64_t now);
    friend void PrintTo(const Busy& one, std::ostream* out) { *out << one.with; }
};
class BusyPupilTest : public ChaptersTest, public testing::WithParamInterface<Busy> {
protected:
    BusyPupilTest() : ChaptersTest("grown") {
        demo::Player& player = *server.player();
        player.tutorial = GetParam().from;
        player["level"] = GetParam().level;
        player.more.removeMember("attacks");
        GetParam().begin(player, engine::nowSeconds());
        server.setDelay(std::chrono::milliseconds(20));  // a lesson may begin before the answer that tells it
    }

    // Writes the fight down in both places, with the team and with the hero, since they have to
    // agree on its end. The team keeps it as a number and the hero as text. The hero must exist,
    // for the pointer is used unchecked; -1 is an empty place.
    static void sendOut(demo::Player& player, int hero, int64_t end, const char* where = "111") {
        Json::Value& attack = player.more["attacks"][where];
        attack["deck"] = demo::list(hero, -1, -1, -1);
        attack["end"] = end;
        attack["won"] = 1;
        attack["rewarded"] = 0;
        attack["pet"] = -1;
        Json::Value& sent = *demo::findHero(player, hero);
        sent[demo::heroWorking] = 1;
        sent[demo::heroEnd] = std::to_string(end);
    }

public:
    // Replaces the whole bag with 20 pieces of one material, so no goods are left to put into an
    // order.
    static void hasOrders(demo::Player& player, int64_t) {
        player.inventory = demo::list(demo::list(1, demo::material, 1, 20));
    }
    static void fillsHisStall(demo::Player& player, int64_t now) {
        // As many offers as the stall has places, so the lesson finds none free for its own.
        constexpr int kPlaces = 20;
        Json::Value& offers = player.more["stall"]["offers"];
        for (int i = 0; i < kPlaces; ++i)
            offers.append(demo::list(i + 1, demo::goods, 501, 1, 12, 0, 0, 0, i, "", "", 1, now));
    }
    static void hasAFullHouse(demo::Player& player, int64_t) { player.more["heroRoom"] = 10; }
    // Ten hours, far longer than the lesson takes, so the hero does not come home in the middle of
    // it.
    static void hasAHeroOut(demo::Player& player, int64_t now) { sendOut(player, 1, now + 36000); }
    // Only one hero is kept, and he is away for ten minutes at another place than in the case
    // above.
    static void hasAllOut(demo::Player& player, int64_t now) {
        player.more["heroes"].resize(1);
        sendOut(player, 1, now + 600, "112");
    }
    // The end lies ten minutes back and nothing has been handed out, so the fight is over and its
    // reward still waits.
    static void hasAChestWaiting(demo::Player& player, int64_t now) { sendOut(player, 1, now - 600); }
    // Takes off what the heroes wear and empties the store as well; if either were left, there
    // would be something to put on.
    static void hasNoGearLeft(demo::Player& player, int64_t) {
        for (Json::Value& hero : player.more["heroes"])
            for (Json::Value& part : hero[demo::heroGear]) part = demo::list(0, -1);
        player.more["gear"] = demo::list();
    }
};

// Reaching the goal is enough here; how the lesson gets round the obstacle is left open.
TEST_P(BusyPupilTest, GoesOnLearning) {
    enterShop();
    EXPECT_TRUE(learns(GetParam().to));
}

INSTANTIATE_TEST_SUITE_P(All, BusyPupilTest,
                         testing::Values(Busy{"a full stall", 6, 16, 18, &BusyPupilTest::fillsHisStall},
                                         Busy{"orders that he can't fill", 7, 18, 20, &BusyPupilTest::hasOrders},
                                         Busy{"a full house", 8, 20, 22, &BusyPupilTest::hasAFullHouse},
                                         Busy{"the first place's hero out", 9, 21, 22, &BusyPupilTest::hasAHeroOut},
                                         Busy{"a hero who is out", 8, 22, 24, &BusyPupilTest::hasAHeroOut},
                                         Busy{"his only hero farther out", 8, 22, 24, &BusyPupilTest::hasAllOut},
                                         Busy{"a chest that waits", 8, 22, 24, &BusyPupilTest::hasAChestWaiting},
                                         Busy{"no gear left", 9, 24, 25, &BusyPupilTest::hasNoGearLeft}));

// The lesson about fights waits until somebody can go.
struct Rest {
    const char* of;
    void (*begin)(demo::Player& player, int64_t now);
    friend void PrintTo(const Rest& one, std::ostream* out) { *out << one.of; }
};
class RestingHeroTest : public ChaptersTest, public testing::WithParamInterface<Rest> {
protected:
    RestingHeroTest() : ChaptersTest("grown") {
        constexpr int kRecruited = 22;
        demo::Player& player = *server.player();
        player.tutorial = kRecruited;
        player["level"] = 8;
        player.more.removeMember("attacks");
        // With a second hero somebody else could go, and the lesson would not have to wait.
        player.more["heroes"].resize(1);
        GetParam().begin(player, engine::nowSeconds());
        server.setDelay(std::chrono::milliseconds(20));  // a lesson may begin before the answer that tells it
    }

public:
    static void isTired(demo::Player& player, int64_t now) {
        player["ap"] = 0;
        // Recovery is counted from this moment, so no energy is owed to him for the time before.
        player.lastApTime = now;
    }
    static void isLent(demo::Player& player, int64_t now) {
        constexpr int kLent = 2, kFriend = 2005;
        // The rental names the same npc and key as his hero in the first place, which is how the
        // two belong together.
        const Json::Value& hero = player.more["heroes"][0];
        const std::string since = std::to_string(now);
        player.more["rentals"]["received"] =
            demo::list(demo::list("5000000001", player.id, kFriend, hero[demo::heroNpc], hero[demo::heroKey], since,
                                  since, kLent, "Lotte", std::to_string(kFriend), ""));
    }
};

TEST_P(RestingHeroTest, IsWaitedFor) {
    constexpr int kPatience = 10 * 60, kFought = 24;  // frames
    enterShop();
    play(kPatience);
    // Not merely paused: no lesson may have been set up in these 600 frames.
    EXPECT_TRUE(GuideTutorialManager::getInstance()->isNull()) << where();
    // A quarter of an hour later the energy or the hero must be back, and the lesson has to notice
    // this without a restart.
    engine::setClock(engine::nowSeconds() + 900);
    EXPECT_TRUE(learns(kFought));
}

INSTANTIATE_TEST_SUITE_P(All, RestingHeroTest,
                         testing::Values(Rest{"energy", &RestingHeroTest::isTired},
                                         Rest{"a hero who is lent", &RestingHeroTest::isLent}));

// Nobody can get anything else while an arrow points at something. So a lesson begins once it has all that it
// asks for.
struct Purse {
    const char* of;
    int level, progress;
    const char* player;
    friend void PrintTo(const Purse& one, std::ostream* out) { *out << one.of; }
};
class EmptyPurseTest : public ChaptersTest, public testing::WithParamInterface<Purse> {
protected:
    EmptyPurseTest() : ChaptersTest(GetParam().player) {
        demo::Player& player = *server.player();
        player.tutorial = GetParam().progress;
        player["level"] = GetParam().level;
        // Without gold, neither the seed nor the training can be paid.
        player["gold"] = 0;
    }
};

TEST_P(EmptyPurseTest, MakesALessonWait) {
    constexpr int kPatience = 10 * 60;             // frames
    enterShop();
    const auto& tutorial = *GuideTutorialManager::getInstance();
    play(kPatience);
    EXPECT_FALSE(tutorial.getIsRun()) << where();
    PlayerEarnings::sharedData()->saveSaveActivity(1000, 0);  // he picks up coins
    // It is enough that the lesson begins; the tests above follow it to its end.
    EXPECT_TRUE(until([&] { return !tutorial.isNull(); })) << where();
}

INSTANTIATE_TEST_SUITE_P(All, EmptyPurseTest,
                         testing::Values(Purse{"sowing", 1, 0, "new"}, Purse{"training", 11, 26, "grown"}));

// To fill the first order's box without anything to pack would cost gems.
class EmptyBagTest : public ChaptersTest {
protected:
    EmptyBagTest() : ChaptersTest("bakery") {
        constexpr int kStall = 18, kRolls = 501, kOvens = 13;
        demo::Player& player = *server.player();
        player.tutorial = kStall;
        player["level"] = 7;
        // The bag is emptied and the rolls lie in the ovens, finished a second ago. So the goods
        // exist, but there is nothing to pack until he takes them out.
        player.inventory = Json::arrayValue;
        for (Json::Value& piece : player.pieces)   // they are done, and wait in the oven
            if (piece[demo::pieceKind] == kOvens)
                piece[demo::pieceState] = demo::list(kRolls, 1, -1, 10, 30, engine::nowSeconds() - 1, -1);
    }
};

TEST_F(EmptyBagTest, MakesTheLessonAboutOrdersWait) {
    constexpr int kOrders = 20, kPatience = 10 * 60;  // frames
    enterShop();
    play(kPatience);
    EXPECT_TRUE(GuideTutorialManager::getInstance()->isNull()) << where();
    const auto* oven = CFurnitureMng::sharedMng()->first<CFurnitureMake>([](const auto&) { return true; });
    ASSERT_TRUE(oven);
    // He empties the oven by himself, with no arrow to tell him. That puts rolls into his bag, and
    // now the lesson may begin.
    tap(oven->getM_sprite());
    EXPECT_TRUE(learns(kOrders));
}

// What he has seen in a friend's shop is not his own.
struct Seen {
    const char* what;
    const char* key;
    // The level is one below that of the lesson, which is due as soon as he gains the next; the
    // key is the one that opens the same thing in the friend's shop.
    int level, learned;
    GuideTutorial::Type next;
    friend void PrintTo(const Seen& one, std::ostream* out) { *out << one.what; }
};
class GuestPupilTest : public ChaptersTest, public testing::WithParamInterface<Seen> {
protected:
    GuestPupilTest() : ChaptersTest("bakery") {
        demo::Player& player = *server.player();
        player.tutorial = GetParam().learned;
        player["level"] = GetParam().level;
    }
    void visit(const char* name) {
        tap(KivoUtility::getUIMain()->m_btnFriend.get());
        tap(name);
        // The friend's screen can be there while the change of scene is still under way, so both
        // are waited for before anything is tapped.
        ASSERT_TRUE(
            until([] { return findOnFloor<UIFriendShop>() && !PlayerNotes::sharedData()->sceneChangePending; }));
        ASSERT_TRUE(isFree());
    }
    void goHome() {
        // The way home lies under whatever window is open, so these are closed first, ten at most,
        // with time for each to go.
        for (int i = 0; i < 10 && UIBasePopup::popupCount > 0; ++i) {
            tapWayOut();
            play(60);
        }
        tap(findOnFloor<UIFriendShop>()->element("btn_home"));
        ASSERT_TRUE(until([this] { return isHome() && !PlayerNotes::sharedData()->sceneChangePending; })) << where();
    }
    void earnNextLevel() {
        const PlayerMoney& player = *PlayerMoney::sharedData();
        // One more than the table asks for, less what he has: if the level needs 100 and he has
        // 40, he is given 61. That carries him up by one level, which the wait below checks
        // exactly.
        const int level = player.getM_level(), needed = LevelExpManager::getInstance()->getItemByLevel(level)->exp + 1;
        PlayerEarnings::sharedData()->saveSaveActivity(0, needed - static_cast<int>(player.getM_Exp()));
        ASSERT_TRUE(until([&] { return player.getM_level() == level + 1; }));
    }
};

TEST_P(GuestPupilTest, IsTaughtItAtHome) {
    enterShop();
    visit("Malik");
    // Opens the friend's stall or board before the lesson about his own is due. Had this counted
    // as seen, the lesson would be missing at home.
    tap(findOnFloor<UIFriendShop>()->element(GetParam().key));
    ASSERT_TRUE(until([] { return UIBasePopup::popupCount > 0; }));
    goHome();
    earnNextLevel();
    const auto& tutorial = *GuideTutorialManager::getInstance();
    // Goes on with whatever comes first, such as the window about the new level, until the
    // expected lesson runs.
    for (int i = 0; i < 300 && !tutorial.isRunning(GetParam().next); ++i) {
        goOn();
        play(20);
    }
    EXPECT_TRUE(tutorial.isRunning(GetParam().next)) << where();
}

INSTANTIATE_TEST_SUITE_P(All, GuestPupilTest,
                         testing::Values(Seen{"a stall", "btnKiosk", 5, 16, GuideTutorial::kKiosk},
                                         Seen{"an order board", "btn_forniture", 6, 18, GuideTutorial::kOrders}));
