// Heroes, dungeons, the arena and pets, as the game and its server agree on them.
#include <gtest/gtest.h>

#include "commands/arena/KivoSendDataArena.h"
#include "commands/dungeons/KivoSendDataEventDungeon.h"
#include "commands/dungeons/WorldMapNetworkHelper.h"
#include "commands/farm/KivoSendDataPet.h"
#include "commands/heroes/HeroRow.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "engine/Random.h"
#include "scene/BothSides.h"
#include "scene/DemoGame.h"
#include "screens/arena/UIArenaStage.h"
#include "screens/dungeons/DungeonRewards.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/ArenaManager.h"
#include "state/mercenary/ArenaNews.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/DungeonNews.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/mercenary/PetDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"

// Sends the commands of heroes, dungeons, arena and pets through the game's own helpers to the
// demo server and checks what the client's singletons hold once the answers are in. A test enters
// the shop, notes the numbers that will change, sends a request, waits with answered(), and then
// compares the client with those numbers or with server.player(). Dungeon requests report to a
// listener: heard() stores the response in last and codeOf() returns its code, so last describes
// the latest codeOf() request only. Numbers must be noted before the request, because the
// singletons are changed in place.
class Adventure : public DemoGame {
protected:
    Adventure() : DemoGame(builtWorld(), "grown") {}

    static CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }
    static WorldMapDataManager& map() { return *WorldMapDataManager::getInstance(); }
    static PlayerMoney& player() { return *PlayerMoney::sharedData(); }

    // The callback writes into this fixture through the captured this, and floor is handed over as
    // the node it belongs to.
    WorldMapNetwork::Listener heard() {
        return {floor, [this](const WorldMapNetwork::_HttpResponse& response) { last = response; }};
    }
    int codeOf(auto request) {
        // Clears what an earlier request left, so that its code or data can't pass for the answer
        // to this one.
        last = {};
        request();
        // EXPECT and not ASSERT, since the fatal kind returns without a value and doesn't compile
        // in a function that returns int.
        EXPECT_TRUE(answered());
        return last.code;
    }
    static WorldMapNetwork::Attack wonAttack(int dungeon, const std::vector<int>& deck) {
        // The costs are copied from the dungeon's own row, so the request agrees with the client's
        // table. The id must exist there, as the row is dereferenced at once.
        const DungeonData& row = *DungeonDataManager::getInstance()->getItemById(dungeon);
        return {.dungeon = dungeon,
                .attackTime = row.attackTime,
                .requiredItem = row.requiredItem,
                .itemCount = row.itemCount,
                .deck = deck,
                .isWon = true};
    }
    // Goes by kind alone and returns the localIndex of the first match in list order, or -1 when
    // there is none. The list is searched anew on each call, so a sprite that has been used up
    // isn't found again.
    int idleSprite(int kind) {
        for (const sMERCENARY& one : heroes().getInvenList())
            if (one.kind == kind) return one.localIndex;
        return -1;
    }

    WorldMapNetwork::_HttpResponse last;
};

