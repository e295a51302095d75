// The town lives on while the player is away: days, weeks and their prizes.
#include <algorithm>
#include <functional>
#include <set>

#include "ServerClient.h"
#include "World.h"
#include "server/Clock.h"
#include "server/PlayerStates.h"

// Moves the server's clock by minutes, weeks or a whole year and checks what the town has done
// meanwhile: letters, guild points, help among friends, visitors. A test usually sets the stage
// through requests or directly in the player's state, notes a value, calls game.server.advance,
// and asks again for the same value. Letters are the main witness, read as one text by sentBy. The
// fixture gives each test a server and a grown player of its own, while two tests build their
// client themselves. The order of steps matters throughout, since a value noted after the clock
// has moved proves nothing.
class TownTest : public testing::Test {
protected:
    // kLastTime and kAttended are positions within a member's entry in the getguild answer, not
    // amounts.
    static constexpr int kDay = 24 * 3600, kLastTime = 4, kAttended = 8;
    // The body runs after the initializer of game, though that stands at the end of the class, so
    // the server is there already. The state is made for the server's time, not for the
    // computer's.
    TownTest() { *game.server.player() = demo::playerIn("grown", game.server.now()); }

    Json::Value call(const char* mode, const Json::Value& data) {
        // A retCode other than 0 fails the test but doesn't end it, and the data comes back all
        // the same. A test that expects a refusal has to use game.call and look at the retCode
        // itself.
        const Json::Value answer = game.ask(mode, data);
        EXPECT_EQ(answer["retCode"], 0) << mode;
        return answer["data"];
    }
    // The first moment of the next Monday, or so many seconds after it.
    void goToMonday(int64_t seconds = 0) {
        // It always aims at the week after the current one: called at the very start of a Monday,
        // it goes seven days ahead. Negative seconds stop short of Monday, so goToMonday(-60)
        // followed by goToMonday() moves just one minute the second time. They must not exceed the
        // time that is left of the week, or the clock would be asked to go back.
        const int64_t now = game.server.now();
        game.server.advance(demo::startOfWeek(demo::weekOf(now) + 1) - now + seconds);
    }

    // Those of this title, all that they bring in one text.
    std::string sentBy(const char* title) {
        // Positions in a letter's entry. Each letter adds its type, a colon and its value, as in
        // "1:80 14:40" for two letters, in the order of the list. An empty result therefore means
        // that there is no letter of this title.
        constexpr int kType = 2, kValue = 3, kTitle = 10;
        std::string all;
        for (const Json::Value& letter : call("giftlist", game.list(1001)))
            if (letter[kTitle] == title)
                all += (all.empty() ? "" : " ") + demo::textOf(letter[kType]) + ":" + demo::textOf(letter[kValue]);
        return all;
    }
    int pointsOfGuild(int week) {
        // Week 0 is the current one and 1 the one before, so the same points have to be asked for
        // with another number once Monday has passed.
        constexpr int kOwnGuild = 1;
        int sum = 0;
        for (const Json::Value& one : call("guildcontribute", game.list(kOwnGuild, week))) sum += one[1].asInt();
        return sum;
    }

    // No state is named here, as the constructor puts the grown player in right afterwards.
    GameClient game{DemoServer::Options{.world = builtWorld(), .texts = "texts.xml"}};
};

TEST_F(TownTest, MembersComeEachDayAnewAndLettersGoBack) {
    game.server.advance(9 * kDay);
    // Integer division drops the seconds of the day: 100,000 becomes 86,400. Whoever counts as
    // attending must have been seen since then, so an attendance left over from an earlier day
    // would fail.
    const int64_t midnight = game.server.now() / kDay * kDay;
    for (const Json::Value& member : call("getguild", game.list(1001))[1])
        EXPECT_TRUE(member[kAttended] == 0 || member[kLastTime].asInt64() >= midnight) << member[1];
    constexpr int kUntil = 5, kSender = 10;
    for (const Json::Value& letter : call("giftlist", game.list(1001))) {
        EXPECT_GT(demo::timeOf(letter[kUntil].asString()), game.server.now());
        EXPECT_NE(letter[kSender], "Lotte") << "hers waited for three days";
    }
}

