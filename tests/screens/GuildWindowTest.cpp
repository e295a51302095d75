// The guild's window, used as the player does.
#include "commands/guild/KivoSendDataGuild.h"
#include "data/InstanceManager.h"
#include "engine/Widget.h"
#include "scene/DemoGame.h"
#include "screens/guild/UIGuild.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/guild/GuildDataManager.h"
#include "state/player/PlayerMoney.h"
#include "tests/ui/Shown.h"
#include "ui/Popups.h"
#include "ui/lists/PopupCell.h"

// Drives the guild's window from two saved states of the demo: a grown player who is master of a
// guild, and a bakery whose owner has none yet. The constructor raises the level on both sides,
// opens the window and waits for the answers, so a test begins with the window before it. From
// there the tests tap as a player would, while server.refuse, server.advance and changes to the
// server's record stand for what happens elsewhere. What the game has learned is read from
// GuildDataManager and from the screen, what it has sent from server.asked.
class GuildWindowTest : public DemoGame {
protected:
    explicit GuildWindowTest(const char* state = "grown") : DemoGame(builtWorld(), state) {
        enterShop();
        constexpr int kOldEnough = 8;
        PlayerMoney::sharedData()->setM_level(kOldEnough);
        (*server.player())["level"] = kOldEnough;
        KivoUtility::getUIMain()->onBtnGuild();
        EXPECT_TRUE(answered());
    }
    // Looks for the box in the window tagged as a question, taps it to get the keyboard and ends
    // the text with a line break, which finishes the entry.
    void type(const char* box, const std::string& text) {
        tap(findOnFloor<UIBase>(Tag::question)->element(box));
        ASSERT_TRUE(engine::EditBox::withKeyboard());
        engine::EditBox::withKeyboard()->typed(text + "\n");
    }
    GuildDataManager& guild = *GuildDataManager::getInstance();
};

class GuildFoundingTest : public GuildWindowTest {
protected:
    // The state without a guild; the base class does the rest, the level included.
    GuildFoundingTest() : GuildWindowTest("bakery") {}
};

TEST_F(GuildWindowTest, TheMasterTakesInWhoWantsToJoin) {
    ASSERT_EQ(guild.members().size(), 8u);
    tap("Members");
    tap("Welcome");
    tap("Yes");
    EXPECT_TRUE(answered());
    EXPECT_EQ(server.asked("guildjoincheck"), 1);
    // The 8 members and the one taken in make 9. The list grows with the server's answer, so it is
    // waited for.
    ASSERT_TRUE(until([this] { return guild.members().size() == 9; })) << guild.members().size();
    tap("OK");  // she is one of them now
    EXPECT_FALSE(read("Nuri")) << "he stands among the members now, further down";
    EXPECT_TRUE(until([] { return read("Pepe"); }));

    tap("Board");
    tap("Wipe off");
    tap("Yes");
    ASSERT_TRUE(until([this] { return guild.board.size() == 1; }));
}

TEST_F(GuildWindowTest, WhatTheServerRefusesIsStillThereToBeSentAgain) {
    tap("Board");
    ASSERT_TRUE(isFree());
    const auto boxes = shown<engine::EditBox>(findOnFloor<UIGuild>());
    ASSERT_EQ(boxes.size(), 1u);
    const size_t before = guild.board.size();
    boxes[0]->setText("More jam!");
    // Refused first, then let through. The text must stay in the box in the first round and leave
    // it in the second, and the two taps together make one new note on the board.
    for (const bool refuses : {true, false}) {
        server.refuse("guildboardwrite", refuses);
        tap("Write");
        ASSERT_TRUE(isFree());
        EXPECT_EQ(boxes[0]->text(), refuses ? "More jam!" : "");
    }
    EXPECT_TRUE(until([&] { return guild.board.size() == before + 1; }));
}