TEST_F(Adventure, LeadsIntoADungeonAndHome) {
    constexpr int kPath = 111;
    enterShop();
    ASSERT_TRUE(answered());
    // Dungeons open on the client first. The ids the server hasn't heard of are then sent with
    // requestDungeonOpen, and code 0 shows that it accepts them.
    map().checkOpenDungeon();
    ASSERT_TRUE(map().isOpenDungeon(kPath));
    EXPECT_EQ(
        codeOf([&] { WorldMapNetworkHelper::requestDungeonOpen(heard(), map().getUnsynchronizedOpenDungeonIds()); }),
        0);

    const int energy = player().getM_AP(), visits = map().getOpenDungeonData(kPath).clearCount;
    // Hero 1 goes alone; -1 marks an empty place in the deck.
    const WorldMapNetwork::Attack attack = wonAttack(kPath, {1, -1, -1});
    ASSERT_EQ(codeOf([&] { WorldMapNetworkHelper::requestDungeonAttack(heard(), attack); }), 0);
    EXPECT_EQ(player().getM_AP(), energy - 1);
    EXPECT_TRUE(last.data.isWon);
    EXPECT_GT(last.data.endTime, PlayerClock::sharedData()->get_totalsecond());
    // Sends the very same attack again. Only the refusal matters, so the test accepts any code but
    // 0.
    EXPECT_NE(codeOf([&] { WorldMapNetworkHelper::requestDungeonAttack(heard(), attack); }), 0)
        << "he is there already";
    EXPECT_TRUE(map().isDungeonAttackProgress(kPath));
    EXPECT_TRUE(heroes().getMyMercenaryDataByLocalIdx(1)->isWorking);

    // Read after the attack and before its completion, so that the differences below come from the
    // rewards alone.
    const int64_t gold = player().getM_gold();
    const int exp = heroes().getMyMercenaryDataByLocalIdx(1)->exp;
    // In the item {3, 150, 1} the middle number is what is found and the last one how many. With
    // this one the stock of 150 comes to the 11 expected below.
    const WorldMapNetwork::Completion completion{
        .dungeon = kPath, .rewards = {.gold = 100, .exp = 10, .items = {{3, 150, 1}}}, .isWon = true};
    ASSERT_EQ(codeOf([&] { WorldMapNetworkHelper::requestDungeonAttackComplete(heard(), completion); }), 0);
    EXPECT_EQ(player().getM_gold(), gold + 100);
    EXPECT_EQ(InventoryItemDataManager::getInstance()->getItemTotalCount(1, 150), 11);
    // Asks for a different value and not a larger one, because hero 1 is also expected among the
    // levelled-up and exp needn't grow across a level.
    EXPECT_NE(heroes().getMyMercenaryDataByLocalIdx(1)->exp, exp);
    EXPECT_EQ(PlayerNotes::sharedData()->getMercLevelupData_Index(0), 1);

    // The two calls differ in the last argument only. With false the server refuses while endTime
    // lies ahead; with true it ends the visit at once, which frees both the hero and the dungeon.
    EXPECT_NE(codeOf([&] { WorldMapNetworkHelper::requestDungeonAttackEnd(heard(), kPath, false); }), 0)
        << "it isn't over";
    EXPECT_EQ(codeOf([&] { WorldMapNetworkHelper::requestDungeonAttackEnd(heard(), kPath, true); }), 0);
    EXPECT_FALSE(heroes().getMyMercenaryDataByLocalIdx(1)->isWorking);
    EXPECT_FALSE(map().isDungeonAttackProgress(kPath));

    // Asks for the whole list again, so that the visit and the deck are read from what the server
    // stored and not from what the client noted for itself. The request takes no listener, hence
    // answered() in place of codeOf().
    WorldMapNetworkHelper::requestWorldMapList();
    ASSERT_TRUE(answered());
    EXPECT_EQ(map().getOpenDungeonData(kPath).clearCount, visits + 1);
    EXPECT_EQ(map().getOpenDungeonData(kPath).deck, (std::vector<int>{1, -1, -1}));
}

// Whatever takes it from somebody who has all.
TEST_F(Adventure, TakesEnergyThatGrowsFromThenOn) {
    constexpr int kPath = 111, kLater = 100;
    enterShop();
    // Moves the clock away from the login. Were the energy's time still that of the login, it
    // would be about 100 seconds off and fail the check below, which allows 2.
    server.advance(kLater);
    ASSERT_TRUE(answered());
    const int energy = player().getM_AP();
    ASSERT_EQ(codeOf([&] { WorldMapNetworkHelper::requestSweepDungeon(heard(), kPath, {1, -1, -1, -1}, {}, 1); }), 0);
    EXPECT_EQ(player().getM_AP(), energy - 1);
    // Client and server each note the moment for themselves, so a difference of up to two seconds
    // is accepted.
    EXPECT_NEAR(static_cast<double>(player().getLastApGetTime()), static_cast<double>(server.player()->lastApTime), 2);
}

