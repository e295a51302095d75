// Somebody taps faster than he sees: what opens under his finger is not what he meant.
#include "commands/quests/KivoSendDataQuest.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/NpcAI.h"
#include "scene/DemoGame.h"
#include "scene/GameSceneTouch.h"
#include "screens/friends/PopupPostBox.h"
#include "screens/friends/UIFriendList.h"
#include "screens/gear/CEquipmentSellPopup.h"
#include "screens/gear/PopupEquipmentAwaken.h"
#include "screens/heroes/UIMercenary.h"
#include "screens/inventory/UIMtrlInventory.h"
#include "screens/market/UIKiosk.h"
#include "screens/orders/UIGuildOrderSheet.h"
#include "screens/orders/UIResearchOrder.h"
#include "screens/quests/PannelDWMQuest.h"
#include "screens/recipes/PopupSpRcpQuickMake.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/KivoRuleData.h"
#include "state/items/PostDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/Popups.h"

// Taps the screen at a quick, steady pace and counts what reaches the server and what it costs.
// The world is entered and left to settle first; then a window or a piece is opened, tapQuickly()
// hits chosen points, and server.asked() or the player's gems, gold or letters are compared. A key
// that has just come up beneath a repeated tap must not pay or give away anything, while one that
// has been on view for a while must work. gems() reads the server's account, so it shows what was
// really spent.
class QuickTapsTest : public DemoGame {
protected:
    QuickTapsTest() : DemoGame(builtWorld(), "grown") {
        enterShop();
        settled();
        play(60);
    }

    // A quarter of a second.
    void tapQuickly(Point at) {
        // Down for 4 frames and up for 11 makes 15, at 60 frames a second. The touch is spread
        // over frames so that the game sees it begin and end apart.
        engine::app().touchDown(at);
        play(4);
        engine::app().touchUp();
        play(11);
    }
    // Taps the piece there until it offers to finish now: somebody may stand in front.
    void use(const Furniture* piece, Point finger) {
        ASSERT_TRUE(piece);
        const auto isOffered = [] {
            // Leaves out the first letter, so that Finish now and a key ending in finish now both
            // match.
            return std::ranges::any_of(texts(), [](const Label* one) { return one->text().ends_with("inish now"); });
        };
        for (int i = 0; i < 20 && !isOffered(); ++i, play(60)) {
            // Something else was hit and has opened a window; it is closed, and the loop's
            // play(60) still runs before the next try. After 20 tries without the offer the check
            // below fails.
            if (UIBasePopup::popupCount > 0) {
                engine::app().pressBack();
                continue;
            }
            Node* map = floor->getLayerMap();
            // Moves the map by the distance between finger and piece: a piece at (200, 150) and a
            // finger at (320, 90) shift it by (120, -60), which puts the piece's middle beneath
            // the finger.
            map->setPosition(map->position() + finger - piece->getM_sprite()->worldBox().middle());
            play(2);
            tapQuickly(finger);
        }
        ASSERT_TRUE(isOffered());
    }
    int piece(int grade) {
        for (const auto& one : MercenaryEquipmentDataManager::getInstance()->getMyUnequipEquipmentDatas())
            if (one.data->rank == grade) return one.serial;
        return -1;
    }
    int64_t gems() { return (*server.player())["cash"]; }
};

