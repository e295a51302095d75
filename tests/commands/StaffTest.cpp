// Clerks, their clothes, and riders, against the demo server.
#include "commands/farm/KivoSendDataRider.h"
#include "commands/staff/KivoCallBackClerk.h"
#include "commands/staff/KivoSendDataClerk.h"
#include "data/StringDefineDataManager.h"
#include "data/staff/NpcManager.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/icons/CIconCollecting.h"
#include "scene/DemoGame.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "screens/farm/UIRider.h"
#include "screens/staff/UIEmployees.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "state/riders/RiderInven.h"
#include "state/staff/ClerkInven.h"
#include "state/staff/CostumeInven.h"
#include "tests/ui/Shown.h"
#include "ui/Popups.h"

// These tests send clerk and rider commands to the demo server, wait for the answers, and compare
// what the client then holds: inventories, gold and cash, and the key of whoever stands at a piece
// of furniture. The constructor enters the shop and waits once, so a test body starts with that
// exchange behind it. Commands return before their effect is there, so a check comes after
// answered() or inside until(). Money is checked as a difference from a value read at the start,
// which keeps the tests independent of the demo player's purse. Some tests act through the windows
// instead and tap their buttons.
class StaffTest : public DemoGame {
protected:
    StaffTest() {
        enterShop();
        EXPECT_TRUE(answered());
    }
    // The lookup's result is dereferenced at once, so the key must belong to a piece the manager
    // knows.
    FurnitureFunc& piece(int key) { return *CFurnitureMng::sharedMng()->getFuncFurnitureWithKeyForDB(key); }

    // These references are bound before the constructor's body enters the shop. They name the
    // shared objects themselves, so later answers show through them.
    PlayerMoney& player = *PlayerMoney::sharedData();
    RiderInven& riders = *RiderInven::getInstance();
};

TEST_F(StaffTest, HiresAClerkWhereHisWorkIsAndLetsHimGo) {
    constexpr int kJoon = 2, kMina = 1, kCounter = 1, kAnywhere = -1, kNoCell = -1;
    const int64_t gold = player.getM_gold();
    KivoSendDataClerk::callClerkHire(kJoon, kNoCell, kAnywhere, false);
    ASSERT_TRUE(answered());
    const ClerkData* joon = ClerkInven::getInstance()->getClerkDataByNpcID(kJoon);
    ASSERT_TRUE(joon);
    EXPECT_EQ(joon->m_loveLevel, 1);
    const int id = joon->m_clerkId;  // the next answer replaces the record
    EXPECT_EQ(player.getM_gold(), gold - 100);
    // The new clerk was hired without a place, so clerk 1 must still hold the counter.
    EXPECT_EQ(piece(kCounter).getClerkKey(), 1) << "somebody stands there";

    // Letting clerk 1 go has to clear two things, her record and the counter where she stood.
    // There -1 stands for nobody, and the free counter is what the next step needs.
    KivoSendDataClerk::callDataClerkFire(1, kNoCell, kMina);
    ASSERT_TRUE(answered());
    EXPECT_FALSE(ClerkInven::getInstance()->getClerkDataByNpcID(kMina));
    EXPECT_EQ(piece(kCounter).getClerkKey(), -1);

    // The copied id is used here, because the record behind joon may have been replaced by the
    // answer to the firing.
    KivoSendDataClerk::callClerkPutIn(id, kCounter);
    ASSERT_TRUE(answered());
    EXPECT_EQ(piece(kCounter).getClerkKey(), id);
    KivoSendDataClerk::callClerkPutOut(id);
    ASSERT_TRUE(answered());
    EXPECT_EQ(piece(kCounter).getClerkKey(), -1);
}

TEST_F(StaffTest, HiresNobodyTwice) {
    constexpr int kMina = 1;
    const size_t clerks = ClerkInven::getInstance()->clerkList().size();
    // The command goes out while the hire question is still open, so its answer arrives with that
    // window on the screen.
    openPopup(new PopupXmlTwoButton(PopupXmlTwoButton::kHire, {.text = "Mina", .id = kMina}), {.tag = Tag::question});
    const int64_t gold = player.getM_gold();
    // Npc 1 already works in the shop. A second hire must change neither the number of clerks nor
    // the gold, and it must still be answered.
    KivoSendDataClerk::callClerkHire(kMina, 0, -1, false);
    ASSERT_TRUE(answered());
    EXPECT_EQ(ClerkInven::getInstance()->clerkList().size(), clerks);
    EXPECT_EQ(player.getM_gold(), gold);
}

