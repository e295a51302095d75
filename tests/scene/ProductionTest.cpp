// From flour to gold: what an oven makes goes into the bag, onto a stand and over the counter, all through the server.
#include "commands/inventory/KivoSendDataItem.h"
#include "commands/recipes/KivoSendDataStand.h"
#include "commands/staff/KivoSendDataSis.h"
#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/CFurnitureSIS.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/SellingManager.h"
#include "scene/DemoGame.h"
#include "scene/GameSceneTouch.h"
#include "screens/decoration/PopupDPItemQuickSell.h"
#include "screens/recipes/PopupRecipeCreateState.h"
#include "screens/recipes/PopupRecipeUpgrade.h"
#include "screens/recipes/RecipeYield.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/levels/LevelUpManager.h"
#include "state/player/PlayerMoney.h"
#include "state/recipes/RecipeInven.h"
#include "state/staff/ClerkInven.h"
#include "ui/AmountPicker.h"

// Follows goods from an oven through the bag and a stand to gold, by way of the game's own
// commands, with a demo server answering. The constructor adds pieces to the server's shop before
// the game enters it, then keeps one oven and one empty stand for the tests. Effects come with the
// server's answer, so a test sends a command, polls with until() or answered(), and then compares
// bag, gold and stand. Time goes by through pass(), which moves the server's clock.
class ProductionTest : public DemoGame {
protected:
    using MakeState = eRCP_MAKE_FUR_STATE;
    static constexpr int kRolls = 501;

    ProductionTest() {
        using demo::list;
        {
            const auto shop = server.player();
            std::string& pieces = shop->floors[0].furniture;
            // The text goes in before the last character, so the closing bracket stays at the end:
            // [[a]] becomes [[a],[24,70,...],[24,66,...]]. It begins with a comma, so the floor
            // must hold at least one piece already.
            pieces.insert(pieces.size() - 1, ",[24,70,53301,53,1,0,0],[24,66,7501,223,1,0,0]");
            shop->pieces.append(list("20", 53301, 53, 24, 70, demo::idleState(53), -1, 0, 0, 0, 0));
            // The third value of the inner list lies 100 seconds ahead of the server's clock; the
            // 101 seconds that the corner's test lets pass go one beyond it.
            shop->pieces.append(list("21", 7501, 223, 24, 66, list(-1, -1, server.now() + 100, 1), -1, 0, 0, 0, 0));
        }
        enterShop();
        oven = piece<CFurnitureMake>();
        stand = CFurnitureMng::sharedMng()->first<FurnitureFuncStand>(
            [](const auto& one) { return one.state() == SaleState::empty; });
        // Later checks count from these 100 rolls: 110 after a batch, 90 once 20 of those are on a
        // stand. EXPECT is used because ASSERT returns from its function, which a constructor does
        // not allow.
        EXPECT_TRUE(until([this] { return oven->getMakeState() == MakeState::noRecipe && held() == 100; }));
    }
    int held() { return InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kGoods, kRolls); }
    void bake() {
        // The tests rely on the 10 and the 30: a batch raises the bag from 100 to 110, and
        // pass(31) is one second more than the baking takes.
        KivoSendDataStand::callRecipeCreate(oven->getKeyForDB(), oven->getM_objectID(), kRolls, 1, 10,
                                            RecipeManager::getInstance()->getItemByID(kRolls)->materials, false,
                                            oven->getClerkKey(), 30, false);
    }
    // The window tells that it is ready; then he closes it, and takes it out of the oven.
    void takeWatched() {
        tap(findOnFloor<PopupRecipeCreateState>()->element("btn_x"));
        // What a touch does depends on the oven's state: while it bakes, the touch opens the
        // window with Finish now, so the wait for ready has to come before it.
        ASSERT_TRUE(until([this] { return oven->getMakeState() == MakeState::ready; }));
        KivoUtility::getGameScenePtr()->getM_isGameSceneTouch()->useFurniture(*oven);
    }
    // The player comes back later.
    void pass(int64_t seconds) {
        // This moves the server's clock alone. The item list is asked for because some answer has
        // to tell the game the new time before its ovens and stands can notice it.
        server.advance(seconds);
        KivoSendDataItem::callGetInventoryItemList();
    }

    PlayerMoney& player = *PlayerMoney::sharedData();
    template <class Piece>
    Piece* piece() {
        return CFurnitureMng::sharedMng()->first<Piece>([](const auto&) { return true; });
    }

    CFurnitureMake* oven = nullptr;
    FurnitureFuncStand* stand = nullptr;
};

