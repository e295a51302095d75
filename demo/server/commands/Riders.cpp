// Delivery riders: bought, sent out with goods, and back with gold after a while.
#include <algorithm>

#include "server/Bonuses.h"

namespace demo {
namespace {

// A rider's row as it is kept in the player's data. Key and number are the same value, because buy
// writes the number into both. The task is 0 while he is free, and the end is a point in time kept
// as text, "0" when there is none. Gold and experience are fixed when he leaves and wait here
// until collect pays them.
enum RiderColumn { riderKey, riderNumber, riderPlaced, riderTask, riderEnd, riderGold, riderExp };

// Whether the first one has been hired. All others were bought.
bool isHired(const Call& call, const Value& rider) {
    // Placed may go back to 0 when he rests, so the column alone can't tell; the flag "riderHired"
    // remembers it.
    return rider[riderKey] != 1 || rider[riderPlaced] == 1 || call.player.more.isMember("riderHired");
}

// The first one waits behind the shop until the player hires him.
Value& riders(Player& player) {
    Value& riders = player.more["riders"];
    // Written on first use, so the row of the first rider is there before anyone pays for him.
    // That is also why buy refuses number 1 until he has been sold.
    if (riders.isNull()) riders = list(list(1, 1, 0, 0, "0", 0, 0));
    return riders;
}

Value& needRider(Call& call, int index) { return call.need(findRow(riders(call.player), call.number(index))); }

// Who was hired and rests is told from him who has still to be hired.
Value listed(Call& call) {
    constexpr int rests = 2;
    // A copy, so that the 2 for resting goes into the answer and not into the kept rows, where
    // place and open write 0 or 1.
    Value rows = riders(call.player);
    for (Value& rider : rows)
        if (rider[riderPlaced] == 0 && isHired(call, rider)) rider[riderPlaced] = rests;
    return rows;
}

// For the first hour as told, then for each hour.
int64_t priceToReturn(int64_t price, int64_t seconds) {
    constexpr int64_t hour = 3600;
    // Rounded up to whole gems: at a price of 5, 5400 seconds come to (27000 + 3599) / 3600 = 8,
    // while 600 seconds cost the full 5.
    return seconds < hour ? price : std::max<int64_t>(1, (seconds * price + hour - 1) / hour);
}

Value buy(Call& call) {
    const int64_t number = call.number(1);
    const TableRow& row = call.needRow("rider", {{"rider_num", number}});
    // One of each number, since the number serves as the key by which the other commands find the
    // row.
    call.need(!findRow(riders(call.player), number));
    constexpr int inGems = 2;   // else in gold
    const bool forGold = row.number("Price_type") != inGems;
    call.pay(forGold ? "gold" : "cash", row.number("Price"));
    riders(call.player).append(list(number, number, 0, 0, "0", 0, 0));
    // Without this a first rider who was sold and bought again would count as still to be hired,
    // as his new row isn't placed.
    if (number == 1) call.player.more["riderHired"] = 1;
    return list(number, number, forGold ? row.number("Price") : 0, forGold ? 0 : row.number("Price"));
}

Value sell(Call& call) {
    const Value& rider = needRider(call, 1);
    const int64_t key = numberOf(rider[riderKey]);
    // A tenth of the price, rounded down: 1255 gives 125. Whoever was never hired brings nothing.
    // This must be worked out before the row is removed, as rider refers to it.
    if (isHired(call, rider))
        call.player["gold"] += call.tables.find("rider", {{"rider_num", key}}).number("Price") / 10;
    removeRow(riders(call.player), key);
    return list(0);
}

Value place(Call& call) {
    Value& rider = needRider(call, 1);
    call.need(isHired(call, rider));
    if (rider[riderKey] == 1) call.player.more["riderHired"] = 1;   // and stays so when he rests
    rider[riderPlaced] = call.number(2);
    return list();
}

Value open(Call& call) {
    const TableRow& row = call.needRow("rider", {{"rider_num", call.number(1)}});
    Value& rider = needRider(call, 1);
    // Asked again, it costs nothing, because the first time has set the flag.
    if (!isHired(call, rider)) call.pay("gold", row.number("Price"));
    rider[riderPlaced] = call.player.more["riderHired"] = 1;
    return list();
}

Value sendOut(Call& call) {
    const TableRow& task = call.needRow("deliverylist", {{"Task_Num", call.number(1)}});
    Value& rider = needRider(call, 2);
    // He must stand in his place and have no task, else the new one would overwrite the gold and
    // experience of the old.
    call.need(numberOf(rider[riderPlaced]) && numberOf(rider[riderTask]) <= 0);
    if (task.number("mtrl_type") > 0)
        call.use(static_cast<int>(task.number("mtrl_type1")), task.number("mtrl_type"), task.number("Task_mtrl"));
    if (task.number("mtrl2_type") > 0)
        call.use(static_cast<int>(task.number("mtrl2_type2")), task.number("mtrl2_type"), task.number("Task_mtrl2"));
    const int64_t end = call.now + researchedTime(call, task.number("Task_Time"), deliveryTime);
    rider[riderTask] = call.number(1);
    rider[riderEnd] = std::to_string(end);
    // Research counts here as it is at the start. The reward in goods is counted in collect, with
    // the research of that moment.
    rider[riderGold] = researchedCount(call, task.number("gold"), deliveryReward);
    rider[riderExp] = researchedCount(call, task.number("xp"), deliveryReward);
    return list(end, rider[riderGold], rider[riderExp], call.player.inventory);
}

Value collect(Call& call) {
    Value& rider = needRider(call, 1);
    const bool early = call.number(2);
    const TableRow& task = call.needRow("deliverylist", {{"Task_Num", numberOf(rider[riderTask])}});
    const int64_t left = numberOf(rider[riderEnd]) - call.now;
    // Paying is for those who come early; with the flag set but the time already over, nothing is
    // charged.
    call.need(early || left <= 0);
    if (left > 0) call.pay("cash", priceToReturn(task.number("finish_cash"), left));
    const int64_t gold = numberOf(rider[riderGold]), experience = numberOf(rider[riderExp]);
    const int64_t count = researchedCount(call, task.number("reward_count"), deliveryReward);
    call.player["gold"] += gold;
    call.player["exp"] += experience;
    const int64_t item = task.number("reward_ID"), type = task.number("reward_type");
    if (item > 0 && count > 0) call.player.add(static_cast<int>(type), item, count);
    // With the task back at 0 sendOut accepts him again. The amounts were copied above, as the
    // answer still needs them.
    rider[riderTask] = rider[riderGold] = rider[riderExp] = 0;
    rider[riderEnd] = "0";
    return list(early ? 1 : 0, gold, experience, call.player.inventory,
                list(std::to_string(type), std::to_string(item), std::to_string(count)));
}

const Commands rider{
    {"myrider", listed},
    {"riderbuy", {Is::number}, buy},
    {"ridersell", {Is::number}, sell},
    {"riderplace", {Is::number, Is::flag}, place},
    {"rideropen", {Is::number}, open},
    {"ridertaskset", {Is::number, Is::number}, sendOut},
    {"ridertaskcollect", {Is::number, Is::flag}, collect},
};

}  // namespace
}  // namespace demo
