// The way of a new player: whether prices and rewards carry him from one level to the next, and always leave him
// something to buy. He plays by the server's rules, waits until his goods are sold, and looks after his shop
// every two minutes.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <iostream>
#include <map>
#include <optional>
#include <set>

#include "ServerClient.h"
#include "World.h"
#include "server/Command.h"
#include "server/PlayerStates.h"

namespace {

using demo::TableRow;
using Json::Value;

constexpr int kBasicIngredients = 5;  // numbers up to it are bought
// Subtracting the base gives the kind of recipe a piece works with: an oven of kind 13 and a stand
// of kind 33 both serve recipes of Kind 3.
constexpr int ovenKinds = 10, standKinds = 30;  // more than the kind of a recipe

// Plays through two doors: commands sent by ask() go the way of a real client, while reads, and
// the harvest, touch the server's player directly. What a command has changed is therefore seen at
// the next read, but rows copied before it are out of date.
class Shopkeeper {
public:
    // Puts a fresh player in place of the server's own before any visit.
    explicit Shopkeeper(GameClient& game) : m_game(game), m_tables(builtWorld() / "cdn/patch_new/Plist") {
        *game.server.player() = demo::playerIn("new", game.server.now());
        game.server.player()->isNew = false;
    }

    int64_t level() { return player()["level"]; }
    int64_t gold() { return player()["gold"]; }
    size_t recipes() { return player().recipes.size(); }
    size_t count(int kind) {
        return std::ranges::count_if(player().pieces,
                                     [=](const Value& piece) { return piece[demo::pieceKind] == kind; });
    }
    int shopSize() { return player().floors.at(0).level; }

    // What a visit of his shop is about, in the order in which he does it.
    void lookAfterTheShop(int minute) {
        // Relies on visits at even minutes: 2, 4 and 6 finish lessons 1 and 2, 3 and 4, 5 and 6,
        // each once. A visit at minute 1 would ask for lesson 0, for which kProgress has no entry.
        if (minute > 0 && minute <= 6)
            for (const int lesson : {minute - 1, minute}) finishLesson(lesson);
        if (minute > 0 && minute % 4 == 0) finishStories();
        sweep();
        harvest();
        // Stands are cleared before ovens are emptied, and filled after it, so that fresh goods
        // reach a free stand in the same visit. The loops run over copies, so commands may change
        // the player's pieces meanwhile.
        for (const Value& stand : pieces(standKinds)) collect(stand);
        for (const Value& oven : pieces(ovenKinds)) takeOut(oven);
        for (const Value& stand : pieces(standKinds)) fill(stand);
        // Compares bare prices with the gold, without the reserve that spend() keeps. So this can
        // be true in a visit in which nothing is bought.
        m_couldBuy = std::ranges::any_of(wishes(), [gold = gold()](const Wish& one) { return one.price <= gold; });
        spend();
        orderIngredients();
        // The ovens are listed anew after spend(), so one just bought bakes at once. A new stand
        // waits for the next visit, since fill() is over by then. Delivered ingredients are in the
        // store already.
        for (const Value& oven : pieces(ovenKinds)) bake(oven);
        // Comes last, so that a mission completed by this very visit is paid in it.
        takeRewards();
    }
    // Before he spent anything: whether there was something that he could buy.
    bool couldBuy() const { return m_couldBuy; }
    bool bringsRecipe(int level) { return !m_tables.find("recipe", {{"limit_level", level}}).empty(); }
    // Adds up what is on offer at the present level, whether or not the gold reaches. Since a full
    // kind of piece lists every better one, the sum can hold several pieces for one place.
    int64_t stillForSale() {
        int64_t gold = 0;
        for (const Wish& one : wishes()) gold += one.price;
        return gold;
    }

private:
    // Something to buy now, with the command that buys it. The order of the sorts is the order of
    // preference in spend(): the smallest comes first, so moving a name changes how he plays.
    struct Wish {
        int64_t price;
        std::function<void()> buy;
        enum Sort { oven, recipe, stand, space, skill, pretty } sort;
    };

