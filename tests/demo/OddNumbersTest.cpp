// What a spoilt or dishonest game could ask for. Nobody gets goods, gold or gems for nothing.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "Chance.h"
#include "ServerClient.h"
#include "World.h"
#include "server/Command.h"
#include "server/PlayerStates.h"

namespace {

using demo::Is;
using Json::Value;

// Every command by chance, mostly with what it wants and now and then with a number that can't be.
class OddRequests {
public:
    // The player's id comes first, now and then replaced by 2001, followed by one value for each
    // argument that the command declares. Some of these are odd on purpose, so a request is often
    // right in all but one place and gets past the first checks.
    Value argumentsFor(const std::string& mode, demo::Player& player) {
        Value data = demo::list(m_chance.one(20) ? Value(2001) : Value(player.id));
        for (const Is what : demo::Commands::argumentsOf(mode))
            data.append(m_chance.one(8) ? odd() : fitting(what, player));
        return data;
    }

private:
    // Four of the eight draws give the wrong kind of value: null, a word, a list or a number as
    // text. The other half are plain numbers, right in kind but not in size.
    Value odd() {
        switch (m_chance.below(8)) {
            case 0: return {};
            case 1: return "x";
            case 2: return demo::list(Value(m_chance.number()));
            case 3: return std::to_string(m_chance.number());
            default: return Value(m_chance.number());
        }
    }

    // Picks the key of something the player really has, from the given column of a random row. An
    // empty list gives 1, as there is no row to draw from.
    int64_t keyIn(const Value& rows, int column = 0) {
        return rows.empty() ? 1 : demo::numberOf(rows[m_chance.below(static_cast<int>(rows.size()))][column]);
    }

    int64_t number() {
        // Zero stands three times, so small numbers come up more often. The offset turns a first
        // value into one near it: 12000 and 3 make 12003, the oven used further down.
        constexpr int64_t firsts[]{0, 0, 0, 100, 500, 1000, 2000, 2100, 12000, 22000};
        return firsts[m_chance.below(std::size(firsts))] + m_chance.below(m_chance.one(2) ? 8 : 40);
    }

    // Makes one to four rows of equal width, up to 11 columns. With a width of 0 the list holds
    // bare numbers in place of rows, since some commands take a plain list of keys.
    Value rows(demo::Player& player) {
        Value all = demo::list();
        const int columns = m_chance.below(12);
        for (int left = m_chance.below(4); left >= 0; --left) {
            Value row = demo::list();
            for (int i = 0; i < columns; ++i)
                row.append(m_chance.one(12) ? odd() : Value(m_chance.one(4) ? keyIn(player.pieces) : number()));
            all.append(columns == 0 ? Value(m_chance.one(2) ? keyIn(player.pieces) : number()) : row);
        }
        return all;
    }

    // Deals and added pieces are built in pairs with the same type, but each part is put in by its
    // own draw. So a piece may be placed without a deal, or paid for and never placed, and the
    // server has to notice the difference.
    Value changes(demo::Player& player) {
        Value all(Json::objectValue);
        Value deals = demo::list(), added = demo::list();
        constexpr int types[]{12003, 22006, 40201, 44301, 7301, 23301};
        for (int left = m_chance.below(3); left >= 0; --left) {
            const int type = types[m_chance.below(std::size(types))];
            deals.append(
                demo::list(type, 1 + m_chance.below(2), 1 + m_chance.below(3), m_chance.one(4) ? odd() : Value(1)));
            added.append(demo::list(type, m_chance.one(2) ? 13 : 33, 20 + m_chance.below(20), 60));
        }
        if (m_chance.one(2)) all["trade"] = deals;
        if (m_chance.one(2)) all["fitemin"] = added;
        if (m_chance.one(4)) all["fitemmove"] = rows(player);
        // The map is sent as text that holds JSON, not as a list.
        if (m_chance.one(4)) all["savemap"] = "[[30,60,12003,13,1,0,3],[31,62,12003,13,1,0,3],[30,64,12003,13,1,0,3]]";
        return all;
    }