TEST_F(Adventure, GathersHeroesAndFeedsThem) {
    enterShop();
    ASSERT_TRUE(answered());
    const auto size = [] { return heroes().getInvenList().size(); };
    size_t before = size(), drawn = 0;
    // An object under which the callback is registered. It is declared after drawn, which the
    // callback writes to, and so is destroyed before it.
    struct Ear : engine::Ref {} ear;
    news::hear<HeroesDrawn>({&ear, [&](const HeroesDrawn& news) { drawn = news.heroes.size(); }});
    KivoSendDataMercenary::sendDataRandomBuy(1, 1, false);
    ASSERT_TRUE(answered());
    EXPECT_EQ(drawn, 1u);
    EXPECT_EQ(size(), before + 1);
    // Compares all that the player is shown with what the server has booked; an empty text means
    // no difference. This catches a price that only one side has taken.
    EXPECT_EQ(difference(shownToPlayer(), bookedFor(*server.player())), "");

    // Both are read before the request: the sprite is gone afterwards, and the old level is sent
    // along as well as compared with the new one.
    const int food = idleSprite(sMERCENARY::kExpFood), level = heroes().getMyMercenaryDataByLocalIdx(7)->level;
    KivoSendDataMercenary::sendDataMercenaryGetExp(7, {food}, level, false, false);
    ASSERT_TRUE(answered());
    EXPECT_FALSE(heroes().getMyMercenaryDataByLocalIdx(food));
    EXPECT_GT(heroes().getMyMercenaryDataByLocalIdx(7)->level, level);

    // One who has a place in the shop can't leave it for a ticket, nor does a refused change stay.
    before = size();
    // Hero 1 is arranged in the shop, so the server refuses and the number of heroes stays. The
    // count was taken anew above, as drawing and feeding have changed it.
    KivoSendDataMercenary::sendDataDischarge(1);
    ASSERT_TRUE(answered());
    EXPECT_EQ(size(), before);
    const int sprite = idleSprite(sMERCENARY::kSkillFood);
    // The client swaps the two before it asks. The server refuses, and the checks below hold only
    // if that answer puts both back where they were.
    heroes().SwapAtoBFromArrangedList(1, sprite);
    KivoSendDataMercenary::sendDataMercenaryArrangeListUpdate(1, sprite, 1, false);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(heroes().getMyMercenaryDataByLocalIdx(1)->isArranged);
    EXPECT_FALSE(heroes().getMyMercenaryDataByLocalIdx(sprite)->isArranged);
}

// Or one ticket would bring any number of heroes, and nobody would need to pay for any.
TEST_F(Adventure, ThoseWhoLeaveBringFewerTicketsThanTheyTook) {
    enterShop();
    ASSERT_TRUE(answered());
    std::vector<int> drawn;
    struct Ear : engine::Ref {} ear;
    // Adds to the list on each draw and never clears it, so drawn.back() is the newest hero and
    // drawn.size() the number drawn so far.
    news::hear<HeroesDrawn>({&ear, [&](const HeroesDrawn& news) {
                                 for (const auto& hero : news.heroes) drawn.push_back(hero.localIndex);
                             }});
    // A bound for the loop. If a discharge gave back as many tickets as a draw takes, the tickets
    // would never run out and the loop would stop at 40, which the last check reports as a
    // failure.
    constexpr size_t kMany = 40;
    while (heroes().getGachaTicket() > 0 && drawn.size() < kMany) {
        const size_t before = drawn.size();
        KivoSendDataMercenary::sendDataRandomBuy(1, 1, false);
        ASSERT_TRUE(answered());
        // Without a new hero, drawn.back() would name one who has already left, and the loop would
        // come no nearer to its bound.
        ASSERT_GT(drawn.size(), before);
        KivoSendDataMercenary::sendDataDischarge(drawn.back());
        ASSERT_TRUE(answered());
    }
    EXPECT_LT(drawn.size(), kMany);
}

