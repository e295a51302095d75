#pragma once

#include "server/Command.h"

namespace demo {

// One thing more of each collection that runs today.
void gather(Call& call);

}  // namespace demo
