// The board of those who come every day.
#include <memory>

#include "data/shop/DailyBonusDataManager.h"
#include "scene/DemoGame.h"
#include "scene/ScriptedPlayer.h"
#include "screens/hud/UIMain.h"
#include "screens/orders/UIFourniture.h"
#include "screens/shop/PopupAttendance.h"
#include "state/items/PostDataManager.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerOffers.h"
#include "tests/ui/Shown.h"

// Plays the boards of daily rewards against the demo server: two boards in a row, boards that can
// give nothing, the player who plays by himself, and a game left open overnight. A board's state
// lies twice, in DailyBonusDataManager for the game and in the player's "more" on the server.
// comeBack() therefore sets both before a board is opened. The later fixtures do not enter the
// shop on their own, so that their tests can change the server's player before the game reads him.
class AttendanceTest : public DemoGame {
protected:
    AttendanceTest() { enterShop(); }

    PopupAttendance* board() const { return findOnFloor<PopupAttendance>(); }
    void comeBack() {  // two days later
        {
            const auto onServer = server.player();
            for (const char* board : {"attendance", "firstWeek"}) onServer->more[board]["last"] = "200101";
        }
        // Board 0 gets table 1 and board 1 gets table 2, both with no day taken, so the first
        // reward makes the count 1.
        for (const int kind : {0, 1}) days.setAttendance(kind, kind + 1, 0, "");
    }
    DailyBonusDataManager& days = *DailyBonusDataManager::getInstance();
};

TEST_F(AttendanceTest, TodaysBoxesGiveTheirRewardsOneBoardAfterTheOther) {
    comeBack();
    // Letters may be lying there already, so the difference is what counts: one for either board.
    const int posts = PostDataManager::getInstance()->getCheckPostCount();
    ASSERT_TRUE(PlayerOffers::sharedData()->checkDailyBonus());
    ASSERT_TRUE(board());
    tap("1,000");                                      // the first week's day
    ASSERT_TRUE(until([&] { return !days.isDue(1) && read("600"); })) << "the month's board";
    tap("600");
    ASSERT_TRUE(until([this] { return !board(); }));
    EXPECT_EQ(PostDataManager::getInstance()->getCheckPostCount(), posts + 2);
    EXPECT_EQ(days.attendance(0).days, 1);
    EXPECT_FALSE(days.isDue(0));
}

TEST_F(AttendanceTest, ABoardThatCannotGiveAnythingLetsThePlayerGo) {
    comeBack();
    server.refuse("dailycheck", 1);
    PopupAttendance::open(0);
    tap("600");
    ASSERT_TRUE(until([this] { return !board(); }));
    // A refused day is no longer due, yet the count stays at 0. Were it still due, the board would
    // hold him again.
    EXPECT_FALSE(days.isDue(0));
    EXPECT_EQ(days.attendance(0).days, 0);

    bool wentOn = false;
    constexpr int kNoTable = 9;
    days.setAttendance(2, kNoTable, 0, "");
    PopupAttendance::open(2, {floor, [&] { wentOn = true; }});
    // Nothing is waited for here: without a table the callback has to run within open() itself.
    EXPECT_TRUE(wentOn && !board());
}

// The game that plays by itself just closes it.
TEST_F(AttendanceTest, GoesOnToWhatWaitsForItWhoeverClosesIt) {
    comeBack();
    bool wentOn = false;
    // The callback holds the last strong pointer. Were it destroyed before or while it runs, the
    // weak one would have expired and wentOn would stay false.
    auto own = std::make_shared<int>();
    const std::weak_ptr<int> kept = own;
    PopupAttendance::open(0, {floor, [&wentOn, &kept, own = std::move(own)] { wentOn = !kept.expired(); }});
    ASSERT_TRUE(board());
    play(60);  // it has slid in
    const Ptr<ScriptedPlayer> player = make<ScriptedPlayer>();
    ASSERT_TRUE(until([&] { return player->update(1), !board(); }));
    EXPECT_TRUE(wentOn);
}

class FirstWeekTest : public DemoGame {};

TEST_F(FirstWeekTest, BeginsForWhomNoDayOfItWasRewarded) {
    server.player()->more.removeMember("firstWeek");
    GameApplication::getInstance()->start();
    logIn();
    EXPECT_TRUE(until([] { return DailyBonusDataManager::getInstance()->isDue(1); }));
    EXPECT_FALSE(DailyBonusDataManager::getInstance()->isDue(0)) << "he has had today's";
}

class LongOpenGameTest : public DemoGame {
protected:
    LongOpenGameTest() : DemoGame(builtWorld(), "grown") {}

    // A day later. The board waits until he has closed a window that covered his shop.
    void takeNextGift(int day) {
        EXPECT_FALSE(days.isDue(0)) << "he has had today's";
        server.advance(demo::kDay);
        ASSERT_TRUE(answered());  // the game hears how late it is
        tap(KivoUtility::getUIMain()->m_btnFourniture.get());
        ASSERT_TRUE(until([] { return findOnFloor<UIFourniture>(); }));
        play(60);  // it has slid in
        engine::app().pressBack();
        // A tap may come too early for the board, so it is repeated until the game has counted the
        // day.
        ASSERT_TRUE(until([&] {
            if (auto* board = findOnFloor<PopupAttendance>())
                if (const auto today = ::shown<KivoSpriteTouch>(board); !today.empty()) tap(today.front());
            return days.attendance(0).days == day;
        }));
        EXPECT_EQ(demo::numberOf(server.player()->more["attendance"]["days"]), day);
    }
    const DailyBonusDataManager& days = *DailyBonusDataManager::getInstance();
};

TEST_F(LongOpenGameTest, OffersTheRewardOfEachNewDay) {
    enterShop();
    takeNextGift(days.attendance(0).days + 1);
}

TEST_F(LongOpenGameTest, BeginsAnotherBoardOnceOneIsFull) {
    constexpr int kWhole = 28;
    server.player()->more["attendance"]["days"] = kWhole;
    enterShop();
    ASSERT_EQ(days.attendance(0).days, kWhole);
    // After 28 days the next gift is day 1 of a new board, not day 29.
    takeNextGift(1);
}

TEST_F(LongOpenGameTest, GetsNoTipsForTheTimeInWhichItsPlayerOnlyWatched) {
    enterShop();
    ASSERT_TRUE(settled());
    const int64_t begun = engine::nowSeconds();
    while (engine::nowSeconds() < begun + 400) {
        frames(1, 1);
        ASSERT_TRUE(until([] { return !KivoSendData::isOpen(""); }));
    }
    // He is away for no time at all, so the 400 seconds spent watching must not be paid as time in
    // the background.
    engine::app().pause();
    engine::app().resume();
    ASSERT_TRUE(settled());
    EXPECT_EQ(PlayerEarnings::sharedData()->backgroundGold, 0);
}
