// The order boards: customers ask for boxes of goods, and the drone for a whole sheet of them. The game draws the
// orders; the server keeps them, and pays.
#include <algorithm>

#include "server/Bonuses.h"
#include "server/Ending.h"
#include "server/Guilds.h"
#include "server/Neighbours.h"
#include "server/Reward.h"

namespace demo {
namespace {

// The drone's order lies among the others under this key; board leaves it out, and droneOrders
// reads it alone.
constexpr int droneOrder = 10;
// Stands in the time of an order that is waiting. newOrder tests for that state before it reads
// the time.
constexpr char noTime[] = "000000000000";

// An order becomes running in newOrder, packed with its last box, coolingDown once it is paid, and
// waiting again through clearOrder. The numbers are stored and sent to the game, so they must not
// shift.
enum OrderState { waiting = 1, running, packed, coolingDown };
// Positions in a box, which is a plain list. The game supplies the boxes of the player's own
// orders as JSON, and boxesOf builds a neighbour's in the same sequence.
enum BoxColumn {
    boxKind,
    boxItem,
    boxCount,
    boxState,
    boxHelper,
    boxGold,
    boxExperience,
    boxHelperMember,
    boxPhoto,
    boxCash
};
// A box starts open, may be offered to friends or to the guild, and ends in one of the two packed
// states that isPacked knows.
enum BoxState { open, packedByPlayer, helpAskedOfFriends, packedByFriend, helpAskedOfGuild };

// Both kinds of orders are kept alike: {id, difficulty, state, time, story, boxes, rewards: [...]}.
Value& orders(Player& player) { return player.more["orders"]; }

// Returns the stored order itself, so what callers change in it stays changed.
Value& needOrder(Call& call, int64_t id) {
    Value& order = orders(call.player)[std::to_string(id)];
    call.need(!order.isNull());
    return order;
}

Value newOrder(Call& call, int64_t seconds, int64_t difficulty, int64_t story, const std::string& boxes) {
    const auto parsed = parseJson(boxes);
    call.need(parsed && parsed->isArray());
    const Value& before = orders(call.player)[std::to_string(call.number(1))];
    // A place can be filled again if it is unused or waiting, or if its time has at most one
    // second left. That leaves a little room for clocks that differ.
    call.need(before.isNull() || before["state"] == waiting || timeOf(textOf(before["time"])) - call.now < 2);
    // Starting from an empty object drops what the former order left behind, such as its rewards
    // and the times at which help was asked.
    Value order(Json::objectValue);
    order["difficulty"] = difficulty;
    order["state"] = running;
    order["time"] = dateText(call.now + seconds);
    order["story"] = story;
    order["boxes"] = *parsed;
    orders(call.player)[std::to_string(call.number(1))] = order;
    return order["time"];
}

bool isPacked(const Value& box) { return box[boxState] == packedByPlayer || box[boxState] == packedByFriend; }

// Kinds up to 5 are sorts of material; those above are numbered as in the bag.
int bagType(const Value& box) {
    return numberOf(box[boxKind]) <= 5 ? material : static_cast<int>(numberOf(box[boxKind]));
}

// The full cash price is shared out by what is missing, rounded down, and at least 3. With 10
// wanted, 6 held and a price of 20 it is 4 * 20 / 10 = 8; with a price of 5 it would be 2 and
// becomes 3.
int64_t priceOfMissing(int64_t missing, int64_t wanted, int64_t cash) {
    constexpr int64_t least = 3;
    return std::max(least, missing * cash / std::max<int64_t>(1, wanted));
}

// Filled with the goods, with an order ticket, or for cash in place of what is missing.
void fillBox(Call& call, const Value& box, bool withTicket) {
    constexpr int orderTicket = 175;
    const int64_t wanted = numberOf(box[boxCount]), item = numberOf(box[boxItem]);
    // The boxes of his own orders were drawn by the game, so their counts can't be taken for
    // granted.
    call.need(wanted > 0);
    const int64_t held = std::min(wanted, call.player.count(bagType(box), item));
    // A ticket replaces the goods entirely: none are taken from the bag, and no cash is charged.
    if (withTicket) {
        call.use(ticket, orderTicket, 1);
    } else if (call.number(3) > 0) {
        // The offer must match the price worked out from the bag as it is now. Then the goods he
        // does have are used up as well.
        call.need(call.number(3) == priceOfMissing(wanted - held, wanted, numberOf(box[boxCash])));
        call.pay("cash", call.number(3));
        if (held > 0) call.use(bagType(box), item, held);
    } else {
        call.use(bagType(box), item, wanted);
    }
    // The gold passes believe before research raises it, so the bonus comes on top of the believed
    // sum.
    call.player["gold"] += researchedCount(call, call.believe(Player::gold, numberOf(box[boxGold])), orderGold);
    call.player["exp"] += call.believe(Player::experience, numberOf(box[boxExperience]));
}

Value& needUnpackedBox(Call& call, Value& order) {
    constexpr int packedAlready = 7540;
    // A negative number turns into a huge index here, and so fails the test below.
    const auto index = static_cast<Json::ArrayIndex>(call.number(2));
    call.need(order["boxes"].isValidIndex(index));
    Value& box = order["boxes"][index];
    // This refusal has a code of its own, apart from the other failures.
    call.need(!isPacked(box), packedAlready);              // by a friend, say
    return box;
}

void packBox(Call& call, bool withTicket) {
    Value& order = needOrder(call, call.number(1));
    Value& box = needUnpackedBox(call, order);
    call.need(order["state"] == running);
    fillBox(call, box, withTicket);
    box[boxState] = packedByPlayer;
    // The last box to be packed turns the whole order to packed, which completeOrder requires.
    if (std::all_of(order["boxes"].begin(), order["boxes"].end(), isPacked)) order["state"] = packed;
}

// --- Help for neighbours

// Two are packed, and the last one waits for help.
Value boxesOf(Call& call, const Neighbour& host) {
    constexpr int firstBread = 501;
    constexpr int64_t leastThanks = 150, leastCash = 3;
    // Ten goods at a price of 20 give 10 * 20 * 3 / 2 = 300 gold and a sixth of it, 50, as
    // experience. Other kinds have price 0 here and get the least thanks, 150 gold and 25
    // experience.
    const auto box = [&](const WantedBox& wanted, int state) {
        const int64_t helper = state == packedByFriend ? call.player.id : 0;
        const int64_t price = wanted.kind == goods
                                  ? call.tables.find("recipe", {{"RecipeNum", wanted.item}, {"lv", 1}}).number("Price")
                                  : 0;
        const int64_t thanks = std::max(leastThanks, wanted.count * price * 3 / 2);
        return list(wanted.kind, wanted.item, wanted.count, state, helper, thanks, thanks / 6,
                    helper ? std::to_string(helper) : "-1", "-1",
                    std::max<int64_t>(leastCash, wanted.count / 2));  // as in his own orders
    };
    // Nothing of this is stored: the boxes are built anew from the host and the time at each call,
    // and isHelped alone decides the state of the third.
    return list(box({goods, firstBread, 10}, packedByPlayer), box({goods, firstBread + 2, 10}, packedByPlayer),
                box(wantedBy(host, call.now), isHelped(call, host) ? packedByFriend : helpAskedOfFriends));
}

void helpNeighbour(Call& call, const Neighbour& host, bool withTicket) {
    // The daily limit comes from the table, or is 10 if the table doesn't give it.
    call.need(countToday(call, "helps") < call.tables.all("gameData").front().number("order_help", 10));
    const Value boxes = boxesOf(call, host);
    const auto index = static_cast<Json::ArrayIndex>(call.number(2));
    // A neighbour has a single order, numbered 0, and the box must be one that waits for help.
    call.need(call.number(1) == 0 && boxes.isValidIndex(index) && boxes[index][boxState] == helpAskedOfFriends);
    enum { friendWasFaster = 7539, echoedItem = 2 };
    const Value& seen = call.request["rdata2"];      // the order may have ended meanwhile
    // The item that the game showed is compared with the one wanted now. A request that doesn't
    // send it is let through.
    call.need(!seen.isValidIndex(echoedItem) || numberOf(seen[echoedItem]) == numberOf(boxes[index][boxItem]),
              friendWasFaster);
    // The goods are taken and the thanks paid first; then the help is noted for the host, his book
    // and the guild.
    fillBox(call, boxes[index], withTicket);
    noteHelp(call, host);
    thankInBook(call, host);
    helpInGuild(call, host.id);
}

// An order brings only so many of the boxes that were drawn for it.
Value openRewardBoxes(Call& call, const Value& boxes, int64_t count) {
    // The game names the boxes, but the order limits them: with five named and a count of 2, the
    // first two are opened.
    Value rewards = list();
    for (const Value& box : boxes)
        if (static_cast<int64_t>(rewards.size()) < count) rewards.append(openBox(call, numberOf(box)));
    return rewards;
}

// A negative time counts as none. Emptying the boxes and leaving the packed state keeps the order
// from being paid twice.
void coolDown(Call& call, Value& order, int64_t seconds) {
    order["state"] = coolingDown;
    order["time"] = dateText(call.now + std::max<int64_t>(0, seconds));
    order["boxes"] = list();
}

// Friends, and members of the guild, need a while for what they were asked to pack. When the order ends, so do they.
void letOthersPack(Call& call) {
    constexpr int64_t theirTime = 600;
    for (Value& order : orders(call.player)) {
        if (order["state"] != running) continue;
        for (Json::ArrayIndex i = 0; i < order["boxes"].size(); ++i) {
            Value& box = order["boxes"][i];
            const bool isAsked = box[boxState] == helpAskedOfFriends || box[boxState] == helpAskedOfGuild;
            // The time at which askForHelp noted the request, kept under the box's index.
            const int64_t since = numberOf(order["asked"][std::to_string(i)]);
            // The ten minutes must be over by now and also before the order ended: asked at 1000,
            // a box is ready at 1600, but not in an order that ends at 1500.
            if (!isAsked || since + theirTime > std::min(call.now, timeOf(textOf(order["time"])))) continue;
            // The index shifts the start, so that boxes asked for in the same second don't all
            // pose the same question. If nobody comes by, the box goes on waiting.
            const Neighbour* helper = passerBy(call.player, since + i, since + theirTime);
            if (!helper) continue;
            box[boxState] = packedByFriend;
            box[boxHelper] = helper->id;
            box[boxHelperMember] = std::to_string(helper->id);
            box[boxPhoto] = photoOf(call, helper->id);
        }
        if (std::all_of(order["boxes"].begin(), order["boxes"].end(), isPacked)) order["state"] = packed;
    }
}

// What an order would have brought: its time was over before he sent it.
void sendByPost(Call& call, const Value& order, const char* title, int64_t gold, int64_t experience, int64_t boxes) {
    Prizes prizes{{goldReward, std::to_string(call.believe(Player::gold, gold))},
                  {experienceReward, std::to_string(call.believe(Player::experience, experience))}};
    // No game request names the boxes here, so their kinds are read from the table for this
    // difficulty and the player's present level, and cut to the number due.
    const auto kinds = call.tables
                           .find("order_species", {{"difficulty", numberOf(order["difficulty"])},
                                                   {"level", call.player["level"]}})
                           .numbers("rwd_box");
    for (size_t i = 0; i < std::min(kinds.size(), static_cast<size_t>(boxes)); ++i)
        prizes.push_back({boxReward, writeJson(list(kinds[i], 1, 0))});
    sendUntaken(call, title, prizes);
}

Value board(Call& call) {
    Value rows = list();
    // Argument 0 says whose board is wanted. A neighbour's has one order, with the same columns as
    // the player's own rows below.
    if (call.number(0) != call.player.id) {
        constexpr int64_t stories = 7;
        const Neighbour& host = needNeighbour(call, call.number(0));
        // The story follows from the host's id and lies between 1 and 7: id 16 gives 1 + 16 % 7 =
        // 3.
        rows.append(list(0, 0, 0, running, writeJson(boxesOf(call, host)), dateText(orderEnds(host, call.now)),
                         1 + host.id % stories, 1, 450, 75, 5));
        return list(rows, countToday(call, "helps"));
    }
    // Help that has come due is entered first, so the rows show it.
    letOthersPack(call);
    const Value& all = orders(call.player);
    for (auto order = all.begin(); order != all.end(); ++order) {
        if (numberOf(order.name()) == droneOrder) continue;
        const Value& o = *order;
        rows.append(list(0, numberOf(order.name()), o["difficulty"], o["state"], writeJson(o["boxes"]), o["time"],
                         o["story"], o["rewardBoxes"], o["gold"], o["exp"], o["points"]));
    }
    return list(rows, countToday(call, "helps"));
}

Value addOrder(Call& call) {
    // This must come first, as it replaces the stored order; the rewards are then added to the new
    // one.
    const Value end = newOrder(call, call.number(4), call.number(2), call.number(5), call.text(3));
    Value& order = needOrder(call, call.number(1));
    order["rewardBoxes"] = call.number(6);
    order["gold"] = call.number(7);
    order["exp"] = call.number(8);
    order["points"] = call.number(9);
    return end;
}

// Adds the order's points to the sum that ranking compares, and counts the deed for the guild.
void countForBaker(Call& call, const Value& order) {
    Value& sum = call.player.more["orderPoints"];
    sum = numberOf(sum) + numberOf(order["points"]);
    workForGuild(call.player, orderDeed);
}

Value completeOrder(Call& call) {
    Value& order = needOrder(call, call.number(1));
    // An order leaves this state when it is paid, so a repeated request fails here.
    call.need(order["state"] == packed);
    call.player["gold"] += researchedCount(call, call.believe(Player::gold, numberOf(order["gold"])), orderGold);
    call.player["exp"] += call.believe(Player::experience, numberOf(order["exp"]));
    countForBaker(call, order);
    // The limit was stored with the order when it was added; the request merely says which boxes
    // to open.
    const Value rewards = openRewardBoxes(call, call.rows(2), numberOf(order["rewardBoxes"]));
    coolDown(call, order, call.number(3));
    call.allTotals = true;
    return list(order["time"], rewards);
}

// Ends a break: for nothing only once it is over.
int64_t priceOfRest(Call& call, const Value& order) {
    const int64_t left = timeOf(textOf(order["time"])) - call.now;
    const TableRow& rules = call.tables.all("gameData").front();
    // The price is rounded down. With the default rules, 601 seconds left cost 600 * 1 / 300 = 2.
    return left < 2 ? 0
                    : (left - 1) * rules.number("order_cooltime_cash", 1) / rules.number("order_cooltime_coef", 300);
}

// Ends the time of cooling down, or takes an order off the board whose time is over.
Value clearOrder(Call& call) {
    Value& order = needOrder(call, call.number(1));
    const bool isOver = timeOf(textOf(order["time"])) - call.now < 2;
    // A break can be cut short by offering at least its price; an order in another state must have
    // run out.
    call.need(order["state"] == coolingDown ? call.number(2) >= priceOfRest(call, order) : isOver);
    call.pay("cash", call.number(2));
    letOthersPack(call);                               // he may not have heard that they did
    // Friends may have finished it in time, so the packed order is paid by post before its boxes
    // are emptied below.
    if (order["state"] == packed) {
        sendByPost(call, order, "A guest's order", numberOf(order["gold"]), numberOf(order["exp"]),
                   numberOf(order["rewardBoxes"]));
        countForBaker(call, order);
    }
    order["state"] = waiting;
    order["time"] = noTime;
    order["boxes"] = list();
    call.allTotals = true;
    return list();
}

Value askForHelp(Call& call) {
    enum { friends = 0 };
    constexpr int64_t most = 4;  // three times the friends, and once the guild
    // The day's limit is tested before anything changes, and the request is counted once it has
    // been entered.
    call.need(countToday(call, "helpAsked") < most);
    Value& order = needOrder(call, call.number(1));
    Value& box = needUnpackedBox(call, order);
    call.need(box[boxState] == open);
    box[boxState] = call.number(3) == friends ? helpAskedOfFriends : helpAskedOfGuild;
    // letOthersPack measures the ten minutes from this moment.
    order["asked"][std::to_string(call.number(2))] = call.now;
    addToday(call, "helpAsked");
    return list();
}

Value droneOrders(Call& call) {
    letOthersPack(call);
    const Value& o = orders(call.player)[std::to_string(droneOrder)];
    // Another player's drone isn't shown: the answer is an empty list with today's count of helps.
    if (o.isNull() || call.number(0) != call.player.id) return list(list(), countToday(call, "helps"));
    Value row = list(0, droneOrder, o["difficulty"], o["state"], o["time"], o["story"]);
    // The seven rewards become columns of their own, so the boxes must follow them as the last
    // one.
    for (const Value& reward : o["rewards"]) row.append(reward);   // [gold, exp, gold, exp, boxes, points, points]
    row.append(writeJson(o["boxes"]));
    return list(list(row), countToday(call, "helps"));
}

// Each full row of three pays more, and brings a box.
struct DronePay {
    // What the full rows of one drone order are worth, shared by the normal ending and the one by
    // post.
    int64_t rows = 0, gold = 0, experience = 0, points = 0, boxes = 0;
};
DronePay payOfRows(const Value& order) {
    constexpr Json::ArrayIndex rowLength = 3, allRows = 3;
    const Value &rewards = order["rewards"], &boxes = order["boxes"];
    Json::ArrayIndex full = 0;
    // Just whole groups of three count: with boxes 1 to 5 packed, the first row is full and the
    // second brings nothing.
    for (Json::ArrayIndex first = 0; first + rowLength <= boxes.size(); first += rowLength) {
        bool isFull = true;
        for (Json::ArrayIndex i = first; i < first + rowLength; ++i) isFull = isFull && isPacked(boxes[i]);
        full += isFull ? 1 : 0;
    }
    const auto sum = [&](Json::ArrayIndex first, Json::ArrayIndex second) {
        // The first full row brings the first reward and the second adds the other; a third adds
        // nothing to gold and experience.
        return (full >= 1 ? numberOf(rewards[first]) : 0) + (full >= 2 ? numberOf(rewards[second]) : 0);
    };
    const int64_t total = numberOf(rewards[5]) + numberOf(rewards[6]);
    // Three full rows double the points: with rewards of 10 and 20, one row gives 10, two give 30
    // and three give 60. Boxes are one for each full row, up to the number drawn for the order.
    return {full, sum(0, 2), sum(1, 3), sum(5, 6) + (full >= allRows ? total : 0),
            std::min<int64_t>(full, numberOf(rewards[4]))};
}

void countForPilot(Call& call, int64_t points) {
    Value& sum = call.player.more["dronePoints"];
    sum = numberOf(sum) + points;
}

// The drone left with another order before he sent off this one.
void sendRowsByPost(Call& call, const Value& order) {
    // A waiting or cooling order has been settled before, so nothing is owed for it.
    if (order["state"] != running && order["state"] != packed) return;
    const DronePay pay = payOfRows(order);
    sendByPost(call, order, "Order by air", pay.gold, pay.experience, pay.boxes);
    countForPilot(call, pay.points);
}

Value addDroneOrder(Call& call) {
    letOthersPack(call);
    // This has to be a copy, because newOrder puts another object in its place.
    const Value before = orders(call.player)[std::to_string(call.number(1))];
    const Value end = newOrder(call, call.number(3), call.number(2), call.number(4), call.text(12));
    // The old order is paid after newOrder has accepted the new one, so a refused request sends no
    // post.
    if (before.isObject()) sendRowsByPost(call, before);
    Value& rewards = needOrder(call, call.number(1))["rewards"];
    // The new order has no rewards yet, so arguments 5 to 11 land at positions 0 to 6, where
    // payOfRows expects them.
    for (int i = 5; i <= 11; ++i) rewards.append(call.number(i));
    return end;
}

Value completeDroneOrder(Call& call) {
    letOthersPack(call);
    Value& order = needOrder(call, call.number(1));
    // Unlike a guest's order, this one may leave half packed; it is then paid by its full rows.
    call.need(order["state"] == running || order["state"] == packed);
    // Worked out before coolDown, which empties the boxes that it is counted from.
    const DronePay pay = payOfRows(order);
    const int64_t gold = call.believe(Player::gold, pay.gold),
                  experience = call.believe(Player::experience, pay.experience);
    call.player["gold"] += gold;
    call.player["exp"] += experience;
    countForPilot(call, pay.points);
    const Value inside = openRewardBoxes(call, call.rows(2), pay.boxes);
    coolDown(call, order, call.number(3));
    return list(order["time"], gold, experience, inside);
}

// For last week's place, as long as he has not fetched it.
Value& prizeOf(Call& call) { return call.player.more[call.number(1) ? "dronePrize" : "orderPrize"]; }

// This week's best: [[user, points, name, member, photo], …], and how the player himself stands.
Value ranking(Call& call) {
    const int64_t own = numberOf(call.player.more[call.number(1) ? "dronePoints" : "orderPoints"]);
    std::vector<Value> all;
    // Without points the player isn't listed at all.
    if (own > 0) all.push_back(list(call.player.id, own, call.player.name, call.player.id, ""));
    const auto pointsOf = call.number(1) ? dronePoints : orderPoints;
    for (const Neighbour& n : neighbours())
        if (hasBoard(n)) all.push_back(list(n.id, pointsOf(n, weekOf(call.now), call.now), n.name, n.id, ""));
    // The sort keeps equals in their order, and the player was put in first, so he stands above a
    // neighbour with the same points.
    std::stable_sort(all.begin(), all.end(),
                     [](const Value& a, const Value& b) { return numberOf(a[1]) > numberOf(b[1]); });
    Value rows = list();
    // Places count from 0, and 0 also stands for a player who isn't in the list; his own points
    // tell the two apart.
    int64_t place = 0;
    for (const Value& one : all) {
        if (one[0] == call.player.id) place = static_cast<int64_t>(rows.size());
        rows.append(one);
    }
    return list(rows, list(place, own, numberOf(prizeOf(call)) > 0 ? 1 : 0));
}

Value takePrize(Call& call) {
    const int64_t gems = numberOf(prizeOf(call));
    call.need(gems > 0);
    // Cleared before the post goes out; another request then finds no prize and is refused.
    prizeOf(call) = 0;
    sendPost(call, cashReward, std::to_string(gems), "The town council", "You were among the week's best!");
    return list();
}

const Commands boards{
    {"ordersheetlist", board},
    {"ordersheetadd",
     {Is::number, Is::number, Is::sheet, Is::seconds, Is::number, Is::count, Is::amount, Is::amount, Is::amount},
     addOrder},
    {"ordersheetindividualreward",
     {Is::number, Is::number, Is::amount, Is::person, Is::number, Is::flag},
     [](Call& call) {
         const bool withTicket = call.number(6) != 0;
         // A person in argument 4 means that the box is a neighbour's; otherwise it is one of his
         // own.
         if (call.number(4) > 0)
             helpNeighbour(call, needNeighbour(call, call.number(4)), withTicket);
         else
             packBox(call, withTicket);
         call.allTotals = true;
         return call.player.inventory;
     }},
    {"ordersheettotalreward", {Is::number, Is::rows, Is::seconds}, completeOrder},
    {"ordersheetcooltimereset", {Is::number, Is::amount}, clearOrder},
    {"ordersheetdel", {Is::number, Is::amount}, clearOrder},
    {"ordersheethelpme", {Is::number, Is::number, Is::flag}, askForHelp},
    {"dron_order_list", droneOrders},
    {"dron_order_set",
     {Is::number, Is::number, Is::seconds, Is::number, Is::amount, Is::amount, Is::amount, Is::amount, Is::count,
      Is::amount, Is::amount, Is::sheet},
     addDroneOrder},
    {"dron_order_sub_complete",
     {Is::number, Is::number, Is::amount, Is::number, Is::flag},
     [](Call& call) {
         // The shared functions read the order from argument 1, the box from 2 and the cash from
         // 3, so this command and the one for guests' boxes must keep those positions. The ticket
         // flag has its own place in each.
         packBox(call, call.number(5));
         return call.player.inventory;
     }},
    {"dron_order_total_complete", {Is::number, Is::rows, Is::seconds}, completeDroneOrder},
    {"dron_order_cool_reset", noted},
    {"ordersheetranklist", {Is::flag}, ranking},
    {"ordersheetrankreward", {Is::flag}, takePrize},
};

}  // namespace
}  // namespace demo
