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

constexpr int64_t mina = 100;                                // everybody's friend
const std::vector<Neighbour>& neighbours();
const std::vector<Neighbour>& everybody();                   // Mina first, and those of the other streets last
const Neighbour* neighbour(int64_t id);                      // any of them; null when nobody has this number
std::string photoOf(const Call& call, int64_t id);           // its address
const Neighbour& needNeighbour(const Call& call, int64_t id);   // refuses then
Player shopOf(const Neighbour& neighbour, int64_t now);

// The box of an order that he asks others for, each day anew.
struct WantedBox {
    int64_t kind, item, count;
};
WantedBox wantedBy(const Neighbour& neighbour);
bool isHelped(const Call& call, const Neighbour& neighbour);   // by the player, today
void noteHelp(Call& call, const Neighbour& neighbour);

}  // namespace demo
