#pragma once

#include "server/Command.h"

namespace demo {

// How often the player has bought each package, in the order of their table, and resettable ones by their value; until
// when he is a VIP; and whose offer ends when.
Value packageCounters(Call& call);

// What a VIP gets more of these wares; 0 for others.
int64_t vipBonus(const Call& call, const TableRow& wares);

}  // namespace demo