    demo::Player& player() { return *m_game.server.player(); }
    // Takes the nine kinds above the base, so 10 gives 11 to 19 and 30 gives 31 to 39. Decorations
    // of kind 2 fall out of both. The rows are copies.
    std::vector<Value> pieces(int kinds) {
        std::vector<Value> found;
        for (const Value& piece : player().pieces)
            if (const int kind = piece[demo::pieceKind].asInt() - kinds; kind > 0 && kind < 10) found.push_back(piece);
        return found;
    }
    // Looks the piece up again by its number, because the row in hand may be older than the last
    // command.
    Value state(const Value& piece) { return (*player().piece(demo::numberOf(piece[0])))[demo::pieceState]; }
    // A known recipe carries its number first, its level second and third the count that wishes()
    // holds against req_make. The row belongs to m_tables, and fill() and knownFor() keep its
    // address.
    const TableRow& recipeRow(const Value& known) {
        return m_tables.find("recipe", {{"RecipeNum", demo::numberOf(known[0])}, {"lv", demo::numberOf(known[1])}});
    }
    const TableRow& levelRow(const char* table) { return m_tables.find(table, {{"level", level()}}); }
    // True if the server answered with retCode 0. Most callers expect that; ordering ingredients
    // takes a refusal as the sign to stop.
    template <class... V>
    bool ask(const char* mode, V&&... arguments) {
        return m_game.call(mode, std::forward<V>(arguments)...)["retCode"] == 0;
    }

    // A little litter and a word with a guest: the floor's own earnings.
    void sweep() {
        ask("saveactivity", 2 * levelRow("level_reward").number("clean_reward_gold"), 0, 0, 0);
        countForMission(sweeping);
    }

    // A farm of a few fields, trees and animals gives a little of everything each minute.
    void harvest() {
        // A store below 60 gets three more, so it can end slightly above: 59 becomes 62, and then
        // it rests until something is used. This goes straight into the player, without a command.
        constexpr int kPerVisit = 3;
        for (const TableRow& task : m_tables.all("task_mtrl"))
            if (const int64_t id = task.number("mtrlNum");
                task.number("limit_level") <= level() && id > kBasicIngredients &&
                player().count(demo::material, id) < 60)
                m_game.server.player()->add(demo::material, id, kPerVisit);
    }

    // --- What he gets for it besides

    enum Mission { baking = 1, collecting, filling, sweeping };
    // The first argument tells counting from taking: 0 counts one deed for the kind of mission
    // given, while takeRewards() sends 2 with the mission's own number.
    void countForMission(Mission mission) { ask("dwmupdate", 0, int(mission)); }
    void takeRewards() {
        constexpr int take = 2;
        for (const Value& mission : m_game.call("dwminfo")["data"][0])
            if (mission[4] == mission[3] && mission[7] == 0) {
                EXPECT_TRUE(ask("dwmupdate", take, mission[0]));
            }
    }
    // The first steps are shown to him, and each chapter is rewarded.
    void finishLesson(int lesson) {
        constexpr int kProgress[]{3, 8, 10, 12, 14, 16};
        demo::Tables packaged(builtWorld() / "package/EN/Plist");
        const TableRow& row = packaged.find("tutorial", {{"index", lesson}});
        constexpr int kRecipeLesson = 5, kBaguettes = 502;  // it brings a recipe, too
        if (lesson == kRecipeLesson) {
            // The last argument is 1 here, while a recipe that he buys in wishes() is asked for
            // with 0.
            EXPECT_TRUE(ask("recipelearn", kBaguettes, 1, 0, 1));
        }
        EXPECT_TRUE(ask("set_tutorial", kProgress[lesson - 1], row.number("reward_type"), row.number("reward_value")));
    }
    // The next one in each of the three lines; they are about what he does anyway.
    void finishStories() {
        constexpr int kAfterLessons = 7;
        const Value quests = m_game.call("qstatus")["data"];
        // The list was read before anything began, so when it is empty the three lines are only
        // started here and the loop below has nothing to do. Their first stories can be finished
        // four minutes later, at the next call.
        for (int line = 1; quests.empty() && line <= 3; ++line) beginStory(line, line == 1 ? kAfterLessons : 1);
        for (const Value& quest : quests) {
            const TableRow& story =
                m_tables.find("story_quest" + demo::textOf(quest[0]), {{"story_no", quest[2].asInt()}});
            // Leaves a story open when the table has no such number or his level is too low. It is
            // looked at again at the next call.
            if (story.empty() || story.number("level") > level()) continue;
            // The reward kept with the running story must equal the table's, because the table's
            // is what the next command claims.
            EXPECT_TRUE(quest[6] == story.number("reward_type") && quest[7] == story.number("reward_value"))
                << "promised otherwise than paid: " << story.text("story_title");
            // Reports the goals as reached with exactly the values the table asks for, whatever he
            // did. The ones in the fourth and ninth place mark the end; beginStory() sends zeros
            // there.
            EXPECT_TRUE(ask("qupdate", demo::list(quest[0], 0, quest[2], 1, story.number("story_quest01_value"),
                                                  story.number("story_quest02_value"),
                                                  story.number("reward_type"), story.number("reward_value"), 1, 0)));
            // Follows at once, so a line is not left without a story until its table ends.
            beginStory(quest[0].asInt(), quest[2].asInt() + 1);
        }
    }
    // Does nothing past the end of a line. The answer is not checked either, so a refused start
    // shows only in what is missing later.
    void beginStory(int line, int number) {
        const TableRow& story = m_tables.find("story_quest" + std::to_string(line), {{"story_no", number}});
        if (!story.empty())
            ask("qupdate",
                demo::list(line, 0, number, 0, 0, 0, story.number("reward_type"), story.number("reward_value"), 0, 0));
    }

