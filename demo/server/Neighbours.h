#pragma once

#include <string>
#include <vector>

#include "server/Player.h"

namespace demo {

// The other shopkeepers of the street, who are the player's friends and visitors.
struct Neighbour {
    int64_t id;   // their member number as well
    std::string name;
    int level;
};

const std::vector<Neighbour>& neighbours();
const Neighbour* neighbour(int64_t id);                      // null when nobody has this number
Player shopOf(const Neighbour& neighbour, int64_t now);

}  // namespace demo