TEST_F(Adventure, BorrowsFromFriends) {
    constexpr int kOtto = 2004;
    enterShop();
    KivoSendDataMercenary::sendDataMercenaryRantalList(0, kOtto);
    // The second wait covers requests that the first answers may have sent in turn.
    ASSERT_TRUE(answered() && answered());
    const auto offered = heroes().getFriendArrangedList();
    ASSERT_EQ(offered.size(), 2u);
    const int left = MercenaryRentalManager::getInstance()->getRemainRequestCount();
    KivoSendDataMercenary::sendDataMercenaryRantalRequest(kOtto, offered[0]->npc_id, offered[0]->localIndex);
    ASSERT_TRUE(answered());
    const MercenaryRentalData* request =
        MercenaryRentalManager::getInstance()->getRequestDataByLocalIndex(offered[0]->localIndex);
    ASSERT_TRUE(request);
    // 2 to the power of 32 is 4294967296. An id cut down to 32 bits would be smaller than that, so
    // this shows that the client keeps all of it.
    EXPECT_GT(request->requestId, int64_t{1} << 32);
    EXPECT_EQ(request->state, MercenaryRentalData::kAsked);
    EXPECT_EQ(MercenaryRentalManager::getInstance()->getRemainRequestCount(), left - 1);

    // He comes along, and whoever lent him hears of it, though his lease has ended on the way.
    constexpr int kPath = 111;
    // Copied, because request points into the manager's data, which later answers may change. The
    // lambda below looks the state up anew on each call for the same reason.
    const int guest = request->localIndex;
    const auto state = [guest] { return MercenaryRentalManager::getInstance()->getRequestStateByLocalIndex(guest); };
    // After this minute the list asked for next shows the request as lent; before it, the state
    // was kAsked.
    server.advance(61);
    KivoSendDataMercenary::sendDataMercenaryRantalList(0, -1);
    ASSERT_TRUE(answered());
    ASSERT_EQ(state(), MercenaryRentalData::kLent);
    map().checkOpenDungeon();
    ASSERT_EQ(
        codeOf([&] { WorldMapNetworkHelper::requestDungeonOpen(heard(), map().getUnsynchronizedOpenDungeonIds()); }),
        0);
    // The borrowed hero takes the fourth place, behind the three for the player's own.
    const WorldMapNetwork::Attack attack = wonAttack(kPath, {1, -1, -1, guest});
    ASSERT_EQ(codeOf([&] { WorldMapNetworkHelper::requestDungeonAttack(heard(), attack); }), 0);
    // An hour later the lease is over too, yet the server must still accept the end of a visit
    // that began with the guest.
    server.advance(3600);
    ASSERT_EQ(codeOf([&] { WorldMapNetworkHelper::requestDungeonAttackEnd(heard(), kPath, true); }), 0);
    // Waits once more for what the end of the visit sends after its own answer. The state is -1
    // once no request for the guest is known.
    ASSERT_TRUE(answered());
    EXPECT_EQ(state(), -1);
}

TEST_F(Adventure, ReadsHeroesByTheLengthOfTheirRows) {
    enterShop();
    // The length of a row tells which of its last fields exist: index 26 holds the skills, so 26
    // values have none and 27 do. Index 29 depends on the tail. In a row of 30 values its 40 is
    // the enchant gauge of an own hero but the limit break level of a borrowed one. An own hero's
    // limit stands at index 30 and needs 31 values.
    const struct {
        HeroTail tail;
        size_t length;
        bool hasSkills;
        int enchant, gauge, limit;
    } cases[] = {{HeroTail::own, 26, false, 0, 0, 0},     {HeroTail::own, 27, true, 0, 0, 0},
                 {HeroTail::own, 30, true, 2, 40, 0},     {HeroTail::own, 31, true, 2, 40, 1},
                 {HeroTail::borrowed, 29, true, 2, 0, 0}, {HeroTail::borrowed, 30, true, 2, 0, 40}};
    for (const auto& c : cases) {
        // Each case begins with a full row of 31 values and is cut from the end below, so the
        // fields that remain are the same in all cases.
        engine::ValueList row(31, engine::Value(0));
        // The end time at index 12 is sent as text and must still be read as a number.
        row[0] = 11, row[1] = 99, row[12] = "1234567890", row[25] = 7, row[26] = engine::ValueList{3, 2, 1};
        row[28] = 2, row[29] = 40, row[30] = 1;
        row.resize(c.length);
        const engine::Value value(row);
        const auto hero = heroOf(value, c.tail);
        ASSERT_TRUE(hero);
        EXPECT_EQ(hero->localIndex, 99);
        EXPECT_EQ(hero->endTime, 1234567890);
        EXPECT_EQ(hero->level, 7);
        // Compares two truths: with skills the first level must be 3, without them it must be
        // anything else.
        EXPECT_EQ(hero->skills[0].skillLevel == 3, c.hasSkills) << c.length;
        EXPECT_EQ(hero->enchantLevel, c.enchant) << c.length;
        EXPECT_EQ(hero->enchantGauge, c.gauge) << c.length;
        EXPECT_EQ(hero->limitBreakLevel, c.limit) << c.length;
    }
}