    // --- Rounds of the shop

    void collect(const Value& stand) {
        const Value& sale = stand[demo::pieceState];
        // A negative recipe means an empty stand. A sale is over in the very second in which start
        // plus period is reached, so one begun at 1000 for 60 seconds is collected from 1060 on.
        if (demo::numberOf(sale[demo::standRecipe]) < 0 ||
            demo::timeOf(demo::textOf(sale[demo::standSince])) + demo::numberOf(sale[demo::standPeriod]) >
                m_game.server.now())
            return;
        // The bill is asked for only if the sale was closed, since && stops at the first refusal.
        EXPECT_TRUE(ask("standsell", stand[0]) && ask("standbillcollect", stand[0]));
        countForMission(collecting);
    }
    void takeOut(const Value& oven) {
        const Value& work = oven[demo::pieceState];
        // An oven stores the time of its end, where a stand stores start and period, so nothing is
        // added here.
        if (work[demo::ovenRecipe].asInt() < 0 || work[demo::ovenEnd].asInt64() > m_game.server.now()) return;
        EXPECT_TRUE(ask("funcrecipetake", oven[0], 0, 0));
    }
    // Puts the dearest goods in store on a free stand. A stand of kind 33 takes recipes of Kind 3,
    // and among equal prices the first known recipe stays. Without fitting goods it remains empty.
    void fill(const Value& stand) {
        if (demo::numberOf(state(stand)[demo::standRecipe]) >= 0) return;
        const int64_t kind = stand[demo::pieceKind].asInt() - standKinds;
        const TableRow* best = nullptr;
        for (const Value& known : player().recipes) {
            const TableRow& row = recipeRow(known);
            if (row.number("Kind") == kind && player().count(demo::goods, row.number("RecipeNum")) > 0 &&
                (!best || row.number("Price") > best->number("Price")))
                best = &row;
        }
        if (!best) return;
        // Shows no more than the stand holds and no more than there is: room for 20 and a store of
        // 12 give 12.
        const int64_t recipe = best->number("RecipeNum"),
                      shown = std::min(item(stand).number("display_capa"), player().count(demo::goods, recipe));
        const TableRow& rules = m_tables.all("gameData").front();
        // The selling time has a fixed part and one for each piece shown, so a fuller stand is
        // busy longer. collect() waits for the period that was sent here.
        EXPECT_TRUE(ask("recipedisplay", stand[0], recipe, best->number("lv"), shown,
                        rules.number("base_selling_time") + rules.number("SaleTime") * shown, 0));
        countForMission(filling);
    }
    // Starts one batch of the dearest recipe whose ingredients are there, falling back to cheaper
    // ones. If none can be made, the oven stays idle until the next visit.
    void bake(const Value& oven) {
        if (demo::numberOf(state(oven)[demo::ovenRecipe]) >= 0) return;
        for (const TableRow* row : knownFor(oven[demo::pieceKind].asInt() - ovenKinds)) {
            if (!hasIngredients(*row)) continue;
            const int64_t recipe = row->number("RecipeNum");
            // The bonus shortens the baking: 200 seconds with 25 percent saved become 200 * 75 /
            // 100 = 150.
            const int64_t saved = item(oven).number("Time_Bonus");  // percent
            EXPECT_TRUE(ask("dpproductcraft", oven[0], oven[0], recipe, row->number("lv"), row->number("selling_qty"),
                            row->number("time_making") * (100 - saved) / 100, 1, -1, 0));
            return countForMission(baking);
        }
    }
    bool hasIngredients(const TableRow& row) {
        // A recipe has two places for ingredients. A number of 0 or less marks an unused one,
        // which is no obstacle.
        for (const char* n : {"1", "2"})
            if (const int64_t id = row.number(std::string("mtrl") + n + "_no");
                id > 0 && player().count(demo::material, id) < row.number(std::string("mtrl") + n + "_qty"))
                return false;
        return true;
    }
    // The recipes for this sort of oven, the dearest first.
    std::vector<const TableRow*> knownFor(int kind) {
        std::vector<const TableRow*> rows;
        for (const Value& known : player().recipes) {
            const TableRow& row = recipeRow(known);
            if (row.number("Kind") == kind) rows.push_back(&row);
        }
        std::ranges::sort(rows, std::ranges::greater(),
                          [](const TableRow* row) { return row->number("Price") * row->number("selling_qty"); });
        return rows;
    }