// What friends send goes back in time. All else is his, and its time runs only on days that he is here.
TEST_F(TownTest, LettersWaitForWhoeverIsAway) {
    constexpr int kUser = 1001;
    // The whole text is kept, not just whether there is one, so a letter that came back with other
    // contents would be noticed. The two ASSERTs make sure that both kinds of letter are there
    // before the year passes.
    const std::string gold = sentBy("The town council");
    ASSERT_NE(gold, "");
    ASSERT_NE(sentBy("Lotte"), "");
    game.server.advance(365 * kDay);
    EXPECT_EQ(sentBy("The town council"), gold);
    EXPECT_EQ(sentBy("Lotte"), "");
    // Here the same span is walked day by day with an rdate request on each, whereas the year
    // above went by in one leap without any. Only these days use up the council's letter.
    for (int day = 0; day < 30; ++day, game.server.advance(kDay)) call("rdate", game.list(kUser));
    EXPECT_EQ(sentBy("The town council"), "") << "he has seen it for a month";
}

// A help may last for days, and he may look for thanks on each of them.
TEST_F(TownTest, AHelperLeavesGoldOnceForEachHelp) {
    constexpr int kUser = 1001, kBora = 2001, kSeconds = 600, kGold = 200;
    // The key of the first help on offer, which accepting and completing both need.
    const Json::Value help = call("orderlist", game.list(kUser))[1][0][0];
    call("orderaccept", game.list(kUser, 0, help, kSeconds));
    // Noted after the help was accepted, so that only the thanks can make a difference to the
    // gold.
    const int64_t before = (*game.server.player())["gold"];
    // The help itself takes 600 seconds, yet he looks on three days. If getcare offered Bora's
    // thanks anew each day and they were paid, the gold would grow by up to 600 and not by 200.
    for (int day = 0; day < 3; ++day, game.server.advance(kDay))
        if (!call("getcare", game.list(kUser)).empty())
            call("getcarereward", game.list(kUser, game.list(game.list(kBora, 1))));
    EXPECT_EQ((*game.server.player())["gold"], before + kGold);
    call("ordercomplete", game.list(kUser, game.list(game.list(help))));
    EXPECT_EQ(sentBy("Bora"), "") << "he has had it";
}

// The game doesn't ask for what a friend owes him with whom he has parted ways.
TEST_F(TownTest, HelpIsThankedForThoughTheyHavePartedWays) {
    constexpr int kUser = 1001, kOtto = 2004, kTable = 1, kGold = 100, kExperience = 50, kSeconds = 600;
    // The help is asked for while Otto is still a friend, and he is struck off only afterwards.
    // The 80 and 40 expected below are four fifths of the 100 and 50 named here.
    call("orderrequest", game.list(kUser, kOtto, kTable, 0, 0, kGold, kExperience, kSeconds, "", "", 0, 0, 0, 0, 0));
    call("delfriend", game.list(kUser, kOtto));
    // Twice the time of the help, so it is surely over. The letter has to wait for a further day
    // nevertheless.
    game.server.advance(2 * kSeconds);
    EXPECT_EQ(sentBy("Thank you!"), "") << "the game may still ask";
    game.server.advance(kDay);
    EXPECT_EQ(sentBy("Thank you!"), "1:80 14:40");
    game.server.advance(kDay);
    EXPECT_EQ(sentBy("Thank you!"), "1:80 14:40") << "once";
}

TEST_F(TownTest, FriendsLendOthersAndWriteALineEachDay) {
    constexpr int kOtto = 2004, kHero = 0;
    // Both lambdas ask the server anew at each call, so the values before and after the day come
    // from separate answers.
    const auto lent = [&] { return call("mercenaryinvenlist", game.list(kOtto))[0][kHero]; };
    const auto lines = [&] { return call("getguestbook", game.list(1001))["list"].size(); };
    // Three rounds, so that a change on the first day alone isn't enough. The guestbook must grow
    // by exactly one line in each, which also rules out two friends writing on one day.
    for (int day = 0; day < 3; ++day) {
        const Json::Value before = lent();
        const auto written = lines();
        game.server.advance(kDay);
        EXPECT_NE(lent(), before);
        EXPECT_EQ(lines(), written + 1);
    }
}

