/*
 * Runs the recipe tables, the player's recipes and his bag against a handful of rows written for
 * the purpose. The fixture sets the player's level, writes the tables and loads them, so each test
 * starts from the same rows. The stores are singletons that consult one another: whether a recipe
 * can be made depends on the table row, the owned level and the materials in the bag. Tests
 * therefore change one store and read the effect in another. A test that writes further tables has
 * to load again before it asks for their rows.
 */
#include <gtest/gtest.h>

#include "core/Json.h"
#include "core/Live.h"
#include "data/SmallTable.h"
#include "data/recipes/MakeMaterialManager.h"
#include "state/KivoGameData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/RecipeMtrlInven.h"
#include "state/recipes/CraftDataManager.h"
#include "state/recipes/NGameData.h"
#include "state/recipes/RecipeInven.h"
#include "state/recipes/RecipeSetManager.h"

namespace {

using State = eRECIPE_DP_STATE;

class RecipesTest : public testing::Test {
protected:
    RecipesTest() {
        player.setM_level(5);
        // Recipe 1 has three levels and needs three of material 1. Recipe 2 waits for recipe 1 at
        // level 2, recipe 3 for player level 12. Recipes 4 and 5 share group 9 and differ in
        // max_level, 4 against 20.
        writeTable("recipe",
                   "RecipeNum lv Kind Price SortNum limit_level req_make Group max_level New SetNum mtrl1_no mtrl1_qty "
                   "req_recipe_no req_recipe_lv Equip_Rate Equip_Grade make SupplyArray\n"
                   "1 1 3 2  3 1  5 -1 -1 0 7 1 3 -  - 0,100,100 70,71,72 4,5,6,7,8,9,10 1,2,3\n"
                   "1 2 3 9  3 1  5 -1 -1 0 7 1 3 -  - - - - -\n"
                   "1 3 3 9  3 1  0 -1 -1 0 7 1 3 -  - - - - -\n"
                   "2 1 4 50 1 3  5 -1 -1 1 7 2 1 1  2 - - - -\n"
                   "3 1 3 50 2 12 5 -1 -1 0 - - - -  - - - - -\n"
                   "4 1 5 50 4 1  5 9  4  0 - - - -  - - - - -\n"
                   "5 1 5 50 5 1  5 9  20 0 - - - -  - - - - -\n");
        writeTable("recipe_mtrl", "mtrlNum kind sort_num sell_cost trade_min_cost category mtrlForm1\n"
                                  "1 1 2 3 5 1 -1\n2 3 1 4 0 3 -1\n9 9 0 0 0 1 -1\n14 14 0 0 0 1 -1\n");
        // Grade 0 gives a bag of three slots, which the tests on room count on.
        writeTable("inventory_extendtable", "index slot mtrl1 mtrl2 mtrl3\n0 3 7^3 -1 9^0\n");
        // Type 6 alone gets a stack limit, 100; other types go without a row.
        writeTable("Inven_stack", "kindNo stack\n6 100\n");
        loadTables();
        player.set_iInventoryGrade(0);
    }

    // [key, type, id, count] of each item.
    bool fill(const char* rows) {
        // The parsed value is kept in a local, so it outlives the call to sync, whose result tells
        // whether the answer held a list.
        const engine::Value list = parseJson(rows);
        return bag.sync(list);
    }
    std::vector<int> keys(const std::vector<const InventoryItemData*>& items) {
        std::vector<int> list;
        for (const auto* item : items) list.push_back(item->dbKey);
        return list;
    }
    static std::vector<int> numbers(const std::vector<const RecipeData*>& recipes) {
        std::vector<int> list;
        // Packs number and level into one figure: recipe 1 at level 2 reads 12. This works while
        // levels stay below ten.
        for (const auto* recipe : recipes) list.push_back(recipe->recipeNum * 10 + recipe->lv);
        return list;
    }

    KivoGameData& player = *KivoGameData::sharedData();
    RecipeManager& table = *RecipeManager::getInstance();
    RecipeInven& owned = *RecipeInven::getInstance();
    InventoryItemDataManager& bag = *InventoryItemDataManager::getInstance();
};

using Numbers = std::vector<int>;

}  // namespace