// One spot after the other at which keys of several windows lie.
TEST_F(QuickTapsTest, PayAndGiveAwayNothingWhoseQuestionNobodyHasRead) {
    const CFurnitureMng& pieces = *CFurnitureMng::sharedMng();
    const struct {
        const char* what;
        Point at;
        std::function<void()> open;
        const char* command;
    } places[] = {
        {"a busy oven",  // before all others: its batch is done in a few minutes, and a busy machine takes its time
         {320, 90},
         [&] {
             const auto ovens = pieces.all<CFurnitureMake>([](auto& one) { return one.getM_floor() == 0; });
             // Takes the oven whose batch ends last, so that it does not get ready during the
             // taps. At least one oven must stand on floor 0, as max needs an element.
             use(std::ranges::max(ovens, {}, &CFurnitureMake::getTimeForDB), {320, 90});
         },
         "bakingharvestcash"},
        {"gear in the bag",
         {240, 96},
         [] { openPopup(new UIMtrlInventory(UIMtrlInventory::kGear), {.tag = 0}); },
         "equipment_del"},
        {"gear to awaken", {240, 88}, [this] { openPopup(new PopupEquipmentAwaken(piece(6))); }, "equipment_awaken"},
        {"a stand on sale",
         {340, 92},
         [&] {
             use(pieces.first<FurnitureFuncStand>([](auto& one) { return one.isOnSale(); }), {340, 92});
         },
         "standsellpromptly"},
        {"a busy workbench",
         {235, 103},
         [&] {
             const auto* bench = pieces.first<CFurnitureSpecialRecipe>([](const auto&) { return true; });
             openPopup(new PopupSpRcpQuickMake(bench->getKeyForDB(), 261224235959, 1, 1, false));  // until midnight
         },
         "ordercraft_collect"},
        {"gold for gems", {270, 112}, [this] { floor->onStartAddCashGold(CPannelAddCashGoldNew::kGold); }, "buygold"},
        {"a place in the stall",
         {240, 110},
         [] { openPopup(new UIKiosk(KivoSendDataMarket::kOwn), {.z = Z::panel}); },
         "buypanel"},
        {"the merchant's cart",
         {300, 115},
         [] { openPopup(new UIKiosk(KivoSendDataMarket::kMerchants), {.z = Z::panel}); },
         "npcmarketbuy"},
        {"a friend",
         {240, 102},
         [this] {
             openPopup(new UIFriendList, {.tag = Tag::named, .z = Z::hud});
             tap("Remove");
         },
         "delfriend"},
    };
    constexpr int kTaps = 5, kWindows = 4, kLook = 30;
    for (const auto& place : places) {
        SCOPED_TRACE(place.what);
        place.open();
        ASSERT_TRUE(settled());
        play(60);
        const int64_t before = gems();
        // Five taps take 75 frames, a second and a quarter, too short for the question to have
        // been read.
        for (int i = 0; i < kTaps; ++i) tapQuickly(place.at);
        ASSERT_TRUE(settled());
        // No two places share a command, so the server's count starts at 0 for each of them
        // without a reset.
        EXPECT_EQ(server.asked(place.command), 0);
        EXPECT_EQ(gems(), before);
        // Now half a second goes by before each tap. The loop stops as soon as the command has
        // gone out, since another tap could send it again or hit something new.
        for (int i = 0; i < kWindows && server.asked(place.command) == 0; ++i) {
            play(kLook);
            tapQuickly(place.at);
            ASSERT_TRUE(settled());
        }
        EXPECT_EQ(server.asked(place.command), 1) << "he has read it by now";
        play(60);
        // Closes what is left with the back key, so the next place starts on a free floor.
        for (int i = 0; i < kWindows && UIBasePopup::popupCount > 0; ++i) engine::app().pressBack(), play(60);
    }
}

// The others move up.
TEST_F(QuickTapsTest, SendOneHeroHomeAndNobodyElse) {
    openPopup(new UIMercenary(UIMercenary::kArrange));
    ASSERT_TRUE(until([] { return read("Rest"); }));
    play(60);
    // The spot is taken once. After the first hero has gone the others move up beneath it, and the
    // four taps that follow must do nothing.
    const Point at = read("Rest")->worldBox().middle();
    for (int i = 0; i < 5; ++i) tapQuickly(at);
    ASSERT_TRUE(settled());
    EXPECT_EQ(server.asked("mercenaryarrange"), 1);
    EXPECT_EQ(server.asked("mercenaryrentalrefuse"), 0);
}

// Where a reward was, a key for gems may lie by the next beat, and its question where the answer was.
TEST_F(QuickTapsTest, TakeRewardsInARhythmAndPayForNone) {
    constexpr int kBakeThreeTimes = 1, kBeatsTooMany = 8;
    constexpr Point kBox{404, 185}, kLeftPart{-25, 0};
    const struct {
        const char* what;
        std::function<void()> open;
        const char *line, *take, *answer;  // what he reads, the first of them beside the key
    } rewards[] = {
        {"a task's",
         [] {
             for (int i = 0; i < 3; ++i)
                 KivoSendDataQuest::callDWMQuestUpdate(KivoSendDataQuest::kCounted, kBakeThreeTimes);
             openPopup(new PannelDWMQuest, {.tag = Tag::missions});
         },
         "3/3", "Take it", "OK"},
        {"the drone's", [] { openPopup(new UIResearchOrder, {.tag = 0}); }, "Take off!", "Take off!", "OK"},
        {"a guild's box",
         [this] {
             auto* sheet = openPopup(new UIGuildOrderSheet, {.tag = Tag::guildOrders});
             play(60);
             sheet->onBtnPage(2);
             tapAt(kBox);
         },
         "Take it", "Take it", "Yes"},
    };
    for (const auto& reward : rewards) {
        SCOPED_TRACE(reward.what);
        reward.open();
        ASSERT_TRUE(settled());
        play(60);
        // x comes from the key and y from the line read beside it: a key at (400, 120) and a line
        // at (150, 180) give (375, 180) after the 25 to the left.
        const Point take =
            Point{read(reward.take)->worldBox().middle().x, read(reward.line)->worldBox().middle().y} + kLeftPart;
        tapQuickly(take);
        ASSERT_TRUE(until([&] { return read(reward.answer); }));
        play(30);
        const Point answer = read(reward.answer)->worldBox().middle() + kLeftPart;
        tapQuickly(answer);
        // Read after the reward has been answered, so the comparison shows what the extra beats
        // cost and nothing else.
        const int64_t before = gems();
        for (int i = 0; i < kBeatsTooMany; ++i) {
            tapQuickly(i % 2 == 0 ? take : answer);
            ASSERT_TRUE(settled());
        }
        EXPECT_EQ(gems(), before);
        for (int i = 0; i < kBeatsTooMany && UIBasePopup::popupCount > 0; ++i) engine::app().pressBack(), play(60);
    }
}

