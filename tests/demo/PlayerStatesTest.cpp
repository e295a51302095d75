// Those as whom one can begin: they own what a player of their level could have.
#include "server/PlayerStates.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "World.h"
#include "server/Command.h"
#include "server/Tables.h"

// Checks the ready-made players of demo::playerIn against the game's own tables, without starting
// a server. The parameterized test runs once for each named state and compares every piece, and
// what it bakes or sells, with the rows for it. The tests of the grown player add up rates from
// his pieces and the same tables: goods baked against goods sold, flour used against flour grown,
// and experience against what a level needs. Each test loads its own tables and player, so their
// order doesn't matter.
class PlayerStatesTest : public testing::TestWithParam<const char*> {};

TEST_P(PlayerStatesTest, OwnAndSellWhatTheirLevelAllows) {
    demo::Tables tables(builtWorld() / "cdn/patch_new/Plist");
    demo::Player player = demo::playerIn(GetParam(), 1750000000);
    for (const Json::Value& piece : player.pieces) {
        // A piece names its shop item by type, and that row gives the level, the time bonus and
        // the room on a stand.
        const demo::TableRow& item = tables.find("ShopItems", {{"ObjectNum", demo::numberOf(piece[demo::pieceType])}});
        SCOPED_TRACE(item.text("Name"));
        EXPECT_LE(item.number("Level"), player["level"]);
        if (demo::isOven(piece)) {
            EXPECT_GE(demo::numberOf(piece[demo::pieceClerk]), 0) << "nobody stands at it";
        }
        const Json::Value& sale = piece[demo::pieceState];
        // A negative recipe number marks an oven without a batch, for which there is no row to
        // compare.
        if (demo::isOven(piece) && demo::numberOf(sale[demo::ovenRecipe]) >= 0) {
            const demo::TableRow& batch = tables.find("recipe", {{"RecipeNum", demo::numberOf(sale[demo::ovenRecipe])},
                                                                 {"lv", demo::numberOf(sale[demo::ovenLevel])}});
            // Kinds are shifted by ten for ovens and by thirty for stands: a recipe of kind 3 is
            // baked in kind 13 and sold on kind 33.
            EXPECT_EQ(batch.number("Kind") + 10, piece[demo::pieceKind].asInt());
            EXPECT_EQ(batch.number("selling_qty"), demo::numberOf(sale[demo::ovenCount]));
            // The bonus is a percentage taken off the time. Multiplying comes before dividing: 60
            // seconds with a bonus of 15 are 60 * 85 / 100 = 51.
            EXPECT_EQ(batch.number("time_making") * (100 - item.number("Time_Bonus")) / 100,
                      demo::numberOf(sale[demo::ovenSeconds]));
        }
        // The kind of piece is asked first, because the same place in a piece holds other values
        // for an oven than for a stand.
        if (!demo::isStand(piece) || demo::numberOf(sale[demo::standRecipe]) < 0) continue;
        const demo::TableRow& goods = tables.find("recipe", {{"RecipeNum", demo::numberOf(sale[demo::standRecipe])},
                                                             {"lv", demo::numberOf(sale[demo::standLevel])}});
        EXPECT_LE(goods.number("limit_level"), player["level"]);
        EXPECT_EQ(goods.number("Kind") + 30, piece[demo::pieceKind].asInt());
        EXPECT_LE(demo::numberOf(sale[demo::standLeft]), item.number("display_capa"));
    }
}

// The state's name ends the test's name, so a failure shows which player is wrong. GoogleTest
// takes only letters, digits and underscores there.
INSTANTIATE_TEST_SUITE_P(Players, PlayerStatesTest, testing::Values("new", "bakery", "grown"),
                         [](const auto& one) { return std::string(one.param); });