TEST_F(StaffTest, RaisesAClerkForPresents) {
    constexpr int kClerk = 1, kFlour = 1;
    // The flour is put straight into the server's stock, past the client.
    server.player()->add(1, kFlour, 100);
    const int64_t gold = player.getM_gold();
    KivoSendDataClerk::callAddNpcLoveDegree(kClerk, 2, 0, -1);
    ASSERT_TRUE(answered());
    // The first command leaves the level at 1, so the step to 2 further down belongs to
    // callNpcLevelup alone.
    EXPECT_EQ(ClerkInven::getInstance()->getClerkDataByClerkID(kClerk)->m_loveLevel, 1);
    // Counted after the first answer and before the level-up, so that the difference of 100 is the
    // price of the level-up and nothing else.
    const int flour = InventoryItemDataManager::getInstance()->getItemTotalCount(0, kFlour);
    openPopup(new UIEmployees(employeesToHire, UIEmployees::kNobody, -1));
    KivoSendDataClerk::callNpcLevelup(kClerk, kFlour, 100, 100, 0);
    ASSERT_TRUE(answered());
    EXPECT_EQ(ClerkInven::getInstance()->getClerkDataByClerkID(kClerk)->m_loveLevel, 2);
    EXPECT_EQ(InventoryItemDataManager::getInstance()->getItemTotalCount(0, kFlour), flour - 100);
    EXPECT_EQ(player.getM_gold(), gold - 100);
    // The message may appear some frames after the answer, hence the wait. Once its arrow can be
    // read, the old level 1 and the new level 2 must be readable too.
    ASSERT_TRUE(until([] { return read("▶"); })) << "the player is told";
    EXPECT_TRUE(read("1") && read("2"));
}

TEST_F(StaffTest, KnowsWhichClothesAreWorn) {
    constexpr int kTop = 9, kShirt = 300, kClerk = 1, kPrice = 120;
    CostumeInven& wardrobe = *CostumeInven::getInstance();
    // Thirteen slots start at 0 and two are filled: the shirt in slot 9 and an unknown number in
    // slot 0. The clerk must end up with one piece, so neither the zeros nor the unknown number
    // may be counted.
    std::vector<int> clothes(13);
    clothes[kTop] = kShirt, clothes[0] = 4711;
    const int64_t gold = player.getM_gold();
    // One command both buys and dresses: two shirts at 120 cost 240 gold, and one of them goes to
    // clerk 1. That is why two are owned and one is worn at the end.
    KivoSendDataClerk::callClerkDP(
        0, 2 * kPrice, {KivoSendDataClerk::makeClerkDPTradeUnit(kTop, kShirt, kBuyClothes, kClothesForGold, 2)},
        {KivoSendDataClerk::makeClerkDPEquipUnit(kClerk, KivoSendDataClerk::makeClerkDPEquipClothes(clothes))});
    KivoSendDataClerk::callClothesList();
    KivoSendDataClerk::callClerkList();
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_gold(), gold - 2 * kPrice);
    EXPECT_EQ(ClerkInven::getInstance()->getClerkDataByClerkID(kClerk)->m_clothes.size(), 1u)
        << "nobody wears what no table knows";
    // The clothes are asked for again once the clerk list has been answered, so the counts are
    // checked when the clerk's new clothes are already known.
    KivoSendDataClerk::callClothesList();
    ASSERT_TRUE(answered());
    // Asserted first, since the next two lines dereference the result.
    ASSERT_TRUE(wardrobe.getCostume(kTop, kShirt));
    EXPECT_EQ(wardrobe.getCostume(kTop, kShirt)->owned, 2);
    EXPECT_EQ(wardrobe.getCostume(kTop, kShirt)->worn, 1);
}