TEST_F(TownTest, MinaWritesOnceToWhoeverHasWonAPlace) {
    constexpr int kUser = 1001, kMouldsSalon = 224, kSeconds = 180, kHero = 1, kNobody = -1, kWon = 1;
    // An achievement that isn't in the log yet counts as 0, so the comparison at the end also
    // works for a player without victories.
    const auto victories = [&] {
        constexpr int kHundredVictories = 13;
        for (const Json::Value& achieved : call("achievement_log", game.list(kUser)))
            if (achieved[0] == kHundredVictories) return achieved[1].asInt();
        return 0;
    };
    const int before = victories();
    for (int visit = 0; visit < 2; ++visit) {
        // Checked before each fight: nothing on the first visit, and one letter on the second,
        // from the first victory.
        EXPECT_EQ(sentBy("Mina: Jam Cellar is safe!"), visit == 0 ? "" : "2:6");
        call("battlezone_go", game.list(kUser, kMouldsSalon, kSeconds, 0, 0,
                                        game.list(kHero, kNobody, kNobody, kNobody), 0, 0, 1, kNobody));
        call("battlezone_complete", game.list(kUser, kMouldsSalon, 0, 0, game.list(), 0, kWon, 0, 0, 0, "0"));
        // The clock moves by the same 180 seconds that battlezone_go was given, after the victory
        // is reported and before the visit is ended.
        game.server.advance(kSeconds);
        call("battlezone_end", game.list(kUser, kMouldsSalon, 0));
    }
    // A second letter would make this "2:6 2:6". Both victories count for the achievement all the
    // same.
    EXPECT_EQ(sentBy("Mina: Jam Cellar is safe!"), "2:6");
    EXPECT_EQ(victories(), before + 2);
}

// Whoever is shut out neither comes, buys nor writes.
TEST(Town, KeepsOutWhomThePlayerShutsOut) {
    constexpr int kFirst = 2001, kLast = 2007, kDay = 24 * 3600, kBuyer = 5;
    GameClient game(DemoServer::Options{.world = builtWorld(), .texts = "texts.xml"});
    const auto lines = [&] { return game.call("getguestbook")["data"]["list"].size(); };
    // These goods lie there through both rounds: unsold while all are shut out, and still to be
    // had when the friends may come again.
    EXPECT_EQ(game.call("saleitemadd", 6, 501, 1, 15, 0, 0, "1001", "", 0, 0)["retCode"], 0);
    lines();
    // The same seven friends are first shut out and then let in again. Each check compares with
    // isOut, so one line covers both rules: nobody comes in the first round, somebody must in the
    // second.
    for (const bool isOut : {true, false}) {
        for (int one = kFirst; one <= kLast; ++one) game.call("friend_block", one, isOut ? 1 : 0);
        const auto before = lines();
        game.server.advance(kDay);
        EXPECT_EQ(game.call("marketitemlist")["data"][2][0][kBuyer] == 0, isOut);
        EXPECT_EQ(game.call("getlastvisitfriends")["data"].empty(), isOut);
        EXPECT_EQ(lines() == before, isOut);
    }
}