TEST_F(GuildWindowTest, ThePlayersOwnCallForHelpOffersNoFriendship) {
    constexpr int kAsksGuild = 4, kState = 3;
    // The first box of each order becomes a call to the guild before the tab is opened, so that
    // the player's own calls are in the list that comes.
    for (demo::Value& order : server.player()->more["orders"]) order["boxes"][0][kState] = kAsksGuild;
    tap("Help");
    ASSERT_TRUE(answered());
    const std::string name = guild.myUserData()->userName;
    const auto rows = shown<PopupCell>(findOnFloor<UIGuild>());
    const auto says = [](PopupCell* row, const std::string& text) {
        return std::ranges::any_of(shown<Label>(row), [&](const Label* label) { return label->text() == text; });
    };
    // Name and offer must not meet in one row; either of them alone is allowed.
    for (PopupCell* row : rows) EXPECT_FALSE(says(row, name) && says(row, "Add friend"));
}

TEST_F(GuildFoundingTest, AGuildIsFoundedOnceItsNameIsFree) {
    EXPECT_FALSE(guild.IsJoinGuild());
    tap("Found a guild");
    type("edit_name", "Crumbs");
    tap("5,000");
    tap("OK");
    EXPECT_EQ(server.asked("guildopen"), 0) << "nobody has asked for the name";
    tap("Is it free?");
    ASSERT_TRUE(until([] { return read("The name is free."); }));
    type("edit_comment", "Jam & butter");  // "&" counts as a bad word
    tap("5,000");
    tap("OK");
    // The bad comment is wiped from its box. The founding further down goes through without one.
    EXPECT_EQ(findOnFloor<UIBase>(Tag::question)->element<engine::EditBox>("edit_comment")->text(), "");
    tap("Open to all");
    Node* window = findOnFloor<UIBase>(Tag::question);
    // The emblem is tapped by its place, counted from the window's corner, so the point moves
    // along with the window.
    tapAt({window->worldBox().x + 60, window->worldBox().y + 178});  // the first emblem
    tap("5,000");
    tap("Yes");
    ASSERT_TRUE(until([this] { return guild.IsJoinGuild(); }));
    EXPECT_EQ(guild.getMyGuildName(), "Crumbs");
    // The 5,000 on the button were all he had.
    EXPECT_EQ(PlayerMoney::sharedData()->getM_gold(), 0);
    tap("OK");
    EXPECT_TRUE(read("Say hello!")) << "the window is a member's";
    ASSERT_TRUE(answered());  // or it is made anew under his finger

    tap("Members");  // he is alone: his vote decides
    tap("Close it");
    tap("Yes");
    ASSERT_TRUE(until([] { return read("Keep it"); })) << "he is asked for his vote";
    tap("Close it");
    // Once the guild is gone, the window must turn back to the offer to found one.
    EXPECT_TRUE(until([this] { return !guild.IsJoinGuild(); }));
    EXPECT_TRUE(until([] { return read("Found a guild"); }));
}

