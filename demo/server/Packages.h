#pragma once

#include "server/Command.h"

namespace demo {

// How often the player has bought each package, in the order of their table, and resettable ones by their value; until
// when he is a VIP; and whose offer ends when.
Value packageCounters(Call& call);

}  // namespace demo