TEST_F(StaffTest, ListsClerksOfThePlayerFirst) {
    // A row is read by position: the id, the npc, and so on up to the 30 in the twelfth place,
    // which comes back as m_lovePoints.
    const auto row = [](int id, int npc) {
        return engine::ValueList{id, npc, "Ada", 3, 1, engine::ValueList{}, 0, 1, 0, "0", 2, 30, 1};
    };
    // Three rows go in and two clerks come out. The row of three values is dropped, and clerk 3,
    // whose npc is -1, moves ahead of clerk 1 although he was sent last.
    const engine::Value rows = engine::ValueList{row(1, 5), engine::ValueList{2, 6, "cut short"}, row(3, -1)};
    KivoCallBackClerk::processForClerkList(rows);
    ASSERT_EQ(ClerkInven::getInstance()->clerkList().size(), 2u);
    EXPECT_EQ(ClerkInven::getInstance()->clerkList()[0]->m_clerkId, 3);
    EXPECT_EQ(ClerkInven::getInstance()->clerkList()[1]->m_lovePoints, 30);
    // An answer without rows leaves the list as it was, so there are still two clerks and not
    // none.
    KivoCallBackClerk::processForClerkList({});
    EXPECT_EQ(ClerkInven::getInstance()->clerkList().size(), 2u);
}

TEST_F(StaffTest, SendsARiderOutAndTakesWhatHeBrings) {
    constexpr int kTheo = 1, kRolls = 1, kFirstTask = 1, kPrice = 300 * (5 + 1), kPay = 120;
    ASSERT_TRUE(riders.getInvenRiderByDBKey(kTheo));
    // This reference is read after many answers, so a rider's record must be updated in place.
    // Clerk records are replaced instead, which is why the hiring test copies an id.
    const InvenRiderInfo& theo = *riders.getInvenRiderByDBKey(kTheo);
    floor->chainclerkCreate();
    int64_t gold = player.getM_gold();
    KivoSendDataRider::callRiderOpen(kTheo, kPrice);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(theo.isPlaced);
    // The expected balance moves along inside the check: 300 * (5 + 1) = 1800 is taken off here,
    // and each round below adds 120.
    EXPECT_EQ(player.getM_gold(), gold -= kPrice);

    // The first round waits until the task is over, the second collects at once and pays 1 cash
    // for it. Both bring the same 120 gold.
    for (const bool withCash : {false, true}) {
        KivoSendDataRider::callRiderTaskSet(kFirstTask, kTheo);
        ASSERT_TRUE(answered());
        EXPECT_EQ(theo.task, kRolls);
        EXPECT_EQ(theo.gold, kPay);
        EXPECT_GT(theo.taskEnd, server.now());
        const int cash = player.getM_cash();
        // The end of the task is measured on the server's clock, so moving that clock by 700
        // replaces the waiting.
        if (!withCash) server.advance(700);
        KivoSendDataRider::callRiderTaskCollect(kTheo, withCash, withCash ? 2 : 1);
        ASSERT_TRUE(answered());
        // Collecting sets both the task and its end back to 0, which lets the second round send
        // him out again.
        EXPECT_EQ(theo.task, 0);
        EXPECT_EQ(theo.taskEnd, 0);
        EXPECT_EQ(player.getM_gold(), gold += kPay);
        EXPECT_EQ(player.getM_cash(), cash - (withCash ? 1 : 0));
    }
}

// He is back, and stands there anew, as after each new level, before the floor has looked for him.
TEST_F(StaffTest, ARiderBringsHisThingsInOneBubble) {
    constexpr int kTheo = 1, kFirstTask = 1, kPrice = 300 * (5 + 1), kTenSeconds = 11 * 60;
    player.setM_level(5);
    floor->chainclerkCreate();
    KivoSendDataRider::callRiderOpen(kTheo, kPrice);
    tap("OK");                                     // behind a window the floor rests
    KivoSendDataRider::callRiderTaskSet(kFirstTask, kTheo);
    ASSERT_TRUE(answered());
    server.advance(700);
    ASSERT_TRUE(answered());  // which tells the time
    floor->chainclerkCreate();
    play(kTenSeconds);
    // Icons without a character are left out of the count. The riders were created twice, yet
    // exactly one bubble may belong to a character.
    EXPECT_EQ(std::ranges::count_if(shown<CIconCollecting>(floor->getLayerMap()),
                                    [](const CIconCollecting* one) { return one->character() != nullptr; }),
              1);
}

