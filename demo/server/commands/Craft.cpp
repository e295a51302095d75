// The workshop: items become equipment, furniture or mercenaries in up to three slots.
#include "server/Reward.h"

namespace demo {
namespace {

// A player's workshop is kept as lists of rows: the recipes he knows, and the slots where
// something is being made. learn adds a recipe to the first list. start demands that recipe and a
// vacant slot, takes materials and gold, and writes a row with the time when the work ends. finish
// works out from that time what is left to wait or to pay, frees the slot and hands over the
// product. openSlot raises the number of slots that start accepts.
enum SlotColumn { slotNumber, slotRecipe, slotStart, slotEnd };

// Gives a reference into the player's data, so that what callers append is kept. The first access
// puts an empty list there.
Value& workshop(Player& player, const char* part) {
    Value& value = player.more["workshop"][part];
    if (value.isNull()) value = list();
    return value;
}

Value& slots(Player& player) { return workshop(player, "slots"); }
Value& known(Player& player) { return workshop(player, "known"); }

// Only extra slots are counted in "bought", the first one is free: with 2 bought, slots 1 to 3 can
// be used.
int64_t openSlots(Player& player) { return 1 + numberOf(player.more["workshop"]["bought"]); }

const TableRow& recipe(Call& call, int64_t number) { return call.needRow("CraftRecipe", {{"No", number}}); }

Value learn(Call& call) {
    const int64_t number = call.number(1);
    const TableRow& row = recipe(call, number);
    // Paying and adding belong together in here, so a recipe that is known already costs nothing
    // and is not listed twice.
    if (!findRow(known(call.player), number)) {
        call.pay("gold", row.number("req_gold"));
        known(call.player).append(list(std::to_string(number)));
    }
    return known(call.player);
}

Value openSlot(Call& call) {
    // The table is asked for the slot that is to be opened, so the first purchase reads Index 2.
    const int64_t number = openSlots(call.player) + 1;
    const TableRow& row = call.needRow("CraftSlotExtendTable", {{"Index", number}});
    for (const char* column : {"mtrl1", "mtrl2", "mtrl3"}) {   // what is missing is paid for
        const auto need = row.numbers(column);
        if (need.size() < 2 || need[0] <= 0) continue;
        // Of 5 wanted and 3 held, 3 are used up and the other 2 are paid for at mtrlCash each.
        const int64_t held = std::min(need[1], call.player.count(material, need[0]));
        if (held < need[1])
            call.pay("cash", (need[1] - held) * call.needRow("recipe_mtrl", {{"mtrlNum", need[0]}}).number("mtrlCash"));
        if (held > 0) call.use(material, need[0], held);
    }
    if (row.number("gold") > 0) call.pay("gold", row.number("gold"));
    else if (row.number("cash") > 0) call.pay("cash", row.number("cash"));
    // Less one again, because openSlots adds the free slot itself.
    call.player.more["workshop"]["bought"] = number - 1;
    return list(number, call.player.inventory);
}

Value start(Call& call) {
    const int64_t number = call.number(1), slot = call.number(2);
    const TableRow& row = recipe(call, number);
    call.need(slot >= 1 && slot <= openSlots(call.player) && !findRow(slots(call.player), slot));
    call.need(findRow(known(call.player), number));
    const auto kinds = row.numbers("mtrl_kind"), items = row.numbers("mtrl_no"), counts = row.numbers("mtrl_qty");
    // Kind, item and count stand at the same place of three lists. The shortest sets the limit,
    // and an item of 0 is an empty place.
    for (size_t i = 0; i < std::min({kinds.size(), items.size(), counts.size()}); ++i)
        if (items[i] > 0) call.use(static_cast<int>(kinds[i]), items[i], counts[i]);
    call.pay("gold", std::max<int64_t>(0, row.number("making_gold")));
    // The values must stay in the order of SlotColumn, as finish reads them by it.
    slots(call.player).append(list(slot, number, call.now, call.now + row.number("cost_time"), 0));
    return list(slots(call.player), call.player.inventory);
}

Value finish(Call& call) {
    constexpr RewardType kRewardOf[] = {gearReward, furnitureReward, heroReward};   // by what the recipe makes
    const Value slot = call.need(findRow(slots(call.player), call.number(1)));
    const TableRow& row = recipe(call, numberOf(slot[slotRecipe]));
    const int64_t left = std::max<int64_t>(0, numberOf(slot[slotEnd]) - call.now);
    const bool forCash = call.number(2);
    call.need(forCash || left <= kClocksApart);
    // Adding 59 rounds up: 90 seconds at 2 a minute are (180 + 59) / 60 = 3. Once the time is
    // over, left is 0 and so is the price.
    if (forCash) call.pay("cash", (left * row.number("cost_cash") + 59) / 60);   // by the minute
    removeRow(slots(call.player), call.number(1));
    const auto text = [&](const char* column) { return std::to_string(row.number(column)); };
    // rwd_kind counts from 1, the array from 0: kind 2 is furniture.
    pay(call.player, kRewardOf[row.number("rwd_kind") - 1], text("rwd_no"));
    return list(list(text("rwd_kind"), text("rwd_no"), text("rwd_qty")), slots(call.player));
}

const Commands craft{
    {"recipefactorymy", [](Call& call) { return known(call.player); }},
    {"recipefactorylearn", {Is::number}, learn},
    {"recipefactorypanel", [](Call& call) { return Value(std::to_string(openSlots(call.player))); }},
    {"recipefactorypanelopen", openSlot},
    {"recipefactorymakinglist", [](Call& call) { return slots(call.player); }},
    {"recipefactorymaking", {Is::number, Is::number}, start},
    {"recipefactorymakingcomplete", {Is::number, Is::flag}, finish},
};

}  // namespace
}  // namespace demo
