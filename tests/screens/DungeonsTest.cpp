// The way into a dungeon and back, as the player goes it.
#include "commands/arena/KivoSendDataArena.h"
#include "commands/dungeons/KivoSendDataEventDungeon.h"
#include "commands/dungeons/WorldMapNetworkHelper.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/KivoSoundManager.h"
#include "core/Order.h"
#include "data/CommonDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Audio.h"
#include "engine/Files.h"
#include "engine/Random.h"
#include "engine/Widget.h"
#include "map/animation/CkivoCharacter.h"
#include "scene/BothSides.h"
#include "scene/LessonGame.h"
#include "screens/arena/UIArenaLobby.h"
#include "screens/arena/UIArenaResult.h"
#include "screens/arena/UIArenaStage.h"
#include "screens/arena/UIArenaWaitRoom.h"
#include "screens/battle/BattleField.h"
#include "screens/battle/RewardChest.h"
#include "screens/daily/UIDailyDungeon.h"
#include "screens/daily/UIDailyDungeonStage.h"
#include "screens/daily/UIDailyDungeonWaitRoom.h"
#include "screens/dungeons/DungeonRewards.h"
#include "screens/dungeons/UIDungeonAttackLayer.h"
#include "screens/dungeons/UIDungeonLayer.h"
#include "screens/dungeons/UIWorldMapLayer.h"
#include "screens/heroes/UIMercenary.h"
#include "screens/hud/UIMain.h"
#include "server/PlayerStates.h"
#include "state/mercenary/ArenaManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/Popups.h"

// Plays the game through its own screens against a server object that the test holds, and compares
// what is on the screen, what the managers keep and what the server was asked. Most tests enter
// with enterShop, reach a fight by taps or by sending its request directly, and then wait with
// until, since answers and scenes need frames to arrive. The server can refuse a command, delay
// its answers or move its clock on, which brings about failures, races and journeys that are over.
// startAgain stands for closing the game and opening it again, while the server carries on as it
// was.
class DungeonsTest : public LessonGame {
protected:
    // Has to be the dungeon that openLobby reaches by its visible name: the tests tap the name and
    // then check by this number.
    static constexpr int kWhisperingPath = 111;

    // The server's player is changed here, before a test enters the game, so that the game already
    // loads him without the entry.
    DungeonsTest() : LessonGame(builtWorld(), "grown") {
        server.player()->more.removeMember("attacks");  // a chest that waits closes the ways beside it
    }

    static const WorldMapDataManager& map() { return *WorldMapDataManager::getInstance(); }
    // Fetched from the manager at each call, so a condition that until repeats sees the present
    // state and not one from before the answer came.
    static _DungeonAttackData attack() { return map().getDungeonAttackData(kWhisperingPath); }
    // Null as long as no battle is on the floor, so it serves as a condition as well. It is looked
    // up again each time because the layer goes away when the player leaves.
    static UIDungeonAttackLayer* battle() { return findOnFloor<UIDungeonAttackLayer>(); }
    // The lobby must be open: the result of the cast is used without a check. hasDeck makes sure
    // of that first.
    static Node* slot(const std::string& name) {
        return dynamic_cast<UIDungeonLayer*>(InstanceManager::getInstance()->getItem("UIDungeonLayer"))->child(name);
    }
    // Tests that read the deck wait for this. The screen is asked for before the place, because
    // slot can't be called without it; the third place stands for the whole row.
    bool hasDeck() {  // its places come after the screen
        return until([] {
            return InstanceManager::getInstance()->getItem("UIDungeonLayer") && slot("my_mercenary03");
        });
    }
    // Goes as the player does, from the main screen by the region to the dungeon. It doesn't wait
    // for the deck, so whoever reads the places next calls hasDeck.
    void openLobby() {
        KivoUtility::getUIMain()->onClickBattleZone();
        tap("1. Mill Wood");
        tap("Whispering Path");
    }
    // Reaches a dungeon by its number, also one of another region or difficulty. Where heroes are
    // already out, the battle comes up instead of the lobby, which the tests with a restart rely
    // on.
    static void goTo(int dungeon) {
        openPopup(new UIWorldMapLayer, {.tag = Tag::worldMap})->goDungeonDirectly(map().getDungeonData(dungeon));
    }
    // The player's own three places from the first to the third, with -1 for an empty one. The
    // friend's place isn't among them.
    static std::vector<int> team() {
        std::vector<int> all;
        for (const char* place : {"my_mercenary01", "my_mercenary02", "my_mercenary03"})
            all.push_back(dynamic_cast<UIDungeonDeckSlotNode*>(slot(place))->who());
        return all;
    }
    // Memory is cleared before the game goes in again, so that what a test finds afterwards was
    // loaded and not left over. The server keeps its player, its clock and its counts of requests.
    void startAgain() {
        forgetAll(Until::otherPlayer);
        floor->BackToMenuScene();
        frames(2);
        goIn();
    }
};