    // Both boxes are always under way, with whatever he has least of.
    void orderIngredients() {
        const int64_t grade = demo::numberOf(player().more["order_grade"]);
        // Boxes that have arrived are emptied first. The list is then asked for again, so that the
        // places they held count as free.
        Value orders = m_game.call("ordermtrllist")["data"];
        for (const Value& order : orders)
            if (demo::timeOf(order[3].asString()) <= m_game.server.now()) {
                EXPECT_TRUE(ask("ordermtrlcomplete", order[0], 0));
            }
        size_t waiting = m_game.call("ordermtrllist")["data"].size();
        std::map<int64_t, int64_t> used;
        // Looks at recipes of Kind 3 and 5. The map holds each ingredient once, however many
        // recipes need it, with the present stock.
        for (const int kind : {3, 5})
            for (const TableRow* row : knownFor(kind))
                for (const char* n : {"1", "2"})
                    if (const int64_t id = row->number(std::string("mtrl") + n + "_no"); id > 0)
                        used[id] = player().count(demo::material, id);
        // An empty map must end the loop, for then there is no least element to look at.
        for (; waiting < size_t(demo::numberOf(player().more["order_inven"])) && !used.empty(); ++waiting) {
            const auto least = std::ranges::min_element(used, {}, [](const auto& one) { return one.second; });
            // A refusal ends the ordering for this visit; trying the same ingredient again would
            // change nothing.
            if (!ask("ordermtrl", least->first, grade)) return;
            // Counts the box as if it were in store, so the next one may go to something else.
            // With stocks of 4 and 9 and grade 1, the first box lifts 4 to 14 and the second goes
            // to the 9.
            least->second += 10 * grade;
        }
    }

    // --- What there is to buy

