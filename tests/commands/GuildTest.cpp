// A guild as its members change it, with the demo server behind it.
#include "commands/guild/KivoSendDataGuild.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "core/News.h"
#include "scene/DemoGame.h"
#include "state/friends/cFriendManager.h"
#include "state/guild/GuildDataManager.h"
#include "state/guild/GuildOrderManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerMoney.h"

namespace {

// Ids of the guild and of the users in the tests, and a result for silence. It must differ from
// every real answer, among them 0 and -1.
constexpr int kOwn = 1, kNuri = 2101, kPepe = 2102, kBora = 2001, kNobodyYet = -99;

struct Listener : engine::Node {
    int result = kNobodyYet, calls = 0;
    // Resets the result each time a callback is made, so kNobodyYet afterwards means that this
    // request hasn't called back. Make it right before the request it is for.
    KivoSendDataGuild::Done done() {
        result = kNobodyYet;
        return {this, [this](int told) { result = told, ++calls; }};
    }
};

}  // namespace

// Lets a guild's members act through the guild commands and checks the client's guild and order
// managers against the demo server. Most changes reach the client's guild data only when it is
// asked for again, so tests call update() between a deed and its checks. The shared ear hears the
// results, and some refusals show only in its not being called.
class GuildTest : public DemoGame {
protected:
    explicit GuildTest(const char* state = "grown") : DemoGame(builtWorld(), state) {
        enterShop();
        // A constructor can't use ASSERT, as that returns from the function, so a failure here is
        // noted and the test goes on.
        EXPECT_TRUE(answered());
    }
    // Takes ear's result for its own request, so read an earlier result before calling this. A
    // failed ASSERT in here leaves only this helper, not the test.
    void update() {
        KivoSendDataGuild::callMyGuildInfo(ear->done());
        ASSERT_TRUE(answered());
    }

    GuildDataManager& guild = *GuildDataManager::getInstance();
    Ptr<Listener> ear = engine::make<Listener>();
};

class GuildlessTest : public GuildTest {
protected:
    // This saved state has no guild, so these tests start outside of one.
    GuildlessTest() : GuildTest("bakery") {}
};

TEST_F(GuildTest, HisGuildIsThereFromTheStart) {
    ASSERT_TRUE(guild.getMyGuildData());
    EXPECT_EQ(guild.getMyGuildId(), kOwn);
    EXPECT_EQ(guild.members().size(), 8u);
    EXPECT_EQ(guild.getMyGrade(), GuildUserData::kMaster);
    ASSERT_TRUE(GuildOrderManager::getInstance()->guildMission()) << "its orders come with it";
    EXPECT_EQ(GuildOrderManager::getInstance()->guildMission()->pages.size(), 3u);
    EXPECT_FALSE(GuildOrderManager::getInstance()->getGuildOrderLeagueList().empty());
    EXPECT_FALSE(guild.contributeRewards.empty());
}

TEST_F(GuildTest, APhotoIsFoundByEitherNumberOfItsMember) {
    constexpr int kMemberNumber = 6;
    // Too large for 32 bits, so the number must be kept as a 64-bit one all the way from the
    // server's text.
    constexpr int64_t kOther = 900123456789;
    // Gives Bora a member number that differs from her user id. If both were equal, a search by
    // the wrong one would go unnoticed.
    for (Json::Value& member : server.player()->more["guild"]["members"])
        if (member[0] == kBora) member[kMemberNumber] = std::to_string(kOther);
    update();
    const cFriendManager& known = *cFriendManager::getInstance();
    ASSERT_TRUE(guild.getUserDataByMemberNo(kOther));
    EXPECT_NE(known.GetPicturePath(kBora), "");
    EXPECT_EQ(known.GetPicturePath(kOther), known.GetPicturePath(kBora));
}

