// Those as whom one can begin: they own what a player of their level could have.
#include "server/PlayerStates.h"

#include <gtest/gtest.h>

#include "World.h"
#include "server/Command.h"
#include "server/Tables.h"

class PlayerStatesTest : public testing::TestWithParam<const char*> {};

TEST_P(PlayerStatesTest, OwnAndSellWhatTheirLevelAllows) {
    demo::Tables tables(builtWorld() / "cdn/patch_new/Plist");
    demo::Player player = demo::playerIn(GetParam(), 1750000000);
    for (const Json::Value& piece : player.pieces) {
        const demo::TableRow& item = tables.find("ShopItems", {{"ObjectNum", demo::numberOf(piece[demo::pieceType])}});
        SCOPED_TRACE(item.text("Name"));
        EXPECT_LE(item.number("Level"), player["level"]);
        if (demo::isOven(piece)) {
            EXPECT_GE(demo::numberOf(piece[demo::pieceClerk]), 0) << "nobody stands at it";
        }
        const Json::Value& sale = piece[demo::pieceState];
        if (!demo::isStand(piece) || demo::numberOf(sale[demo::standRecipe]) < 0) continue;
        const demo::TableRow& goods = tables.find("recipe", {{"RecipeNum", demo::numberOf(sale[demo::standRecipe])},
                                                             {"lv", demo::numberOf(sale[demo::standLevel])}});
        EXPECT_LE(goods.number("limit_level"), player["level"]);
        EXPECT_EQ(goods.number("Kind") + 30, piece[demo::pieceKind].asInt());
        EXPECT_LE(demo::numberOf(sale[demo::standLeft]), item.number("display_capa"));
    }
}

INSTANTIATE_TEST_SUITE_P(Players, PlayerStatesTest, testing::Values("new", "bakery", "grown"),
                         [](const auto& one) { return std::string(one.param); });
