// Decks for the arena and the daily dungeons, made up as the player does.
#include "core/KivoSoundManager.h"
#include "data/StringDefineDataManager.h"
#include "engine/Audio.h"
#include "engine/Random.h"
#include "scene/DemoGame.h"
#include "screens/arena/UIArenaLobby.h"
#include "screens/arena/UIArenaSelect.h"
#include "screens/arena/UIArenaStage.h"
#include "screens/arena/UIArenaWaitRoom.h"
#include "screens/battle/BattleField.h"
#include "screens/battle/FighterFace.h"
#include "screens/daily/UIDailyDungeon.h"
#include "screens/daily/UIDailyDungeonStage.h"
#include "screens/daily/UIDailyDungeonWaitRoom.h"
#include "screens/heroes/UIMercenary.h"
#include "server/Heroes.h"
#include "state/KivoRuleData.h"
#include "state/mercenary/ArenaManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/player/PlayerMoney.h"
#include "tests/ui/Shown.h"
#include "ui/Popups.h"

class DecksTest : public DemoGame {
protected:
    // The world is built once and shared; "grown" picks the player whose heroes and decks these
    // tests rely on.
    DecksTest() : DemoGame(builtWorld(), "grown") {}
    static ArenaManager& arena() { return *ArenaManager::getInstance(); }
    static DungeonDataManager& dungeons() { return *DungeonDataManager::getInstance(); }
};

TEST_F(DecksTest, AreKeptWhenSomebodyGoesIntoTheArena) {
    enterShop();
    ASSERT_TRUE(answered());
    UIArenaWaitRoom* room = UIArenaWaitRoom::open(4);
    ASSERT_TRUE(room);
    // A second room isn't opened over the first: open() returns null.
    EXPECT_FALSE(UIArenaWaitRoom::open(4)) << "once is enough";
    const std::vector<int> before = arena().getDeck();

    // A place that is tapped alone becomes free; whoever is chosen goes into the next one.
    for (const char* place : {"deck_0", "deck_1", "deck_2", "deck_3"}) tap(room->element(place));
    // All four places are free by now, so the tap ends in a message, and no deck may reach the
    // server.
    tap("Fight!");
    tap("OK");
    EXPECT_EQ(server.asked("arenadecksave"), 0) << "nobody would go";
    tap("Lv.12 Nox");
    tap(room->element("deck_2"));
    // Without action points the fight has to be paid for. The deck is saved first, but the start
    // may be requested only after the Yes.
    PlayerMoney::sharedData()->setArenaActionPoint(0);
    tap("Fight!");
    ASSERT_TRUE(answered());
    EXPECT_EQ(server.asked("arenadecksave"), 1);
    EXPECT_NE(arena().getDeck(), before);
    // 0 marks a free place: one hero in four places leaves three zeros.
    EXPECT_EQ(std::count(arena().getDeck().begin(), arena().getDeck().end(), 0), 3);
    EXPECT_EQ(server.asked("pverivalfightstart"), 0) << "he hasn't said that he pays";
    tap("Yes");
    ASSERT_TRUE(answered());
    EXPECT_EQ(server.asked("pverivalfightstart"), 1);
}

TEST_F(DecksTest, GoIntoADailyDungeonAndFindTheWayBackToIt) {
    enterShop();
    ASSERT_TRUE(answered());
    UIDailyDungeon::open();
    tap("The Tin Parade");
    ASSERT_TRUE(read("Stage 3"));
    // Dungeon 5, stage 1. Its progress exists once the run has begun, and from then on stage 0 of
    // the same dungeon is barred as well.
    auto* room = UIDailyDungeonWaitRoom::open(5, 1);
    tap(room->element("deck_3"));
    tap("Set out");
    ASSERT_TRUE(until([] { return findOnFloor<UIDailyDungeonStage>(); })) << "also with a free place";
    ASSERT_TRUE(dungeons().getEveDungeonPrgress(5, 1));
    EXPECT_FALSE(dungeons().isCanGoEventDungeon(5, 0)) << "one run at a time";
}