TEST_F(Adventure, FightsInTheArenaAndInDailyDungeons) {
    constexpr int kMalik = 2007;
    struct Ear : engine::Ref {} ear;
    enterShop();
    ASSERT_TRUE(answered());
    auto& arena = *ArenaManager::getInstance();
    ASSERT_EQ(arena.getMatchUpUserList().size(), 7u);
    // Loads the opponent's heroes, from which the battle points checked below are known.
    KivoSendDataArena::callTargetDeckData(kMalik);
    ASSERT_TRUE(answered());
    ASSERT_TRUE(arena.getTargetData());
    EXPECT_EQ(arena.getTargetData()->mercenaries.size(), 4u);
    EXPECT_GT(arena.getTargetBattlePoint(), 0);

    const int score = arena.mArenaScore, points = player().getArenaActionPoint(),
              medals = player().getArenaHonorMedal();
    // A copy, since the fight moves him to the end of the list. The medals are worked out from the
    // score and ranking he had before it.
    const ArenaMatchUpData malik = *arena.getMatchUpDataByID(kMalik);
    int change = 0;
    news::hear<ArenaFightSettled>({&ear, [&](const ArenaFightSettled& news) { change = news.reward; }});
    // The stage would fight by itself, and report how that ends.
    news::hear<ArenaFightBegun>({&ear, [] {
        // Returns as soon as the stage is removed, because removing a child changes the list that
        // this loop walks through.
        for (const auto& screen : KivoUtility::floorNode()->children())
            if (dynamic_cast<UIArenaStage*>(screen.get())) return screen->removeFromParent();
    }});
    KivoSendDataArena::callTargetBattleStart(kMalik, false);
    ASSERT_TRUE(answered());
    EXPECT_EQ(player().getArenaActionPoint(), points - 1);
    // The client reports the victory itself. The reward heard in the news must be exactly what the
    // score has gained.
    KivoSendDataArena::callTargetBattleComplete(kMalik, true, false);
    ASSERT_TRUE(answered());
    EXPECT_GT(arena.mArenaScore, score);
    EXPECT_EQ(arena.mArenaScore, score + change) << "as the result tells it";
    EXPECT_EQ(player().getArenaHonorMedal(), medals + arena.getRewardMedalByScore(malik.score, malik.ranking));
    EXPECT_EQ(arena.getMatchUpUserList().back()->userId, kMalik) << "who is beaten goes last";

    int64_t gold = 0;
    news::hear<DailyDungeonSettled>({&ear, [&](const DailyDungeonSettled& news) { gold = news.gold; }});
    KivoSendDataEventDungeon::callEventDungeonGo(5, 1, {1, 2, -1, -1}, -1, {}, {1, 2, -1, -1});
    ASSERT_TRUE(answered());
    EXPECT_TRUE(DungeonDataManager::getInstance()->getEveDungeonPrgress(5, 1));
    // The first settlement brings the gold. The loop below settles the same dungeon twice more,
    // and the clear count must still be 1.
    KivoSendDataEventDungeon::callEventDungeonComplete(5, 1, true, false, 0, false);
    ASSERT_TRUE(answered());
    EXPECT_GT(gold, 0);
    for (int again = 0; again < 2; ++again)
        KivoSendDataEventDungeon::callEventDungeonComplete(5, 1, true, true, 1, false);
    ASSERT_TRUE(answered());
    EXPECT_GT(heroes().getMyMercenaryDataByLocalIdx(1)->level, 0) << "though it was settled twice";
    EXPECT_TRUE(DungeonDataManager::getInstance()->isCleaared(5, 1));
    EXPECT_EQ(DungeonDataManager::getInstance()->getEventDungeonClearCount(5), 1);

    // Eight days, one more than a week, so that a new week has begun whatever day the test starts
    // on.
    constexpr int kContest = 6, kNextWeek = 8 * 24 * 3600;
    server.advance(kNextWeek);
    ASSERT_TRUE(answered());
    // The count falls back to 0 only when the client has heard of the new week, so this polls for
    // it instead of reading once.
    EXPECT_TRUE(until([] { return DungeonDataManager::getInstance()->getEventDungeonClearCount(5) == 0; }));
    EXPECT_GT(DungeonDataManager::getInstance()->getEventDungeonPassTime(kContest), server.now())
        << "it is the next one";
}