TEST_F(DungeonsTest, HeroesGoThereWinAndBringTheirRewardHome) {
    enterShop();
    // Fight and rewards draw on chance. With a fixed seed they come out alike at each run, and
    // this test needs a victory.
    engine::seedRandom(7);
    // Taken before the fight, as the rewards are checked by what they add and not by fixed sums.
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    const int visits = map().getOpenDungeonData(kWhisperingPath).clearCount;
    openLobby();

    // Those of the last time are ready. Without them nobody sets out.
    for (const char* place : {"bg_dragon_on", "my_mercenary01", "my_mercenary02", "my_mercenary03"}) tap(slot(place));
    // The taps before have emptied the places of the pet and the three heroes. The button now
    // leads to a message that OK closes, and the count of zero shows that the game itself holds
    // them back, without asking the server.
    tap("Set out");
    tap("OK");
    EXPECT_EQ(server.asked("battlezone_go"), 0);
    tap("Coral");
    // A refusal stays in force until it is set back to 0. She isn't chosen again before the next
    // attempt, so the lobby has to keep the deck when the server says no.
    server.refuse("battlezone_go", 1);
    tap("Set out");
    tap("OK");
    // An entry left behind here would show heroes on their way whom the server still has at home.
    EXPECT_FALSE(map().isDungeonAttackProgress(kWhisperingPath));

    server.refuse("battlezone_go", 0);
    tap("Set out");
    ASSERT_TRUE(until([] { return battle(); }));
    // A deck has four places, and -1 marks an empty one. Only the hero with local index 2 was
    // chosen, so the other three must stay empty instead of being filled from the last time.
    EXPECT_EQ(attack().deck, (std::vector<int>{2, -1, -1, -1}));
    EXPECT_EQ(attack().pet, -1);
    EXPECT_EQ(map().getOpenDungeonData(kWhisperingPath).pet, -1) << "nor does the pet come along the next time";

    // The chest can be opened again when the server doesn't hear of it.
    server.refuse("battlezone_complete", 1);
    // Nothing is tapped between the start of the battle and this report: the game sends it by
    // itself once the fight is over.
    ASSERT_TRUE(until([this] { return server.asked("battlezone_complete") == 1; }));
    tap("OK");
    // The reward may count as received only after the server has agreed. If the flag were set at
    // the refusal, the chest could not be opened a second time.
    EXPECT_FALSE(attack().isRewardReceived);
    server.refuse("battlezone_complete", 0);
    // The chest is found by its type and not by a text, and so is the button within it.
    tap(battle()->child<RewardChest>(Node::kNoTag)->child<engine::Button>(Node::kNoTag));
    ASSERT_TRUE(until([] { return attack().isRewardReceived; }));
    EXPECT_GT(PlayerMoney::sharedData()->getM_gold(), gold);
    // Two reports have gone out, but only the accepted one may count as a visit.
    EXPECT_EQ(map().getOpenDungeonData(kWhisperingPath).clearCount, visits + 1);

    // What was in it flies away at the next touch, and the heroes can be called home.
    play(200);
    tapAt({320, 180});
    tap("Tap the screen to go on");  // what she has learned
    // The sign is known by its position alone, so whoever moves it in the layout has to change the
    // numbers here too. battle() comes first because the condition is also tried while no battle
    // is on the floor.
    const auto isCalledVictory = [] {
        return battle() && std::ranges::any_of(battle()->children(), [](const auto& one) {
                   return one->position().x == 200 && one->position().y == 253;
               });
    };
    EXPECT_TRUE(until(isCalledVictory));
    tap("Leave");
    // The same taps that opened the lobby before now lead back to the battle, since the heroes are
    // still out.
    tap("1. Mill Wood");
    tap("Whispering Path");
    EXPECT_TRUE(until(isCalledVictory)) << "also for whoever looks in once more";
    tap("Finish now");
    tap("Yes");
    ASSERT_TRUE(until([] { return !battle(); }));
    // Coming home has two sides, and both must be done: the entry of the attack is gone, and the
    // hero is free for other work.
    EXPECT_FALSE(map().isDungeonAttackProgress(kWhisperingPath));
    EXPECT_FALSE(CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(2)->isWorking);
    EXPECT_TRUE(read("World map"));
}

// Sets up a battlefield without a dungeon or a server and passes it ready-made hits, so that sound
// and movement can be checked for one hit at a time.
TEST_F(DungeonsTest, BlowsAreHeardAndFeltAndHealingIsNot) {
    constexpr int kHero = 2, kMonster = 100;
    constexpr const char* kBlow = "effect EN/Sound/hit.mp3";
    enterShop();
    const sMERCENARY& hero = *CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(kHero);
    const MonsterData& monster = *MonsterDataManager::getInstance()->getMonsterListByDungeonId(kWhisperingPath).front();
    auto* field = make<BattleField>("UI_Resources_Q/Image_World/battle_1.png", BattleRules{}, BattleField::kDungeon);
    // The hero's numbers come from a function that answers 100 to whatever it is asked, so they
    // don't hang on his level or gear.
    field->add(hero, fighterOf(hero, kHero, [](int) { return 100; }), 1);
    field->add(monster, fighterOf(monster, kMonster));
    KivoUtility::floorNode()->add(field);
    const CkivoCharacter* creature = nullptr;
    // The loop doesn't stop at the first find but keeps the last character on the field. That is
    // taken to be the monster, which was added after the hero.
    for (const auto& ground : field->children())
        if (const auto* one = ground->child<CkivoCharacter>(Node::kNoTag)) creature = one;
    ASSERT_TRUE(creature);

    // Hits name their target by its index in the battle, which is not the local index of a hero or
    // the number given to the monster.
    const int friendly = field->battle().fighters(kAllies).front().battleIndex,
              hostile = field->battle().fighters(kEnemies).front().battleIndex;
    // The healing comes first on purpose: after the blow its sound would still be the last one
    // played, and the healing would seem to have made it. The blow takes 0 health and has to be
    // heard all the same.
    for (const auto& [hit, isBlow] : {std::pair{BattleHit{friendly, kHero, true, -20, HP_CHANGE_HEAL}, false},
                                      {BattleHit{hostile, kMonster, false, 0, HP_CHANGE_IGNORE}, true}}) {
        // The checks sit in the callback, at the moment of the hit. Without this flag the test
        // would also pass if no hit were ever shown.
        bool isShown = false;
        field->onHit({field, [&, isBlow] {
                          isShown = true;
                          EXPECT_EQ(engine::audio::lastPlayed() == kBlow, isBlow);
                          EXPECT_EQ(creature->getAnimationID() == monster.actions[2], isBlow);
                      }});
        field->showAction({.side = kAllies, .localIndex = kHero, .hits = {hit}});
        EXPECT_TRUE(until([&] { return isShown; }));
        play(60);  // until he is back
    }
    field->removeFromParent();
}

