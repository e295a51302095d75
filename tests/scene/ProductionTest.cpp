// From flour to gold: what an oven makes goes into the bag, onto a stand and over the counter, all through the server.
#include "data/items/InventoryItemDataManager.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/SellingManager.h"
#include "network/KivoSendDataItem.h"
#include "network/KivoSendDataStand.h"
#include "scene/DemoGame.h"
#include "state/KivoGameData.h"

class ProductionTest : public DemoGame {
protected:
    using MakeState = eRCP_MAKE_FUR_STATE;
    static constexpr int kRolls = 501;

    ProductionTest() {
        enterShop();
        const auto any = [](const auto&) { return true; };
        oven = CFurnitureMng::sharedMng()->first<CFurnitureMake>(any);
        stand = CFurnitureMng::sharedMng()->first<FurnitureFuncStand>(
            [](const auto& one) { return one.state() == SaleState::empty; });
        EXPECT_TRUE(until([this] { return oven->getMakeState() == MakeState::noRecipe && held() == 100; }));
    }
    int held() { return InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kGoods, kRolls); }
    void bake() {
        KivoSendDataStand::callRecipeCreate(oven->getKeyForDB(), oven->getM_objectID(), kRolls, 1, 10,
                                            RecipeManager::getInstance()->getItemByID(kRolls)->materials, false,
                                            oven->getClerkKey(), 30, false);
    }
    // The player comes back later.
    void pass(int64_t seconds) {
        server.advance(seconds);
        KivoSendDataItem::callGetInventoryItemList();
    }

    KivoGameData& player = *KivoGameData::sharedData();
    CFurnitureMake* oven = nullptr;
    FurnitureFuncStand* stand = nullptr;
};

TEST_F(ProductionTest, TurnsFlourIntoGold) {
    bake();
    EXPECT_EQ(oven->getMakeState(), MakeState::waiting);
    ASSERT_TRUE(until([this] { return oven->getMakeState() == MakeState::firstHalf; }));
    EXPECT_EQ(InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kMaterials, 1), 49);
    pass(31);
    ASSERT_TRUE(until([this] { return oven->getMakeState() == MakeState::ready; }));
    KivoSendDataStand::callFuncRecipeTake(oven->getKeyForDB(), oven->getM_objectID(), 0, false);
    ASSERT_TRUE(until([this] { return held() == 110; }));
    ASSERT_TRUE(until([this] { return oven->getMakeState() == MakeState::noRecipe; }));

    stand->callRecipeDisplay(kRolls, 1, 20, false);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::selling; }));
    EXPECT_EQ(stand->getRemainCntForDB(), 20);
    EXPECT_EQ(held(), 90);
    pass(stand->getSalePeriodForDB() + 1);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::soldOut; })) << "the sale clock has seen to it";
    const int64_t gold = player.getM_gold();
    SellingManager::getInstance()->collect_processStand(stand);
    SellingManager::getInstance()->collect_processStand(stand);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::empty; }));
    frames(10);
    EXPECT_EQ(player.getM_gold(), gold + 20 * 12);
    EXPECT_EQ((*server.player())["gold"], player.getM_gold());
}

TEST_F(ProductionTest, TakesUpItsStateWhenTheServerRefuses) {
    server.refuse("dpproductcraft", 1);
    server.refuse("recipedisplay", 1);
    bake();
    stand->callRecipeDisplay(kRolls, 1, 20, false);
    ASSERT_TRUE(until([this] { return server.asked("recipedisplay") && stand->state() == SaleState::empty; }));
    EXPECT_EQ(oven->getMakeState(), MakeState::noRecipe);
    EXPECT_EQ(held(), 100);
}

TEST_F(ProductionTest, GivesBackWhatWasPutOnAStand) {
    stand->callRecipeDisplay(kRolls, 1, 20, false);
    ASSERT_TRUE(until([this] { return stand->state() == SaleState::selling; }));
    const auto takeBack = [this](int taken, int left) {
        KivoSendDataStand::callStandRecipeTake(stand->getKeyForDB(), stand->getM_objectID(), taken, left);
        return until([=, this] { return held() == 100 - left; });
    };
    ASSERT_TRUE(takeBack(15, 5));
    EXPECT_EQ(stand->getRemainCntForDB(), 5);
    ASSERT_TRUE(takeBack(5, 0));
    EXPECT_EQ(stand->state(), SaleState::empty);
}
