// The player's bag, used as he does.
#include "scene/DemoGame.h"
#include "screens/inventory/UIMtrlInventory.h"
#include "state/KivoGameData.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/Popups.h"

class InventoryTest : public DemoGame {};

TEST_F(InventoryTest, SellsSomeOfOneThingAndAllOfThoseThatAreChosen) {
    constexpr int kRolls = 501;
    enterShop();
    const auto* bag = InventoryItemDataManager::getInstance();
    const auto* player = KivoGameData::sharedData();
    const int rolls = bag->getItemTotalCount(InventoryItemData::kGoods, kRolls);
    const int64_t gold = player->getM_gold();
    openPopup(new UIMtrlInventory(UIMtrlInventory::kItems), {.tag = 0});

    tap("x100");
    tap("Yes");  // nothing is chosen yet
    constexpr Point kPlus{99, -28};  // from the number
    engine::app().tap(read("0")->worldBox().middle() + kPlus);
    tap("Yes");
    tap("Yes");
    ASSERT_TRUE(until([&] { return bag->getItemTotalCount(InventoryItemData::kGoods, kRolls) == rolls - 1; }));
    EXPECT_GT(player->getM_gold(), gold);

    tap("Sell some");
    tap("x99");
    tap("x50");
    tap("Sell these");
    tap("Yes");
    ASSERT_TRUE(until([&] { return bag->getItemTotalCount(InventoryItemData::kGoods, kRolls) == 0; }));
    EXPECT_EQ(bag->getItemTotalCount(InventoryItemData::kMaterials, 1), 0);
    EXPECT_EQ(server.player()->wallet["gold"], player->getM_gold());
}
