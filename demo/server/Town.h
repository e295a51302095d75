#pragma once

#include "server/Command.h"

namespace demo {

// What has happened since the player's last command: members of his guild came and voted, letters went back, and weeks
// ended, with their prizes. Whatever he asks next is answered out of the town as it is now.
void liveOn(Call& call);

}  // namespace demo
