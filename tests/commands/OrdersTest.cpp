// Orders, stalls and gear as the game keeps them, with the demo server behind them.
#include "commands/inventory/KivoCallBackItem.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "commands/market/KivoCallBackMarket.h"
#include "commands/market/KivoSendDataMarket.h"
#include "commands/orders/KivoCallBackFourniture.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/levels/LevelExpManager.h"
#include "scene/DemoGame.h"
#include "screens/market/UIKiosk.h"
#include "state/guild/GuildOrderManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/mercenary/GearNews.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerMoney.h"
#include "tests/network/Packed.h"

namespace {

using Mission = FournitureMissionData;
using Box = FournitureSubMissionData;
// Rolls are put in stock as demo::goods and counted as kind 6 in boxes, bag and stall, while flour
// is put in as demo::material.
constexpr int kRolls = 501, kFlour = 1;

// Gives the tests a player with a known stock on the demo server, loads it into the game's
// managers and can bring an order to the running state. A test sends a request, waits with
// answered() and then reads orders, bag or PlayerMoney, which the reply has changed; reading
// sooner would show the state before it. Two tests hand a packed Reply straight to the callback
// instead.
class OrdersTest : public DemoGame {
protected:
    OrdersTest() {
        {
            const auto shop = server.player();
            (*shop)["gold"] = 5000, (*shop)["cash"] = 100;
            // Emptying the stock first makes the counts exact: 12 rolls cover a box of 4, while 20
            // flour fall short of a box of 30.
            shop->inventory = demo::list();
            shop->add(demo::material, kFlour, 20);
            shop->add(demo::goods, kRolls, 12);
        }
        enterShop();
        KivoSendDataItem::callGetInventoryItemList();
        // A constructor cannot use ASSERT, which returns from its function, so a failure here is
        // noted and the test body still runs.
        EXPECT_TRUE(answered());
    }
    // Builds an order whose first box can be packed from the starting stock and whose second
    // cannot, so one order shows both cases.
    static Mission order(int id) {
        Mission made;
        made.missionId = id;
        made.state = Mission::kOffered;
        made.rewardGold = 300, made.rewardExp = 5;
        made.subMissions = {
            {.itemId = kRolls, .kind = 6, .count = 4, .rewardGold = 40, .rewardExp = 1, .state = 0, .cashPrice = 3},
            {.itemId = kFlour, .kind = 1, .count = 30, .rewardGold = 20, .rewardExp = 1, .state = 0, .cashPrice = 3}};
        return made;
    }
    void run(int id) { run(order(id)); }
    // Adds the order before sending it, because the pointer from getMissionByID is dereferenced
    // and must find it. A failed ASSERT leaves run() but not the calling test.
    void run(const Mission& begun) {
        const int id = begun.missionId;
        orders.addMission(begun);
        KivoSendDataFourniture::callFournitureMissionSet(*orders.getMissionByID(id), 3600);
        ASSERT_TRUE(answered());
        ASSERT_EQ(orders.getMissionState(id), Mission::kRunning);
    }
    int64_t gold() const { return PlayerMoney::sharedData()->getM_gold(); }