    std::vector<Wish> wishes() {
        std::vector<Wish> all;
        for (const TableRow& row : m_tables.all("recipe")) {
            const int64_t recipe = row.number("RecipeNum"), lv = row.number("lv");
            // The known row is looked up in this copy and used only within this turn of the loop.
            Value recipes = player().recipes;
            const Value* known = demo::findRow(recipes, recipe);
            // A new recipe needs its level and an oven that can bake it: one of Kind 5 is no wish
            // before he owns an oven of kind 15.
            if (lv == 1 && !known && row.number("limit_level") <= level() && count(int(row.number("Kind")) + ovenKinds))
                all.push_back({row.number("cost_gold"), [=, this] { EXPECT_TRUE(ask("recipelearn", recipe, 1, 0, 0)); },
                               Wish::recipe});
            // The row of the level he has names the price of the next one and how often he must
            // have made it. A price of 0 means that it rises no further.
            if (known && demo::numberOf((*known)[1]) == lv && row.number("upcost_qty") > 0 &&
                demo::numberOf((*known)[2]) >= row.number("req_make"))
                all.push_back({row.number("upcost_qty"),
                               [=, this] { EXPECT_TRUE(ask("recipelevelup", recipe, lv + 1)); }, Wish::skill});
        }
        // Names the column of level_cap that limits each kind. Kinds missing here are not bought,
        // except decorations.
        const std::map<int, const char*> caps{{13, "BAKERY"}, {33, "BAKERY_DISPLAY"}, {15, "FOOD"},
                                              {35, "FOOD_DISPLAY"}, {17, "FREEZE"}, {37, "FREEZE_DISPLAY"}};
        for (const TableRow& row : m_tables.all("ShopItems")) {
            const int kind = int(row.number("Kind"));
            const bool isDecoration = kind == 2;
            if (row.number("Level") > level() || (!isDecoration && !caps.contains(kind))) continue;
            // As many stands as ovens sell all that they make. Where no more fit, a better piece takes the oldest one's
            // place.
            const bool isStand = kind > standKinds;
            // A stand is full at the level's limit or when it has as many as the matching oven, 20
            // kinds lower. With two ovens of kind 13, a third stand of kind 33 is refused even if
            // the limit is three.
            const bool isFull = !isDecoration && (count(kind) >= size_t(levelRow("level_cap").number(caps.at(kind))) ||
                                                  (isStand && count(kind) >= count(kind - 20)));
            // In a full shop only an idle piece can make room, and only for one with a higher
            // SortNum. If all of that kind are busy, the wish is dropped for now.
            const Value old = isFull ? oldest(kind) : Value();
            if (isFull && (old.isNull() || item(old).number("SortNum") >= row.number("SortNum"))) continue;
            // The row is held by reference, which lasts as long as m_tables; the old piece is
            // copied, because the player's pieces change.
            all.push_back({row.number("Price"), [=, this, &row] { furnish(row, old); },
                           isDecoration ? Wish::pretty
                           : isStand    ? Wish::stand
                                        : Wish::oven});
        }
        // Offers the next size only, one step above the present; the table has no row beyond the
        // largest.
        const TableRow& size = m_tables.find("ShopExtendTable", {{"ShopLevel", shopSize() + 1}});
        if (!size.empty() && size.number("Level") <= level())
            all.push_back({size.number("gold"),
                           [=, this, next = shopSize() + 1] {
                               EXPECT_TRUE(
                                   ask("extendmap", next, 1, player().floors.at(0).furniture, "[]", Value(), 0));
                           },
                           Wish::space});
        return all;
    }
    // What earns comes first, and the ingredients of the next batches must be left.
    void spend() {
        // At most five purchases in one visit. Each round reads wishes and gold again, as the last
        // purchase changed both.
        for (int i = 0; i < 5; ++i) {
            auto all = wishes();
            // Keeps 20 gold for each level and one more, and twelve times that for decorations. At
            // level 4 the reserve is 100, so an oven for 500 needs 600 gold, but a decoration for
            // 500 needs 1700.
            std::erase_if(all, [&](const Wish& one) {
                return one.price + 20 * (level() + 1) * (one.sort == Wish::pretty ? 12 : 1) > gold();
            });
            if (all.empty()) return;
            // The smallest sort wins. Decorations compare by negated price, so the dearest goes
            // first; within the other sorts the first in the list is taken.
            std::ranges::min_element(all, {}, [](const Wish& one) {
                return std::pair(one.sort, one.sort == Wish::pretty ? -one.price : 0);
            })->buy();
        }
    }
    // Buys, sets up and clears away in one command, so an exchange does not leave the place empty
    // in between. Decorations are only bought, without being placed.
    void furnish(const TableRow& bought, const Value& old) {
        const int64_t type = bought.number("ObjectNum"), kind = bought.number("Kind");
        Value changes;
        changes["trade"] = demo::list(demo::list(type, 1, 1, 1));
        if (kind != 2) changes["fitemin"] = demo::list(demo::list(type, kind, 30, 60));
        if (!old.isNull()) changes["fitemout"] = demo::list(old[0]);
        EXPECT_TRUE(ask("myshopdp", bought.number("Price"), 0, 0, changes, 0, 0));
    }
    const TableRow& item(const Value& piece) {
        return m_tables.find("ShopItems", {{"ObjectNum", demo::numberOf(piece[demo::pieceType])}});
    }
    // The one that does least, if it is idle.
    Value oldest(int kind) {
        Value found;
        for (const Value& piece : player().pieces)
            if (piece[demo::pieceKind] == kind && demo::numberOf(piece[demo::pieceState][0]) < 0 &&
                (found.isNull() || item(piece).number("SortNum") < item(found).number("SortNum")))
                found = piece;
        return found;
    }