// Or they would lose there, as the time is over before they have won.
TEST_F(DecksTest, FightNoLongerOnASlowMachine) {
    enterShop();
    ASSERT_TRUE(answered());
    // The deck takes all the heroes of the arranged list, named by their local index.
    std::vector<int> deck;
    for (const sMERCENARY* hero : CMercenaryDataManager::Instance()->getArrangedList())
        deck.push_back(hero->localIndex);
    const auto fight = [&](float frameSeconds) {
        constexpr int kRival = 1;
        // Seeded before the stage opens, so both fights draw the same numbers and differ only in
        // the length of their frames.
        engine::seedRandom(kRival);  // the same blows
        UIArenaStage* stage = UIArenaStage::open(deck, kRival);
        BattleField* field = shown<BattleField>(stage).front();
        const int64_t start = engine::nowMilliseconds();
        while (field->manager().isPlaying()) frames(1, frameSeconds);
        // Taken before the stage is left, so that closing it doesn't count as fighting time.
        const int64_t time = engine::nowMilliseconds() - start;
        // The stage has to be gone before the next fight opens its own.
        stage->BackToGamePlay();
        frames(1);
        return time;
    };
    const int64_t usual = fight(engine::kFrame);
    // With frames of 0.2 seconds the fight may take less than one and a half times as long: after
    // a usual 20000 ms, anything below 30000.
    EXPECT_LT(fight(0.2f), usual * 3 / 2);
}

// The player's heroes can be looked at from the waiting room, and a friend may ask for one there.
TEST_F(DecksTest, GoWithoutWhoeverIsLentMeanwhile) {
    // The friend's request for the first hero is put on the server before the shop is entered, so
    // that it is already waiting when the heroes' screen opens.
    constexpr int kAsked = 1, kFriend = 2005;
    const std::string now = std::to_string(engine::nowSeconds());
    {
        const auto player = server.player();
        const demo::Value hero = player->more["heroes"][0];
        player->more["rentals"]["received"] =
            demo::list(demo::list("5000000001", player->id, kFriend, hero[demo::heroNpc], hero[demo::heroKey], now, "",
                                  kAsked, "Lotte", std::to_string(kFriend), ""));
    }
    enterShop();
    ASSERT_TRUE(settled());
    auto* room = UIDailyDungeonWaitRoom::open(5, 1);
    // Counts the faces afresh at each call, since the room has to redraw its heroes after one has
    // been lent.
    const auto faces = [&] { return ::shown<FighterFace>(room).size(); };
    const size_t before = faces();
    tap(room->element("btn_manage"));
    tap(textOf("SCRIPT_ORDER_ACCEPT"));
    ASSERT_TRUE(settled());
    play(60);
    // Back closes only the heroes' screen; the waiting room beneath stays open, and room remains
    // valid for the second count.
    engine::app().pressBack();
    ASSERT_TRUE(until([] { return !findOnFloor<UIMercenary>(); }));
    EXPECT_EQ(faces(), before - 1);
    tap("Set out");
    ASSERT_TRUE(until([] { return findOnFloor<UIDailyDungeonStage>(); }));
}