TEST_F(RecipesTest, TellWhatTheirRowsMean) {
    const RecipeData& rolls = *table.getItemByID(1);
    // A third of 2 comes to 1, not 0; at level 2 the price is 9, which gives 3.
    EXPECT_EQ(rolls.priceThird, 1);
    EXPECT_EQ(table.getItemByIdAndLv(1, 2)->priceThird, 3);
    EXPECT_EQ(table.getRecipeMaxLevelByRcNum(1), 3);
    // First-level rows are counted from 0: recipe 3 is the third of them, though its row is the
    // fifth in the table. A row of a higher level gets -1.
    EXPECT_EQ(table.getItemByID(3)->baseIndex, 2);
    EXPECT_EQ(table.getItemByIdAndLv(1, 3)->baseIndex, -1);
    EXPECT_EQ(table.getItemByID(2)->unlockLevel, 5) << "a new one stands at the player's level";
    EXPECT_EQ(table.getMakeFurKindByRecipeID(2), 14);
    // 6 stands third in the make column, so the third supply amount applies, 3. 10 stands seventh,
    // past the last place.
    EXPECT_EQ(table.getCnt_PutMTRL(&rolls, 6), 3);
    EXPECT_EQ(table.getCnt_PutMTRL(&rolls, 10), 0) << "there is room for six";
    EXPECT_EQ(table.getQuestKindValue(4, 6), 10);
    EXPECT_EQ(table.getQuestKindValue(2, 6), -1);
    // The rates are 0, 100 and 100: the first can't fall, the second is certain, so grade 71 comes
    // out and 72 is not reached.
    EXPECT_EQ(table.getRewardEquipmentId(1, 1), 71) << "the first that falls";
    EXPECT_EQ(table.getRewardEquipmentId(1, 2), -1);

    // One row stands for the group until the player has passed its level.
    EXPECT_EQ(table.getItemByID(9, true)->recipeNum, 5);
    player.setM_level(21);
    EXPECT_FALSE(table.getItemByID(9, true));
}

TEST_F(RecipesTest, AreLearnedMadeAndImprovedInTurn) {
    const RecipeData& rolls = *table.getItemByID(1);
    const auto state = [&](const RecipeData& recipe, bool forMaking) { return table.getDPState(recipe, forMaking); };
    EXPECT_EQ(state(rolls, true), State::learnable);
    EXPECT_EQ(state(*table.getItemByID(3), true), State::levelTooLow);
    EXPECT_EQ(state(*table.getItemByID(2), true), State::needsOther);

    owned.set(1, 1, 4);
    // Setting a recipe he already has changes nothing: the count stays 4, one short of the five
    // needed, where 99 would make the next state upgradeable.
    owned.set(1, 1, 99);
    EXPECT_EQ(owned.getList().size(), 1u);
    EXPECT_EQ(state(rolls, false), State::notYet);
    owned.addMakeCount(1);
    EXPECT_EQ(state(rolls, false), State::upgradeable);
    EXPECT_EQ(state(rolls, true), State::lacksMaterial);
    fill("[[1, 1, 1, 3]]");
    EXPECT_EQ(state(rolls, true), State::makeable);

    EXPECT_FALSE(owned.checkPrecedeCondition(1, 2));
    // The second argument is the level just completed: finishing level 1 moves the entry to the
    // row of level 2 and starts its make count at 0 again.
    owned.renewRecipeProgressInfo(1, 1);
    EXPECT_EQ(owned.getRecipe(1)->makeCount, 0);
    EXPECT_EQ(owned.getRecipe(1)->recipeData, table.getItemByIdAndLv(1, 2));
    EXPECT_EQ(state(*table.getItemByID(2), true), State::learnable);
    for (int level : {2, 3}) owned.renewRecipeProgressInfo(1, level);
    EXPECT_EQ(owned.getMyMaximumLevelById(1), 3) << "there is no fourth level";
    // Level 3 asks for no makes at all, yet is not upgradeable, since no row follows it.
    EXPECT_EQ(state(*table.getItemByIdAndLv(1, 3), false), State::notYet);

    EXPECT_FALSE(table.isLearnable(*table.getItemByID(4))) << "the player has passed it";
    EXPECT_TRUE(table.isLearnable(*table.getItemByID(5)));
}