TEST_F(GuildWindowTest, TheMasterTakesDownHisNoticeAndHandsOver) {
    ASSERT_TRUE(until([] { return read("Say hello!"); }));
    // The box belongs to the page, which is found two parents above the words "Say hello!".
    auto* page = dynamic_cast<UIBase*>(read("Say hello!")->parent()->parent());
    ASSERT_TRUE(page);
    tap(page->element("edit_comment"));
    ASSERT_TRUE(engine::EditBox::withKeyboard());
    EXPECT_EQ(engine::EditBox::withKeyboard()->text(), guild.getMyGuildData()->comment);
    // The box opens with the old notice in it, so it is emptied first; the line break then sends
    // an empty one.
    engine::EditBox::withKeyboard()->setText("");
    engine::EditBox::withKeyboard()->typed("\n");
    ASSERT_TRUE(until([this] { return guild.getMyGuildData()->comment.empty(); }));
    tap("OK");

    tap("Members");
    constexpr int kLotte = 2005;
    // Lotte becomes master and the player a plain member. The game learns of it from the guild's
    // data, which it asks for right after.
    KivoSendDataGuild::callGuildMemberStatus(guild.getMyGuildId(), kLotte, KivoSendDataGuild::kMakeMaster, {});
    KivoSendDataGuild::callMyGuildInfo({});
    ASSERT_TRUE(until([this] { return guild.getMyGrade() == GuildUserData::kMember; }));
    EXPECT_TRUE(until([] { return read("Say hello!"); })) << "members have no page for members";

    // Kept before he leaves, as the number is needed afterwards to look at the guild from outside.
    const int id = guild.getMyGuildId();
    KivoSendDataGuild::callGuildOut(id, {});
    KivoSendDataGuild::callGuildInfo(id, {});
    ASSERT_TRUE(until([this] { return guild.otherGuild.has_value(); }));
    // 8 members less the player are 7, and the two newcomers make 9.
    EXPECT_EQ(guild.otherGuild->memberCount, 9) << "all but the player, and two whom Lotte has let in";
    EXPECT_EQ(guild.otherGuild->comment, "") << "as he has left it";
}

// They come by post at midnight, and the window says so.
TEST_F(GuildWindowTest, YesterdaysGiftsAreNotTakenTwice) {
    tap("Say hello!");
    ASSERT_TRUE(settled());
    tap("Rewards");
    ASSERT_TRUE(until([] { return read("Take it"); }));
    const int64_t now = server.now();
    // Ahead to the next midnight: the whole days so far plus one, less the time now. At 3.25 days
    // that is 4 - 3.25, three quarters of a day; at midnight sharp it is a full day and not zero.
    server.advance((now / demo::kDay + 1) * demo::kDay - now);
    tap("Take it");
    tap("OK");
    EXPECT_FALSE(read("Take it"));
    // The one request is that of the tap after midnight; no second one can follow, as the gift is
    // no longer on offer.
    EXPECT_EQ(server.asked("guildattend_reward"), 1);
}

// He may have taken it on another device.
TEST_F(GuildWindowTest, ARefusedGiftOfTodayIsNotCalledYesterdays) {
    tap("Say hello!");
    ASSERT_TRUE(settled());
    tap("Rewards");
    ASSERT_TRUE(until([] { return read("Take it"); }));
    demo::Tables tables(builtWorld() / "cdn/patch_new/Plist");
    // Notes the gifts of the table as taken in both lists, so the tap is refused whichever gift it
    // meets. The window was filled before this and still offers them.
    for (const demo::TableRow& gift : tables.all("GuildAttendReward"))
        for (const char* taken : {"teamTaken", "soloTaken"})
            server.player()->more["guild"][taken].append(gift.number("Need.Count"));
    tap("Take it");
    ASSERT_TRUE(settled());
    EXPECT_FALSE(read("OK")) << "nothing is over";
    EXPECT_TRUE(until([] { return read("Received"); }));
    EXPECT_FALSE(read("Take it"));
}

TEST_F(GuildWindowTest, EachWeekHasPointsAndPrizesOfItsOwn) {
    tap("Orders");
    EXPECT_TRUE(until([] { return read("125 points"); }));
    // Counted before the week ends: the prizes of the finished week come as letters, so there must
    // be more of them later.
    const int letters = static_cast<int>(server.player()->more["posts"].size());
    const int64_t now = server.now();
    server.advance(demo::startOfWeek(demo::weekOf(now) + 1) - now);
    KivoSendDataGuild::callMyGuildInfo({});
    ASSERT_TRUE(answered());
    tap("Orders");
    EXPECT_TRUE(until([] { return !read("125 points"); }));
    ASSERT_TRUE(answered());  // or nothing is known of last week yet
    tap("Last week");
    EXPECT_TRUE(until([] { return read("125 points"); }));
    EXPECT_GT(static_cast<int>(server.player()->more["posts"].size()), letters);
}