    FournitureMissionDataManager& orders = *FournitureMissionDataManager::getInstance();
    InventoryItemDataManager& bag = *InventoryItemDataManager::getInstance();
};

TEST_F(OrdersTest, AnOrderIsPackedBoxByBoxAndPaid) {
    run(1);
    // One box that can be packed is enough: the rolls are there although the flour is not.
    EXPECT_TRUE(orders.isAvailableMission(1));
    const int64_t before = gold();
    KivoSendDataFourniture::callFournitureSubMissionComplete(1, 0, 0, false);
    ASSERT_TRUE(answered());
    EXPECT_EQ(gold(), before + 40);
    // Packing takes the goods out of the bag: 12 - 4 = 8.
    EXPECT_EQ(bag.getItemTotalCount(6, kRolls), 8);
    EXPECT_TRUE(orders.getSubMissionData(1, 0)->isDelivered());
    EXPECT_FALSE(orders.isAvailableMission(1)) << "there are only 20 of 30 materials";

    KivoSendDataFourniture::callFournitureSubMissionComplete(1, 1, 0, false);  // the server knows that, too
    ASSERT_TRUE(answered());
    EXPECT_TRUE(orders.getSubMissionData(1, 1)->isOpen());

    KivoSendDataFourniture::callFournitureSubMissionComplete(1, 1, 1, false);  // nor does it take less than it costs
    ASSERT_TRUE(answered());
    EXPECT_TRUE(orders.getSubMissionData(1, 1)->isOpen());
    // The third argument is the cash offered. It has to reach the cashPrice of 3 and then closes
    // the box without the 30 flour. As no box is open any more, the order turns to kDone.
    KivoSendDataFourniture::callFournitureSubMissionComplete(1, 1, 3, false);
    ASSERT_TRUE(answered());
    EXPECT_EQ(orders.getMissionState(1), Mission::kDone);
    KivoSendDataFourniture::callFournitureMissionComplete(1, {11}, 0, false);
    ASSERT_TRUE(answered());
    // The boxes were paid on delivery, the one closed with cash too, so completing adds just the
    // order's own reward: 40 + 20 + 300 = 360 above the start.
    EXPECT_EQ(gold(), before + 40 + 20 + 300);
    EXPECT_EQ(orders.getMissionState(1), Mission::kCoolsDown);
    // An order that cools down has no boxes, so code that reads them must look at the state or the
    // size first.
    EXPECT_TRUE(orders.getMissionByID(1)->subMissions.empty());

    KivoSendDataFourniture::callFournitureMissionReset(1, 0);
    ASSERT_TRUE(answered());
    EXPECT_EQ(orders.getMissionState(1), Mission::kCoolsDown) << "the break is not over";
    // Nothing moves the server's clock between the two resets, so it is the second argument, 5
    // instead of 0, that ends the break.
    KivoSendDataFourniture::callFournitureMissionReset(1, 5);
    ASSERT_TRUE(answered());
    EXPECT_EQ(orders.getMissionState(1), Mission::kOffered);
}

TEST_F(OrdersTest, AnOrderTellsItsWholeExperienceAlsoWhenItRaisesTheLevel) {
    Mission small = order(1);
    // Without the flour box, delivering the rolls is enough to make the order ready for
    // completion.
    small.subMissions.resize(1);
    run(small);
    KivoSendDataFourniture::callFournitureSubMissionComplete(1, 0, 0, false);
    ASSERT_TRUE(answered());
    const int level = PlayerMoney::sharedData()->getM_level(),
              full = LevelExpManager::getInstance()->getItemByLevel(level)->exp;
    (*server.player())["exp"] = full;
    // Game and server count experience separately, so both are set to the level's full value
    // before the reward arrives.
    PlayerMoney::sharedData()->setEXP(full);
    KivoSendDataFourniture::callFournitureMissionComplete(1, {11}, 0, false);
    ASSERT_TRUE(answered());
    EXPECT_EQ(PlayerMoney::sharedData()->getM_level(), level + 1);
    EXPECT_EQ(orders.getMissionByID(1)->rewardExp, small.rewardExp);
}

TEST_F(OrdersTest, TheListBringsBackWhatWasKept) {
    run(2);
    // Emptying the game's list proves that the order found below came from the server.
    orders.setMissions({});
    KivoSendDataFourniture::callFournitureList(0, -1);
    ASSERT_TRUE(answered());
    const Mission* kept = orders.getMissionByID(2);
    ASSERT_TRUE(kept);
    EXPECT_EQ(kept->subMissions.size(), 2u);
    EXPECT_EQ(kept->subMissions[0].itemId, kRolls);
    EXPECT_EQ(kept->subMissions[0].cashPrice, 3);
    EXPECT_EQ(kept->subMissions[0].helpMemberNo, "");
    // The order was started with 3600, so more than 3000 shows that the remaining time came back
    // as well.
    EXPECT_GT(kept->secondsLeft(), 3000);
}

TEST_F(OrdersTest, ThePlayerIsToldOnceThatHeHasWhatIsAskedFor) {
    struct Ear : engine::Ref {
        int heard = 0;
    } ear;
    // Listening starts before the order runs, so news told while it starts would be counted too.
    news::hear<OrderCovered>({&ear, [&ear] { ++ear.heard; }});
    run(3);
    orders.checkFournitureSubmissionComplete();
    orders.checkFournitureSubmissionComplete();
    // The flour is still short, so one covered box is enough for the news, and the second check
    // must not repeat it.
    EXPECT_EQ(ear.heard, 1);
    // Copied while the order is still held. After forget() the running order can be added again
    // without a new request, and the news is due afresh.
    const Mission begun = *orders.getMissionByID(3);
    orders.forget();
    orders.addMission(begun);
    orders.checkFournitureSubmissionComplete();
    EXPECT_EQ(ear.heard, 2) << "another player has not heard it";
}

TEST_F(OrdersTest, WhatIsOnTheStallIsNotInTheBag) {
    MarketItemData sale;
    sale.slot = 0, sale.kind = 6, sale.id = kRolls, sale.count = 5, sale.price = 9, sale.isAdvertised = 0;
    KivoSendDataMarket::callMarketList(KivoSendDataMarket::kOwnInBackground);
    KivoSendDataMarket::callMarketItemAdd(sale, false);
    ASSERT_TRUE(answered());
    // Goods leave the bag as soon as they are on offer: 12 - 5 = 7.
    EXPECT_EQ(bag.getItemTotalCount(6, kRolls), 7);
    const auto* shown = MarketItemDataManager::getInstance()->getMarketItemBySlotNum(0);
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->state, MarketItemData::kOnSale);
    // The registration is taken from the manager's item, not from sale, which never had one set
    // here. Cancelling brings the 5 rolls back.
    KivoSendDataMarket::callMarketItemCancel(shown->registration);
    ASSERT_TRUE(answered());
    EXPECT_EQ(bag.getItemTotalCount(6, kRolls), 12);
}