TEST_F(RecipesTest, AreListedOnceEachAtThePlayersLevel) {
    owned.set(1, 2, 0);
    // An owned recipe shows at its owned level and the others at level 1, so recipe 1 appears as
    // 12 and not also as 11. A kind of 0, as below, takes in all kinds.
    EXPECT_EQ(numbers(table.getListByKindJobForStore(3, 0, 0, kRecipeAny, kSortLevel)), (Numbers{12, 31}));
    EXPECT_EQ(numbers(table.getListByKindJobForStore(0, 0, 0, kRecipeOwned, kSortOwned)), (Numbers{12}));
    EXPECT_EQ(numbers(table.getListByKindJobForStore(0, 0, 0, kRecipeAny, kSortMakeable)),
              (Numbers{31, 41, 51, 12, 21}))
        << "those that lack material come last";
    EXPECT_EQ(numbers(table.getListByLevel(12)), (Numbers{31}));
    table.setRecipeSort(kSortNotOwned, *table.getItemByID(3));
    EXPECT_EQ(table.getListByKindJobForStore(0, 0, 0, kRecipeAny, kSortNotOwned).front()->recipeNum, 3);
}

TEST_F(RecipesTest, FillTheBagAsFarAsThereIsRoom) {
    // Three slots are open. The goods and the material take one each; the type 14 item is hidden
    // and the entry with count 0 takes nothing.
    ASSERT_TRUE(fill("[[1, 6, 1, 95], [2, 1, 1, 8], [3, 14, 14, 1], [4, 6, 1, 0]]"));
    EXPECT_EQ(bag.getM_iUseSpace(), 2) << "hidden items take no slot";
    EXPECT_TRUE(bag.checkCanRecipeTake(2, 5000));
    bag.add({5, 3, 2, 1});
    EXPECT_EQ(bag.getM_iRemainSpace(), 0);
    // The bag is full, so goods 1 can only top up their stack: 95 + 5 reaches the limit of 100,
    // while 6 would pass it. Goods 2 would need a slot of their own.
    EXPECT_TRUE(bag.checkCanRecipeTake(1, 5));
    EXPECT_FALSE(bag.checkCanRecipeTake(1, 6));
    EXPECT_FALSE(bag.checkCanRecipeTake(2, 1));
    EXPECT_TRUE(bag.checkCanMtrlOrder(1, 992)) << "1000 of what the table does not name";

    EXPECT_EQ(bag.getItemTotalCount(InventoryItemData::kMaterials, 1), 8) << "goods have numbers of their own";
    // Eight pieces at a sell cost of 3.
    EXPECT_EQ(bag.getTotalSellCost(2), 24);
    EXPECT_EQ(bag.getItemNameString(6, 99), "unknown");
    // The handle follows the entry instead of copying it: it sees the count drop to 7, and turns
    // null once a new list no longer holds the item.
    const Live<InventoryItemData> flour = bag.getInventoryItemByKey(2);
    bag.use(1, 1);
    EXPECT_EQ(flour.get()->quantity, 7);
    EXPECT_FALSE(fill("{}")) << "an answer without the list changes nothing";
    EXPECT_TRUE(flour.get());
    EXPECT_TRUE(fill("[]"));
    EXPECT_FALSE(flour.get());
}

TEST_F(RecipesTest, ListTheBagByTabsAndForTrade) {
    fill("[[1, 1, 1, 1], [2, 3, 2, 1], [3, 6, 2, 1], [4, 9, 9, 1], [5, 14, 14, 1], [6, 6, 1, 1]]");
    EXPECT_EQ(keys(bag.getInventoryList(false, 0)), (Numbers{4, 6, 3, 2, 1}));
    // Key 4 stands in each of these tabs, whichever one is asked for; key 5 is hidden from the
    // start.
    EXPECT_EQ(keys(bag.getInventoryList(false, 2)), (Numbers{4, 6, 3}));
    EXPECT_EQ(keys(bag.getInventoryList(false, 3)), (Numbers{4, 2}));
    EXPECT_EQ(keys(bag.getInventoryList(true, 0)), (Numbers{6, 3, 1})) << "no price, no trade";
    bag.setFilterNumber(1);
    // Both that remain have category 1 in recipe_mtrl; material 2 has category 3.
    EXPECT_EQ(keys(bag.getInventoryList(false, 0)), (Numbers{4, 1}));
}