// Mina's letter tells the rest.
TEST_F(DungeonsTest, WhoeverFreesAPlaceHasAllItsFlagsOnTheMap) {
    constexpr int kMaster = 114;
    // Set before the game is entered, so that it loads the dungeon as one that was never won and
    // the victory below is the first.
    server.player()->more["dungeons"][std::to_string(kMaster)]["cleared"] = 0;
    enterShop();
    goTo(kMaster);
    tap("Set out");
    // The chest isn't touched here; the reward comes in without it. The wait ends only when the
    // server's answer has been taken in.
    ASSERT_TRUE(until([] { return map().getDungeonAttackData(kMaster).isRewardReceived; }));
    play(200);
    tapAt({320, 180});
    tap("Tap the screen to go on");
    tap("Leave");
    // The flags are read from the map after leaving, so the map must have taken over the result of
    // the battle.
    EXPECT_TRUE(until([] { return read("Easy, flags won: 4/4"); }));
}

TEST_F(DungeonsTest, ThoseWhoWereThereAreReadyToGoAgain) {
    constexpr int kBefore = 231, kNew = 232, kLonger = 1000;
    enterShop();
    goTo(kBefore);
    ASSERT_TRUE(hasDeck());
    tap("Set out");
    tap("OK");
    EXPECT_EQ(server.asked("battlezone_go"), 0) << "nobody was there before";
    // One tap on an empty place opens the choice, and the three heroes are then taken one after
    // the other.
    tap(slot("my_mercenary01"));
    for (const char* hero : {"Bram", "Rosa", "Basil"}) tap(hero);
    // Noted before they set out, as the lobby with its places is gone afterwards.
    const std::vector<int> chosen = team();
    tap("Set out");
    ASSERT_TRUE(until([] { return map().getOpenDungeonData(kBefore).clearCount == 1; }));
    startAgain();
    // No time has been added yet, so the attack is still under way after the restart and must be
    // loaded together with its victory.
    EXPECT_TRUE(map().getDungeonAttackData(kBefore).isWon) << "they go on cheering on their way home";
    // The server's clock counts in seconds. 1000 of them are more than the journey takes, so the
    // heroes are free at the next start.
    server.advance(kLonger);
    startAgain();
    goTo(kNew);
    ASSERT_TRUE(hasDeck());
    // Three times -1 means that all the player's own places are empty: a dungeon without an
    // earlier visit must not borrow the team of another one.
    EXPECT_EQ(std::ranges::count(team(), -1), 3);
    startAgain();
    goTo(kBefore);
    ASSERT_TRUE(hasDeck());
    EXPECT_EQ(team(), chosen);
}

// Only the map of their own difficulty shows them.
TEST_F(DungeonsTest, HeroesWhoAreOutAreFoundFromAnotherDifficulty) {
    constexpr int kHard = 311;
    enterShop();
    openLobby();
    // Nobody has to be chosen, because the team of the last visit is already in its places.
    tap("Set out");
    ASSERT_TRUE(until([] { return battle(); }));
    tap("Leave");
    goTo(kHard);
    EXPECT_TRUE(until([] {
        return read(
            "Some heroes are still out here.\n"
            "Switch to \"Easy\" at the top, and tap their knapsack or chest on the map to fetch them home.");
    }));
}

// The chest may never have been opened: the game was closed, and their time is over.
TEST_F(DungeonsTest, WhatWasWonStaysWon) {
    constexpr int kLongShelf = 223, kLonger = 1000;
    // The battle is tested before its chest, since after a restart there is at first no battle to
    // ask.
    const auto chest = [] { return battle() && battle()->child<RewardChest>(Node::kNoTag); };
    const auto health = [] { return battle()->child<BattleField>(Node::kNoTag)->battle().hpOf(kAllies); };
    enterShop();
    goTo(kLongShelf);
    tap("Set out");
    ASSERT_TRUE(until(chest));
    const int left = health();
    // The chest is there but nothing has been reported yet. The restart must fall into this gap,
    // or the test would not cover a victory that only the device knows of.
    ASSERT_EQ(server.asked("battlezone_complete"), 0);
    server.advance(kLonger);
    startAgain();
    goTo(kLongShelf);
    ASSERT_TRUE(until(chest));
    // This test sets no seed, so a second fight would hardly leave the same health. Equal numbers
    // mean that the first result was kept.
    EXPECT_EQ(health(), left) << "it isn't fought once more";
}

// Though the time for which he was lent is over before the player comes back.
TEST_F(DungeonsTest, ABorrowedHeroFightsToTheEnd) {
    constexpr int kOtto = 2004, kAnswer = 70, kLonger = 1000;
    const auto fighters = [] { return battle()->child<BattleField>(Node::kNoTag)->battle().fighters(kAllies).size(); };
    enterShop();
    KivoSendDataMercenary::sendDataMercenaryRantalList(0, kOtto);
    ASSERT_TRUE(settled());
    // A copy and not a pointer, because the lists are asked for again and the game is started anew
    // while his data are still needed.
    const sMERCENARY lent = *CMercenaryDataManager::Instance()->getFriendArrangedList().front();
    KivoSendDataMercenary::sendDataMercenaryRantalRequest(kOtto, lent.npc_id, lent.localIndex);
    ASSERT_TRUE(settled());
    // The friend's answer takes its time. The clock is moved on and the list fetched again before
    // the lobby opens, so that he can be chosen there.
    server.advance(kAnswer);
    KivoSendDataMercenary::sendDataMercenaryRantalList(0, -1);
    ASSERT_TRUE(settled());
    openLobby();
    tap(slot("friend_mercenary"));
    tap(lent.nickname);
    tap("Set out");
    ASSERT_TRUE(until([] { return battle(); }));
    // Three heroes of the player's own and the lent one. The number must be the same after the
    // restart, when his lease is over.
    ASSERT_EQ(fighters(), 4u);
    server.advance(kLonger);
    startAgain();
    ASSERT_TRUE(settled());
    goTo(kWhisperingPath);
    ASSERT_TRUE(until([] { return battle(); }));
    EXPECT_EQ(fighters(), 4u);
}