TEST_F(Adventure, RanksByScoreAndThenByPlace) {
    enterShop();
    auto& arena = *ArenaManager::getInstance();
    // Below the top the score decides: 1999 gives tier 11 even in first place. At 5000 the place
    // decides: fifth stays in tier 12, and fourth to first rise through 13, 14, 15 and 16. A
    // negative score has no tier, which is -1.
    const struct {
        int score, ranking, tier;
    } cases[] = {{0, 1, 0}, {950, 1, 1}, {1999, 1, 11}, {2000, 0, 12}, {5000, 5, 12}, {5000, 4, 13}, {5000, 3, 14},
                 {5000, 2, 15}, {5000, 1, 16}, {-1, 1, -1}};
    for (const auto& c : cases)
        EXPECT_EQ(arena.getArenaTierByScore(c.score, c.ranking), c.tier) << c.score << " " << c.ranking;

    // Entries from an earlier answer would shift the ranks counted below.
    arena.removeAllRankingData();
    for (const int score : {20, 30, 10, 20}) {
        ArenaTopRankerData one;
        one.score = score;
        arena.setArenaTopUser(one);
    }
    std::vector<int> ranks;
    for (const ArenaTopRankerData& one : arena.getArenaTopUserList()) ranks.push_back(one.rank);
    // Equal scores share the last of their places. Sorted, the scores are 30, 20, 20, 10; three
    // users have at least 20, so both of those are third and the last is fourth.
    EXPECT_EQ(ranks, (std::vector<int>{1, 3, 3, 4}));
}

TEST_F(Adventure, FeedsAndTeachesAPet) {
    enterShop();
    ASSERT_TRUE(answered());
    // Looks the pet up on each use, so that the checks read its data as the latest answer left it.
    const auto pet = [] { return PetDataManager::getInstance()->getUserPetDataByLocalIndex(2); };
    ASSERT_TRUE(pet());
    const int exp = pet()->exp, points = pet()->skillPoint;
    KivoSendDataPet::callPetExpUp(2, {{141, 1}}, 60, 20);
    ASSERT_TRUE(answered());
    // Either gain will do, and exp only has to differ, not to grow.
    EXPECT_TRUE(pet()->exp != exp || pet()->skillPoint > points);
    EXPECT_EQ(InventoryItemDataManager::getInstance()->getItemTotalCount(1, 141), 7);
    KivoSendDataPet::callPetLearnSkill(2, 12);
    ASSERT_TRUE(answered());
    EXPECT_EQ(pet()->skills.size(), 6u);
}

// Of two finds that are alike, one comes home: the place's own thing, or golden crumbs.
TEST_F(Adventure, LuckyPetsLetHeroesBringBothOfTwoAlike) {
    constexpr int kPath = 111, kBark = 60, kGolden = 150, kPudding = 1, kTwoForOne = 5, kTopLevel = 30, kTimes = 200;
    // Changes the pet on the server before the shop is entered, so that the client loads it with
    // its new grade and skill.
    demo::Value& pet = server.player()->more["pets"][0];
    pet[2] = kTwoForOne;  // its grade
    // Enough for the sweeps below, whatever the saved state holds.
    for (const char* needed : {"ap", "conap"}) (*server.player())[needed] = 100;
    pet[6].append(demo::list(kTwoForOne, kTopLevel));
    enterShop();
    ASSERT_TRUE(settled());
    // A fixed seed makes the draws the same on every run, so the counts below can't fail by
    // chance.
    engine::seedRandom(7);
    const std::vector<int> deck{1, 2, 3, -1};
    const DungeonData& path = *map().getDungeonData(kPath);
    const auto owned = [](int what) { return InventoryItemDataManager::getInstance()->getItemTotalCount(1, what); };
    // Without a pet, -1, both finds must never come together. With the lucky one they must do so
    // in at least 100 of the 200 draws.
    for (const auto& [who, least, most] : {std::tuple{-1, 0, 0}, {kPudding, kTimes / 2, kTimes}}) {
        int both = 0;
        for (int i = 0; i < kTimes; ++i) {
            DungeonRewards rewards(path, deck, who);
            ASSERT_TRUE(rewards.drawAtOnce(1));
            // Returns how many of a thing were drawn, or 0 when it isn't among the finds.
            const auto found = [&](int what) {
                const auto* one = firstOf(rewards.drawn().items, [=](const auto& item) { return item.type1 == what; });
                return one ? one->type2 : 0;
            };
            if (!found(kBark) || !found(kGolden)) continue;
            // Counts each double find but sends only the first to the server. One sweep shows that
            // it books both, and the remaining draws need no request.
            if (both++ > 0) continue;
            const int bark = owned(kBark), golden = owned(kGolden);
            EXPECT_EQ(codeOf([&] {
                          WorldMapNetworkHelper::requestSweepDungeon(heard(), kPath, deck, rewards.drawn(), 1);
                      }),
                      0);
            EXPECT_EQ(owned(kBark), bark + found(kBark));
            EXPECT_EQ(owned(kGolden), golden + found(kGolden));
        }
        EXPECT_GE(both, least);
        EXPECT_LE(both, most);
    }
}

