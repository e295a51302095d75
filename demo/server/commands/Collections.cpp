// Collections: furniture for what was gathered, or for gems.
#include <algorithm>

#include "server/Command.h"

namespace demo {
namespace {

// What this piece of the collection costs, as that column tells.
int64_t priceOf(Call& call, const char* column) {
    const TableRow& collection = call.needRow("collect", {{"num", call.number(1)}});
    const auto rewards = collection.numbers("reward"), prices = collection.numbers(column);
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
    Value& gathered = call.player.more["gathered"][std::to_string(call.number(1))];
    const int64_t price = priceOf(call, "rewardvalue");
    call.need(numberOf(gathered) >= price);
    gathered = numberOf(gathered) - price;
    give(call);
    return list(call.number(1), gathered);
}

const Commands collections{{"buycashcollectitem", {Is::number, Is::number, Is::amount}, buy}, {"exchangecollectitem", {Is::number, Is::number, Is::amount}, exchange}};

}  // namespace
}  // namespace demo
