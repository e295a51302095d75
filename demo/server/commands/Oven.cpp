// Production furniture: materials go in, and after a while goods come out.
#include <algorithm>

#include "server/Achievements.h"
#include "server/Bonuses.h"
#include "server/Guilds.h"
#include "server/Production.h"

namespace demo {
namespace {

constexpr int timeItem = 108;
// Both hurry and payForHurry count in this unit, so a change shifts what an item saves and what
// the cash price is.
constexpr int64_t secondsPerTimeItem = 30 * 60;

Value& needOven(Call& call, int64_t key) {
    Value& oven = call.need(call.player.piece(key));
    call.need(isOven(oven));
    return oven;
}

// A recipe number below zero marks an idle oven, so this passes only while a batch is in it; start
// asks for the opposite. The reference leads into the piece itself, so assigning to it changes the
// oven.
Value& needWork(Call& call, int64_t key) {
    Value& work = needOven(call, key)[pieceState];
    call.need(numberOf(work[ovenRecipe]) >= 0);
    return work;
}

// The count is kept as text in column 2, hence the way to a number and back. A recipe without a
// row is passed over.
void countMade(Player& player, int64_t recipe) {
    if (Value* known = findRow(player.recipes, recipe)) (*known)[2] = std::to_string(numberOf((*known)[2]) + 1);
}

bool isFactory(const Call& call, const Value& oven) {
    return call.tables.find("ShopItems", {{"ObjectNum", numberOf(oven[pieceType])}}).number("location_kind") == 1;
}

// A batch as it comes out of the oven.
struct Batch {
    int64_t recipe, count, experience;
};
// Everything is worked out from the oven's present state, so this must run before the state is set
// to idle. The result is plain numbers and outlives that reset.
Batch batchOf(Call& call, const Value& oven) {
    const Value& work = oven[pieceState];
    const int64_t recipe = numberOf(work[ovenRecipe]);
    // An end that lies ahead by no more than kClocksApart still counts as reached.
    call.need(numberOf(work[ovenEnd]) - call.now <= kClocksApart);
    const int64_t experience = recipeRow(call, recipe, numberOf(work[ovenLevel])).number("Exp");
    return {recipe,
            researchedCount(call, numberOf(work[ovenCount]), isFactory(call, oven) ? factoryCount : machineCount),
            withSkill(call, experience, moreExperience, numberOf(oven[pieceClerk]))};
}

Value start(Call& call) {
    const int64_t recipe = call.number(3), level = call.number(4);
    Value& oven = needOven(call, call.number(1));
    const int64_t end =
        call.now + researchedTime(call, call.number(6), isFactory(call, oven) ? factoryTime : machineTime);
    const TableRow& row = recipeRow(call, recipe, level);
    const TableRow& machine = call.tables.find("ShopItems", {{"ObjectNum", numberOf(oven[pieceType])}});
    // With time_making 3600 and Time_Bonus 10 this gives 3600 * 90 / 100 = 3240, and the time sent
    // with the call may not be shorter.
    const int64_t seconds = row.number("time_making") * (100 - machine.number("Time_Bonus")) / 100;
    call.need(numberOf(oven[pieceState][ovenRecipe]) < 0 && isBatch(call, row, call.number(5)) &&
              call.number(6) >= seconds);
    call.need(knows(findRow(call.player.recipes, recipe), level));
    // Materials are used only once the oven, the amount, the time and the recipe's level have been
    // checked.
    call.useMaterials(row, "mtrl%d_no", "mtrl%d_qty");
    // The time is stored as it was sent, while the end already has the research in it, so the two
    // need not agree.
    oven[pieceState] = list(recipe, level, -1, call.number(5), call.number(6), end, -1);
    countMade(call.player, recipe);
    countAchievement(call, achievedBaking, recipe);
    workForGuild(call.player, bakingDeed);
    return list(0, recipe, end, call.player.inventory);
}

Value take(Call& call) {
    Value& work = needWork(call, call.number(1));
    const Batch batch = batchOf(call, needOven(call, call.number(1)));
    call.player.add(goods, batch.recipe, batch.count);
    call.player["exp"] += batch.experience;
    work = idleState(11);
    return list(call.player.inventory, batch.experience);
}

// From the oven straight onto a stand.
Value takeToStand(Call& call) {
    Value& work = needWork(call, call.number(1));
    Value& stand = call.need(call.player.piece(call.number(2)));
    call.need(isStand(stand) && numberOf(stand[pieceState][standRecipe]) < 0);
    const Batch batch = batchOf(call, needOven(call, call.number(1)));
    // The goods never pass through the inventory. The level is read from the oven here, so the
    // reset must stay below.
    stand[pieceState] =
        list(batch.recipe, work[ovenLevel], batch.count, batch.count, call.number(3), dateText(call.now), -1);
    call.player["exp"] += batch.experience;
    work = idleState(11);
    return list(dateText(call.now), batch.experience);
}

Value finishForCash(Call& call) {
    Value& work = needWork(call, call.number(1));
    const TableRow& row = recipeRow(call, numberOf(work[ovenRecipe]), numberOf(work[ovenLevel]));
    const bool isFree = call.number(3);   // the tutorial's first time
    if (!isFree)
        payForHurry(call, numberOf(work[ovenEnd]) - call.now, call.number(2), row.number("make_cash"),
                    row.number("make_add_cash"));
    // Only the end moves. The batch stays in the oven until take or takeToStand fetches it, and
    // batchOf then finds it done.
    work[ovenEnd] = call.now;
    call.answer["sdata"]["cash"] = call.player["cash"];   // told even if it was free
    return list();
}

// Each item saves half an hour. A special recipe keeps its end as a date.
Value hurry(Call& call) {
    enum { special = 1 };
    const int64_t saved = call.number(2) * secondsPerTimeItem;
    call.use(ticket, timeItem, call.number(2));
    if (call.number(3) != special) {
        Value& work = needWork(call, call.number(1));
        // Two items save 3600 seconds; with only 1000 left the end becomes now and not a moment in
        // the past.
        work[ovenEnd] = std::max(call.now, numberOf(work[ovenEnd]) - saved);
        return list(0, work[ovenEnd], call.player.inventory);
    }
    Value& work = call.need(call.player.piece(call.number(1)))[pieceState];
    // This state has three columns with the end as text in the last, unlike the seven that start
    // writes.
    call.need(work.size() == 3 && numberOf(work[0]) >= 0);
    work[2] = dateText(std::max(call.now, timeOf(textOf(work[2])) - saved));
    return list(0, work[2], call.player.inventory);
}

// The kinds describe the arguments from number 1 on, so their order must match the indexes in the
// handlers. Discarding empties the oven and gives nothing back.
const Commands oven{
    {"dpproductcraft", {Is::piece, Is::number, Is::recipe, Is::number, Is::count, Is::seconds}, start},
    {"funcrecipetake", {Is::piece}, take},
    {"bakingharvest", {Is::piece, Is::piece, Is::seconds}, takeToStand},
    {"bakingharvestcash", {Is::piece, Is::amount, Is::gift}, finishForCash},
    {"buffitemuse", {Is::piece, Is::count, Is::flag}, hurry},
    {"recipecreatediscard",
     {Is::piece},
     [](Call& call) { return needWork(call, call.number(1)) = idleState(11), list(); }},
    {"recipecreatecomplete", noted},
};

}  // namespace

// Only full half hours count: with 5400 seconds left, a price of 2 and 1 for each half hour, at
// least 2 + 1 * 3 = 5 is needed, with 5399 only 4. What is paid is the sum sent, not this minimum.
void payForHurry(Call& call, int64_t left, int64_t cash, int64_t price, int64_t forHalfHour) {
    call.need(left <= kClocksApart ||
              cash >= price + forHalfHour * (left / secondsPerTimeItem));  // asked for a little earlier
    call.pay("cash", cash);
}

// A selling_qty of 15 allows 1 to 30 pieces.
bool isBatch(const Call&, const TableRow& recipe, int64_t count) {
    return count > 0 && count <= 2 * recipe.number("selling_qty", 10);
}

const TableRow& recipeRow(const Call& call, int64_t recipe, int64_t level) {
    return call.needRow("recipe", {{"RecipeNum", recipe}, {"lv", level}});
}

}  // namespace demo