// Follows one batch to the end: 100 rolls in the bag, 110 after baking, 90 with 20 on the stand,
// then 20 * 12 = 240 gold. Each stage waits for the state that the next one needs.
TEST_F(ProductionTest, TurnsFlourIntoGold) {
    bake();
    EXPECT_EQ(oven->getMakeState(), MakeState::waiting);
    ASSERT_TRUE(until([this] { return oven->getMakeState() == MakeState::firstHalf; }));
    EXPECT_EQ(InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kMaterials, 1), 48);
    KivoUtility::getGameScenePtr()->getM_isGameSceneTouch()->useFurniture(*oven);
    ASSERT_TRUE(read("Finish now"));
    pass(31);
    ASSERT_TRUE(until([this] { return read("Ready!"); })) << "he has watched it to the end";
    EXPECT_FALSE(read("Finish now"));
    takeWatched();
    ASSERT_TRUE(until([this] { return held() == 110; }));
    ASSERT_TRUE(until([this] { return oven->getMakeState() == MakeState::noRecipe; }));

    stand->callRecipeDisplay(kRolls, 1, 20, false);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::selling; }));
    EXPECT_EQ(stand->getRemainCntForDB(), 20);
    EXPECT_EQ(held(), 90);
    pass(stand->getSalePeriodForDB() + 1);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::soldOut; })) << "the sale clock has seen to it";
    const int64_t gold = player.getM_gold();
    // Collected twice, as by a double tap: the stand must pay a single time, so gold may rise by
    // 240 and not by 480.
    SellingManager::getInstance()->collect_processStand(stand);
    SellingManager::getInstance()->collect_processStand(stand);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::empty; }));
    frames(10);
    EXPECT_EQ(player.getM_gold(), gold + 20 * 12);
    EXPECT_EQ((*server.player())["gold"], player.getM_gold());
    EXPECT_GE(server.player()->more["gathered"]["1"], 1) << "a clover for each empty stand";
}

TEST_F(ProductionTest, KnowsTheTimeOnceTheMachineHasSlept) {
    bake();
    ASSERT_TRUE(until([this] { return oven->getMakeState() == MakeState::firstHalf; }));
    KivoUtility::getGameScenePtr()->getM_isGameSceneTouch()->useFurniture(*oven);
    ASSERT_TRUE(read("Finish now"));
    // The jump is 28800 seconds, far beyond the 30 of the batch. Unlike with pass(), the test asks
    // nothing of the server here, so the open window has to notice the new time during the frames
    // that follow.
    engine::setClock(engine::nowSeconds() + 8 * 3600);  // without a frame, and without leaving the game
    play(3 * 60);
    ASSERT_TRUE(read("Ready!"));
    EXPECT_FALSE(read("Finish now")) << "gems for what is ready";
    takeWatched();
    EXPECT_TRUE(until([this] { return held() == 110; }));
}

TEST_F(ProductionTest, KeepsTheFirstGoodsForTheFirstGuests) {
    // At level 3 a sale does not end, even when its period is over; at level 4 it does. The period
    // that went by at level 3 must not count afterwards: the stand is still selling after the
    // level-up and sells out after one more full period.
    constexpr int kNobodyComes = 3, kFirstGuests = 4, kAWhile = 300;
    player.setM_level(kNobodyComes);
    stand->callRecipeDisplay(kRolls, 1, 20, false);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::selling; }));
    pass(stand->getSalePeriodForDB() + 1);
    ASSERT_TRUE(answered());  // the game hears how late it is
    frames(kAWhile);
    player.setM_level(kFirstGuests);
    LevelUpManager::getInstance()->setM_bLevelUp(true);
    frames(kAWhile);
    tap("OK");
    frames(kAWhile);
    EXPECT_EQ(stand->state(), SaleState::selling);
    pass(stand->getSalePeriodForDB() + 1);
    EXPECT_TRUE(until([this] { return stand->state() == SaleState::soldOut; }));
}

// He has bought them from a neighbour, before he has learned the recipe.
TEST_F(ProductionTest, SellsWhatOthersHaveBaked) {
    constexpr int kBaguettes = 502;
    const auto baguettes = [] {
        return InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kGoods, kBaguettes);
    };
    ASSERT_FALSE(RecipeInven::getInstance()->IsRecipe(kBaguettes));
    // Added to the server's bag alone; the game learns of the five through the item list asked for
    // next.
    server.player()->add(demo::goods, kBaguettes, 5);
    KivoSendDataItem::callGetInventoryItemList();
    ASSERT_TRUE(until([&] { return baguettes() == 5; }));
    stand->selectFurniture();
    frames(60);
    tap("Baguettes");
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::selling; }));
    EXPECT_EQ(baguettes(), 0);
    pass(stand->getSalePeriodForDB() + 1);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::soldOut; }));
    const int64_t gold = player.getM_gold();
    SellingManager::getInstance()->collect_processStand(stand);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::empty; }));
    EXPECT_TRUE(until([&] { return player.getM_gold() == gold + 5 * 18; }));
}