// There is help at tables in both directions: at those of all friends, and at the player's own, also after one of them
// was put away with an offer that nobody had answered. That waits until the table is done and emptied.
TEST(TownsTables, LetFriendsHelpEachOther) {
    // A mixture: kKey, kKind and kState are positions in a piece of furniture, kTable is a kind,
    // kFlour and kCups are items, and kNotNow is the retCode of a refusal.
    enum { kKey, kKind = 2, kState = 5, kTable = 53, kFlour = 1, kCups = 6, kNotNow = 12 };
    GameClient game(DemoServer::Options{.world = builtWorld(), .state = "grown", .texts = "texts.xml"});
    const auto tables = [&](const Json::Value& shop) {
        Json::Value found = game.list();
        for (const Json::Value& piece : shop["data"]["fitem"])
            if (piece[kKind] == kTable) found.append(piece);
        return found;
    };
    // Each friend needs a table, and at least one whose state begins with 0, which is how a
    // running table is told from the others here.
    for (const Json::Value& one : game.call("friends")["data"]["friends"]) {
        const Json::Value theirs = tables(game.call("finit", one[0]));
        ASSERT_FALSE(theirs.empty()) << one[10];
        const auto runs = [](const Json::Value& table) { return table[kState][0] == 0; };
        EXPECT_TRUE(std::any_of(theirs.begin(), theirs.end(), runs)) << one[10];
    }

    const auto offered = [&] { return game.call("orderlist")["data"][1]; };
    // This has to stop the test, since the next line reaches into the first offer for the key of
    // its table.
    ASSERT_EQ(offered().size(), 1);
    const Json::Value asked = offered()[0][2];
    Json::Value changes;
    changes["fitemout"] = game.list(asked);
    const auto putAway = [&] { return game.call("myshopdp", 0, 0, 0, changes, 0, 0)["retCode"]; };
    EXPECT_EQ(putAway(), kNotNow);
    // All other tables are set idle directly in the player's state. Otherwise one of them might
    // still run and bring an offer, and the list wouldn't be empty after the asked one is gone.
    // Keys are compared as numbers, whatever form they have in the JSON.
    for (Json::Value& piece : game.server.player()->pieces)
        if (piece[kKind] == kTable && demo::numberOf(piece[kKey]) != demo::numberOf(asked))
            piece[kState] = demo::idleState(kTable);
    game.server.advance(24 * 3600);
    // First the work is reported as done, then the cups are collected. The same putAway that was
    // refused above succeeds only after both.
    EXPECT_EQ(game.call("playzoneworkdone", asked, 0)["retCode"], 0);
    EXPECT_EQ(game.call("playzonecollect", asked, 0, 0, 0, 0, kCups)["retCode"], 0);
    EXPECT_EQ(putAway(), 0);
    EXPECT_TRUE(offered().empty()) << "nothing runs any more";
    game.server.player()->add(demo::material, kFlour, 10);
    // It isn't known which table is free and can take the work, so each is tried until one
    // accepts. A refusal is no failure here, hence game.call.
    for (const Json::Value& table : tables(game.ask("init")))
        if (game.call("playzoneworking", table[kKey], 60)["retCode"] == 0) break;
    EXPECT_EQ(offered().size(), 1);
}

TEST_F(TownTest, PointsBeginAnewEachMondayAndBringPrizes) {
    constexpr int kThisWeek = 0, kLastWeek = 1;
    constexpr int kOfGuests = 0;
    // Own entry in the ranking: the points stand at 1, and at 2 whether a prize is waiting.
    const auto own = [&] { return call("ordersheetranklist", game.list(1001, kOfGuests))[1]; };
    (*game.server.player()).more["orderPoints"] = 500;
    call("rdate", game.list(1001));
    // One minute before the week ends, so that what is read now is nearly the final count of the
    // old week.
    goToMonday(-60);
    const int before = pointsOfGuild(kThisWeek);
    const auto letters = call("giftlist", game.list(1001)).size();
    EXPECT_GT(before, 0);
    EXPECT_EQ(own(), game.list(0, 500, 0));

    goToMonday();
    EXPECT_EQ(pointsOfGuild(kThisWeek), 0);
    // Asked for as last week's now. The minute between the two readings may add a few points, so a
    // difference of up to 8 is allowed.
    EXPECT_NEAR(pointsOfGuild(kLastWeek), before, 8) << "the last minute brought some";
    EXPECT_GT(call("giftlist", game.list(1001)).size(), letters) << "prizes for whoever has filled a box";
    EXPECT_EQ(own()[1], 0);
    EXPECT_EQ(own()[2], 1) << "his place has a prize";
    call("ordersheetrankreward", game.list(1001, kOfGuests));
    EXPECT_EQ(own()[2], 0);

    const auto after = call("giftlist", game.list(1001)).size();
    goToMonday();
    // At most, not equal: letters have an end of their own, and some may have gone during this
    // week.
    EXPECT_LE(call("giftlist", game.list(1001)).size(), after) << "this week he has done nothing";
}

