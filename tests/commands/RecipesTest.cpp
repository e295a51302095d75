// Materials, and the sets of recipes that are rewarded, against the demo server.
#include "commands/recipes/KivoSendDataRecipe.h"
#include "data/recipes/RecipeMtrl.h"
#include "scene/DemoGame.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/recipes/NGameData.h"

// Buys and mixes materials and asks for set rewards against the demo server, then compares what
// the game holds. The constructor enters the shop first, so the counts start from a loaded bag.
class RecipeRequestsTest : public DemoGame {
protected:
    RecipeRequestsTest() {
        enterShop();
        EXPECT_TRUE(answered());
    }
    static int held(int material) { return InventoryItemDataManager::getInstance()->getItemTotalCount(0, material); }
};

TEST_F(RecipeRequestsTest, MixesMaterialsThatWereFound) {
    constexpr int kFlour = 1, kBerries = 4, kDough = 6;
    const int flour = held(kFlour), dough = held(kDough);
    KivoSendDataRecipe::callRecipeMtrlBuy({{kFlour, 3}, {kFlour, 4}, {kBerries, 5}});
    ASSERT_TRUE(settled());
    // Flour is listed twice in one purchase, and both entries must count: 3 + 4 = 7.
    EXPECT_EQ(held(kFlour), flour + 7);
    KivoSendDataRecipe::callRecipeMtrlCompose(kDough);
    ASSERT_TRUE(settled());
    EXPECT_EQ(held(kDough), dough + 1);
    EXPECT_LT(held(kFlour), flour + 7);
}

TEST_F(RecipeRequestsTest, RemembersWhichSetsAreRewarded) {
    constexpr int kUnknown = 4711, kBreads = 1;
    // A reference to the live list, so the checks in the loop see it as it is after each answer.
    // Neither request may add its set to 7 and 9.
    std::vector<int>& rewarded = NGameData::getInstance()->rewardedSetList;
    server.player()->more["recipeSets"] = demo::list(7, 9);
    KivoSendDataRecipe::callRewardSetList();
    ASSERT_TRUE(answered());
    for (const int set : {kUnknown, kBreads}) {  // the other one is not whole
        KivoSendDataRecipe::callRecipeReward(set, 1);
        ASSERT_TRUE(answered());
        EXPECT_EQ(rewarded, (std::vector{7, 9}));
    }
}