// What clerks and researches add is told before, and comes.
TEST_F(ProductionTest, BringsWhatTheRecipeBookPromises) {
    constexpr int kJoon = 2, kHotterOvens = 1, kBiggerBatches = 2, kBread = 3;
    ClerkData* baker = ClerkInven::getInstance()->getClerkDataByClerkID(oven->getClerkKey());
    ASSERT_TRUE(baker);
    // The same clerk is changed in the game and in the server's row, where place 1 holds this id.
    // The promise is worked out in the game and compared with what the answers bring, so both
    // sides must agree on who is baking.
    baker->m_npcId = kJoon;
    {
        const auto shop = server.player();
        (*demo::findRow(shop->clerks, baker->m_clerkId))[1] = kJoon;
        const int64_t now = server.now();
        shop->more["researches"] = demo::list(demo::list(kHotterOvens, now, now + 100000, demo::list()),
                                              demo::list(kBiggerBatches, now, now + 100000, demo::list()));
    }
    KivoSendDataItem::callResearchList();
    ASSERT_TRUE(answered());

    const RecipeDPInfo rolls = *RecipeDPInfo::find(false, kRolls, 1);
    const RecipePlace place{.machine = oven, .kind = kBread};
    const RecipeYield promised(rolls, place);
    EXPECT_TRUE(promised.exp.isBoosted && promised.count.isBoosted && promised.seconds.isBoosted);
    Node* question = PopupRecipeUpgrade::open(rolls, place);
    EXPECT_TRUE(std::ranges::any_of(texts(), [&](const Label* label) {
        return label->text().starts_with(MakeStr("A batch: %d >", promised.count.value));
    }));
    question->removeFromParent();
    const int64_t exp = player.getM_Exp();
    const int before = held();
    // Lower bound for the finishing time, taken before the request leaves; the upper bound uses
    // the clock after the answer. With a promise of 24 seconds, a request at 1000 and an answer
    // seen at 1002, a time from 1023 to 1027 passes.
    const int64_t ready = server.now() + promised.seconds.value;
    bake();
    ASSERT_TRUE(until([this] { return oven->getMakeState() == MakeState::firstHalf; }));
    EXPECT_GE(oven->getTimeForDB(), ready - 1);
    EXPECT_LE(oven->getTimeForDB(), server.now() + promised.seconds.value + 1) << "the answer takes its time";
    pass(31);
    ASSERT_TRUE(until([this] { return oven->getMakeState() == MakeState::ready; }));
    KivoSendDataStand::callFuncRecipeTake(oven->getKeyForDB(), oven->getM_objectID(), 0, false);
    ASSERT_TRUE(answered());
    EXPECT_EQ(held() - before, promised.count.value);
    EXPECT_EQ(player.getM_Exp() - exp, promised.exp.value);
}

TEST_F(ProductionTest, TakesUpItsStateWhenTheServerRefuses) {
    server.refuse("dpproductcraft", 1);
    server.refuse("recipedisplay", 1);
    bake();
    stand->callRecipeDisplay(kRolls, 1, 20, false);
    // The stand is empty before the request as well. Asking whether the server has seen
    // recipedisplay keeps the wait from ending before the request has got there.
    ASSERT_TRUE(until([this] { return server.asked("recipedisplay") && stand->state() == SaleState::empty; }));
    EXPECT_EQ(oven->getMakeState(), MakeState::noRecipe);
    EXPECT_EQ(held(), 100);
}

TEST_F(ProductionTest, GivesBackWhatWasPutOnAStand) {
    stand->callRecipeDisplay(kRolls, 1, 20, false);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::selling; }));
    // taken and left have to add up to what lies on the stand. From 100 rolls 20 go out and leave
    // 80; 15 come back with 5 left and make 95, then the last 5 make 100, which is 100 - left both
    // times.
    const auto takeBack = [this](int taken, int left) {
        KivoSendDataStand::callStandRecipeTake(stand->getKeyForDB(), stand->getM_objectID(), taken, left);
        return until([=, this] { return held() == 100 - left; });
    };
    ASSERT_TRUE(takeBack(15, 5));
    EXPECT_EQ(stand->getRemainCntForDB(), 5);
    ASSERT_TRUE(takeBack(5, 0));
    EXPECT_EQ(stand->state(), SaleState::empty);
}

