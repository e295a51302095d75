/*
 * Fills the recipe tables with a few small sets, puts goods on stands and into ovens, and checks
 * which style the shop takes from them and what bonus that brings. The constructor writes and
 * loads the tables before a test body runs; sell() and bake() then add furniture, from which
 * NGameData works out its answers. Pieces add up within a test, so a later expectation rests on
 * the earlier calls too.
 */
#include "state/recipes/NGameData.h"

#include "core/Format.h"
#include "data/SmallTable.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Stage.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "state/recipes/RecipeSetManager.h"

namespace {

// The recipes of set 10 are 11 to 15, and so on.
class ShopStyleTest : public Stage {
protected:
    ShopStyleTest() {
        std::string recipes = "RecipeNum SetNum lv limit_level Group\n";
        // The level stands in the first of the five rows and is 0 in the rest: set(40, {3, 3, 3,
        // 1, 1}, 1) begins with "41 40 3 1 0" and "42 40 3 0 0".
        const auto set = [&](int number, const std::vector<int>& grades, int highestLevel) {
            for (int i = 1; i <= 5; ++i)
                recipes += MakeStr("%d %d %d %d 0\n", number + i, number, grades[static_cast<size_t>(i - 1)],
                                   i == 1 ? highestLevel : 0);
        };
        set(10, {1, 1, 1, 1, 1}, 5);
        set(20, {1, 1, 1, 1, 1}, 7);
        set(30, {1, 1, 1, 1, 1}, 7);
        set(40, {3, 3, 3, 1, 1}, 1);
        set(50, {3, 3, 2, 2, 2}, 1);
        set(60, {1, 1, 1, 1, 1}, 0);
        set(70, {1, 1, 1, 1, 1}, 0);
        writeTable("recipe", recipes);
        // Set 60 names three goods and fills two places with 0. Set 70 has recipes but no row
        // here.
        writeTable("recipe_set", "SetNum Legendary License\n10 1 11,12,13,14,15\n20 1 21,22,23,24,25\n"
                                 "30 1 31,32,33,34,35\n40 1 41,42,43,44,45\n50 1 51,52,53,54,55\n60 1 61,62,63,0,0\n");
        loadTables();
    }

    // T must be the class the manager makes for this kind, since the cast gives null otherwise and
    // the callers use the result at once.
    template <class T>
    T* place(int kind) {
        auto* manager = CFurnitureMng::sharedMng();
        return dynamic_cast<T*>(
            manager->getFurniture(manager->furnitureCreateByFurnitureType(1, 1, 0, 0, 0, 1, kind, 0)));
    }
    // With left at 0 the stand keeps its recipe but has nothing more to sell.
    void sell(const std::vector<int>& recipes, int left = 3) {
        for (int recipe : recipes) {
            auto* stand = place<FurnitureFuncStand>(33);
            stand->setRecipeId(recipe);
            stand->setRemainCntForDB(left);
        }
    }
    void bake(int recipe) {
        auto* oven = place<CFurnitureMake>(13);
        oven->setRcpId(recipe);
        oven->setRcpLv(1);
        oven->setMakeCnt(2);
    }
    std::pair<int, int> style() const {
        const ShopStyle now = shop.getShopStyleSet();
        return {now.recipeSet ? now.recipeSet->setNum : 0, now.styleType};
    }

    NGameData& shop = *NGameData::getInstance();
};

using Style = std::pair<int, int>;
std::vector<int> whole(int set) { return {set + 1, set + 2, set + 3, set + 4, set + 5}; }

}  // namespace

TEST_F(ShopStyleTest, IsTheSetOfWhichMostIsSoldAndMade) {
    EXPECT_EQ(style(), Style(0, 0)) << "an empty shop";
    sell({11, 11, 12});
    EXPECT_EQ(style(), Style(10, 2)) << "the same goods on two stands count once";
    sell({21, 22, 23}, 0);
    EXPECT_EQ(style(), Style(10, 2)) << "what is sold out does not count";
    bake(13);
    EXPECT_EQ(style(), Style(10, 3));
    sell({21, 22, 23});
    EXPECT_EQ(style(), Style(20, 3)) << "which needs the higher level";
    // Sets 10, 20 and 30 now have three goods each; level 7 beats 5, and 30 comes after 20.
    sell({31, 32, 33});
    EXPECT_EQ(style(), Style(30, 3)) << "the last of two that need the same";
}

TEST_F(ShopStyleTest, IsTheWholeSetOfTheBestGrades) {
    sell(whole(10));
    EXPECT_EQ(style(), Style(10, 5));
    sell(whole(20));
    EXPECT_EQ(style(), Style(0, 0)) << "neither has three of a better grade";
    sell(whole(50));
    EXPECT_EQ(style(), Style(50, 6));
    // Set 50 has two goods of grade 3, set 40 has three.
    sell(whole(40));
    EXPECT_EQ(style(), Style(40, 7));
}

TEST_F(ShopStyleTest, IsNoneAmongSetsThatNeedNoLevel) {
    sell({61, 62, 71, 72});
    EXPECT_EQ(style(), Style(0, 0));
    // Set 70 leads with three goods against two, but without a row recipeSet is null, which
    // style() turns into 0.
    sell({73});
    EXPECT_EQ(style(), Style(0, 3)) << "a set without a row";
}

TEST_F(ShopStyleTest, BringsABonusForGoodsOfOneSet) {
    sell({11});
    EXPECT_EQ(shop.getLicenceSetBonusRate(11, false), 0) << "one alone";
    sell({12});
    sell({13}, 0);
    // Unlike for the style, the sold-out 13 counts: three goods give 4.
    EXPECT_EQ(shop.getLicenceSetBonusRate(11, false), 4) << "one has sold out, but the takings still wait";
    bake(14);
    EXPECT_EQ(shop.getLicenceSetBonusRate(15, false), 7);
    EXPECT_EQ(shop.getLicenceSetBonusRate(99, false), 0) << "of no set";
    sell({61, 999});
    EXPECT_EQ(shop.getLicenceSetBonusRate(61, false), 0) << "goods without a row fill no empty place of a set";

    const RecipeSetData& set = *RecipeSetManager::getInstance()->getItemByID(10);
    const int bonus[] = {0, 0, 2, 4, 7, 10, 10, 10};
    for (int type = 0; type < 8; ++type) EXPECT_EQ(shop.getLicenceSetBonusRateByShopStyle({&set, type}), bonus[type]);
    EXPECT_EQ(shop.getLicenceSetBonusRateByShopStyle({}), 0);
}
