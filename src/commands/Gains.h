// What an answer has given the player, beside what he had when the handler began. It takes over the totals at once.
//
//     const Gains gains(reply);
//     news::tell(OrderPacked{order, box, gains.gold, gains.exp, gains.tickets});
#pragma once

#include <cstdint>

#include "data/shop/BoxItemsDataManager.h"
#include "network/Reply.h"

struct Gains {
    explicit Gains(CommonMap reply);

    int64_t gold = 0, exp = 0, tickets = 0;   // below 0 for a loss
};

// The player's gold as the answer tells it outside of its totals: without what the floor has earned and not reported
// yet.
void takeGoldTotal(int64_t gold);

// The things out of reward boxes. The lists in which they lie are asked for again.
BoxFinds takeRewards(Row rewards);
