// The recipe book: what the player can bake, and how well.
#include <algorithm>

#include "server/Bonuses.h"
#include "server/Guilds.h"
#include "server/Production.h"
#include "server/Reward.h"

namespace demo {
namespace {

// Teaches, improves and uses recipes. Ordinary ones are kept in the player's recipes and special
// ones in a list of their own, both as rows [number, level, times made] with their values as text.
// Learning adds a row at level 1, and improving asks for enough made at the present level before
// it sets the next. Special recipes are made on a bench, which startSpecial fills and takeSpecial
// pays out and empties. Materials are ordinary inventory items, and sets reward the recipes
// already in the book.
Value& specialRecipes(Player& player) {
    Value& known = player.more["specialRecipes"];
    if (known.isNull()) known = list();
    return known;
}

Value learn(Call& call) {
    const int64_t recipe = call.number(1);
    const TableRow& row = recipeRow(call, recipe, call.number(2));
    // A recipe that is already in the book is passed over, so a repeated request costs nothing and
    // adds no second row.
    if (!findRow(call.player.recipes, recipe)) {
        const int64_t currency = row.number("cost_type");
        const int64_t atOnce = row.number("getfree_cash");   // without the recipe that comes before
        const bool isFree = call.number(4);   // the tutorial's
        call.need(isFree || call.player["level"] >= row.number("limit_level"));
        // The price for learning at once is taken only when the request names exactly the sum in
        // the table. Any other number leads to the ordinary price below.
        if (atOnce > 0 && call.number(3) == atOnce) call.pay("cash", atOnce);
        else if (!isFree)
            call.pay(currency, std::max<int64_t>(0, row.number(currency == inGold ? "cost_gold" : "cost_cash")));
        call.player.recipes.append(list(std::to_string(recipe), "1", "0"));
    }
    return list();
}

// A new level is rewarded once, as it is announced.
void rewardLevel(Call& call, int64_t fame) {
    // The gem is the same for every level and recipe, while the fame comes from the row of the
    // level just reached.
    ++call.player["cash"];
    call.player["fame"] += fame;
}

// The price stands in the row of the level before.
Value improve(Call& call) {
    const int64_t recipe = call.number(1), level = call.number(2);
    // This is the row of the level to be reached, which holds the fame. The price and the number
    // to be made come from the row before it.
    const TableRow& row = recipeRow(call, recipe, level);
    Value& known = call.need(findRow(call.player.recipes, recipe));
    const TableRow& before = recipeRow(call, recipe, level - 1);
    // To reach level 3 the recipe must stand at 2 and have been made as often as the row of level
    // 2 asks. A request that comes again finds level 3 and is refused, so the reward is not given
    // twice.
    call.need(numberOf(known[1]) == level - 1 && numberOf(known[2]) >= before.number("req_make"));
    call.pay("gold", std::max<int64_t>(0, before.number("upcost_qty")));
    rewardLevel(call, row.number("RewardFame"));
    // The times made go back to 0, so each level is earned anew.
    known = list(std::to_string(recipe), std::to_string(level), "0");
    return list();
}

const TableRow& specialRow(Call& call, int64_t recipe, int64_t level) {
    return call.needRow("SpecialRecipe", {{"No", recipe}, {"lv", level}});
}

Value learnSpecial(Call& call) {
    const int64_t recipe = call.number(1);
    const TableRow& row = specialRow(call, recipe, 1);
    if (!findRow(specialRecipes(call.player), recipe)) {
        call.need(call.player["level"] >= row.number("req_level"));
        // Here the table names the currency as well as the price, where ordinary recipes have a
        // column for each.
        call.pay(row.number("cost_kind"), row.number("cost_qty"));
        specialRecipes(call.player).append(list(std::to_string(recipe), "1", "0"));
    }
    return Value(recipe);
}

Value improveSpecial(Call& call) {
    const int64_t recipe = call.number(1), level = call.number(2);
    const TableRow& row = specialRow(call, recipe, level);
    Value& known = call.need(findRow(specialRecipes(call.player), recipe));
    // As with ordinary recipes, the level being left sets the price and how many must have been
    // made. Those are counted by startSpecial.
    const TableRow& before = specialRow(call, recipe, level - 1);
    call.need(numberOf(known[1]) == level - 1 && numberOf(known[2]) >= before.number("upcost_make"));
    call.pay("gold", before.number("upcost_qty"));
    rewardLevel(call, row.number("rwd_Fame"));
    known = list(std::to_string(recipe), std::to_string(level), "0");
    return list(recipe, level);
}

// Special recipes are made on a bench of their own, which keeps the end as a date.
Value startSpecial(Call& call) {
    enum { unusable = 1271 };   // puts the bench back into its idle state
    const int64_t recipe = call.number(2), level = call.number(3);
    Value& bench = call.need(call.player.piece(call.number(1)), unusable);
    // The first value of the state is negative while the bench is idle and holds the recipe while
    // it works, so a bench in use cannot be started again.
    call.need(bench[pieceKind] == 7 && numberOf(bench[pieceState][0]) < 0, unusable);
    const TableRow& row = specialRow(call, recipe, level);
    Value* known = findRow(specialRecipes(call.player), recipe);
    // This has to stand before the materials are used and before the row is written to further
    // down.
    call.need(knows(known, level));
    call.useMaterials(row, "mtrl%d_no", "mtrl%d_qty");
    // The end is fixed now, with the research the player has at this moment. It is kept as date
    // text, which takeSpecial turns back into a time.
    const std::string end = dateText(call.now + researchedTime(call, row.number("cost_time"), specialTime));
    // The level is kept with the recipe, so takeSpecial pays by the row it was started with, even
    // if the recipe is improved in the meantime.
    bench[pieceState] = list(recipe, level, end);
    (*known)[2] = std::to_string(numberOf((*known)[2]) + 1);
    // The work counts for the guild when it begins, as do the times made, and not when it is
    // collected.
    workForGuild(call.player, craftDeed);
    return list(recipe, level, end, call.player.inventory);
}

Value takeSpecial(Call& call) {
    Value& bench = call.need(call.player.piece(call.number(1)));
    call.need(bench[pieceKind] == 7 && numberOf(bench[pieceState][0]) >= 0);
    const TableRow& row = specialRow(call, numberOf(bench[pieceState][0]), numberOf(bench[pieceState][1]));
    // The time left is the end minus now, and it is negative once the bench is done.
    payForHurry(call, timeOf(textOf(bench[pieceState][2])) - call.now, call.number(2), row.number("cost_cash"),
                row.number("cost_add_cash"));
    call.player["gold"] += withSkill(call, row.number("rwd_gold"), moreSpecialGold);
    call.player["exp"] += withSkill(call, row.number("rwd_exp"), moreSpecialExperience);
    // A row that names no type gives special goods, and one without a quantity counts as 1 before
    // research is applied.
    call.player.add(static_cast<int>(row.number("rwd_type", specialGoods)), row.number("rwd_no"),
                    researchedCount(call, row.number("rwd_qty", 1), specialCount));
    // The idle state is what stops a second collection, as the check at the top then fails.
    bench[pieceState] = idleState(7);
    call.allTotals = true;
    return call.player.inventory;
}

// Materials found in the floor's mini-games.
Value receiveMaterials(Call& call) {
    for (const Value& found : call.rows(1)) {
        const int64_t count = call.believe(Player::things, numberOf(found[1]));
        // Only the check matters here: a number that is not in the table of materials must not
        // reach the inventory.
        call.needRow("recipe_mtrl", {{"mtrlNum", numberOf(found[0])}});
        if (count > 0) call.player.add(material, numberOf(found[0]), count);
    }
    return list();
}

Value materials(Call& call) {
    Value rows = list();
    // The inventory mixes all sorts of items, so only materials are picked, as [number, count].
    for (const Value& item : call.player.inventory)
        if (item[1] == material) rows.append(list(item[2], item[3]));
    return rows;
}

Value composeMaterial(Call& call) {
    const TableRow& row = call.needRow("recipe_mtrl", {{"mtrlNum", call.number(1)}});
    // A material without any source would otherwise be made from nothing.
    call.need(row.number("mtrlForm1") > 0 || row.number("mtrlForm2") > 0);
    // One source or both may be needed, each with its count in the column of the same name plus
    // "_num": mtrlForm1 goes with mtrlForm1_num. Whatever goes in, one piece comes out.
    for (const char* source : {"mtrlForm1", "mtrlForm2"})
        if (row.number(source) > 0) call.use(material, row.number(source), row.number(std::string(source) + "_num"));
    call.player.add(material, call.number(1), 1);
    return list();
}

// A complete set of recipes is rewarded once. Clothes are counted by what they are.
Value rewardSet(Call& call) {
    enum { furniture = 1, recipe = 2, clothes = 3 };
    // Until the first set is rewarded this is null, so the loop below has nothing to look at, and
    // append makes it a list.
    Value& taken = call.player.more["recipeSets"];
    const TableRow& row = call.needRow("recipe_set", {{"SetNum", call.number(1)}});
    for (const Value& set : taken) call.need(set != call.number(1));
    const std::vector<int64_t> members = row.numbers("License");
    // ElementNum tells how many of the members must be in the book: with 3 and a License of 11, 12
    // and 13, all of them are needed.
    call.need(std::ranges::count_if(members, [&](int64_t one) { return findRow(call.player.recipes, one); }) >=
              row.number("ElementNum"));
    taken.append(call.number(1));
    const int64_t reward = row.number("RewardFurniture");
    if (row.number("RewardType") == furniture) pay(call.player, furnitureReward, std::to_string(reward));
    // If the recipe is already known, no second row is added, yet the set still counts as taken.
    if (row.number("RewardType") == recipe && !findRow(call.player.recipes, reward))
        call.player.recipes.append(list(std::to_string(reward), "1", "0"));
    if (row.number("RewardType") == clothes) {
        const TableRow& piece = call.needRow("cloth", {{"No", reward}});
        // Clothes are counted under kind and type together, so a piece of kind 2 and type 5 adds
        // one to "2/5".
        Value& owned = call.player.more["clothes"][piece.text("kind") + "/" + piece.text("type")];
        owned = numberOf(owned) + 1;
    }
    return list(reward);
}

const Commands recipes{
    {"recipemy", [](Call& call) { return call.player.recipes; }},
    {"recipelearn", {Is::recipe, Is::number, Is::number, Is::gift}, learn},
    {"recipelevelup", {Is::recipe, Is::number}, improve},
    {"recipecraftmy", [](Call& call) { return specialRecipes(call.player); }},
    {"recipecraftlearn", {Is::number}, learnSpecial},
    {"recipecraftlevelup", {Is::number, Is::number}, improveSpecial},
    {"ordercraft", {Is::number, Is::number, Is::number}, startSpecial},
    {"ordercraft_collect", {Is::piece, Is::amount}, takeSpecial},
    {"recipeupmtrlmy", materials},
    {"recipeupmtrlbuy", {Is::rows}, receiveMaterials},
    {"combinemtrl", {Is::number}, composeMaterial},
    {"setreward", {Is::number}, rewardSet},
    {"rewardsetlist", [](Call& call) {
         const Value& taken = call.player.more["recipeSets"];
         // The game gets an empty list instead of null before the first set is rewarded.
         return taken.isArray() ? taken : list();
     }},
};

}  // namespace
}  // namespace demo