// The server may have ended sweeps while the lobby is open.
TEST_F(DungeonsTest, ASweepThatIsNeverSentLeavesTheLobbyOpen) {
    enterShop();
    openLobby();
    // Switched off only after the lobby is open, so that its button is still there to be tapped.
    CommonDataManager::getInstance()->setUseSweep(false);
    tap("Sweep");
    // Had the tap on the sweep locked the lobby to wait for an answer, this one would do nothing,
    // for no request was sent that could be answered.
    tap("Set out");
    EXPECT_TRUE(until([] { return battle(); }));
    EXPECT_EQ(server.asked("conquest"), 0);
}

TEST_F(DungeonsTest, WhoWentOnASweepIsReadyAlsoOnTheNextDay) {
    // Raised before the game is entered, so that ten sweeps don't fail for want of them.
    for (const char* needed : {"ap", "conap"}) (*server.player())[needed] = 100;
    enterShop();
    openLobby();
    ASSERT_TRUE(hasDeck());
    const std::vector<int> before = team();
    // Takes out the middle one, which shows whether the gap is closed: from the places a, b, c the
    // next lobby has to make a, c, -1.
    tap(slot("my_mercenary02"));
    tap("Sweep x10");
    ASSERT_TRUE(settled());
    // Ten sweeps go out as a single request.
    ASSERT_EQ(server.asked("conquest"), 1);
    startAgain();
    ASSERT_TRUE(settled());
    openLobby();
    ASSERT_TRUE(hasDeck());
    EXPECT_EQ(team(), (std::vector{before[0], before[2], -1})) << "nobody takes the third place by himself";
}

// The way into a daily fight closes it.
TEST_F(DungeonsTest, WhatASweepHasFoundIsThereThoughItsLobbyHasClosed) {
    constexpr int kGroup = 5, kStage = 1;
    for (const char* needed : {"ap", "conap"}) (*server.player())[needed] = 100;
    enterShop();
    // The sweep has to find gear, or the comparison below would have nothing to show. The seed
    // keeps that from being a matter of luck.
    engine::seedRandom(7);
    openLobby();
    const std::vector<int> away = map().getOpenDungeonData(kWhisperingPath).deck;
    // Looks for the lowest local index that isn't in the lobby's deck: with 1, 2 and 3 in it, that
    // is 4. A hero from the deck would be needed in both places at once.
    int free = 1;
    while (std::ranges::count(away, free) > 0) ++free;
    ASSERT_TRUE(until([] { return read("Sweep x10"); }));
    // The spot is noted while the button can be seen, because the tap on it comes when the other
    // request is already on its way.
    const Point sweep = read("Sweep x10")->worldBox().middle();
    auto& gear = *MercenaryEquipmentDataManager::getInstance();
    const auto booked = [this] { return server.player()->more["gear"].size(); };
    const auto before = booked();
    // The delay keeps both requests open at once: the way into the daily fight closes the lobby
    // while the sweep is still without its answer.
    server.setDelay(std::chrono::seconds(1));
    KivoSendDataEventDungeon::callEventDungeonGo(
        kGroup, kStage, {free, -1, -1, -1}, -1,
        DungeonDataManager::getInstance()->getEventDungeonData(kGroup, kStage)->monsters, {free});
    engine::app().tap(sweep);
    ASSERT_TRUE(settled());
    EXPECT_FALSE(InstanceManager::getInstance()->getItem("UIDungeonLayer"));
    // The server must really have booked something new. Otherwise equal numbers at the end would
    // prove nothing.
    ASSERT_GT(booked(), before);
    gear.initMyEquipment();
    ASSERT_TRUE(settled());
    EXPECT_EQ(gear.getMyEquipmentDatas().size(), booked());
}

TEST_F(DungeonsTest, NobodyGoesOnToAnotherDifficultyBeforeTheyHaveSetOut) {
    constexpr Point kDifficulty{238, 340};
    enterShop();
    openLobby();
    ASSERT_TRUE(until([] { return read("Set out"); }));
    tapAt(kDifficulty);
    ASSERT_TRUE(until([] { return read("Normal"); }));
    // Both the list of difficulties and the spot to tap are made ready first, so that the second
    // tap can follow directly on the first.
    const Point other = read("Normal")->worldBox().middle();
    server.setDelay(std::chrono::seconds(1));
    tap("Set out");
    // The answer is still a second away. If this tap changed the difficulty, the lobby would be
    // gone or altered when the heroes get their leave.
    engine::app().tap(other);
    EXPECT_TRUE(until([] { return battle(); }));
}