    // Only borrowed, so the client must outlive the shopkeeper.
    GameClient& m_game;
    demo::Tables m_tables;
    bool m_couldBuy = true;
};

// Each test gets its own world and a player at the start. The counters run on through repeated
// calls of play(), so later checks cover the whole way.
class Way : public testing::Test {
protected:
    Way() {
        std::filesystem::create_directories("world");
        // Throws if the link exists already, so each test needs a working directory of its own.
        std::filesystem::create_directory_symlink(builtWorld() / "cdn", "world/cdn");
        // The client is built only now, when its world is in place; as a plain member it would
        // have been built before this body ran.
        game.emplace();
        keeper.emplace(*game);
    }

    // Looks in every two minutes, until he has reached the level or so many minutes are over.
    void play(int level, int end) {
        // A second call continues at the minute where the first stopped. The minute moves on after
        // the visit that reaches the level, too, so the checks see the time of the next visit.
        for (; minute < end && keeper->level() < level; minute += kVisit) {
            keeper->lookAfterTheShop(minute);
            // Counts minutes in a row without anything affordable: two such visits make 4, and one
            // better visit sets it back to 0.
            without = keeper->couldBuy() ? 0 : without + kVisit;
            longestWithout = std::max(longestWithout, without);
            mostGold = std::max(mostGold, keeper->gold());
            if (std::getenv("WAY"))  // tells every visit
                std::cout << minute << " min: level " << keeper->level() << ", gold " << keeper->gold() << ", recipes "
                          << keeper->recipes() << ", ovens " << keeper->count(13) << "+" << keeper->count(15) << "+"
                          << keeper->count(17) << ", stands " << keeper->count(33) << "+" << keeper->count(35) << "+"
                          << keeper->count(37) << ", size " << keeper->shopSize() << ", still for sale "
                          << keeper->stillForSale() << (keeper->couldBuy() ? "" : ", nothing to buy") << "\n";
            // The server's clock takes seconds, so a visit moves it by 120.
            game->server.advance(kVisit * 60);
        }
    }

    static constexpr int kVisit = 2;  // minutes
    // Stands before the shopkeeper, who refers to it and is destroyed first.
    std::optional<GameClient> game;
    std::optional<Shopkeeper> keeper;
    int minute = 0, without = 0, longestWithout = 0;
    int64_t mostGold = 0;
};

}  // namespace

TEST_F(Way, LeadsToLevelEightInHalfAnHour) {
    // Stops at minute 14 to see the early progress, or sooner if level 8 is reached; the second
    // call goes on from there.
    play(8, 14);
    EXPECT_GE(keeper->recipes(), 2u);
    EXPECT_GE(keeper->count(13), 2u);
    EXPECT_GE(keeper->shopSize(), 2);
    play(8, 60);
    // Both too quick and too slow fail. If he never gets there, the minute ends at 60 and breaks
    // the upper bound.
    EXPECT_GE(minute, 24);
    EXPECT_LE(minute, 34);
    EXPECT_LE(longestWithout, 4);
}

// Whoever fulfils them has something to aim for at any time, and needn't bake the same bread until the next level.
TEST_F(Way, IsHalfCoveredByWishesOfSeveralSorts) {
    constexpr int kExperience = 2, kFirst = 3, kLast = 12;
    demo::Tables tables(builtWorld() / "cdn/patch_new/Plist");
    std::map<int64_t, int64_t> brought;
    std::map<int64_t, std::set<int64_t>> kinds;
    for (const char* line : {"story_quest1", "story_quest2", "story_quest3"}) {
        // Keyed by story number, so the map's order is the order of playing. The sorting check
        // below then means that no story asks for a lower level than one before it.
        std::map<int64_t, int64_t> levels;  // by number, in which the server pays them
        for (const TableRow& wish : tables.all(line)) {
            const int64_t level = levels[wish.number("story_no")] = wish.number("level");
            if (wish.number("reward_type") == kExperience) brought[level] += wish.number("reward_value");
            kinds[level].insert(wish.number("story_quest01_kind"));
        }
        EXPECT_TRUE(std::ranges::is_sorted(levels, {}, [](const auto& wish) { return wish.second; })) << line;
    }
    for (int level = kFirst; level <= kLast; ++level) {
        // Doubling avoids a fraction: a level that needs 300 experience must get at least 150 from
        // its stories.
        EXPECT_GE(2 * brought[level], tables.find("level_xp", {{"level", level}}).number("exp")) << "level " << level;
        EXPECT_GE(kinds[level].size(), 3u) << "level " << level;
    }
}

