#pragma once

#include <vector>

#include "server/Neighbours.h"

// The neighbours' shops: each has a room in its owner's style, and goods that he bakes best.
namespace demo {

const std::vector<int64_t>& goodsOf(const Neighbour& host);   // numbers of recipes
void moveIn(Player& shop, const Neighbour& host, int64_t now);

}  // namespace demo