TEST_F(DungeonsTest, ADefeatIsPaidWithAFifthOfTheGoldAndCountsForThePlaces) {
    enterShop();
    openLobby();
    tap("Set out");
    ASSERT_TRUE(until([] { return battle(); }));
    tap("Leave");
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    // Whole numbers only: 103 gold would give 20, and the rest is dropped. The same sum is
    // reported and expected.
    const int fifth = map().getDungeonData(kWhisperingPath)->gold / 5;
    demo::Value& dungeon = server.player()->more["dungeons"][std::to_string(kWhisperingPath)];
    // A reference into the server's own data, so the last check reads what the report has made of
    // it: the 2 set here becomes 3.
    demo::Value& places = dungeon["slots"];
    places = 2;
    dungeon["cleared"] = 1;
    // The defeat is reported directly rather than fought out, as the outcome of a real fight could
    // not be relied on.
    WorldMapNetworkHelper::requestDungeonAttackComplete(
        {}, {.dungeon = kWhisperingPath, .rewards = {.gold = fifth, .items = {}}, .opensSlot = true, .isWon = false});
    EXPECT_TRUE(until([&] { return PlayerMoney::sharedData()->getM_gold() == gold + fifth; }));
    EXPECT_EQ(places, 3);
}

// Also from a dungeon that the tables no longer have.
TEST_F(DungeonsTest, HeroesComeHomeWhenTheirTimeIsOver) {
    constexpr int kGone = 999, kBorrowed = 777;  // whose lease has ended on the way
    enterShop();
    WorldMapDataManager& map = *WorldMapDataManager::getInstance();
    // He is no longer among the heroes, so his mark as being at work is set by hand. The end of
    // the journey has to remove it without finding him.
    CMercenaryDataManager::Instance()->AddWorkingMercenaryIdx(kBorrowed);
    // The end lies far in the past and the reward is already received, so nothing but the way home
    // is left to be settled.
    map.addDungeonAttackData(
        {.key = "999", .id = kGone, .endTime = 1, .deck = {2, -1, -1, kBorrowed}, .isRewardReceived = true});
    map.dungeonAttackEndProcess();
    EXPECT_TRUE(until([&] { return !map.isDungeonAttackProgress(kGone); }));
    EXPECT_FALSE(CMercenaryDataManager::Instance()->isWorkingContainIdx(kBorrowed));
}

TEST_F(DungeonsTest, TheMentorLeadsIntoTheFirstBattle) {
    enterShop();
    PlayerMoney::sharedData()->setM_level(8);
    // The steps come back in the order in which they were shown. 2 and 6 are not among them, and
    // the test fails if they turn up.
    EXPECT_EQ(follow(22, 14), "1 3 4 5 7 8 9 10 11 12 13 14 ");
    EXPECT_EQ(server.asked("battlezone_go"), 1);
    EXPECT_FALSE(findOnFloor<UIWorldMapLayer>());
}

TEST_F(DungeonsTest, TheArenaTellsWhenItOpensOnAMonday) {
    enterShop();
    constexpr int kAfterFive = 5 * 3600 + 30;
    // Goes to the start of the next week and 18030 seconds further, which is 05:00:30, whatever
    // the time is now. Taking off the present time turns the moment into a distance.
    server.advance(demo::startOfWeek(demo::weekOf(server.now()) + 1) + kAfterFive - server.now());
    ASSERT_TRUE(answered());                       // which tells the time
    KivoUtility::getUIMain()->onClickBattleZone();
    tap("Arena");
    // From 05:00:30 to 07:00:00 it is 01:59:30. The seconds are left out of the comparison, so the
    // test may lose up to half a minute before the text no longer fits.
    const auto tells = [](const Label* one) { return one->text().find("again in 01:59:") != std::string::npos; };
    EXPECT_TRUE(until([&] { return std::ranges::any_of(texts(), tells); }));
}

TEST_F(DungeonsTest, RivalsAreFoughtInTheArena) {
    enterShop();
    KivoSendDataArena::callRivalBattleStart(1, {1, 2, 3, 4}, false);
    ASSERT_TRUE(until([] { return findOnFloor<UIArenaStage>(); }));
    // The result lies over the stage, and Back has to close both, which the last check shows.
    ASSERT_TRUE(until([] { return findOnFloor<UIArenaResult>(); }));
    EXPECT_EQ(server.asked("pverivalfightcomplete"), 1);
    tap("Back");
    EXPECT_FALSE(findOnFloor<UIArenaStage>());
}

TEST_F(DungeonsTest, WhoeverComesBackFromARivalFindsHimInTheList) {
    enterShop();
    openPopup(new UIArenaLobby, {.tag = Tag::arena});
    // The last one is taken because a list that merely starts at its top is the least likely to
    // show him.
    const RivalData last = ArenaManager::getInstance()->getRivalDataList().back();
    UIArenaWaitRoom::open(last.no);
    tap("Back");
    EXPECT_TRUE(until([&] { return read(last.data->name); }));
}

TEST_F(DungeonsTest, AFightThatWasCutOffCountsAsLostAndIsTold) {
    constexpr int kBora = 2001;
    enterShop();
    ASSERT_TRUE(answered());
    // Only the start is sent and no fight is played, so for the server it stays open until
    // somebody asks.
    KivoSendDataArena::callTargetBattleStart(kBora, false);
    ASSERT_TRUE(answered());
    KivoSendDataArena::callPvpList(false, false);  // as at the next start
    EXPECT_TRUE(until([] { return read("Your last fight in the arena was cut short.\nIt counts as lost."); }));
    // Telling the player isn't enough: the loss is also reported, and only once.
    EXPECT_TRUE(until([&] { return server.asked("pvpfightcomplete") == 1; }));
}