TEST_F(DecksTest, AreStrongerWhereTheirTasteIsBetter) {
    enterShop();
    KivoRuleData::sharedData()->setDailyAmplification("0.1");
    KivoRuleData::sharedData()->setEventAmplification("0.5");
    // daily keeps its defaults and serves as the measure. contest is an event that favours npc 21,
    // the hero below, and has conditions that bar some heroes.
    EventDungeonMetaData daily, contest;
    contest.kind = 1;
    contest.buffNpc = {21};
    contest.blockConditions = {{1, 3}, {2, 4}, {0, 0}, {3, 6}};
    sMERCENARY hero;
    hero.npc_id = 21;
    // Better, worse and equal tastes, as the table has them.
    for (int own = 1; own <= 5; ++own)
        for (int enemy = 1; enemy <= 5; ++enemy) {
            hero.properties = own;
            const double usual = UIDailyDungeonWaitRoom::getElementRate(daily, hero, enemy) - 1;
            const double favoured = UIDailyDungeonWaitRoom::getElementRate(contest, hero, enemy) - 1;
            // The event widens the difference in both directions by its 0.5: 0.2 would become 0.7
            // and -0.2 would become -0.7, while equal tastes stay at 0. So a favoured hero does
            // worse than usual against a stronger taste.
            EXPECT_NEAR(favoured,
                        usual == 0  ? 0
                        : usual > 0 ? usual + 0.5
                                    : usual - 0.5,
                        1e-6)
                << own << " against " << enemy;
        }

    // Element 3 meets the condition {1, 3} and job 4 meets {2, 4}, so these two stay out. Grade 6
    // goes in spite of {3, 6}, and {0, 0} bars nobody. The daily dungeon has no conditions and
    // takes all four.
    const struct {
        int element, job, grade;
        bool goes;
    } cases[] = {{3, 1, 1, false}, {1, 4, 1, false}, {1, 1, 6, true}, {1, 1, 1, true}};
    for (const auto& c : cases) {
        hero.properties = c.element, hero.job = c.job, hero.grade = c.grade;
        EXPECT_EQ(UIDailyDungeonWaitRoom::isEventGoMerc(contest, hero), c.goes);
        EXPECT_TRUE(UIDailyDungeonWaitRoom::isEventGoMerc(daily, hero));
    }
}

TEST_F(DecksTest, MeetThoseOfOthersWhomThePlayerHasChosen) {
    enterShop();
    ASSERT_TRUE(answered());
    openPopup(new UIArenaLobby, {.tag = Tag::arena, .z = Z::screen});
    tap("Fight!");
    tap("Players");
    tap("Others, please");
    ASSERT_TRUE(until([] { return !read("Others, please"); })) << "the next ones cost gems for a while";
    tap("Fight");
    ASSERT_TRUE(until([] { return findOnFloor<UIArenaWaitRoom>(); }));
    // Back leads from the waiting room to the list of rivals, not out to the lobby or the shop.
    tap("Back");
    EXPECT_TRUE(read("Rivals"));

    constexpr int kBell = 100;
    // A known sound is played first, so that any sound made on closing would take its place as the
    // last one.
    playSound(kBell);
    const std::string bell = engine::audio::lastPlayed();
    tap(findOnFloor<UIArenaSelect>()->element("btn_close"));
    EXPECT_FALSE(findOnFloor<UIArenaSelect>());
    EXPECT_EQ(engine::audio::lastPlayed(), bell) << "it closes without a sound";
}

TEST_F(DecksTest, CanBeImprovedWithMedals) {
    enterShop();
    ASSERT_TRUE(answered());
    openPopup(new UIArenaLobby(UIArenaLobby::kShop), {.tag = Tag::arena, .z = Z::screen});
    // The medals are read before the purchase, as the price of 30 is checked against what this
    // player happens to have.
    const int medals = PlayerMoney::sharedData()->getArenaHonorMedal();
    ASSERT_TRUE(read("0 of 2 bought"));
    tap("30");
    tap("Yes");
    EXPECT_TRUE(until([] { return read("1 of 2 bought"); }));
    EXPECT_EQ(PlayerMoney::sharedData()->getArenaHonorMedal(), medals - 30);
    // Another shelf is chosen, then the ranks are visited; the medal shop must come back with that
    // shelf and not with its first one.
    tap("Gear");
    tap("Ranks");
    tap("Medal shop");
    EXPECT_TRUE(read("Champion's pin")) << "the shelf where he was";
}