TEST_F(StaffTest, BuysPlacesAndSellsARider) {
    constexpr int kIvy = 2, kPrice = 300 * (8 + 1);
    const int64_t gold = player.getM_gold();
    player.setM_level(8);
    // This purchase goes through the shop page, not through a command. The button is found by the
    // text of its key, so the test holds when the wording changes.
    auto* shop = openPopup(new UIRider(UIRider::pageShop));
    tap(textOf("DESC_RIDER_BUY"));
    tap("OK");
    ASSERT_TRUE(answered());
    shop->BackToGamePlay();
    ASSERT_TRUE(riders.getInvenRiderByDBKey(kIvy));
    EXPECT_EQ(player.getM_gold(), gold - kPrice);
    // The order matters: the loop ends with the rider at home, which the task command after it
    // relies on.
    for (const bool placed : {true, false}) {
        KivoSendDataRider::callRiderPlace(kIvy, placed);
        ASSERT_TRUE(answered());
        EXPECT_EQ(riders.getInvenRiderByDBKey(kIvy)->isPlaced, placed);
    }
    KivoSendDataRider::callRiderTaskSet(1, kIvy);  // one who is at home goes nowhere
    KivoSendDataRider::callRiderSell(kIvy);
    ASSERT_TRUE(answered());
    EXPECT_FALSE(riders.getInvenRiderByDBKey(kIvy));
    // A sale returns a tenth of the price. Of the 300 * (8 + 1) = 2700 gold paid, 270 come back,
    // so 2430 are gone in the end.
    EXPECT_EQ(player.getM_gold(), gold - kPrice + kPrice / 10);
}

// Behind the shop there is one place for riders, and one more for each part of town that they reach.
TEST_F(StaffTest, BuysAPlaceForASecondRider) {
    constexpr int kTheo = 1, kIvy = 2, kLevel = 8;
    (*server.player())["level"] = kLevel;
    (*server.player())["gold"] = 20000;
    // Client and server each keep their own level and gold, so both sides are set to the same
    // numbers before anything is bought.
    player.setM_level(kLevel);
    player.setGold(20000);
    KivoSendDataRider::callRiderOpen(kTheo, 500);
    KivoSendDataRider::callRiderBuy(kIvy);
    tap("OK");
    // One visit to the riders' page: open it, tap the place button, give the answer, wait for the
    // server and close the page. The two extra frames let the closing finish before the next
    // visit.
    const auto place = [&](const std::string& answer) {
        auto* mine = openPopup(new UIRider(UIRider::pageMine));
        tap(textOf("SCRIPT_SHOPDECO_CIRCLE_2"));
        tap(answer);
        ASSERT_TRUE(answered());
        mine->BackToGamePlay();
        frames(2);
    };
    // With the one place taken by Theo, the first visit buys a new one: the zone becomes 1 and Ivy
    // stays unplaced. It takes the second visit to place her.
    place("Buy");
    EXPECT_EQ(PlayerFloors::sharedData()->getRecentOpenDeliveryZone(), 1);
    EXPECT_FALSE(riders.getInvenRiderByDBKey(kIvy)->isPlaced);
    place("OK");
    EXPECT_TRUE(riders.getInvenRiderByDBKey(kIvy)->isPlaced);
}

TEST_F(StaffTest, ShowsTheRidersThatThePlayerHas) {
    constexpr int kTheo = 1, kIvy = 2;
    // Collects the riders on the floor in the order in which the manager holds them. The
    // comparisons below therefore check the order as well as who is there.
    const auto shown = [this] {
        std::vector<int> found;
        for (const Ptr<GCharacter>& one : floor->getM_charManager()->getM_charInstance())
            if (one->getM_npcType() == npcChain) found.push_back(one->getChainIndex());
        return found;
    };
    KivoSendDataRider::callRiderBuy(kIvy);
    // There is no answered() here. The wait covers both the answer and the time the floor needs to
    // show the new rider.
    EXPECT_TRUE(until([&] { return shown() == std::vector{kTheo, kIvy}; }));
    KivoSendDataRider::callRiderSell(kTheo);
    EXPECT_TRUE(until([&] { return shown() == std::vector{kIvy}; })) << "whoever is left keeps his place";
}