TEST_F(OrdersTest, AnEnchantmentThatFailsIsToldAsAFailure) {
    struct Ear : engine::Ref {
        std::vector<bool> heard;
    } ear;
    news::hear<GearEnchanted>(
        {&ear, [&ear](const GearEnchanted& enchanted) { ear.heard.push_back(enchanted.isSuccess); }});
    // The first value of the data says that it failed, so it has to be turned round for isSuccess.
    // It may come as a bool or as a number, hence both forms.
    for (const engine::Value& hasFailed : engine::ValueList{false, true, 0, 1}) {
        Reply reply;
        reply.read(
            packed(engine::ValueMap{{"retCode", 0}, {"data", engine::ValueList{hasFailed, engine::ValueList()}}}));
        KivoCallBackItem::sharedCallBack()->callBackEnchantEquipItem(&reply);
    }
    EXPECT_EQ(ear.heard, (std::vector<bool>{true, false, true, false}));
}

TEST_F(OrdersTest, PeopleKeepAllOfTheirNumbers) {
    // Too large for 32 bits: cut down on the way, 5000000000 would become 705032704 and the
    // comparisons below would fail.
    constexpr int64_t kSomebody = 5000000000;
    constexpr int kBox = 7;
    const auto tell = [](auto& answers, auto handler, engine::Value data) {
        Reply reply;
        reply.read(packed(engine::ValueMap{
            {"retCode", 0}, {"data", std::move(data)}, {"rdata2", engine::ValueList{kSomebody, -1}}}));
        (answers.*handler)(&reply);
    };
    const engine::ValueList box{kBox, 0, 6, kRolls, 10, 1, 5, 0, 0, kSomebody, 20, 3};
    // Wrapping the list in a Value keeps it as one row inside the outer list.
    const engine::ValueList page{0, 0, 0, engine::ValueList{engine::Value(box)}};
    tell(*KivoCallBackFourniture::sharedCallBack(), &KivoCallBackFourniture::callBackGuildOrderChange,
         engine::ValueList{1, "1", engine::ValueList{engine::Value(page)}});
    EXPECT_EQ(GuildOrderManager::getInstance()->getDoingUserID(kBox), kSomebody);

    // The data of this answer holds no owner, so the number expected at the stall has to come from
    // rdata2.
    tell(*KivoCallBackMarket::sharedCallBack(), &KivoCallBackMarket::callBackMarketList,
         engine::ValueList{0, 20, engine::ValueList()});
    const auto* stall = findOnFloor<UIKiosk>();
    ASSERT_TRUE(stall);
    EXPECT_EQ(stall->owner(), kSomebody);
}

}  // namespace