// Whatever is used up is gone, and what it brings stays also after the next login.
TEST_F(Adventure, MakesHeroesBetterInManyWays) {
    enterShop();
    ASSERT_TRUE(answered());
    // One line sets both sides: the inner assignment writes the server's gold and its result goes
    // to the client. If they differed, one side could refuse what the other thinks is paid for.
    player().setGold((*server.player())["gold"] = 900000);
    // Asks for the hero anew each time, since the requests below take others out of the list he is
    // in.
    const auto bram = [] { return heroes().getMyMercenaryDataByLocalIdx(1); };
    const size_t before = heroes().getInvenList().size();
    const std::array<int, 4> skills{bram()->skills[0].skillLevel, bram()->skills[1].skillLevel,
                                    bram()->skills[2].skillLevel, bram()->skills[3].skillLevel};
    // Stays -1 unless the news arrives, which the ASSERT below relies on before slot is used as an
    // index.
    int slot = -1;
    struct Ear : engine::Ref {} ear;
    news::hear<HeroSkillsRaised>({&ear, [&](const HeroSkillsRaised& news) { slot = news.slot; }});

    KivoSendDataMercenary::sendDataMercSkillUp(1, {idleSprite(sMERCENARY::kSkillFood)}, skills);
    ASSERT_TRUE(answered());
    ASSERT_GE(slot, 0);
    EXPECT_EQ(bram()->skills[static_cast<size_t>(slot)].skillLevel, skills[static_cast<size_t>(slot)] + 1);

    KivoSendDataMercenary::sendDataMercEnchant(1, {7, 9}, 0, 0, 0, 0);
    ASSERT_TRUE(answered());
    // Joins level and gauge into one number, so that a rise in either is enough, even if a new
    // level leaves the gauge at 0.
    EXPECT_GT(bram()->enchantLevel * 1000 + bram()->enchantGauge, 0);

    KivoSendDataMercenary::sendDataMercLimitBreak(1, idleSprite(sMERCENARY::kLimitFood));
    ASSERT_TRUE(answered());
    EXPECT_EQ(bram()->limitBreakLevel, 1);

    KivoSendDataMercenary::sendDataMercenaryGetExp(1, {idleSprite(sMERCENARY::kUpgradeFairy)}, bram()->level, false,
                                                   true);
    ASSERT_TRUE(answered());
    EXPECT_EQ(bram()->level, 32) << "the last one, with one limit broken";
    // Five are used up: the skill sprite, heroes 7 and 9, the limit sprite and the upgrade fairy.
    EXPECT_EQ(heroes().getInvenList().size(), before - 5);

    KivoSendDataMercenary::sendDataMercenaryGetExp(5, {idleSprite(sMERCENARY::kLevelFairy)}, 1, false, true);
    ASSERT_TRUE(answered());
    const sMERCENARY& risen = *heroes().getMyMercenaryDataByLocalIdx(5);
    // Hero 5 may have a new npc_id by now, so the picture is compared with the table's row for the
    // id he has after the answer.
    EXPECT_EQ(risen.thumb, heroes().getMercenaryDataFromPlistByIdx(risen.npc_id)->thumb) << "he looks like it at once";

    // A refused one uses nobody up.
    KivoSendDataMercenary::sendDataMercAwaken(1, bram()->NO);
    KivoSendDataMercenary::sendDataMercLimitBreak(1, 2);
    ASSERT_TRUE(answered());
    EXPECT_FALSE(bram()->isAwakened) << "grade B is too low";
    EXPECT_TRUE(heroes().getMyMercenaryDataByLocalIdx(2));

    // A copy of the values, because the list asked for next overwrites the hero. If they are equal
    // afterwards, the server has stored the same improvements.
    const sMERCENARY now = *bram();
    KivoSendDataMercenary::sendDataMercenaryInvenList(-1);
    ASSERT_TRUE(answered());
    EXPECT_EQ(std::tuple(bram()->level, bram()->enchantLevel, bram()->enchantGauge, bram()->limitBreakLevel),
              std::tuple(now.level, now.enchantLevel, now.enchantGauge, now.limitBreakLevel));
}