// He reaches it, takes nothing, and comes back when its time is over.
TEST_F(TownTest, WhatWasReachedAndNotTakenComesByPost) {
    constexpr int kUser = 1001, kGuild = 1;
    const auto finishTasks = [&](std::initializer_list<int> tasks) {
        constexpr int kCounted = 0, kLongest = 20;
        // Twenty counts for each task, whatever number it needs. The counts beyond the goal have
        // to be answered with retCode 0 too, as call checks them.
        for (const int task : tasks)
            for (int i = 0; i < kLongest; ++i) call("dwmupdate", game.list(kUser, kCounted, task));
    };
    const auto fight = [&] {
        constexpr int kBora = 2001, kFree = 0, kWon = 1;
        call("pvpfightstart", game.list(kUser, kBora, kFree));
        call("pvpfightcomplete", game.list(kUser, kBora, kWon));
    };
    const struct {
        const char* title;
        std::function<void()> reach;
        // How long the clock runs before the letters must be there. Until then sentBy has to find
        // nothing of this title.
        int days;
        const char* letters;
    } cases[] = {
        {"Tasks of the day", [&] { finishTasks({1, 2, 3, 4, 9, 10}); }, 1, "9:[1,1,20] 12:1 6:10620,1260 2:6"},
        {"Tasks of the week", [&] { finishTasks({8}); }, 7, "1:24000"},
        {"Order by air", [] {}, 1, "10:[13,1,0] 6:540,90"},
        {"Lantern Week",
         [&] {
             constexpr int kPage = 1, kOrders = 4, kForGems = 1;
             for (int order = 0; order < kOrders; ++order)
                 call("eventosmscom", game.list(kUser, kPage, order, kForGems));
         },
         7, "10:[12,1,0] 10:[14,1,0] 6:3240,540"},
        {"Guild orders",
         [&] {
             constexpr int kRolls = 200, kTen = 10, kForGems = 0;
             call("guildosmissionselect", game.list(kUser, kGuild, kRolls));
             call("guildosmissioncomplete", game.list(kUser, kGuild, kRolls, kTen, kForGems));
         },
         7, "9:[6,503,10]"},
        {"The week in the arena",
         [&] {
             // One fight in the old week and one in the new. No letter may have come at this
             // point, though a Monday has passed; it takes the seven days more.
             fight();
             goToMonday();
             fight();
         },
         7, "12:2 2:15"},
    };
    // Each case begins with a fresh player, but the server and its clock go on from the case
    // before, so the state has to be made for the present time.
    for (const auto& c : cases) {
        *game.server.player() = demo::playerIn("grown", game.server.now());
        c.reach();
        EXPECT_EQ(sentBy(c.title), "") << c.title << ": its time isn't over";
        game.server.advance(c.days * kDay);
        // The conversion to std::string makes this a comparison of texts; two char pointers would
        // only compare addresses.
        if (c.title == std::string("Order by air"))   // the drone's next one
            call("dron_order_set", game.list(kUser, 10, 99, 3600, 21, 1, 1, 1, 1, 3, 1, 1, "[]"));
        EXPECT_EQ(sentBy(c.title), c.letters) << c.title;
        game.server.advance(kDay);
        EXPECT_EQ(sentBy(c.title), c.letters) << c.title << ": once";
    }
}

// Whoever has packed a box has points. On Mondays nobody has, and no news sends the player to pack one.
TEST_F(TownTest, GuildsPackFromTuesdayOn) {
    constexpr int kUser = 1001, kGuild = 1, kState = 8, kWorker = 9, kPacked = 1;
    goToMonday();
    *game.server.player() = demo::playerIn("grown", game.server.now());
    // First round on Monday with no packers, second on Tuesday with three.
    for (const auto& [page, packers] : {std::pair{"boxes", 0}, {"race", 3}}) {
        EXPECT_NE(call("notice", game.list(kUser))[0][0].asString().find(page), std::string::npos);
        // Sets, so that somebody who packed several boxes counts once: the 3 are people, not
        // boxes. They are also sorted, which std::ranges::includes requires.
        std::set<int64_t> praised, packed;
        for (const Json::Value& one : call("guildcontribute", game.list(kGuild, 0))) praised.insert(one[0].asInt64());
        const Json::Value sheet = call("guildoslist", game.list(kUser, kGuild))[2];
        for (const Json::Value& box : sheet[0][3])
            if (box[kState] == kPacked) packed.insert(box[kWorker].asInt64());
        EXPECT_EQ(std::ssize(packed), packers);
        EXPECT_TRUE(std::ranges::includes(praised, packed)) << page;
        EXPECT_EQ(praised.empty(), packed.empty()) << page;
        game.server.advance(kDay);
    }
}

