// The material shop, used as the player does.
#include "commands/inventory/KivoSendDataItem.h"
#include "data/quests/QuestKind.h"
#include "scene/DemoGame.h"
#include "screens/inventory/UIMtrlInventory.h"
#include "screens/inventory/UIMtrlShop.h"
#include "screens/quests/GoTo.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/orders/MtrlOrderManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/Popups.h"

class MaterialShopTest : public DemoGame {
protected:
    static constexpr int kFlour = 1, kDough = 6;
    int held(int material) const {
        return InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kMaterials, material);
    }
    // Fetches the list anew on each call, so the waiting conditions see its latest state. The
    // index counts from 0 and is not checked.
    const MtrlOrderData& box(size_t i) const { return MtrlOrderManager::getInstance()->getList()[i]; }
    PlayerMoney& player() const { return *PlayerMoney::sharedData(); }
};

TEST_F(MaterialShopTest, AnOrderIsPaidAndComesAfterItsTimeOrForGemsAtOnce) {
    enterShop();
    const int flour = held(kFlour);
    const int64_t gold = player().getM_gold(), gems = player().getM_cash();
    openPopup(new UIMtrlShop, {.z = Z::panel});

    // The server turns this order down: the box must be given back and no gold be lost. The 0
    // further down lets orders through again.
    server.refuse("ordermtrl", 1);
    tap("Flour");
    ASSERT_TRUE(answered());
    EXPECT_EQ(box(0).orderId, MtrlOrderData::kNone) << "the box is free again";
    EXPECT_EQ(player().getM_gold(), gold);

    server.refuse("ordermtrl", 0);
    tap("Flour");
    // A number above 0 shows that the order stands; waiting for it keeps the next tap from coming
    // too early.
    ASSERT_TRUE(until([this] { return box(0).orderId > 0; }));
    tap("Flour");
    ASSERT_TRUE(until([this] { return box(1).orderId > 0; }));
    // Two orders at 50 each; the refused one cost nothing.
    EXPECT_EQ(player().getM_gold(), gold - 100);
    tap("Flour");
    tap("OK");
    // One refused and two accepted orders make 3, so the fourth tap was stopped before it reached
    // the server.
    EXPECT_EQ(server.asked("ordermtrl"), 3) << "both boxes are full";

    // Copied now, because the box is emptied when its goods are taken. The second box is expected
    // to bring the same amount, hence 2 * ten below.
    const int ten = box(0).quantity;
    tapAt({438, 250});  // the first box
    tap("Now");
    tap("Yes");
    ASSERT_TRUE(until([&] { return held(kFlour) == flour + ten; }));
    EXPECT_EQ(player().getM_cash(), gems - 1);

    server.advance(200);
    ASSERT_TRUE(answered());  // which tells the time
    tap("Delivered");
    ASSERT_TRUE(until([&] { return held(kFlour) == flour + 2 * ten; }));
    // Still the one gem from before: waiting for the goods costs none.
    EXPECT_EQ(player().getM_cash(), gems - 1);
    EXPECT_EQ(box(1).orderId, MtrlOrderData::kNone);
}

TEST_F(MaterialShopTest, WhatWasOrderedBeforeALoginStillComes) {
    // Put into the server's player before enterShop(), so that it is there when the player logs
    // in. Its first entry, 7, comes back as the box's orderId.
    server.player()->more["materialOrders"].append(demo::list("7", "1", "1", "201122033844"));
    enterShop();
    goTo(questAmountOfMaterial, kFlour);
    ASSERT_TRUE(until([this] { return read("Delivered"); }));
    EXPECT_EQ(box(0).orderId, 7);
    const int flour = held(kFlour);
    tap("Delivered");
    EXPECT_TRUE(until([&] { return held(kFlour) > flour; }));
    EXPECT_EQ(box(0).orderId, MtrlOrderData::kNone);
}

TEST_F(MaterialShopTest, MixesAsOftenAsThePlayerChooses) {
    enterShop();
    const int flour = held(kFlour), dough = held(kDough);
    // The mix below uses up 20 flour, so it could not be made with less.
    ASSERT_GE(flour, 20);
    const int64_t gold = player().getM_gold();
    openPopup(new UIMtrlInventory(UIMtrlInventory::kMix), {.tag = 0})->setSelectMixItem(1);
    KivoSendDataItem::callGetInventoryItemList();
    ASSERT_TRUE(answered());                       // what was chosen outlasts an answer
    play(40);
    tapAt({270, 90});  // the picker's plus
    tapAt({171, 47});  // the price
    // Once the dough is there, flour and gold are checked without waiting: all three have to
    // change together.
    ASSERT_TRUE(until([&] { return held(kDough) > dough; }));
    EXPECT_EQ(held(kFlour), flour - 20);
    EXPECT_EQ(held(kDough), dough + 10);
    EXPECT_EQ(player().getM_gold(), gold - 20);
}