TEST_F(ProductionTest, SellsTheRestAtOnceForCash) {
    stand->callRecipeDisplay(kRolls, 1, 20, false);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::selling; }));
    const int64_t gold = player.getM_gold();
    KivoSendDataStand::callStandSellInstantNew(stand->getKeyForDB(), stand->getM_objectID(), 3);
    // The last argument above is 3, and 47 is a fixed sum, so this check depends on the demo
    // player starting with 50 gems.
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::empty && player.getM_cash() == 47; }));
    EXPECT_EQ(player.getM_gold(), gold + 20 * 12);
}

TEST_F(ProductionTest, PaysForWhatGuestsTryOut) {
    auto* zone = piece<CFurniturePlayZone>();
    ASSERT_TRUE(zone);
    KivoSendDataStand::callPlayZoneSetPassword(zone->getKeyForDB(), 1234);
    KivoSendDataStand::callPlayZoneWorking(zone->getKeyForDB(), zone->getM_objectID(), 60, zone->getM_type(), 0);
    ASSERT_TRUE(until([=] { return zone->m_state == PlayZoneState::doing; }));
    EXPECT_EQ(zone->getPassword(), 1234);
    // Sent too early, right after the 60 seconds have begun. answered() must come before the
    // check, or an unchanged state would prove nothing.
    KivoSendDataStand::callPlayZoneCollect(zone->getKeyForDB(), zone->getM_objectID(), zone->getM_type(), false, 0);
    ASSERT_TRUE(answered());
    EXPECT_EQ(zone->m_state, PlayZoneState::doing) << "nothing is paid before its time";
    pass(61);
    ASSERT_TRUE(until([=] { return zone->m_state == PlayZoneState::collecting; })) << "the sale clock has seen to it";
    const int64_t exp = player.getM_Exp();
    KivoSendDataStand::callPlayZoneCollect(zone->getKeyForDB(), zone->getM_objectID(), zone->getM_type(), false, 0);
    ASSERT_TRUE(until([=] { return zone->m_state == PlayZoneState::wait; }));
    frames(10);
    EXPECT_EQ(player.getM_Exp(), exp + 5);
}

TEST_F(ProductionTest, CollectsWhatACornerHasEarnedAndImprovesIt) {
    auto* corner = piece<CFurnitureSIS>();
    ASSERT_TRUE(corner);
    EXPECT_FALSE(corner->m_isCollectable);
    pass(101);
    ASSERT_TRUE(until([=] { return corner->m_isCollectable; }));
    const int64_t gold = player.getM_gold();
    KivoSendDataSis::callSisCollect(corner->getKeyForDB(), corner->getM_objectID());
    ASSERT_TRUE(until([=] { return !corner->m_isCollectable; }));
    frames(60);
    EXPECT_EQ(player.getM_gold(), gold + 1440);
    EXPECT_FALSE(corner->m_isCollectable) << "it has to earn anew";
    KivoSendDataSis::callSisUpgrade(corner->getM_type());
    ASSERT_TRUE(answered());
    EXPECT_EQ(corner->m_level, 1) << "that takes ten recipes";
    {
        const auto shop = server.player();
        shop->recipes = demo::list();
        // Exactly ten: 501 to 507 are seven, 701 to 703 are three. They are written on the
        // server's side alone, so it is the server that decides on the upgrade.
        for (const char* recipe : {"501", "502", "503", "504", "505", "506", "507", "701", "702", "703"})
            shop->recipes.append(demo::list(recipe, "1", "0"));
    }
    KivoSendDataSis::callSisUpgrade(corner->getM_type());
    EXPECT_TRUE(until([=] { return corner->m_level == 2; }));
}

TEST_F(ProductionTest, TellsWhoWatchesASaleThatItIsOver) {
    stand->callRecipeDisplay(kRolls, 1, 20, false);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::selling; }));
    ASSERT_TRUE(answered());
    stand->selectFurniture();
    ASSERT_TRUE(read("Take back"));
    // The window stays open while the sale runs out, and has to change from offering Take back to
    // saying Done! by itself.
    pass(stand->getSalePeriodForDB() + 1);
    ASSERT_TRUE(until([this] { return read("Done!"); }));
    EXPECT_FALSE(read("Take back"));
    tap(findOnFloor<PopupDPItemQuickSell>()->element("buyNo"));
    EXPECT_TRUE(until([this] { return stand->state() == SaleState::soldOut; }));
}