// Five batches were the last that a page lacked. He has baked them, and doesn't look at the page again.
TEST_F(TownTest, ADeedForTheGuildCountsThoughNobodyTellsOfIt) {
    constexpr int kUser = 1001, kGuild = 1, kSecondPage = 1, kBatches = 201, kForGems = 1, kLastWeek = 1;
    constexpr int kOven = 6, kRolls = 501;
    goToMonday();
    (*game.server.player())["cash"] = 1000;
    (*game.server.player()).more["posts"] = game.list();
    // All boxes of the second page except 201 are finished for gems, so that this one alone stands
    // between the guild and the page's prize.
    const Json::Value sheet = call("guildoslist", game.list(kUser, kGuild))[2];
    for (const Json::Value& box : sheet[kSecondPage][3])
        if (box[0] != kBatches) {
            call("guildosmissionselect", game.list(kUser, kGuild, box[0]));
            call("guildosmissioncomplete", game.list(kUser, kGuild, box[0], 1, kForGems));
        }
    const int before = pointsOfGuild(0);
    call("guildosmissionselect", game.list(kUser, kGuild, kBatches));
    // Five batches, each cleared from the oven before the next begins. No guildosmissioncomplete
    // follows for box 201, so the server has to find out for itself that it is done.
    for (int i = 0; i < 5; ++i) {
        call("dpproductcraft", game.list(kUser, kOven, 0, kRolls, 1, 10, 60));
        call("recipecreatediscard", game.list(kUser, kOven));
    }
    goToMonday();
    EXPECT_EQ(sentBy("Guild orders"), "6:3240,540 2:10");
    EXPECT_GT(pointsOfGuild(kLastWeek), before);
}

TEST_F(TownTest, GiftsOfTheRaceComeToWhoeverIsAwayAndToWhoeverComesBack) {
    constexpr int kUser = 1001, kGuild = 1, kLotte = 2005, kMaster = 20, kJoined = 4;
    const auto gifts = [&] {                       // their gold: several marks may share a letter
        int gold = 0;
        for (const Json::Value& letter : call("giftlist", game.list(kUser)))
            if (letter[9].asString().find("This opens for every member.") != std::string::npos)
                gold += std::stoi(letter[3].asString());
        return gold;
    };
    // The total for all marks up to this one: 2,000 for one, 6,000 for two, 12,000 for three, that
    // is 2,000 + 4,000 + 6,000.
    const auto upTo = [](int marks) { return 1000 * marks * (marks + 1); };  // 2,000 more at each
    constexpr int kThisWeek = 0, kLastWeek = 1, kMark = 100;
    ASSERT_EQ(gifts(), 0) << "whoever is new has none of the earlier ones";
    goToMonday(60);
    const int before = gifts();
    game.server.advance(7 * kDay);
    // Only full marks count, as the division rounds down: 250 points are two marks and bring
    // 6,000.
    const int reached = pointsOfGuild(kLastWeek) / kMark;
    ASSERT_GT(reached, 1);
    EXPECT_EQ(gifts(), before + upTo(reached)) << "none is lost with the week";

    goToMonday(-3600);
    ASSERT_GT(gifts(), before + upTo(reached));
    // The guild is handed to Lotte first, and only then does he leave it. The hour before Monday
    // makes the day that follows end in the new week.
    call("guildmemberstatus", game.list(kUser, kGuild, kLotte, kMaster));
    call("guildout", game.list(kUser, kGuild));
    game.server.advance(kDay);
    EXPECT_EQ(call("guildjoin", game.list(kUser, kGuild)), kJoined);
    // What he has apart from the marks of this week. With one mark at his return and four at the
    // end, the gifts must grow by 20,000 - 2,000 = 18,000, whether or not he was given the first.
    const int sinceThen = gifts() - upTo(pointsOfGuild(kThisWeek) / kMark);
    goToMonday(-60);
    EXPECT_EQ(gifts(), sinceThen + upTo(pointsOfGuild(kThisWeek) / kMark));
}

