#pragma once

#include <string>
#include <vector>

#include "server/Player.h"

namespace demo {

// Players to begin with:
//   "bakery"   level 4, with a small bakery that runs
//   "new"      level 1, with an oven, a stand and a counter; has still to choose a name and to learn it all
//   "grown"    level 26, with four floors, heroes, pets, a guild, and orders under way: what every screen can show
// An unknown name throws.
Player playerIn(const std::string& state, int64_t now);

}  // namespace demo
