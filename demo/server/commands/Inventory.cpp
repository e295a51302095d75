// The bag: what is in it, what it is worth, and how much fits in.
#include <algorithm>

#include "server/Command.h"

namespace demo {
namespace {

// Gold for a single piece, which sell multiplies by the count. The third is cut to a whole number
// first, so ten goods with a Price of 100 bring 330, not 333. A type outside the three cases is
// worth 0, yet sell still takes it out of the bag.
int64_t priceOf(Call& call, int64_t type, int64_t id) {
    switch (type) {
        case material: return call.tables.find("recipe_mtrl", {{"mtrlNum", id}}).number("sell_cost");
        case goods: return call.tables.find("recipe", {{"RecipeNum", id}}).number("Price") / 3;
        case specialGoods: return call.tables.find("SpecialRecipe", {{"No", id}}).number("inven_sell", 1);
        default: return 0;
    }
}

// One entry with a count, or several whole ones. What is gone already is worth nothing.
Value sell(Call& call) {
    Player& player = call.player;
    const auto sellEntry = [&](int64_t key, int64_t count) -> int64_t {
        const Value* item = findRow(player.inventory, key);
        if (!item) return 0;
        const int64_t held = numberOf((*item)[3]), sold = count < 0 ? held : count;
        call.need(sold <= held);
        player["gold"] += priceOf(call, numberOf((*item)[1]), numberOf((*item)[2])) * sold;
        // Ten held and four sold leave a row with 6. When all ten go, the row goes too, so no sale
        // leaves an entry with a count of 0.
        if (held > sold) (*findRow(player.inventory, key))[3] = held - sold;
        else removeRow(player.inventory, key);
        return held - sold;
    };
    if (!call.at(1).isArray()) {
        // To sellEntry a negative count means the whole entry. Without this check a request for -1
        // pieces would sell all of them.
        call.need(call.number(2) > 0);
        const int64_t left = sellEntry(call.number(1), call.number(2));
        return list(player["gold"], left);
    }
    // A key that is listed twice is paid once, since the first pass has removed its row.
    for (const Value& key : call.at(1)) sellEntry(numberOf(key), -1);
    return list(player["gold"]);
}

// A new level brings "goods 1", which is the first recipe of the book: its number differs from world to world.
Value receive(Call& call) {
    const int64_t type = call.number(1), id = call.number(2), count = call.believe(Player::things, call.number(3));
    call.need(count > 0);
    // A goods number that the book knows is taken as it is. Otherwise it is read as a level: if no
    // recipe has the number 1, "goods 1" becomes the recipe with limit_level 1 and lv 1.
    const bool isPlace = type == goods && call.tables.find("recipe", {{"RecipeNum", id}}).number("RecipeNum") != id;
    const int64_t item = isPlace ? call.needRow("recipe", {{"limit_level", id}, {"lv", 1}}).number("RecipeNum") : id;
    if (type == specialGoods) call.needRow("SpecialRecipe", {{"No", item}});
    else if (type != goods) call.needRow("recipe_mtrl", {{"mtrlNum", item}});
    return list(call.player.add(static_cast<int>(type), item, count));
}

// Takes what he has of the materials, and answers what the others cost.
int64_t cashForMissing(Call& call, const TableRow& row) {
    int64_t cash = 0;
    for (const char* column : {"mtrl1", "mtrl2", "mtrl3"}) {
        const auto need = row.numbers(column);
        if (need.size() < 2 || need[0] < 1) continue;
        // With 5 needed, 3 held and a mtrlCash of 2, three are used and 4 is added to the cash.
        // Each column is settled before the next is read, so two columns with the same material do
        // not count the same pieces twice.
        const int64_t held = std::min(need[1], call.player.count(material, need[0]));
        cash += (need[1] - held) * call.tables.find("recipe_mtrl", {{"mtrlNum", need[0]}}).number("mtrlCash");
        if (held > 0) call.use(material, need[0], held);
    }
    return cash;
}

// The next grade costs gold and materials, or gems for the materials that are missing.
Value extend(Call& call, const char* grade, const char* table) {
    const bool withCash = call.number(1);
    const int64_t next = numberOf(call.player.more[grade]) + 1;
    // The row is that of the grade to be reached: at grade 2 it is the one with index 3.
    const TableRow& row = call.needRow(table, {{"index", next}});
    if (withCash) {
        // This way asks for no gold. The materials at hand are used up before the cash is paid,
        // because the argument is worked out first.
        call.pay("cash", cashForMissing(call, row));
    } else {
        call.useMaterials(row, {"mtrl1", "mtrl2", "mtrl3"});
        call.pay("gold", row.number("gold"));
    }
    call.player.more[grade] = next;
    if (withCash) return list(next, call.player.inventory);
    return list(list(next, call.player["gold"]), call.player.inventory);
}

Value mix(Call& call) {
    const TableRow& row = call.needRow("Mix_mtrl", {{"ID", call.number(1)}});
    const int64_t times = call.number(2);
    // A negative number would turn the costs and the reward below around.
    call.need(times > 0);
    call.use(static_cast<int>(row.number("req_type")), row.number("req_no"), row.number("req_qty") * times);
    call.pay("gold", row.number("cost_gold") * times);
    call.player.add(static_cast<int>(row.number("rwd_type")), row.number("rwd_no"), row.number("rwd_qty") * times);
    return call.player.inventory;
}

const Commands inventory{
    {"inventoryitemlist", [](Call& call) { return call.player.inventory; }},
    {"getinventory", [](Call& call) { return call.player.inventory; }},
    {"setinventoryitem", {Is::number, Is::number, Is::count}, receive},
    {"ordermtrlsell", {Is::keys, Is::count}, sell},
    {"buy_invengrade", {Is::flag}, [](Call& call) { return extend(call, "inven_grade", "inventory_extendtable"); }},
    {"buy_equipinvengrade",
     {Is::flag},
     [](Call& call) { return extend(call, "equipinven_grade", "gear_extendtable"); }},
    {"item_mix", {Is::number, Is::count}, mix},
};

}  // namespace
}  // namespace demo