// He was there today, and for fourteen days of his own.
TEST_F(TownTest, WhoeverLeavesAGuildGetsWhatHisPresenceHasBrought) {
    constexpr int kUser = 1001, kGuild = 1, kLotte = 2005, kMaster = 20, kJoined = 4, kOwn = 1, kSevenDays = 7;
    call("guildattend", game.list(kUser, kGuild));
    (*game.server.player()).more["guild"]["days"] = 14;
    // He takes the prize for seven days himself, and the letters are cleared afterwards. What
    // comes when he leaves is therefore only what he hadn't taken.
    call("guildattend_reward", game.list(kUser, kGuild, kOwn, kSevenDays));
    (*game.server.player()).more["posts"] = game.list();
    call("guildmemberstatus", game.list(kUser, kGuild, kLotte, kMaster));
    call("guildout", game.list(kUser, kGuild));
    EXPECT_EQ(sentBy("Guild"), "7:5 1:3000 2:15") << "for six members, and for fourteen days";

    (*game.server.player()).more["posts"] = game.list();
    game.server.advance(kDay);
    EXPECT_EQ(call("guildjoin", game.list(kUser, kGuild)), kJoined);
    game.server.advance(kDay);
    EXPECT_EQ(sentBy("Guild"), "") << "once";
}

TEST_F(TownTest, ALuckyBoxHasNoFurnitureThatTheShopHasNoPlaceFor) {
    constexpr int kUser = 1001, kCosyBox = 3, kBoxes = 12, kBaskets = 23001, kTastingTable = 53301, kWorkbench = 7301;
    *game.server.player() = demo::playerIn("bakery", game.server.now());
    (*game.server.player())["cash"] = 1000;
    (*game.server.player())["level"] = 6;
    std::map<int, int> won;
    for (int i = 0; i < kBoxes; ++i)               // then all is full
        ++won[call("luckyboxbuy", game.list(kUser, kCosyBox))[0][1].asInt()];
    // Reading an item that was never won adds it to the map with 0, so this check also holds when
    // there is no entry.
    EXPECT_EQ(won[kWorkbench], 0) << "it has one, and the next may stand there from level 10 on";
    EXPECT_EQ(won[kBaskets], 1);
    EXPECT_EQ(won[kTastingTable], 2);
}

// The game asks for them once a day, and would offer one that has ended.
TEST_F(TownTest, TicketsOfTheTownEndAtMidnight) {
    constexpr int kUser = 1001, kBox = 1, kBoxes = 200;
    (*game.server.player())["gold"] = 1000000;
    Json::Value tickets;
    // Tickets come by chance, so he buys until there is one, 200 boxes at most. The gold above is
    // to last for all of them.
    for (int i = 0; i < kBoxes && tickets.empty(); ++i) {
        call("luckyboxbuy", game.list(kUser, kBox));
        tickets = call("mpointlist", game.list(kUser));
    }
    ASSERT_FALSE(tickets.empty());
    EXPECT_EQ(tickets[0][0].asInt64() % kDay, 0);
}

TEST_F(TownTest, WhoeverLeadsAGuildThatWasHandedOnLetsApplicantsIn) {
    constexpr int kUser = 1001, kGuild = 1, kLotte = 2005, kMaster = 20;
    const auto members = [&] { return call("getguild", game.list(kUser))[1].size(); };
    const auto before = members(), waiting = call("guildjoininglist", game.list(kGuild)).size();
    ASSERT_GT(waiting, 0u);
    // Handing the guild on is the only step here; no guildjoincheck is sent. Everybody who was
    // waiting must be a member at once, and the list empty.
    call("guildmemberstatus", game.list(kUser, kGuild, kLotte, kMaster));
    EXPECT_EQ(members(), before + waiting);
    EXPECT_EQ(call("guildjoininglist", game.list(kGuild)).size(), 0u);
}

