#pragma once

#include "server/Ledger.h"
#include "server/Player.h"

namespace demo {

// All that is known of a player, as texts for the ledger.
Ledger::Values toKeep(const Player& player);
// And back. What an older version did not know yet is as it is for a new player. Throws when a text is broken.
Player keptPlayer(const Ledger::Values& values, int64_t now);

}  // namespace demo