TEST_F(RecipesTest, KeepMaterialsInSlots) {
    RecipeMtrlInven& stock = *RecipeMtrlInven::getInstance();
    // A slot holds 1000, so 2350 fills two and leaves 350 in a third, with 650 free. Material 2
    // takes the fourth slot, and 77, which has no row, takes none.
    stock.set(1, 2350);
    stock.add(2, 4);
    stock.add(77, 4);
    EXPECT_EQ(stock.usedSlots(), 4);
    EXPECT_EQ(stock.getSeparatedList()[2].freeSpace, 650);
    // A request beyond the stock is refused whole, not served in part; using up the last piece
    // removes the entry.
    stock.consume(2, 5);
    EXPECT_TRUE(stock.isMaterialExistByID(2, 4)) << "too many were asked for";
    stock.consume(2, 4);
    EXPECT_FALSE(stock.get(2));
}

TEST_F(RecipesTest, MakeSetsThatBringTrainings) {
    // Both sets name recipes 1 to 3, but only set 7 is legendary. The zeros fill up the lists and
    // stand for no recipe or training.
    writeTable("recipe_set", "SetNum Legendary License ElementNum Traning\n7 1 1,2,3,0,0 3 5,0\n8 0 1,2,3,4,5 5 5,0\n");
    writeTable("Trainning", "TrainningNum SortNum\n5 1\n");
    loadTables();
    RecipeSetInven& sets = *RecipeSetInven::getInstance();
    sets.init();
    EXPECT_TRUE(sets.getList().empty());
    owned.set(1, 1, 0);
    sets.addRecipe(*table.getItemByID(1));
    ASSERT_EQ(sets.getList().size(), 1u) << "only legends are collected";
    EXPECT_TRUE(sets.getRecipeSet(7)->isNew);
    EXPECT_EQ(sets.getSetTrainList().size(), 1u);
    owned.set(2, 1, 0);
    // Building the list again from the owned recipes finds recipe 2 as well, but does not mark the
    // set as just acquired.
    sets.init();
    EXPECT_TRUE(sets.getRecipeSet(7)->isNew);
    EXPECT_FALSE(sets.getRecipeSet(7)->acquiredNow);
    EXPECT_TRUE(sets.getRecipeSet(7)->members[1].collected);
    NGameData::getInstance()->rewardedSetList = {7};
    EXPECT_TRUE(sets.getRecipeSet(7)->isRewarded());
}

TEST_F(RecipesTest, NameTheNextMaterialThatAStorageMakes) {
    writeTable("bakingSupply", "GetMtrl Time cash\n30 7200 3\n10 60 0\n20 60 1\n");
    loadTables();
    const MakeMaterialManager& supply = *MakeMaterialManager::getInstance();
    EXPECT_EQ(supply.getItemByBpMtrl(30)->secPerCash, 2400);
    // 15 has no row, so the next higher number answers, 20, even though the rows are out of order.
    // Above 30 there is nothing left.
    EXPECT_EQ(supply.getItemByBpMtrl(15)->mtrlNum, 20);
    EXPECT_FALSE(supply.getItemByBpMtrl(35));
}

TEST_F(RecipesTest, CraftInTheSlotsThatAreOpen) {
    CraftDataManager& craft = *CraftDataManager::getInstance();
    craft.setOpenSlotCount(2);
    const int64_t now = player.get_totalsecond();
    craft.setCraftSlotState(1, 5, now, now + 100, 0);
    EXPECT_TRUE(craft.getKeepGoingUpdateTick());
    EXPECT_EQ(craft.getUseableCraftSlotNumber(), 2);
    craft.setCraftSlotState(2, 5, now, now, 0);
    // A craft that ends this very second is done. If the shared time is still 0, the end time is 0
    // too and the slot reads as empty.
    EXPECT_EQ(craft.getCraftSlotState(2)->makeState, now ? CraftSlotStateData::kDone : CraftSlotStateData::kEmpty);
    // -1 throughout clears the slot, which then comes before slot 2 as the one to use.
    craft.setCraftSlotState(1, -1, -1, -1, -1);
    EXPECT_EQ(craft.getUseableCraftSlotNumber(), 1);
    EXPECT_FALSE(craft.getCraftSlotState(4));
}