TEST_F(TownTest, WhoeverIsSlowerThanAMerchantBuysNothingElse) {
    constexpr int kUser = 1001, kSalt = 3, kFlour = 1, kOfStreet = 0;
    const auto bring = [&](int item, int gold) {
        call("npcmarketsave", game.list(kUser, game.list(game.list(0, 1, item, 10, 1, gold, 0)), kOfStreet, 0));
        return call("npcmarketlist", game.list(kUser, kOfStreet))[0][0][0];
    };
    // The initializers run from left to right, so the flour is brought first and the salt after
    // it. The key of the flour is then out of date: buying with it must fail and not yield the
    // salt.
    const Json::Value flour = bring(kFlour, 45), salt = bring(kSalt, 44);
    EXPECT_NE(game.call("npcmarketbuy", flour, kOfStreet)["retCode"], 0);
    EXPECT_EQ(game.call("npcmarketbuy", salt, kOfStreet)["retCode"], 0);
}

TEST_F(TownTest, MadameOliveFindsAllThatAnOrderLacks) {
    constexpr int kUser = 1001, kGoods = 6, kBaguettes = 502, kPlace = 5, kForTwoHours = 1, kLacking = 37;
    const int64_t wanted = game.server.player()->count(kGoods, kBaguettes) + kLacking;
    // The 6 and 502 in this text are kGoods and kBaguettes written out, so they have to be changed
    // together. With 5 baguettes in store the order wants 42, and the 37 that are missing must be
    // what the search finds.
    const std::string box = "[[6,502," + std::to_string(wanted) + R"(,0,10,3,2,"-1","-1",30]])";
    call("ordersheetadd", game.list(kUser, kPlace, 0, box, 3600, 1, 1, 50, 0, 0));
    call("get_city_shop", game.list(kUser, kForTwoHours));
    const Json::Value found = call("search_city_shop", game.list(kUser, kGoods, kBaguettes))[0];
    EXPECT_EQ(found[found.size() - 1][1], kLacking);
}

TEST_F(TownTest, AGuildOfOnesOwnGrowsAndCanBeClosed) {
    constexpr int kUser = 1001, kGuild = 1, kLotte = 2005, kMaster = 20, kPay = 1, kClose = 0;
    call("guildmemberstatus", game.list(kUser, kGuild, kLotte, kMaster));
    call("guildout", game.list(kUser, kGuild));
    // The answer to guildopen carries the new guild's number at position 13, and all later
    // requests need it.
    const int own = call("guildopen", game.list(kUser, "Roll Model", 2, 0, "", kPay))[13].asInt();
    const auto members = [&] { return call("getguild", game.list(kUser))[1].size(); };
    // Applicants are let in first, and the week passes after that, so each round meets those who
    // have come since the last.
    for (int week = 0; week < 4; ++week, game.server.advance(7 * kDay))
        for (const Json::Value& one : call("guildjoininglist", game.list(own)))
            call("guildjoincheck", game.list(kUser, own, one[0], 1));
    EXPECT_EQ(members(), 8u);
    for (const Json::Value& other : call("guildinfo", game.list(kGuild, 1))[1])
        EXPECT_NE(other[1], "Ines") << "she has left it for his";
    // The vote is opened, then he votes to close. The guild ends only when the two hours are over,
    // and getguild then answers -1 in place of a guild.
    call("guildvotestart", game.list(kUser, own));
    call("guildvote", game.list(kUser, own, kClose));
    game.server.advance(2 * 3600);
    EXPECT_EQ(call("getguild", game.list(kUser)), -1);
}

// Older servers noted neither when it was founded nor who had heard of it, and the first two were waiting.
TEST_F(TownTest, AGuildThatAnOlderServerFoundedGrowsToo) {
    constexpr int kUser = 1001, kPay = 1;
    game.server.player()->more.removeMember("guild");
    const int own = call("guildopen", game.list(kUser, "Roll Model", 2, 0, "", kPay))[13].asInt();
    // Taken out after the founding, to make the state look like one from an older server. Without
    // the note of who has heard of the guild, the two who wait could be entered a second time,
    // hence the check for exactly 2.
    for (const char* unknown : {"foundedAt", "heard"}) game.server.player()->more["guild"].removeMember(unknown);
    const auto waiting = [&] { return call("guildjoininglist", game.list(own)).size(); };
    EXPECT_EQ(waiting(), 2u) << "each of them once";
    // Nobody is let in during these three weeks, so all who come stay on the list, and it grows
    // from 2 to 7.
    game.server.advance(21 * kDay);
    EXPECT_EQ(waiting(), 7u);
}
