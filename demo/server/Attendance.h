#pragma once

#include "server/Command.h"

namespace demo {

// On which days the player has come, as the game is told at its start.
void describeAttendance(Call& call, Value& data);

}  // namespace demo