// Against a rival of the story nothing is at stake but the price of the fight.
TEST_F(DungeonsTest, AFightWithARivalThatWasCutOffCostsNothing) {
    constexpr int kRival = 1;
    const auto* player = PlayerMoney::sharedData();
    for (const bool forGems : {false, true}) {
        // Only the first round enters the game. The second goes on from the restart at the end of
        // the first.
        if (!floor) enterShop();
        const int points = player->getArenaActionPoint();
        const int64_t gems = player->getM_cash();
        KivoSendDataArena::callRivalBattleStart(kRival, {1, 2, 3, 4}, forGems);
        ASSERT_TRUE(until([] { return findOnFloor<UIArenaStage>(); }));
        // Makes sure that the price was really taken, in gems or in points. Without this the equal
        // sums after the restart would prove nothing.
        EXPECT_NE(forGems ? gems : points, forGems ? player->getM_cash() : player->getArenaActionPoint());
        startAgain();
        ASSERT_TRUE(settled());
        // Both sums are compared in either round, so that a price paid in gems can't come back as
        // points or the other way round.
        EXPECT_EQ(player->getArenaActionPoint(), points);
        EXPECT_EQ(player->getM_cash(), gems);
        EXPECT_EQ(ArenaManager::getInstance()->getRivalChallengeTime(kRival), 0) << "he fights again at once";
    }
}

// Finds need room: a slot, or a stack that takes them.
TEST_F(DungeonsTest, AFullBagKeepsTheChestClosed) {
    enterShop();
    ASSERT_TRUE(answered());
    auto* bag = InventoryItemDataManager::getInstance();
    DungeonRewards rewards(*map().getDungeonData(kWhisperingPath), {1, -1, -1, -1}, -1);
    EXPECT_TRUE(rewards.draw(true));
    bag->removeAllData();
    // The bag was emptied first, so the keys from 1 upwards meet none in use and each adds a slot.
    // The loop ends when no room is left.
    for (int key = 1; bag->getM_iRemainSpace() > 0; ++key) bag->set({key, InventoryItemData::kGoods, 501, 1});
    EXPECT_FALSE(rewards.draw(true));
    EXPECT_TRUE(rewards.draw(false)) << "who loses brings nothing home";
}

TEST_F(DungeonsTest, WhatMedalsBuyIsInTheBagAtOnce) {
    constexpr int kSprite = 3, kTimeTicket = 9;
    enterShop();
    ASSERT_TRUE(answered());
    const Holdings before = shownToPlayer();
    for (const int ware : {kSprite, kTimeTicket}) KivoSendDataArena::callArenaShopItemBuy(ware);
    ASSERT_TRUE(settled());  // the lists are asked for again
    EXPECT_EQ(shownToPlayer().size(), before.size() + 2) << "a hero and his skills";
    // An empty text means no difference: the game has to show exactly what the server has booked,
    // and not only the right number of entries.
    EXPECT_EQ(difference(shownToPlayer(), bookedFor(*server.player())), "");
}

TEST_F(DungeonsTest, DailyDungeonsPayForAVictory) {
    constexpr int kGroup = 5, kStage = 1;
    enterShop();
    const EventDungeonMetaData* row = DungeonDataManager::getInstance()->getEventDungeonData(kGroup, kStage);
    ASSERT_TRUE(row);
    const int64_t gold = PlayerMoney::sharedData()->getM_gold(), energy = (*server.player())["ap"];
    server.advance(3600);  // of full energy, which grows from now on only
    ASSERT_TRUE(answered());
    // Sent directly, without the waiting room, so the test doesn't depend on who would be ready
    // there.
    KivoSendDataEventDungeon::callEventDungeonGo(kGroup, kStage, {1, 2, 3, 4}, -1, row->monsters, {1, 2, 8, 11});
    const auto stage = [] { return findOnFloor<UIDailyDungeonStage>(); };
    ASSERT_TRUE(until(stage));
    ASSERT_TRUE(until([&] { return server.asked("event_dungeon_compete") == 1; }));
    ASSERT_TRUE(answered());
    EXPECT_GT(PlayerMoney::sharedData()->getM_gold(), gold);
    // Exactly the price of the stage. This holds only because the energy had stopped growing
    // before they set out.
    EXPECT_EQ((*server.player())["ap"], energy - row->ap);
    const auto chest = [&] { return stage()->child<RewardChest>(Node::kNoTag); };
    ASSERT_TRUE(until(chest));
    EXPECT_TRUE(until([&] { return !chest(); })) << "all that is in it comes and goes without a touch";
}

TEST_F(DungeonsTest, TheMapTellsFromWhichLevelOnThereAreDailyDungeons) {
    enterShop();
    // One below the level that is needed, so the limit itself is tested.
    PlayerMoney::sharedData()->setM_level(9);
    KivoUtility::getUIMain()->onClickBattleZone();
    tap("Daily");
    EXPECT_TRUE(read("The daily dungeons open at level 10."));
    EXPECT_FALSE(findOnFloor<UIDailyDungeon>());
}

// A battle that he leaves goes on, and its end is told once.
TEST_F(DungeonsTest, DailyDungeonsGoOnWhereTheyWereLeft) {
    constexpr int kGroup = 5, kStage = 1;
    enterShop();
    const EventDungeonMetaData* row = DungeonDataManager::getInstance()->getEventDungeonData(kGroup, kStage);
    ASSERT_TRUE(row);
    const auto stage = [] { return findOnFloor<UIDailyDungeonStage>(); };
    KivoSendDataEventDungeon::callEventDungeonGo(kGroup, kStage, {1, 2, 3, 4}, -1, row->monsters, {1, 2, 8, 11});
    ASSERT_TRUE(until(stage));
    // Just long enough for the fight to begin. It must not be over when the player leaves, or the
    // report would already have gone out.
    play(3);
    tap(stage()->element("btn_close"));
    ASSERT_FALSE(stage());
    EXPECT_EQ(server.asked("event_dungeon_compete"), 0);

    // The same stage, heroes and monsters as in the request, since the battle is taken up again
    // and not started anew.
    const UIDailyDungeonStage::Run run{kGroup, kStage, {1, 2, 3, 4}, row->monsters};
    UIDailyDungeonStage::open(run, true);
    EXPECT_TRUE(until([] {
        return !findOnFloor<UIWorldMapLayer>() &&
               KivoSoundManager::getInstance()->getBgmNumber() == KivoSoundManager::kWorldMap;
    })) << "the map takes its tune along, and the fight has one";
    ASSERT_TRUE(until([&] { return stage()->child<RewardChest>(Node::kNoTag); }));
    EXPECT_EQ(server.asked("event_dungeon_compete"), 1);
}

