// What the requests about the pieces of the shop floor have in common.
#pragma once

#include <utility>
#include <vector>

#include "network/PlayerRequest.h"

int64_t salePeriod(int count);   // seconds, as the server is told; never less than one for each piece

// Asks the item script for the player. `refused` puts back what was changed before the answer; without it, the same
// request goes out only once at a time, for clocks and taps come again.
template <class Family>
void askItem(const char* command, std::vector<Request::Item> data, std::vector<Request::Item> echo,
             void (Family::*handler)(CommonMap), Callback<> refused = {}) {
    PlayerRequest r(command, Procedure::item, std::move(data), std::move(echo));
    if (!refused) return void(r.sendOnce(handler));
    r.refused(std::move(refused));
    r.send(handler);
}
