#pragma once

#include <string>
#include <vector>

#include "server/Command.h"

namespace demo {

// The other shopkeepers of the street, who are the player's friends and visitors.
struct Neighbour {
    int64_t id;   // their member number as well
    std::string name;
    int level;
};

const std::vector<Neighbour>& neighbours();
const Neighbour* neighbour(int64_t id);                      // null when nobody has this number
const Neighbour& needNeighbour(const Call& call, int64_t id);   // refuses then
Player shopOf(const Neighbour& neighbour, int64_t now);

}  // namespace demo
