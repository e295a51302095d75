// The player's bag, used as he does.
#include <algorithm>

#include "core/KivoUtilityScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/BakingManager.h"
#include "map/people/SellingManager.h"
#include "scene/DemoGame.h"
#include "screens/heroes/UIMercenary.h"
#include "screens/hud/UIMain.h"
#include "screens/inventory/PopupInventory.h"
#include "screens/inventory/UIMtrlInventory.h"
#include "screens/inventory/UIMtrlInventoryDP.h"
#include "screens/inventory/UIMtrlShop.h"
#include "screens/orders/UIFourniture.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerMoney.h"
#include "tests/ui/Shown.h"
#include "ui/AmountPicker.h"
#include "ui/Popups.h"

class InventoryTest : public DemoGame {
protected:
    explicit InventoryTest(const char* state = "") : DemoGame(builtWorld(), state) {}

    // Finds the picker's number by its text, so it works only while that number is 0, and then
    // taps the plus, which lies at a fixed distance from it.
    void chooseOne() {
        constexpr Point kPlus{99, -28};  // from the number
        tapAt(read("0")->worldBox().middle() + kPlus);
    }
};

TEST_F(InventoryTest, SellsSomeOfOneThingAndAllOfThoseThatAreChosen) {
    constexpr int kRolls = 501;
    enterShop();
    const auto* bag = InventoryItemDataManager::getInstance();
    const auto* player = PlayerMoney::sharedData();
    const int rolls = bag->getItemTotalCount(InventoryItemData::kGoods, kRolls);
    const int64_t gold = player->getM_gold();
    openPopup(new UIMtrlInventory(UIMtrlInventory::kItems), {.tag = 0});

    tap("x100");
    // Confirming an amount of 0 must sell nothing and leave the picker open, as it is read and
    // used right below.
    tap("Yes");  // nothing is chosen yet
    const auto* amount = shown<AmountPicker>(engine::runningScene()).front();
    const Rect track = shown<engine::Slider>(engine::runningScene()).front()->worldBox();
    // With 100 rolls, 0.029 of the track is 2.9 and counts as 2: parts are dropped, not rounded.
    // The last step goes back to 0, which chooseOne() needs in order to find the number.
    for (const auto& [part, chosen] : {std::pair{0.029f, 2}, {1.0f, 100}, {0.0f, 0}}) {
        tapAt({track.x + track.width * part, track.middle().y});
        EXPECT_EQ(amount->value(), chosen) << "only whole ones count";
    }
    chooseOne();
    // The first answer takes the amount, the second confirms the sale. The bag changes only some
    // frames later, hence the wait.
    tap("Yes");
    tap("Yes");
    ASSERT_TRUE(until([&] { return bag->getItemTotalCount(InventoryItemData::kGoods, kRolls) == rolls - 1; }));
    EXPECT_GT(player->getM_gold(), gold);

    tap("Sell some");
    // One roll of the hundred is gone, so the card now reads x99.
    tap("x99");
    tap("x50");
    tap("Sell these");
    tap("Yes");
    ASSERT_TRUE(until([&] { return bag->getItemTotalCount(InventoryItemData::kGoods, kRolls) == 0; }));
    // Checked without another wait, so both chosen things have to leave the bag together.
    EXPECT_EQ(bag->getItemTotalCount(InventoryItemData::kMaterials, 1), 0);
    EXPECT_EQ(server.player()->wallet["gold"], player->getM_gold());
}

TEST_F(InventoryTest, TellsThatGemsFetchWhatMoreRoomNeeds) {
    constexpr int kMaterial = 1, kFlour = 1, kAll = 50;
    ASSERT_TRUE(server.player()->take(kMaterial, kFlour, kAll));
    enterShop();
    const auto* player = PlayerMoney::sharedData();
    const int gems = player->getM_cash();
    openPopup(new UIMtrlInventory(UIMtrlInventory::kItems), {.tag = 0});
    tap("More room");
    EXPECT_FALSE(read("What is missing will be fetched for you."));
    // The first yes agrees to the price in gold and only leads to the second question, which tells
    // of the gems; nothing may be paid before that is answered too.
    tap("Yes");
    EXPECT_TRUE(read("What is missing will be fetched for you."));
    EXPECT_EQ(player->getM_cash(), gems) << "only gold has been asked for yet";
    tap("Yes");
    ASSERT_TRUE(answered());
    EXPECT_LT(player->getM_cash(), gems);
    EXPECT_EQ(server.player()->wallet["cash"], player->getM_cash());
}

// The same fixture begun from the "grown" state, for tests that need a fuller bag, gear or stands.
struct LargeShopTest : InventoryTest {
    LargeShopTest() : InventoryTest("grown") {}
};

TEST_F(LargeShopTest, ShowsTheEndsOfAFullBag) {
    enterShop();
    auto* bag = openPopup(new UIMtrlInventory(UIMtrlInventory::kItems), {.tag = 0});
    ASSERT_TRUE(read("Bread rolls"));
    tap(bag->element("btn_down"));
    EXPECT_FALSE(read("Bread rolls"));
    tap(bag->element("btn_up"));
    EXPECT_TRUE(read("Bread rolls"));
}