// In the upper row the bubble of one's own box has no room above it, and its gem key lies over the box.
TEST_F(QuickTapsTest, OpenABoxTwiceAndBuyNothing) {
    constexpr Point kPretzels{488, 278};
    auto* sheet = openPopup(new UIGuildOrderSheet, {.tag = Tag::guildOrders});
    play(60);
    sheet->onBtnPage(2);
    tapQuickly(kPretzels);
    tapQuickly(read("Take it")->worldBox().middle());  // it costs nothing, and may be tapped unseen
    tap("Yes");
    ASSERT_TRUE(settled());
    play(60);
    // The first tap opens the bubble, the second lands on the gem key that came up beneath it. The
    // key is there, but its question may not open yet.
    for (int i = 0; i < 2; ++i) tapQuickly(kPretzels);
    EXPECT_TRUE(read("Right now"));
    EXPECT_FALSE(read("Yes"));
    play(60);
    tapQuickly(kPretzels);
    EXPECT_TRUE(read("Yes")) << "he has seen the key by now";
}

TEST_F(QuickTapsTest, AnswerAtOnceWithAnotherTapElsewhere) {
    openPopup(new CEquipmentSellPopup(MercenaryEquipmentDataManager::getInstance()->getMyUnequipEquipmentDatas()[0]));
    play(60);
    // Two taps without a pause, but at different points: the second answers the question and must
    // count, unlike a repeat at the same spot.
    for (const Point at : {Point{300, 96}, {210, 100}}) tapQuickly(at);
    ASSERT_TRUE(settled());
    EXPECT_EQ(server.asked("equipment_del"), 1);
}

TEST_F(QuickTapsTest, ChaseAThiefFromTheFirstOneOn) {
    GCharacter* thief = shopfloor::character(floor->addPlayer(npcIntruder, 25, 60, 0, 0, jobAny, 0, false));
    ASSERT_TRUE(until([&] { return thief->ai()->getM_curAIWork() == NpcAI::kVisits; }));
    floor->moveMapAtMapObject(thief->getM_kivoCharacter(), 0, 0, 0);
    // A copy, so deletePlayer() can change the manager's own list while the loop runs.
    const std::vector<Ptr<GCharacter>> people = floor->getM_charManager()->getM_charInstance();
    for (const auto& one : people)  // a clerk who has learned enough may stand in front of him, and take the tap
        if (one.get() != thief) floor->deletePlayer(one->getM_charIndex());
    play(2);
    const Point at = floor->getM_isGameSceneTouch()->boxOf(*thief).middle();
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    // One tap more than pays: with a limit of 5 there are 6 taps and gold for 5.
    for (int i = 0; i <= rules.m_intruder_max_touch; ++i) tapQuickly(at);
    EXPECT_EQ(PlayerMoney::sharedData()->getM_gold(), gold + rules.m_intruder_gold * rules.m_intruder_max_touch);
}

TEST_F(QuickTapsTest, TakeOneLetterAfterTheOther) {
    openPopup(new PopupPostBox, {.tag = Tag::postBox, .z = Z::screen});
    ASSERT_TRUE(settled());
    play(60);
    const int letters = PostDataManager::getInstance()->getCheckPostCount();
    // Two letters, each with a reward key and an OK. The key's place is read afresh before each
    // tap, and between them lie just the frames of tapQuickly(), so what comes up next has to
    // accept a quick tap.
    for (const char* key : {"Take it", "OK", "Take it", "OK"}) {
        ASSERT_TRUE(read(key)) << key;
        tapQuickly(read(key)->worldBox().middle());
    }
    EXPECT_EQ(PostDataManager::getInstance()->getCheckPostCount(), letters - 2);
}
