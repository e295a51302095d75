// The town lives on while the player is away: days, weeks and their prizes.
#include "ServerClient.h"
#include "server/Clock.h"
#include "server/PlayerStates.h"

class TownTest : public testing::Test {
protected:
    static constexpr int kDay = 24 * 3600, kLastTime = 4, kAttended = 8;
    TownTest() { *game.server.player() = demo::playerIn("grown", game.server.now()); }

    Json::Value call(const char* mode, const Json::Value& data) {
        const Json::Value answer = game.ask(mode, data);
        EXPECT_EQ(answer["retCode"], 0) << mode;
        return answer["data"];
    }
    // The first moment of the next Monday, or so many seconds after it.
    void goToMonday(int64_t seconds = 0) {
        const int64_t now = game.server.now();
        game.server.advance(demo::startOfWeek(demo::weekOf(now) + 1) - now + seconds);
    }

    GameClient game;
};

TEST_F(TownTest, MembersComeEachDayAnewAndLettersGoBack) {
    game.server.advance(9 * kDay);
    const int64_t midnight = game.server.now() / kDay * kDay;
    for (const Json::Value& member : call("getguild", game.list(1001))[1])
        EXPECT_TRUE(member[kAttended] == 0 || member[kLastTime].asInt64() >= midnight) << member[1];
    constexpr int kUntil = 5, kSender = 10;
    for (const Json::Value& letter : call("giftlist", game.list(1001))) {
        EXPECT_GT(demo::timeOf(letter[kUntil].asString()), game.server.now());
        EXPECT_NE(letter[kSender], "Lotte") << "hers waited for three days";
    }
}

TEST_F(TownTest, FriendsLendOthersAndWriteALineEachDay) {
    constexpr int kOtto = 2004, kHero = 0;
    const auto lent = [&] { return call("mercenaryinvenlist", game.list(kOtto))[0][kHero]; };
    const auto lines = [&] { return call("getguestbook", game.list(1001))["list"].size(); };
    for (int day = 0; day < 3; ++day) {
        const Json::Value before = lent();
        const auto written = lines();
        game.server.advance(kDay);
        EXPECT_NE(lent(), before);
        EXPECT_EQ(lines(), written + 1);
    }
}

TEST_F(TownTest, PointsBeginAnewEachMondayAndBringPrizes) {
    constexpr int kOwnGuild = 1, kThisWeek = 0, kLastWeek = 1;
    const auto pointsOfGuild = [&](int week) {
        int sum = 0;
        for (const Json::Value& one : call("guildcontribute", game.list(kOwnGuild, week))) sum += one[1].asInt();
        return sum;
    };
    constexpr int kOfGuests = 0;
    const auto own = [&] { return call("ordersheetranklist", game.list(1001, kOfGuests))[1]; };
    (*game.server.player()).more["orderPoints"] = 500;
    call("rdate", game.list(1001));
    goToMonday(-60);
    const int before = pointsOfGuild(kThisWeek);
    const auto letters = call("giftlist", game.list(1001)).size();
    EXPECT_GT(before, 0);
    EXPECT_EQ(own(), game.list(0, 500, 0));

    goToMonday();
    EXPECT_EQ(pointsOfGuild(kThisWeek), 0);
    EXPECT_NEAR(pointsOfGuild(kLastWeek), before, 8) << "the last minute brought some";
    EXPECT_GT(call("giftlist", game.list(1001)).size(), letters) << "prizes for whoever has filled a box";
    EXPECT_EQ(own()[1], 0);
    EXPECT_EQ(own()[2], 1) << "his place has a prize";
    call("ordersheetrankreward", game.list(1001, kOfGuests));
    EXPECT_EQ(own()[2], 0);

    const auto after = call("giftlist", game.list(1001)).size();
    goToMonday();
    EXPECT_LE(call("giftlist", game.list(1001)).size(), after) << "this week he has done nothing";
}