TEST_F(GuildTest, ApplicantsAreTakenInAndSentAwayOnce) {
    KivoSendDataGuild::callGuildJoininglist(kOwn, {});
    ASSERT_TRUE(answered());
    ASSERT_EQ(guild.joiningUsers.size(), 2u);
    EXPECT_EQ(guild.joiningUsers[0].userName, "Nuri");
    // Both requests share one ear, so the result checked below is that of the answer that came
    // last.
    KivoSendDataGuild::callGuildJoinCheck(kOwn, kNuri, true, ear->done());
    KivoSendDataGuild::callGuildJoinCheck(kOwn, kPepe, false, ear->done());
    ASSERT_TRUE(answered());
    EXPECT_EQ(ear->result, 0);
    KivoSendDataGuild::callGuildJoinCheck(kOwn, kNuri, true, ear->done());
    ASSERT_TRUE(answered());
    EXPECT_GT(ear->result, 0) << "the list that shows him hears the refusal";
    update();
    // Eight members and Nuri; Pepe was sent away.
    EXPECT_EQ(guild.members().size(), 9u);
    EXPECT_TRUE(guild.getUserData(kNuri));
    EXPECT_FALSE(guild.getUserData(kPepe));
    const Json::Value& points = server.player()->more["guild"]["points"];
    ASSERT_TRUE(points.isMember(std::to_string(kNuri)));
    EXPECT_EQ(points[std::to_string(kNuri)].asInt(), 0) << "her points of this week are not this guild's";
}

TEST_F(GuildTest, TheMasterHandsOverAndLeaves) {
    // This refusal doesn't reach the listener, so the result stays at kNobodyYet.
    KivoSendDataGuild::callGuildOut(kOwn, ear->done());
    ASSERT_TRUE(answered());
    EXPECT_EQ(ear->result, kNobodyYet) << "a master stays";
    KivoSendDataGuild::callGuildMemberStatus(kOwn, kBora, KivoSendDataGuild::kMakeMaster, ear->done());
    ASSERT_TRUE(answered());
    // The new grade is known to the client only after it has asked for the guild again.
    update();
    EXPECT_EQ(guild.getMyGrade(), GuildUserData::kMember);
    KivoSendDataGuild::callGuildOut(kOwn, ear->done());
    ASSERT_TRUE(answered());
    EXPECT_EQ(ear->result, 0);
    EXPECT_FALSE(guild.IsJoinGuild());
    EXPECT_EQ(guild.getMyGrade(), GuildUserData::kViewer);
    update();
    // Asking for one's guild without having one calls back with -1.
    EXPECT_EQ(ear->result, -1);
}

TEST_F(GuildTest, WhoeverIsSentOffLeavesNoPointsForTheNextWeeks) {
    constexpr int kMalik = 2007;
    auto& orders = *GuildOrderManager::getInstance();
    const int before = orders.getGuildLp();
    KivoSendDataGuild::callGuildMemberStatus(kOwn, kMalik, KivoSendDataGuild::kExpel, {});
    update();
    EXPECT_EQ(orders.getGuildLp(), before) << "this week's race goes on with his";
    // Goes exactly to the start of the next week, however far the current one has come.
    server.advance(demo::startOfWeek(demo::weekOf(server.now()) + 1) - server.now());
    update();
    // The new week may cause further requests, so this waits until none are left.
    ASSERT_TRUE(settled());
    EXPECT_EQ(orders.getGuildLp(), 0);
}

TEST_F(GuildTest, WhatIsSharedIsReadAndWritten) {
    // A percent sign and a character of three bytes must come back unchanged, which fails if the
    // text is ever used as a format or cut between bytes. The write is sent before the list is
    // asked for, so the list includes it.
    KivoSendDataGuild::callGuildBoardWrite(kOwn, "100%d rolls\xE2\x9C\x93", 0, ear->done());
    KivoSendDataGuild::callGuildBoardList(kOwn, {});
    KivoSendDataGuild::callGuildHistory(kOwn);
    KivoSendDataGuild::callGuildHelpList(kOwn, {});
    KivoSendDataGuild::callGuildHelpRanking(kOwn, {});
    KivoSendDataGuild::callGuildOrderContribute(kOwn, 0);
    ASSERT_TRUE(answered());
    ASSERT_EQ(guild.board.size(), 3u);
    EXPECT_EQ(guild.board[0].message, "100%d rolls\xE2\x9C\x93");
    EXPECT_EQ(guild.history.front().message, "leads the guild.");
    EXPECT_EQ(guild.everHistory.size(), 2u);
    ASSERT_FALSE(guild.helpRequests.empty());
    EXPECT_TRUE(guild.helpRequests[0].helpMission);
    ASSERT_EQ(guild.helpRanking().size(), 8u);
    EXPECT_EQ(guild.helpRanking()[0].rank, 1);
    const auto& week = guild.contributions(eWeek::thisWeek);
    ASSERT_FALSE(week.members.empty());
    EXPECT_EQ(week.members[0].rank, 1);
    // The contribution sent above puts the player himself in first place.
    EXPECT_EQ(week.members[0].memberNo, week.own.memberNo);

    KivoSendDataGuild::callGuildBoardDelete(kOwn, guild.board[0].boardId, {});
    KivoSendDataGuild::callGuildBoardList(kOwn, ear->done());
    ASSERT_TRUE(answered());
    EXPECT_EQ(guild.board.size(), 2u);
}

