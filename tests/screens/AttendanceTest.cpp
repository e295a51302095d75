// The board of those who come every day.
#include "data/shop/DailyBonusDataManager.h"
#include "scene/DemoGame.h"
#include "screens/hud/UIMain.h"
#include "screens/orders/UIFourniture.h"
#include "screens/shop/PopupAttendance.h"
#include "state/items/PostDataManager.h"
#include "state/player/PlayerOffers.h"
#include "tests/ui/Shown.h"

class AttendanceTest : public DemoGame {
protected:
    AttendanceTest() { enterShop(); }

    PopupAttendance* board() const { return findOnFloor<PopupAttendance>(); }
    void comeBack() {  // two days later
        {
            const auto onServer = server.player();
            for (const char* board : {"attendance", "firstWeek"}) onServer->more[board]["last"] = "200101";
        }
        for (const int kind : {0, 1}) days.setAttendance(kind, kind + 1, 0, "");
    }
    DailyBonusDataManager& days = *DailyBonusDataManager::getInstance();
};

TEST_F(AttendanceTest, TodaysBoxesGiveTheirRewardsOneBoardAfterTheOther) {
    comeBack();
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
    EXPECT_FALSE(days.isDue(0));
    EXPECT_EQ(days.attendance(0).days, 0);

    bool wentOn = false;
    constexpr int kNoTable = 9;
    days.setAttendance(2, kNoTable, 0, "");
    PopupAttendance::open(2, {floor, [&] { wentOn = true; }});
    EXPECT_TRUE(wentOn && !board());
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
};

// Its player comes every day, too. The board waits until he has closed a window that covered his shop.
TEST_F(LongOpenGameTest, OffersTheRewardOfEachNewDay) {
    enterShop();
    const DailyBonusDataManager& days = *DailyBonusDataManager::getInstance();
    const int had = days.attendance(0).days;
    EXPECT_FALSE(days.isDue(0)) << "he has had today's";
    server.advance(demo::kDay);
    ASSERT_TRUE(answered());  // the game hears how late it is
    tap(KivoUtility::getUIMain()->m_btnFourniture.get());
    ASSERT_TRUE(until([] { return findOnFloor<UIFourniture>(); }));
    play(60);  // it has slid in
    engine::app().pressBack();
    ASSERT_TRUE(until([&] {
        if (auto* board = findOnFloor<PopupAttendance>())
            if (const auto today = ::shown<KivoSpriteTouch>(board); !today.empty()) tap(today.front());
        return days.attendance(0).days > had;
    }));
    EXPECT_EQ(demo::numberOf(server.player()->more["attendance"]["days"]), had + 1);
}