    Value fitting(Is what, demo::Player& player) {
        switch (what) {
            case Is::number: return Value(m_chance.one(3) ? keyIn(player.pieces) : number());
            // 2 to the power of 40 doesn't fit in 32 bits, so an id cut short on the way would
            // show.
            case Is::person: return Value(m_chance.one(3) ? Value(int64_t{1} << 40) : Value(number()));
            // Ordinary values stay small enough to be accepted at times, while the rarer ones are
            // far beyond what a player could have, here up to 100,000 pieces and below up to
            // 1,000,000,000 in money.
            case Is::count: return Value(1 + m_chance.below(m_chance.one(4) ? 100'000 : 12));
            case Is::amount:
            case Is::balance: return Value(m_chance.below(m_chance.one(4) ? 1'000'000'001 : 100));
            case Is::seconds: return Value(m_chance.below(m_chance.one(4) ? 2'000'000 : 2000));
            case Is::currency: return Value(1 + m_chance.below(3));
            case Is::flag:
            case Is::gift: return Value(m_chance.below(2));
            case Is::recipe: return Value(501 + m_chance.below(10));
            case Is::piece: return Value(keyIn(player.pieces));
            case Is::clerk: return Value(keyIn(player.clerks));
            // A hero's key is in the second column of its row, unlike that of pieces and clerks.
            case Is::hero: return Value(keyIn(player.more["heroes"], 1));
            case Is::text: return m_chance.one(3) ? Value("zunaen.item.3") : Value(std::to_string(number()));
            case Is::rows:
            case Is::rest: return rows(player);
            case Is::keys: return m_chance.one(2) ? rows(player) : Value(number());
            case Is::sheet: return demo::writeJson(rows(player));
            case Is::changes: return changes(player);
        }
        return {};
    }

    Chance m_chance{1};
};

// What he owns in gold: his purse, and what others would pay for the things in his bag.
int64_t worth(const demo::Player& player, demo::Tables& tables) {
    int64_t sum = player.wallet.at("gold");
    for (const Value& item : player.inventory) {
        const int64_t id = demo::numberOf(item[2]);
        // The second column of an item tells which table prices it: goods are looked up as recipes
        // at level 1, everything else as materials.
        const auto& row = item[1] == demo::goods ? tables.find("recipe", {{"RecipeNum", id}, {"lv", 1}})
                                                 : tables.find("recipe_mtrl", {{"mtrlNum", id}});
        // A thing without a price still counts as 1, so goods made from nothing raise the sum even
        // when nobody would pay for them: 30 such things add 30.
        sum += demo::numberOf(item[3]) * std::max<int64_t>(1, row.number("trade_max_cost"));
    }
    return sum;
}

class OddNumbersTest : public testing::TestWithParam<const char*> {};

}  // namespace

TEST_P(OddNumbersTest, MakeNobodyRich) {
    constexpr int64_t hours = 24, gemsADay = 200, pause = 900;
    const std::set<std::string> left{"checkitem", "checkitemf", "exitgame",
                                     "addaccount"};  // paid for, or another player's
    GameClient game(DemoServer::Options{.world = builtWorld(), .texts = "texts"});
    demo::Tables tables(builtWorld() / "cdn/patch_new/Plist");
    *game.server.player() = demo::playerIn(GetParam(), game.server.now());
    game.server.player()->isNew = false;
    // A copy, because the server's player changes with the commands and the final checks compare
    // with this state.
    const demo::Player atFirst = *game.server.player();
    // The allowance is one gold a second for each level and one more: at level 4 an hour is 3600 *
    // 5 = 18,000. It stays at the level of the start, even if the player rises.
    const int64_t hour = 3600 * (atFirst.wallet.at("level") + 1);   // of play

    OddRequests odd;
    Chance chance;
    const auto modes = demo::Commands::all();
    for (int round = 0; round < Chance::rounds(4000); ++round) {
        const std::string mode = modes[static_cast<size_t>(chance.below(static_cast<int>(modes.size())))];
        if (left.contains(mode)) continue;
        if (chance.one(100)) game.server.advance(pause);   // what was begun comes to its end
        // Taken after the clock has moved, so what the pause itself changes isn't put down to the
        // command. Being a copy, it can also be handed to the maker of arguments without touching
        // the server's player.
        demo::Player before = *game.server.player();
        const Value data = odd.argumentsFor(mode, before);
        // The answer has to name the command even if it refuses it. The return code isn't looked
        // at, since most refusals here are right.
        ASSERT_EQ(game.ask(mode.c_str(), data)["rdata"], mode) << round << data;
        const demo::Player after = *game.server.player();
        // One command may bring what was earned earlier, so two hours of income are allowed. With
        // the 18,000 of level 4 that is 36,000.
        ASSERT_LE(worth(after, tables), worth(before, tables) + 2 * hour) << round << " " << mode << data;
        for (const auto& [money, amount] : after.wallet) ASSERT_GE(amount, 0) << round << " " << money << mode << data;
    }
    const demo::Player atLast = *game.server.player();
    // The check for single commands would let small gains add up over thousands of rounds. This
    // one holds the whole run to 24 hours of income, 432,000 at level 4.
    EXPECT_LE(worth(atLast, tables), worth(atFirst, tables) + hours * hour);
    EXPECT_LE(atLast.wallet.at("cash"), atFirst.wallet.at("cash") + gemsADay);
    // After all the odd requests the saved state must still be good enough to begin a game with.
    EXPECT_EQ(game.ask("init")["retCode"], 0);
}

// The parameter becomes the end of the test's name, where gtest takes only letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(Players, OddNumbersTest, testing::Values("new", "bakery", "grown"),
                         [](const auto& player) { return std::string(player.param); });

TEST(DishonestGame, GetsNothingForNothing) {
    GameClient game(DemoServer::Options{.world = builtWorld(), .texts = "texts"});
    const auto list = [](auto... values) { return demo::list(values...); };
    const auto changes = [](const char* name, const Value& rows) {
        // The value starts as null and turns into an object with the first key. The single row is
        // wrapped once more because the server expects a list of rows under each name.
        Value all;
        all[name] = demo::list(rows);
        return all;
    };
    constexpr int oven = 12003, lamp = 23302, rolls = 501, gold = 1, hearts = 3;
    // The calls are made while the array is being filled, from top to bottom and on one server. By
    // the time the loop looks at the answers, all requests have been played.
    const struct {
        const char* what;
        Value answer;
    } cases[]{
        {"an oven for hearts, which it has no price in",
         game.call("myshopdp", 0, 0, 0, changes("trade", list(oven, 1, hearts, 1)), 0, 0)},
        {"ovens of which he buys fewer than none",
         game.call("myshopdp", -4500, 0, 0, changes("trade", list(oven, 1, gold, -5)), 0, 0)},
        {"an oven that he never bought",
         game.call("myshopdp", 0, 0, 0, changes("fitemin", list(oven, 13, 30, 60)), 0, 0)},
        {"a lamp that he sold and kept",
         game.call("myshopdp", -18, 0, 0, changes("trade", list(lamp, 2, gold, 1)), 0, 0)},
        {"a million rolls from two flour", game.call("dpproductcraft", 6, 6, rolls, 1, 90'000, 60)},
        {"rolls that are ready at once", game.call("dpproductcraft", 6, 6, rolls, 1, 10, 0)},
        {"rolls at the price of masters", game.call("recipedisplay", 5, rolls, 3, 10, 90)},
        {"a recipe as in a lesson", game.call("recipelearn", 502, 1, 0, 1)},
        {"a stall price of a million", game.call("saleitemadd", 6, rolls, 1, 1'000'000, 0, 0, "", "", 0)},
        {"a merchant's bundle of his own", game.call("npcmarketsave", demo::list(list(0, 1, 1, 90, 1, 1, 0)), 0, 0)},
        {"a stall's place for nothing", game.call("buypanel", 1, 0)},
        {"flour out of nothing", game.call("combinemtrl", 1)},
        {"a rider whom he never hired", game.call("riderplace", 1, 1)},
        {"gems without an order", game.call("checkitem", "", "", "receipt", "0", "zunaen.item.3")},
        {"an order that asks for nothing", game.call("ordersheetadd", 3, 0, "[1]", 60, 1, 1, 50, 0, 0)},
    };
    for (const auto& one : cases) EXPECT_NE(one.answer["retCode"], 0) << one.what;
    // One look at the purse covers every case above: had any refused request still paid or charged
    // gold, the sum would differ from 5000.
    EXPECT_EQ((*game.server.player())["gold"], 5000);

    const Value story = list(2, 0, 1, 1, 1'000, 1'000, 1, 0, 1, 0);
    // The two calls run in the order written, so the story is finished before the next one is
    // sent.
    const Value first = game.call("qupdate", story), next = game.call("qupdate", list(2, 0, 2, 0, 0, 0, 1, 0, 0, 0));
    EXPECT_GT(first["sdata"]["gold"], 5000);
    // Compared with the gold after the second call and not the first, as that is what he owned
    // just before the repeat.
    EXPECT_EQ(game.call("qupdate", story)["sdata"]["gold"], next["sdata"]["gold"]) << "a story is rewarded once";
}