TEST_F(GuildTest, AttendanceCountsOnceADay) {
    KivoSendDataGuild::callGuildAttend(kOwn, ear->done());
    ASSERT_TRUE(answered());
    EXPECT_EQ(ear->result, 0);
    KivoSendDataGuild::callGuildAttend(kOwn, ear->done());
    ASSERT_TRUE(answered());
    // The second attendance of the day is refused without a call to the listener.
    EXPECT_EQ(ear->result, kNobodyYet);
    update();
    EXPECT_TRUE(guild.IsAttend());
    KivoSendDataGuild::callGuildAttendReward(kOwn, kSoloAttend, 7);
    // Refused, since he has attended on 7 days only. The list of rewards taken therefore ends with
    // 7.
    KivoSendDataGuild::callGuildAttendReward(kOwn, kSoloAttend, 14);
    KivoSendDataGuild::callGuildAttendInfo(kOwn, ear->done());
    ASSERT_TRUE(answered());
    EXPECT_EQ(guild.attendRewards.myAttendCount, 7);
    EXPECT_EQ(guild.attendRewards.listMyRewardTaken, (std::vector{3, 5, 7})) << "not the one for a second week";
}

TEST_F(GuildTest, ABoxOfTheGuildsOrdersIsPickedFilledAndPaid) {
    constexpr int kBox = 200;
    auto& orders = *GuildOrderManager::getInstance();
    KivoSendDataFourniture::callGuildOrderRequest(kBox);
    ASSERT_TRUE(answered());
    ASSERT_TRUE(orders.myBox());
    // A copy, because the box is no longer his once it is sent, and the reward is still needed for
    // the check of the gold.
    const auto info = orders.myBox()->info;
    ASSERT_EQ(info.isSpecial, 0);
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    KivoSendDataFourniture::callGuildOrderSend(kBox, info.required, false, true);
    ASSERT_TRUE(answered());
    EXPECT_FALSE(orders.myBox());
    EXPECT_EQ(orders.getGuildSubMission(kBox)->state, 1);
    EXPECT_EQ(PlayerMoney::sharedData()->getM_gold(), gold + info.rewardGold);
    ASSERT_TRUE(orders.week.own);
    EXPECT_EQ(orders.week.own->rank, 1);
}

TEST_F(GuildTest, OrdersAreAskedForAgainAfterADeedForThem) {
    constexpr int kBaking = 201;
    auto& orders = *GuildOrderManager::getInstance();
    KivoSendDataFourniture::callGuildOrderRequest(kBaking);
    ASSERT_TRUE(answered());
    // Lowers the flag first, so that only the deeds below can raise it. One of another kind must
    // leave it alone; the kind his box asks for must set it.
    orders.setNeedUpdateList(false);
    orders.hasDone(GuildOrderSubMissionInfo::kMakeRecipes + 1);
    EXPECT_FALSE(orders.getNeedUpdateList());
    orders.hasDone(GuildOrderSubMissionInfo::kMakeRecipes);
    EXPECT_TRUE(orders.getNeedUpdateList());
}