TEST_F(LargeShopTest, ShowsAllGearAgainWhoeverComesBackToIt) {
    enterShop();
    openPopup(new UIMtrlInventory(UIMtrlInventory::kGear), {.tag = 0});
    // The gear is not there at once, so its coming is awaited; without this the check that the
    // filter hides it could pass on an empty list.
    ASSERT_TRUE(until([] { return read("+7"); }));
    tap("Grade");
    tap("D");
    ASSERT_TRUE(until([] { return !read("+7"); }));
    // Leaving the tab and coming back must drop the filter: the +7 piece shows again and the key
    // reads "Grade" instead of the chosen D.
    tap("Things");
    tap("Gear");
    EXPECT_TRUE(until([] { return read("+7"); }));
    EXPECT_TRUE(read("Grade"));
}

TEST_F(LargeShopTest, SellsOnWhileAnotherTypeIsLookedThrough) {
    enterShop();
    openPopup(new UIMtrlInventory(UIMtrlInventory::kItems), {.tag = 0});
    tap("Sell some");
    tap("x6");
    tap("Everything");
    tap("Ingredients");
    // Proves that the chosen card is out of sight; the choice has to outlast that for the sale
    // below to ask its question.
    ASSERT_FALSE(read("x6"));
    tap("Sell these");
    EXPECT_TRUE(until([] { return read("Yes"); })) << "the cake is still chosen";
}

TEST_F(LargeShopTest, ScreensComeFromTheLeftAndLeaveToIt) {
    enterShop();
    UIMain* hud = KivoUtility::getUIMain();
    // Takes the search rather than a pointer, since the screen may not exist yet. Its place is
    // read as soon as it is found, before it has slid in, and it is then removed to clear the way
    // for the next. A failed ASSERT leaves only this lambda, not the test.
    const auto comes = [this](auto find) {
        ASSERT_TRUE(until(find));
        EXPECT_LT(find()->position().x, 0);
        find()->removeFromParent();
    };
    hud->onClickMercenary(true);
    comes([] { return findOnFloor<UIMercenary>(); });
    hud->onBtnFourniture();
    comes([] { return findOnFloor<UIFourniture>(); });

    const auto leaves = [this](UIBase* opened) {
        ASSERT_TRUE(opened);
        // The screen goes away by itself after closing, so a plain pointer would dangle in the
        // conditions below.
        const Weak<UIBase> screen(opened);
        play(60);  // it has slid in
        const Point place = screen->position();
        tapOn(screen->element("btn_close"));
        // Stops at the first movement or at the end of the screen. The ASSERT after it tells these
        // apart: a screen that vanished without sliding fails there.
        ASSERT_TRUE(until([&] { return !screen || screen->position() != place; }));
        ASSERT_TRUE(screen);
        EXPECT_LT(screen->position().x, place.x);
        EXPECT_TRUE(until([&] { return !screen; }));
    };
    hud->onBtnInventory();
    leaves(findOnFloor<UIMtrlInventory>());
    hud->onBtnMtrlShop();
    leaves(findOnFloor<UIMtrlShop>());
}

TEST_F(LargeShopTest, TellsForAMomentWhatAnOrderNeeds) {
    // The frames in one second; the hint must be gone after four times as many.
    constexpr int kSeconds = 60;
    const auto isTold = [] { return read("An order asks for it") != nullptr; };
    enterShop();
    auto* bag = openPopup(new UIMtrlInventory(UIMtrlInventory::kItems), {.tag = 0});
    frames(kSeconds);
    const auto cards = shown<UIMtrlInventoryDP>(bag);
    const auto needed = std::ranges::find_if(cards, [](auto* card) { return card->elementIfAny("recipe_icon"); });
    // Checked before the iterator is used, since a bag without a wanted thing would give
    // cards.end().
    ASSERT_NE(needed, cards.end());
    tap((*needed)->element("recipe_icon"));
    EXPECT_TRUE(isTold());
    frames(4 * kSeconds);
    EXPECT_FALSE(isTold());
}

TEST_F(LargeShopTest, PutsGoodsOutOfTheBagOntoAFreeStand) {
    constexpr int kRolls = 501, kBreadStand = 33;
    enterShop();
    const auto* bag = InventoryItemDataManager::getInstance();
    // Collecting is part of the condition, so stands that sell out while waiting are emptied too,
    // until one is free for the rolls.
    ASSERT_TRUE(until([&] {  // the player takes what was earned
        for (FurnitureFuncStand* stand : CFurnitureMng::sharedMng()->getArrFurnitureStand())
            if (stand->state() == SaleState::soldOut) SellingManager::getInstance()->collect_processStand(stand);
        return BakingManager::getInstance()->getTargetStandFurnitureNew(kBreadStand, 1, true);
    }));
    const int rolls = bag->getItemTotalCount(InventoryItemData::kGoods, kRolls);
    auto* sale = openPopup(new PopupInventory(*bag->get(InventoryItemData::kGoods, kRolls).front()));
    frames(60);
    // The amount begins at 0, so one roll has to be chosen before it can be put on display.
    chooseOne();
    sale->onBtnRecipeDisplay();
    EXPECT_TRUE(until([&] { return bag->getItemTotalCount(InventoryItemData::kGoods, kRolls) == rolls - 1; }));
}