// The game may end before their first blow, and goes on with what is kept.
TEST_F(DungeonsTest, DailyDungeonsForgetHowTheLastFightHasEnded) {
    constexpr int kGroup = 5, kStage = 2, kLonger = 1000;
    // The name of the file carries the group and the stage, 5 and 2, and has to be changed
    // together with the constants above.
    const auto isKept = [] { return engine::files::exists(BattleManager::pathOf("dd_5_2.plist")); };
    const auto setOut = [this] {
        UIDailyDungeonWaitRoom::open(kGroup, kStage);
        tap("Set out");
    };
    enterShop();
    setOut();
    ASSERT_TRUE(until([&] { return server.asked("event_dungeon_compete") == 1; }));
    ASSERT_TRUE(isKept());
    server.advance(kLonger);
    startAgain();
    // Opening the daily dungeons settles the old fight, so that the heroes are free for the second
    // one.
    UIDailyDungeon::open();
    ASSERT_TRUE(settled());
    startAgain();
    server.setDelay(std::chrono::seconds(1));
    setOut();
    // The answer is held back for a second, and the old file has to be gone before it comes. If
    // the game ended in between, the new fight would otherwise take over the old result.
    EXPECT_FALSE(isKept());
    ASSERT_TRUE(until([] { return findOnFloor<UIDailyDungeonStage>(); }));
    server.setDelay({});
    // The count runs on through restarts, so only a report beyond this number belongs to the
    // second fight.
    const int reports = server.asked("event_dungeon_compete");
    server.advance(kLonger);
    startAgain();
    UIDailyDungeon::open();
    tap("Results");
    EXPECT_TRUE(until([&] { return server.asked("event_dungeon_compete") > reports; })) << "it is fought";
}

TEST_F(DungeonsTest, DailyDungeonsGoOnThoughSomebodyElseHasFoughtThereOnThisDevice) {
    constexpr int kGroup = 5, kStage = 2;
    const auto kept = [] { return engine::files::read(BattleManager::pathOf("dd_5_2.plist")); };
    // An ASSERT within a lambda leaves only the lambda: if the stage doesn't come, the test itself
    // goes on and fails at a later check.
    const auto fightAndLeave = [this] {
        UIDailyDungeonWaitRoom::open(kGroup, kStage);
        tap("Set out");
        ASSERT_TRUE(until([] { return findOnFloor<UIDailyDungeonStage>(); }));
        play(3);
        tap(findOnFloor<UIDailyDungeonStage>()->element("btn_close"));
    };
    demo::Player other = demo::playerIn("grown", server.now());
    other.id = 1002;
    // The players change on the server only after the game has signed out, so it never holds the
    // one while the server has the other. As they are swapped, a second call brings the first
    // player back.
    const auto changePlayer = [&] {
        RWSocialUserData::sharedRWSocialUserData()->clearUserData();
        signOut();
        std::swap(*server.player(), other);
        goIn();
    };
    enterShop();
    fightAndLeave();
    const auto left = kept();
    ASSERT_FALSE(left.empty());
    KivoSendDataEventDungeon::callEventDungeonComplete(kGroup, kStage, true, false, 0, false);
    changePlayer();
    fightAndLeave();
    // The second player loses where the first has won. A result shared by both would be
    // overwritten here, and the checks at the end would notice it.
    KivoSendDataEventDungeon::callEventDungeonComplete(kGroup, kStage, false, false, 0, false);
    EXPECT_FALSE(KivoSendDataEventDungeon::wasWon(kGroup, kStage));
    changePlayer();
    EXPECT_EQ(kept(), left);
    EXPECT_TRUE(KivoSendDataEventDungeon::wasWon(kGroup, kStage));
}

TEST_F(DungeonsTest, WhoFightsInADailyDungeonDoesntLeave) {
    constexpr int kGroup = 5, kStage = 1;
    const auto* heroes = CMercenaryDataManager::Instance();
    enterShop();
    ASSERT_TRUE(answered());
    const EventDungeonMetaData* row = DungeonDataManager::getInstance()->getEventDungeonData(kGroup, kStage);
    KivoSendDataEventDungeon::callEventDungeonGo(kGroup, kStage, {1, 2, 3, 4}, -1, row->monsters, {1, 2, 8, 11});
    ASSERT_TRUE(until([] { return findOnFloor<UIDailyDungeonStage>(); }));
    tap(findOnFloor<UIDailyDungeonStage>()->element("btn_close"));
    openPopup(new UIMercenary(UIMercenary::kArrange), {.tag = Tag::mercenaries});
    tap("Rest");
    ASSERT_TRUE(answered());
    // Finds the one who was just sent to rest, the first of the four who is no longer arranged. If
    // there is none, it stops at 4 and the checks go on with him.
    int rests = 1;
    while (rests < 4 && heroes->getMyMercenaryDataByLocalIdx(rests)->isArranged) ++rests;
    EXPECT_FALSE(heroes->isCanFireMercenary(rests));
    // The request goes out although the game has just said no, to see that the server refuses as
    // well.
    KivoSendDataMercenary::sendDataDischarge(rests);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(heroes->getMyMercenaryDataByLocalIdx(rests)) << "nor does the server let him go";

    constexpr int kLonger = 200;
    // A position of 0 means that the text begins with these words; what follows them isn't
    // compared.
    EXPECT_EQ(map().whyNotAll().find("Not back yet"), 0u);
    server.advance(kLonger);
    // An answer has to come first, as it brings the game the new time.
    ASSERT_TRUE(answered());
    EXPECT_EQ(map().whyNotAll(), "Your heroes wait under \"Daily\"") << "until he looks at what came of it";
}