TEST_F(Way, LeadsToTheLastLevelWithSomethingInReachAllTheTime) {
    // Makes 118800 gold. He may never hold more than a sixth, 19800, after a visit, yet at the end
    // at least the whole sum must still be for sale.
    constexpr int kLast = 32, kAnHourThere = 60 * 33 * 60;  // in gold
    for (int level = 1; level <= kLast; ++level) EXPECT_TRUE(keeper->bringsRecipe(level)) << level;
    // Gives him 14 hours of the server's time; fewer than 8 would be too quick.
    play(kLast, 840);
    EXPECT_EQ(keeper->level(), kLast);
    EXPECT_GE(minute, 480);
    EXPECT_LE(longestWithout, 4);
    EXPECT_LE(mostGold, kAnHourThere / 6);
    EXPECT_GE(keeper->stillForSale(), kAnHourThere);
}

TEST_F(Way, IsQuickerWithOrdersThanWithStandsAlone) {
    constexpr int kUser = 1001, kPlace = 1, kItem = 3, kPrice = 5, kGuests = 5, kMostResearched = 120;  // in percent
    demo::Tables tables(builtWorld() / "cdn/patch_new/Plist");
    const auto recipeOf = [&](int64_t id) -> const TableRow& {
        return tables.find("recipe", {{"RecipeNum", id}, {"lv", 1}});
    };
    const char* const box = R"([[6,503,99,0,10,3,2,"-1","-1",30]])";
    game->call("ordersheetadd", kPlace, 0, box, 3600, 1, 1, 50, 0, 0);
    const Value advert = game->ask("adlist", demo::list(kUser))["data"][0];
    ASSERT_EQ(advert[kItem], "503") << "what he needs comes first";
    // The advertised price in percent of the recipe's own: 12 gold for goods worth 10 gives 120.
    // It stands for the cost of buying goods below.
    const int64_t asked = 100 * std::stoll(advert[kPrice].asString()) / recipeOf(503).number("Price");
    for (const int level : {7, 8, 16, 32})
        for (const TableRow& goods : tables.all("order_mtrl_" + std::to_string(level))) {
            if (goods.number("kind") != demo::goods) continue;
            const int64_t difficulty = goods.number("difficulty"), count = goods.number("mtrl_min");
            if (difficulty >= kGuests) continue;  // the drone's
            const TableRow &recipe = recipeOf(goods.number("mtrl")),
                           &order = tables.find("order_species", {{"difficulty", difficulty}, {"level", level}});
            // Adds the share paid for completing the whole order: a box of 200 with 10 percent
            // becomes 220.
            const auto whole = [&](const char* box, const char* all) {
                return goods.number(box) * (100 + order.number(all)) / 100;
            };
            // Exp is given for a whole batch, so it is divided by selling_qty before it is set
            // against the pieces ordered.
            const int64_t gold = whole("rwd_gold", "complete_gold"), experience = whole("rwd_exp", "complete_exp"),
                          sold = count * recipe.number("Price"),
                          learned = count * recipe.number("Exp") / recipe.number("selling_qty");
            EXPECT_GE(10 * gold, 14 * sold) << recipe.text("RecipeName") << ", " << difficulty;
            EXPECT_GE(10 * experience, 15 * learned) << recipe.text("RecipeName") << ", " << difficulty;
            // Together with the next check this frames the reward. Goods worth 100, advertised at
            // 120 percent, cost 120; the order must then bring at least 138 gold and at most 150,
            // which is 120 percent more research on top of it.
            EXPECT_GE(100 * gold, 115 * asked * sold / 100) << "an order pays for what was bought for it";
            EXPECT_LE(gold * kMostResearched, 150 * asked * sold / 100) << "bought goods earn little";
        }
}