TEST_F(GuildTest, TheWeeksNextTaskOfAKindCountsDeedsAnew) {
    using Send = KivoSendDataFourniture;
    constexpr int kTwoOrders = 103, kTwoMore = 308;
    // Fills the given boxes of an order and then completes it. An empty list is for an order whose
    // boxes are full already.
    const auto finish = [&](int order, const std::vector<int>& boxes) {
        for (const int box : boxes) Send::callFournitureSubMissionComplete(order, box, 0, true);
        Send::callFournitureMissionComplete(order, {}, 1, false);
    };
    // Asks for the orders again before reading, so the number is the server's count.
    const auto done = [&](int box) {
        Send::callGuildOrderList(false);
        EXPECT_TRUE(answered());
        return GuildOrderManager::getInstance()->getGuildSubMission(box)->delivered;
    };
    Send::callGuildOrderRequest(kTwoOrders);
    finish(1, {});  // it is packed already
    finish(0, {1, 2});
    ASSERT_EQ(done(kTwoOrders), 2);
    Send::callGuildOrderSend(kTwoOrders, 0, false, true);
    Send::callGuildOrderRequest(kTwoMore);
    // The third order of the week but the first since the second task was picked, so that task
    // must count 1 and not 3.
    finish(3, {0, 1, 2, 3});
    EXPECT_EQ(done(kTwoMore), 1);
}

TEST_F(GuildlessTest, OneMayFoundAGuildOrJoinOne) {
    const PlayerMoney& player = *PlayerMoney::sharedData();
    KivoSendDataGuild::callCreateGuild({.name = "Roll Model", .emblem = 2, .joinPermission = 0}, 1, ear->done());
    ASSERT_TRUE(answered());
    EXPECT_EQ(ear->result, kNobodyYet) << "he is too young";
    (*server.player())["level"] = 8;
    // A name that another guild has gives 0, a free one gives 1.
    for (const auto& [name, isFree] : {std::pair("Early Birds", 0), {"Roll Model", 1}}) {
        KivoSendDataGuild::callCheckGuildName(name, ear->done());
        ASSERT_TRUE(answered());
        EXPECT_EQ(ear->result, isFree) << name;
    }
    const int64_t gold = player.getM_gold();
    KivoSendDataGuild::callCreateGuild({.name = "Roll Model", .emblem = 2, .joinPermission = 0}, 1, ear->done());
    ASSERT_TRUE(answered());
    EXPECT_EQ(ear->result, 0);
    EXPECT_EQ(player.getM_gold(), gold - 5000);
    EXPECT_EQ(guild.getMyGuildName(), "Roll Model");
    EXPECT_EQ(guild.getMyGrade(), GuildUserData::kMaster);

    // Takes the new guild away on the server, so that he can try to join others; update() lets the
    // client notice.
    server.player()->more.removeMember("guild");
    update();
    EXPECT_FALSE(guild.IsJoinGuild());
    KivoSendDataGuild::callRecommendedGuild({});
    KivoSendDataGuild::callFindGuild("jAM", {});
    KivoSendDataGuild::callGuildInfo(1, {});
    ASSERT_TRUE(answered());
    EXPECT_EQ(guild.recommendGuilds.size(), 5u);
    ASSERT_EQ(guild.findGuilds.size(), 1u);
    EXPECT_EQ(guild.otherGuildUsers.size(), 7u);
    using Guild = KivoSendDataGuild;
    // The order matters: guild 1 takes him in at once, so the request to guild 4 after it is
    // refused because he is a member by then. Guild 2 only notes his application, which plays a
    // part again at the end.
    for (const auto& [id, result] : {std::pair(77, Guild::kIsGone),
                                     {3, Guild::kIsFull},
                                     {2, Guild::kApplied},
                                     {1, Guild::kJoined},
                                     {4, Guild::kIsMember}}) {
        KivoSendDataGuild::callJoinGuild(id, ear->done());
        ASSERT_TRUE(answered());
        EXPECT_EQ(ear->result, result) << id;
    }
    update();
    EXPECT_EQ(guild.members().size(), 8u);
    EXPECT_EQ(guild.getMyGrade(), GuildUserData::kMember);
    // The eight members without himself.
    EXPECT_EQ(cFriendManager::getInstance()->list(FriendList::guild).size(), 7u);

    KivoSendDataGuild::callGuildOut(1, {});
    // Long enough for the application to guild 2 to be decided. Had it been accepted, he would be
    // in a guild again after this update.
    server.advance(100 * 24 * 3600);
    update();
    EXPECT_FALSE(guild.IsJoinGuild()) << "whom he asked before has been told no";
}
