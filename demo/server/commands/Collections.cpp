// Collections: furniture for what was gathered, or for gems.
#include "server/Collections.h"

#include <algorithm>

#include "server/Clock.h"
#include "server/Neighbours.h"

namespace demo {
namespace {

// Counts what the player has gathered for each collection and trades it, or gems, for furniture.
// The counts grow through gather, which other code calls, and through askFriend; exchange spends
// them. Both ways of getting a piece take the price from priceOf and hand it over through give.
Value& gathered(Call& call, int64_t collection) { return call.player.more["gathered"][std::to_string(collection)]; }

bool runs(Call& call, const TableRow& collection) {
    // As numbers, dates in this form sort like the calendar, and the first and last day both
    // count.
    const int64_t today = std::stoll(dayOf(call.now));  // YYMMDD
    return collection.number("start") <= today && today <= collection.number("end");
}

Value counts(Call& call) {
    Value rows = list();
    for (const TableRow& row : call.tables.all("collect"))
        rows.append(list(row.number("num"), numberOf(gathered(call, row.number("num")))));
    return rows;
}

// What this piece of the collection costs, as that column tells.
int64_t priceOf(Call& call, const char* column) {
    const TableRow& collection = call.needRow("collect", {{"num", call.number(1)}});
    const auto rewards = collection.numbers("reward"), prices = collection.numbers(column);
    // Rewards and prices belong together by position. A piece that is missing, has no price or a
    // negative one cannot be had this way, and the price sent by the game must be the table's.
    const auto place = static_cast<size_t>(std::ranges::find(rewards, call.number(2)) - rewards.begin());
    call.need(place < rewards.size() && place < prices.size() && prices[place] >= 0 && prices[place] == call.number(3));
    return prices[place];
}

void give(Call& call) {
    Value& owned = call.player.owned(call.number(2));
    owned = numberOf(owned) + 1;
}

Value buy(Call& call) {
    call.pay("cash", priceOf(call, "cash"));
    give(call);
    return list(call.number(1), call.player["cash"]);
}

Value exchange(Call& call) {
    Value& held = gathered(call, call.number(1));
    const int64_t price = priceOf(call, "rewardvalue");
    // Checked before the subtraction, so the count does not fall below 0.
    call.need(numberOf(held) >= price);
    held = numberOf(held) - price;
    give(call);
    return list(call.number(1), held);
}

// A friend who is asked has one to spare each day.
Value askFriend(Call& call) {
    const Neighbour& one = needNeighbour(call, call.number(1));
    call.needRow("collect", {{"num", call.number(3)}});
    // The date is kept for each friend and not for each collection: whoever gave something today
    // gives nothing for another collection either.
    Value &askedOn = call.player.more["gatheredFrom"][std::to_string(one.id)], &held = gathered(call, call.number(3));
    if (askedOn != dayOf(call.now)) held = numberOf(held) + 1;
    askedOn = dayOf(call.now);
    return list(call.number(3), numberOf(held));
}

const Commands collections{{"getcollectitem", counts},
                           {"setcollectitem", {Is::person, Is::number, Is::number}, askFriend},
                           {"buycashcollectitem", {Is::number, Is::number, Is::amount}, buy},
                           {"exchangecollectitem", {Is::number, Is::number, Is::amount}, exchange}};

}  // namespace

// Adds one to each collection that runs today, so several at once all grow.
void gather(Call& call) {
    for (const TableRow& row : call.tables.all("collect"))
        if (runs(call, row)) gathered(call, row.number("num")) = numberOf(gathered(call, row.number("num"))) + 1;
}

}  // namespace demo
