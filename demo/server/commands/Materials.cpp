// Where materials come from: the material shop and the farm.
#include <algorithm>

#include "server/Achievements.h"
#include "server/Bonuses.h"

namespace demo {
namespace {

// Positions in one stored order. The function order writes the four columns in this sequence and
// deliver reads them back by index, so the two must change together; numbers need numberOf on the
// way out.
enum OrderColumn { orderId, orderMaterial, orderGrade, orderEnd };   // all texts

// Gives a reference into the player's own data and puts an empty list there on first use, so
// callers can append and remove in place.
Value& orders(Player& player) {
    Value& orders = player.more["materialOrders"];
    if (orders.isNull()) orders = list();
    return orders;
}

const TableRow& grade(Call& call, int64_t number) { return call.needRow("recipe_mtrl2", {{"index", number}}); }

// Argument 1 is the material, 2 the grade. The grade sets price, time and quantity; the material
// decides what arrives. Both must exist, and a place must be free, before gold is taken.
Value order(Call& call) {
    const int64_t kind = call.number(1), number = call.number(2);
    const TableRow& row = grade(call, number);
    call.needRow("recipe_mtrl", {{"mtrlNum", kind}});
    call.need(orders(call.player).size() < numberOf(call.player.more["order_inven"]));
    call.pay("gold", row.number("cost"));
    // The new row's key comes from the list as it stands before the append.
    return orders(call.player)
        .append(list(std::to_string(nextKey(orders(call.player))), std::to_string(kind), std::to_string(number),
                     dateText(call.now + row.number("time"))));
}

// The whole delivery comes at once. A price in cash ends the waiting.
Value deliver(Call& call) {
    // This is a copy on purpose: the row is removed from the list below, and its material is still
    // needed after that.
    const Value order = call.need(findRow(orders(call.player), call.number(1)));
    const TableRow& row = grade(call, numberOf(order[orderGrade]));
    // While more than kClocksApart remains, the cash offered must equal the grade's price exactly.
    if (timeOf(textOf(order[orderEnd])) - call.now > kClocksApart) call.need(call.number(2) == row.number("cash"));
    call.pay("cash", call.number(2));
    removeRow(orders(call.player), call.number(1));
    return list(call.player.add(material, numberOf(order[orderMaterial]), row.number("quantity")));
}

Value buyBox(Call& call) {
    // The price is looked up under the size that the store will have: going from 2 to 3 pays the
    // row with index 3.
    const int64_t next = numberOf(call.player.more["order_inven"]) + 1;
    call.pay("cash", call.needRow("recipe_mtrl2_extendtable", {{"index", next}}).number("cash"));
    call.player.more["order_inven"] = next;
    return Value(next);
}

// The next grade costs either cash alone, or gold together with up to three materials. The second
// way also changes gold and inventory, so its answer carries those too.
Value buyGrade(Call& call) {
    const bool withCash = call.number(1);
    const int64_t next = numberOf(call.player.more["order_grade"]) + 1;
    const TableRow& row = grade(call, next);
    if (!withCash) call.useMaterials(row, {"extend_mtrl1", "extend_mtrl2", "extend_mtrl3"});
    call.pay(withCash ? "cash" : "gold", row.number(withCash ? "cash_extend" : "extend_gold"));
    call.player.more["order_grade"] = next;
    if (withCash) return Value(next);
    return list(list(next, call.player["gold"]), call.player.inventory);
}

// The two entries of a farm piece's state. A field with nothing sown holds -1 in both.
enum FarmState { farmTask, farmEnd };

bool isField(const Value& piece) { return piece[pieceKind] == 43; }

Value plant(Call& call) {
    const int64_t task = call.number(1);
    const TableRow& row = call.needRow("task_mtrl", {{"taskNum", task}});
    const int64_t end = call.now + row.number("time");
    // The cost is paid once for each piece, so three fields at 10 cost 30; all of them share one
    // end time.
    for (const Value& key : call.rows(2)) {
        Value& piece = call.need(call.player.piece(numberOf(key)));
        call.need(piece[pieceState].size() == 2);
        call.pay(row.number("cost_type"), row.number("cost_value"));
        piece[pieceState] = list(task, end);
    }
    return list(task, call.rows(2), end);
}

ResearchEffect researchFor(int64_t furnitureKind) {
    constexpr int64_t tree = 44, animal = 46, boat = 47;
    return furnitureKind == tree     ? fruitCount
           : furnitureKind == animal ? animalCount
           : furnitureKind == boat   ? fishCount
                                     : cropCount;
}

// A tree, an animal or a boat goes on by itself; a field waits for new seed.
Value harvest(Call& call) {
    Value harvested = list();
    for (const Value& key : call.rows(1)) {
        Value* piece = call.player.piece(numberOf(key));
        // An unknown piece, or one without a two-part state, is passed over, and the rest are
        // still harvested.
        if (!piece || (*piece)[pieceState].size() != 2) continue;
        Value& state = (*piece)[pieceState];
        const int64_t type = numberOf((*piece)[pieceType]), task = numberOf(state[farmTask]);
        // A negative task means that none was chosen; the row is then found by the type of
        // furniture, and there is nothing to wait for.
        const TableRow& row = task >= 0 ? call.tables.find("task_mtrl", {{"taskNum", task}})
                                        : call.tables.find("task_mtrl", {{"furniture_Index", type}});
        if (row.empty()) continue;
        const int64_t left = task >= 0 ? numberOf(state[farmEnd]) - call.now : 0;
        constexpr int64_t kHalfHour = 1800, kTaught = 3;   // the first lesson harvests for nothing
        // Each half hour begun costs 1: 4000 seconds left give 4000 / 1800 + 1 = 3.
        if (left > 0 && !(call.number(2) && call.player.tutorial < kTaught)) call.pay("cash", left / kHalfHour + 1);
        call.player.add(
            material, row.number("mtrlNum"),
            researchedCount(call, row.number("reward_count", 1), researchFor(row.number("furniture_kind"))));
        call.player["exp"] += row.number("reward_exp");
        // The new round counts from now, not from the old end, so time spent ripe isn't made up.
        // The answer below reports this new state.
        state = isField(*piece) ? list(-1, -1) : list(row.number("taskNum"), call.now + row.number("time"));
        harvested.append(list(state[farmTask], numberOf(key), state[farmEnd], 1));
        countAchievement(call, achievedHarvest, row.number("mtrlNum"));
    }
    return list(harvested, call.player.inventory);
}

// The kinds in braces describe the arguments from 1 on, in the positions where the handlers read
// them.
const Commands materials{
    {"ordermtrllist", [](Call& call) { return orders(call.player); }},
    {"ordermtrl", {Is::number, Is::number}, order},
    {"ordermtrlcomplete", {Is::number, Is::amount}, deliver},
    {"buy_orderinven", buyBox},
    {"buy_ordergrade", {Is::flag}, buyGrade},
    {"makerecipemtrl", {Is::number, Is::rows}, plant},
    {"harvestrecipemtrl", {Is::rows, Is::gift}, harvest},
    {"addmtrl", {Is::number, Is::count}, [](Call& call) {
         // The count is the game's own claim, so it goes through believe first, and what comes out
         // must still be above zero.
         const int64_t count = call.believe(Player::things, call.number(2));
         call.need(count > 0);
         call.needRow("recipe_mtrl", {{"mtrlNum", call.number(1)}});
         return call.player.add(material, call.number(1), count)[3];
     }},
};

}  // namespace
}  // namespace demo
