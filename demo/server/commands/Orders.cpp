// The order boards: customers ask for boxes of goods, and the drone for a whole sheet of them. The game draws the
// orders; the server keeps them, and pays.
#include <algorithm>

#include "server/Guilds.h"
#include "server/Reward.h"

namespace demo {
namespace {

constexpr int droneOrder = 10;
constexpr char noTime[] = "000000000000";

enum OrderState { waiting = 1, running, packed, coolingDown };
enum BoxColumn { boxKind, boxItem, boxCount, boxState, boxHelper, boxGold, boxExperience, boxHelperMember, boxPhoto, boxCash };
enum BoxState { open, packedByPlayer, helpAskedOfFriends, packedByFriend, helpAskedOfGuild };

// Both kinds of orders are kept alike: {id, difficulty, state, time, story, boxes, rewards: [...]}.
Value& orders(Player& player) { return player.more["orders"]; }

Value& needOrder(Call& call, int64_t id) {
    Value& order = orders(call.player)[std::to_string(id)];
    call.need(!order.isNull());
    return order;
}

Value newOrder(Call& call, int64_t seconds, int64_t difficulty, int64_t story, const std::string& boxes) {
    const auto parsed = parseJson(boxes);
    call.need(parsed && parsed->isArray());
    Value order(Json::objectValue);
    order["difficulty"] = difficulty;
    order["state"] = running;
    order["time"] = dateText(call.now + seconds);
    order["story"] = story;
    order["boxes"] = *parsed;
    orders(call.player)[std::to_string(call.number(1))] = order;
    return order["time"];
}

// Kinds up to 5 are sorts of material; those above are numbered as in the bag.
int bagType(const Value& box) { return numberOf(box[boxKind]) <= 5 ? material : static_cast<int>(numberOf(box[boxKind])); }

int64_t priceOfMissing(int64_t missing, int64_t wanted, int64_t cash) {
    constexpr int64_t least = 3;
    return std::max(least, missing * cash / std::max<int64_t>(1, wanted));
}

// Packed with the goods, with an order ticket, or for cash in place of what is missing.
void packBox(Call& call, bool withTicket) {
    constexpr int orderTicket = 175;
    Value& order = needOrder(call, call.number(1));
    const auto index = static_cast<Json::ArrayIndex>(call.number(2));
    call.need(order["state"] == running && order["boxes"].isValidIndex(index));
    Value& box = order["boxes"][index];
    call.need(box[boxState] != packedByPlayer && box[boxState] != packedByFriend);
    const int64_t wanted = numberOf(box[boxCount]), item = numberOf(box[boxItem]);
    const int64_t held = std::min(wanted, call.player.count(bagType(box), item));
    if (withTicket) {
        call.use(ticket, orderTicket, 1);
    } else if (call.number(3) > 0) {
        call.need(call.number(3) == priceOfMissing(wanted - held, wanted, numberOf(box[boxCash])));
        call.pay("cash", call.number(3));
        if (held > 0) call.use(bagType(box), item, held);
    } else {
        call.use(bagType(box), item, wanted);
    }
    call.player["gold"] += std::max<int64_t>(0, numberOf(box[boxGold]));
    call.player["exp"] += std::max<int64_t>(0, numberOf(box[boxExperience]));
    box[boxState] = packedByPlayer;
    const auto isOpen = [](const Value& b) { return b[boxState] != packedByPlayer && b[boxState] != packedByFriend; };
    if (std::none_of(order["boxes"].begin(), order["boxes"].end(), isOpen)) order["state"] = packed;
}

// An order brings only so many of the boxes that were drawn for it.
Value openRewardBoxes(Call& call, const Value& boxes, int64_t count) {
    Value rewards = list();
    for (const Value& box : boxes)
        if (static_cast<int64_t>(rewards.size()) < count) rewards.append(openBox(call, numberOf(box)));
    return rewards;
}

void coolDown(Call& call, Value& order, int64_t seconds) {
    order["state"] = coolingDown;
    order["time"] = dateText(call.now + std::max<int64_t>(0, seconds));
    order["boxes"] = list();
}

Value board(Call& call) {
    Value rows = list();
    if (call.number(0) != call.player.id) return list(rows, 0);   // neighbours need no help yet
    const Value& all = orders(call.player);
    for (auto order = all.begin(); order != all.end(); ++order) {
        if (numberOf(order.name()) == droneOrder) continue;
        const Value& o = *order;
        rows.append(list(0, numberOf(order.name()), o["difficulty"], o["state"], writeJson(o["boxes"]), o["time"], o["story"],
                         o["rewardBoxes"], o["gold"], o["exp"], o["points"]));
    }
    return list(rows, 0);
}

Value addOrder(Call& call) {
    const Value end = newOrder(call, call.number(4), call.number(2), call.number(5), call.text(3));
    Value& order = needOrder(call, call.number(1));
    order["rewardBoxes"] = call.number(6);
    order["gold"] = call.number(7);
    order["exp"] = call.number(8);
    order["points"] = call.number(9);
    return end;
}

Value completeOrder(Call& call) {
    Value& order = needOrder(call, call.number(1));
    call.need(order["state"] == packed);
    call.player["gold"] += numberOf(order["gold"]);
    call.player["exp"] += numberOf(order["exp"]);
    const Value rewards = openRewardBoxes(call, call.rows(2), numberOf(order["rewardBoxes"]));
    coolDown(call, order, call.number(3));
    workForGuild(call.player, orderDeed);
    call.allTotals = true;
    return list(order["time"], rewards);
}

// Ends a break: for nothing only once it is over.
int64_t priceOfRest(Call& call, const Value& order) {
    const int64_t left = timeOf(textOf(order["time"])) - call.now;
    const TableRow& rules = call.tables.all("gameData").front();
    return left < 2 ? 0 : (left - 1) * rules.number("order_cooltime_cash", 1) / rules.number("order_cooltime_coef", 300);
}

// Ends the time of cooling down, or takes an order off the board whose time is over.
Value clearOrder(Call& call) {
    Value& order = needOrder(call, call.number(1));
    const bool isOver = timeOf(textOf(order["time"])) - call.now < 2;
    call.need(order["state"] == coolingDown ? call.number(2) >= priceOfRest(call, order) : isOver);
    call.pay("cash", call.number(2));
    order["state"] = waiting;
    order["time"] = noTime;
    order["boxes"] = list();
    call.allTotals = true;
    return list();
}

Value askForHelp(Call& call) {
    enum { friends = 0 };
    Value& order = needOrder(call, call.number(1));
    const auto index = static_cast<Json::ArrayIndex>(call.number(2));
    call.need(order["boxes"].isValidIndex(index));
    order["boxes"][index][boxState] = call.number(3) == friends ? helpAskedOfFriends : helpAskedOfGuild;
    return list();
}

Value droneOrders(Call& call) {
    const Value& o = orders(call.player)[std::to_string(droneOrder)];
    if (o.isNull() || call.number(0) != call.player.id) return list(list(), 0);
    Value row = list(0, droneOrder, o["difficulty"], o["state"], o["time"], o["story"]);
    for (const Value& reward : o["rewards"]) row.append(reward);   // [gold, exp, gold, exp, boxes, points, points]
    row.append(writeJson(o["boxes"]));
    return list(list(row), 0);
}

Value addDroneOrder(Call& call) {
    const Value end = newOrder(call, call.number(3), call.number(2), call.number(4), call.text(12));
    Value& rewards = needOrder(call, call.number(1))["rewards"];
    for (int i = 5; i <= 11; ++i) rewards.append(call.number(i));
    return end;
}

// A sheet with some boxes packed pays its first reward, a full one the second as well.
Value completeDroneOrder(Call& call) {
    Value& order = needOrder(call, call.number(1));
    call.need(order["state"] == running || order["state"] == packed);
    const Value& rewards = order["rewards"];
    const bool full = order["state"] == packed;
    const int64_t gold = numberOf(rewards[0]) + (full ? numberOf(rewards[2]) : 0);
    const int64_t experience = numberOf(rewards[1]) + (full ? numberOf(rewards[3]) : 0);
    call.player["gold"] += gold;
    call.player["exp"] += experience;
    const Value inside = openRewardBoxes(call, call.rows(2), call.number(4));
    coolDown(call, order, call.number(3));
    return list(order["time"], gold, experience, inside);
}

const Commands boards{
    {"ordersheetlist", board},
    {"ordersheetadd", addOrder},
    {"ordersheetindividualreward", [](Call& call) {
         packBox(call, call.number(6));
         call.allTotals = true;
         return call.player.inventory;
     }},
    {"ordersheettotalreward", completeOrder},
    {"ordersheetcooltimereset", clearOrder},
    {"ordersheetdel", clearOrder},
    {"ordersheethelpme", askForHelp},
    {"dron_order_list", droneOrders},
    {"dron_order_set", addDroneOrder},
    {"dron_order_sub_complete", [](Call& call) {
         packBox(call, call.number(5));
         return call.player.inventory;
     }},
    {"dron_order_total_complete", completeDroneOrder},
    {"dron_order_cool_reset", noted},
    {"ordersheetranklist", [](Call&) { return list(list(), list("0", "0", "0")); }},
    {"ordersheetrankreward", noted},
};

}  // namespace
}  // namespace demo