TEST(GrownPlayerTest, BakesAsFastAsHeSells) {
    demo::Tables tables(builtWorld() / "cdn/patch_new/Plist");
    const demo::Player player = demo::playerIn("grown", 1750000000);
    std::map<int, double> made, sold;  // in a second, by the kind of recipe
    for (const Json::Value& piece : player.pieces) {
        // The last digit is the kind of recipe, so that an oven of kind 13 and a stand of kind 33
        // meet under 3.
        const int kind = piece[demo::pieceKind].asInt() % 10;
        const Json::Value& state = piece[demo::pieceState];
        if (demo::isOven(piece) && demo::numberOf(state[demo::ovenCount]) > 0)
            made[kind] += double(demo::numberOf(state[demo::ovenCount])) / demo::numberOf(state[demo::ovenSeconds]);
        // Each stand counts as if it always sold, one piece in every SaleTime, whether there is
        // something on it or not.
        if (demo::isStand(piece)) sold[kind] += 1.0 / tables.all("gameData").front().number("SaleTime");
    }
    // Without stands the loop below would check nothing and pass.
    ASSERT_EQ(sold.size(), 3u);
    // A kind that no oven bakes is read as 0 here, and fails.
    for (const auto& [kind, goods] : sold) EXPECT_GE(made[kind], goods) << kind;
}

// Whoever reaps every quarter of an hour bakes as much bread as his ovens can, and has fields left for something else.
TEST(GrownPlayerTest, GrowsTheFlourThatHeBakes) {
    constexpr int kFlour = 1, kFieldKind = 43;
    constexpr double kVisit = 900;  // seconds
    demo::Tables tables(builtWorld() / "cdn/patch_new/Plist");
    const demo::Player player = demo::playerIn("grown", 1750000000);
    double baked = 0, grown = 0, fields = 0;  // by one visit
    for (const Json::Value& piece : player.pieces) {
        fields += piece[demo::pieceKind] == kFieldKind;
        if (!demo::isOven(piece)) continue;
        const int64_t type = demo::numberOf(piece[demo::pieceType]);
        const int64_t saved = tables.find("ShopItems", {{"ObjectNum", type}}).number("Time_Bonus");
        // The most flour that this oven can use between two visits, over all recipes of its kind.
        double most = 0;
        // A batch longer than the visit counts in part: 3 flour in 1800 seconds are 1.5 for 900. A
        // shorter one counts once, since nobody refills the oven in between.
        for (const demo::TableRow& recipe : tables.all("recipe"))
            if (recipe.number("Kind") + 10 == piece[demo::pieceKind].asInt() && recipe.number("mtrl1_no") == kFlour)
                most = std::max(most, recipe.number("mtrl1_qty") *
                                          std::min(1.0, kVisit / (recipe.number("time_making") * (100 - saved) / 100)));
        baked += most;
    }
    // Only crops that are ripe by the next visit count, and of these the one that brings the most.
    for (const demo::TableRow& crop : tables.all("task_mtrl"))
        if (crop.number("mtrlNum") == kFlour && crop.number("time") <= kVisit)
            grown = std::max(grown, double(crop.number("reward_count")));
    EXPECT_GT(baked, 0);
    // One field must stay free: with 4 fields of 10 flour each, the ovens may use up to 30.
    EXPECT_LE(baked, (fields - 1) * grown);
}

// He has something to come back for: what his ovens teach him fills a level in half an hour, and the last in an hour.
TEST(GrownPlayerTest, NeedsLongerForEachLevel) {
    demo::Tables tables(builtWorld() / "cdn/patch_new/Plist");
    demo::Player player = demo::playerIn("grown", 1750000000);
    // Experience in a minute from the batches now in the ovens: 20 for one of 120 seconds adds 10.
    double aMinute = 0;
    for (const Json::Value& piece : player.pieces)
        if (const Json::Value& work = piece[demo::pieceState];
            demo::isOven(piece) && demo::numberOf(work[demo::ovenRecipe]) >= 0)
            aMinute += 60.0 / demo::numberOf(work[demo::ovenSeconds]) *
                       tables.find("recipe", {{"RecipeNum", demo::numberOf(work[demo::ovenRecipe])},
                                              {"lv", demo::numberOf(work[demo::ovenLevel])}}).number("Exp");
    const auto minutes = [&](int64_t level) {
        return tables.find("level_xp", {{"level", level}}).number("exp") / aMinute;
    };
    // Nothing follows the highest level, so the last one that can be filled is the one before it.
    const int64_t last = tables.all("gameData").front().number("max_level") - 1;
    EXPECT_GE(minutes(player["level"]), 20);
    EXPECT_LE(minutes(player["level"]), 30);
    EXPECT_GE(minutes(last), 50);
    EXPECT_LE(minutes(last), 75);
    for (int64_t level = player["level"]; level < last; ++level) EXPECT_LT(minutes(level), minutes(level + 1)) << level;
}