// What lies on a stand goes back into the bag, or is sold at once for gems; after the sale neither costs anything.
TEST_F(ProductionTest, EndsASaleEarlier) {
    stand->callRecipeDisplay(kRolls, 1, 20, false);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::selling; }));
    ASSERT_TRUE(answered());
    CIsometricMap::sharedMap()->setM_selectedFurnitureID(stand->getM_objectID());
    const int before = held();
    stand->selectFurniture();
    tap("Take back");
    auto* amount = dynamic_cast<AmountPicker*>(read("0")->parent());
    ASSERT_TRUE(amount);
    // More than there is: the picker has to cut 100 down to 19 or less, as 20 rolls lie on the
    // stand.
    amount->setValue(100);
    EXPECT_LT(amount->value(), 20);  // one of the batch stays
    amount->setValue(5);
    tap("Take back");
    ASSERT_TRUE(answered());
    EXPECT_EQ(held(), before + 5);
    EXPECT_EQ(stand->getRemainCntForDB(), 15);

    const int64_t gold = player.getM_gold(), gems = player.getM_cash();
    stand->selectFurniture();
    tap("Finish now");
    tap("1");
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_cash(), gems - 1);
    EXPECT_EQ(player.getM_gold(), gold + 15 * RecipeManager::getInstance()->getItemByID(kRolls)->price);
    EXPECT_NE(stand->state(), SaleState::selling);
}

// Each roll that was baked, or came as a gift that was told, is in the bag, on the stand or sold.
TEST_F(ProductionTest, AccountsForEachRoll) {
    constexpr int kBatch = 10, kTakenBack = 4, kRounds = 5;
    const int price = RecipeManager::getInstance()->getItemByID(kRolls)->price;
    int owned = held();
    // What remains on the stand counts during a sale; after it those rolls are sold and must not
    // be counted as owned.
    const auto all = [this] {
        return held() + (stand->state() == SaleState::selling ? stand->getRemainCntForDB() : 0);
    };
    // In the first round 7 rolls go on show, 4 come back and 3 are sold: owned goes 100, 110, 107,
    // and gold rises by 3 * price. Over the rounds 50 are baked and 3 + 4 + 5 + 6 + 7 = 25 sold,
    // which leaves 125. shown has to stay above kTakenBack, or nothing would be left to sell.
    for (int shown = 7; shown < 7 + kRounds; ++shown) {
        SCOPED_TRACE(shown);
        bake();
        ASSERT_TRUE(until([this] { return oven->getMakeState() == MakeState::firstHalf; }));
        pass(31);
        ASSERT_TRUE(until([this] { return oven->getMakeState() == MakeState::ready; }));
        KivoSendDataStand::callFuncRecipeTake(oven->getKeyForDB(), oven->getM_objectID(), 0, false);
        ASSERT_TRUE(settled());
        EXPECT_EQ(all(), owned += kBatch);

        stand->callRecipeDisplay(kRolls, 1, shown, false);
        ASSERT_TRUE(until([this] { return stand->state() == SaleState::selling; }));
        EXPECT_EQ(all(), owned);
        KivoSendDataStand::callStandRecipeTake(stand->getKeyForDB(), stand->getM_objectID(), kTakenBack,
                                               shown - kTakenBack);
        ASSERT_TRUE(settled());
        EXPECT_EQ(all(), owned);

        pass(stand->getSalePeriodForDB() + 1);
        ASSERT_TRUE(until([this] { return stand->state() == SaleState::soldOut; }));
        const int64_t gold = player.getM_gold();
        SellingManager::getInstance()->collect_processStand(stand);
        ASSERT_TRUE(until([this] { return stand->state() == SaleState::empty; }));
        ASSERT_TRUE(settled());
        EXPECT_EQ(player.getM_gold() - gold, (shown - kTakenBack) * price);
        EXPECT_EQ(all(), owned -= shown - kTakenBack);
        EXPECT_EQ(server.player()->count(demo::goods, kRolls), owned);
    }
    // Both levels bring one roll as a gift, counted before OK is tapped: 126 and then 127.
    for (const int level : {6, 7}) {
        player.setM_level(level);
        LevelUpManager::getInstance()->setM_bLevelUp(true);
        ASSERT_TRUE(until([] { return read("OK") != nullptr; }));
        EXPECT_TRUE(std::ranges::any_of(
            texts(), [](const Label* one) { return one->text().find("Here is a roll") != std::string::npos; }));
        ASSERT_TRUE(settled());
        EXPECT_EQ(all(), ++owned);
        tap("OK");
    }
}
