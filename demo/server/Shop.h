#pragma once

#include "server/Command.h"

namespace demo {

// Sizes, open floors, furniture and working pieces of a shop: what "init" and a visit have in common.
Value describeShop(const Player& player);

}  // namespace demo