// What a hero has been given for his enchantment counts wherever he fights, and once.
TEST_F(DungeonsTest, HeroesFightWithTheNumbersOfTheirPage) {
    constexpr int kGroup = 5, kStage = 1, kBram = 1, kCoral = 2;
    constexpr int kSure = 185;  // one of grade S never fails as a teacher
    std::array<int, 2> teachers{};
    // Added on the server before the game is entered, so that they are loaded with the other
    // heroes. Their local indexes are kept for the enchantment.
    for (int& one : teachers) one = static_cast<int>(demo::recruit(*server.player(), kSure));
    enterShop();
    ASSERT_TRUE(settled());
    const auto shown = [](int hero, int type) { return CMercenaryDataManager::getTotalRate(hero, type); };
    for (const int hero : {kBram, kCoral}) {
        const int before = shown(hero, RATE_HP);
        // Each hero gets a teacher of his own: hero 1 the one at place 0, hero 2 the one at place
        // 1. A teacher can't be used for both.
        KivoSendDataMercenary::sendDataMercEnchant(hero, {teachers[static_cast<size_t>(hero - 1)]}, 0, 0, 0, 0);
        ASSERT_TRUE(settled());
        ASSERT_GT(shown(hero, RATE_HP), before);
    }
    const auto expectThem = [&](BattleField* field, int hero) {
        ASSERT_TRUE(field);
        const BattleObjectData* fighter = firstOf(field->battle().fighters(kAllies),
                                                  [=](const auto& one) { return one.localIndex == hero; });
        ASSERT_TRUE(fighter);
        // These must be equal to the page. A bonus counted twice would show here, and so would one
        // that was left out.
        for (const int type : {RATE_AD_DEF, RATE_AP_DEF, RATE_SPEED})
            EXPECT_EQ(fighter->stats.of(type), shown(hero, type));
        EXPECT_GE(fighter->maxHp(), shown(hero, RATE_HP)) << "his team may help";
    };
    KivoSendDataArena::callRivalBattleStart(1, {kBram, -1, -1, -1}, false);
    ASSERT_TRUE(until([] { return findOnFloor<UIArenaStage>(); }));
    expectThem(findOnFloor<UIArenaStage>()->child<BattleField>(Node::kNoTag), kBram);
    // Taken away before the next fight, so that the old stage isn't still running beside it.
    findOnFloor<UIArenaStage>()->removeFromParent();

    const EventDungeonMetaData* row = DungeonDataManager::getInstance()->getEventDungeonData(kGroup, kStage);
    KivoSendDataEventDungeon::callEventDungeonGo(kGroup, kStage, {kCoral, -1, -1, -1}, -1, row->monsters, {2});
    ASSERT_TRUE(until([] { return findOnFloor<UIDailyDungeonStage>(); }));
    expectThem(findOnFloor<UIDailyDungeonStage>()->child<BattleField>(Node::kNoTag), kCoral);
    findOnFloor<UIDailyDungeonStage>()->removeFromParent();

    openLobby();
    tap("Set out");
    ASSERT_TRUE(until([] { return battle(); }));
    expectThem(battle()->child<BattleField>(Node::kNoTag), kBram);
}

// Else nobody could set out to another one.
TEST_F(DungeonsTest, DailyDungeonsAreSettledWhicheverIsShown) {
    constexpr int kGroup = 5;
    enterShop();
    const auto level = [] { return CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(1)->level; };
    const int before = level();
    // An entry that only the game has: it started long ago, and the server was never asked for it.
    // That is how a fight looks whose end was missed.
    DungeonDataManager::getInstance()->setEveDungeonPrgress(
        {.group = kGroup, .stage = 1, .startTime = 1, .battleFlag = true});
    // Opened without naming a group or stage, yet the fight must be reported.
    UIDailyDungeon::open();
    EXPECT_TRUE(until([&] { return server.asked("event_dungeon_compete") == 1; }));
    ASSERT_TRUE(answered());
    // The heroes may not learn from it in the game when the server gives them nothing for it.
    EXPECT_EQ(level(), before) << "the server has settled it before";
}

// Though the game was closed when their time was over.
TEST_F(DungeonsTest, HeroesOfADailyDungeonCanGoAgainInTime) {
    constexpr int kGroup = 5, kStage = 1, kLonger = 200;
    enterShop();
    const EventDungeonMetaData* row = DungeonDataManager::getInstance()->getEventDungeonData(kGroup, kStage);
    ASSERT_TRUE(row);
    const auto stage = [] { return findOnFloor<UIDailyDungeonStage>(); };
    const auto go = [&] {
        KivoSendDataEventDungeon::callEventDungeonGo(kGroup, kStage, {1, 2, 3, 4}, -1, row->monsters, {1, 2, 8, 11});
    };
    go();
    ASSERT_TRUE(until(stage));
    tap(stage()->element("btn_close"));
    // The victory is reported, but their time isn't over yet. The next attempt must therefore be
    // refused and say so.
    KivoSendDataEventDungeon::callEventDungeonComplete(kGroup, kStage, true, false, 0, false);
    ASSERT_TRUE(answered());
    go();
    ASSERT_TRUE(answered());
    EXPECT_TRUE(read("They could not set out.\nTry again. (1)"));
    tap("OK");

    // 200 seconds are enough for their way. The same request that was refused before has to lead
    // to the stage now.
    server.advance(kLonger);
    go();
    EXPECT_TRUE(until(stage));
}
