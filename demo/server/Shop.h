#pragma once

#include "server/Command.h"

namespace demo {

// Sizes, open floors, furniture and working pieces of a shop: what "init" and a visit have in common.
Value describeShop(const Player& player);
// Whoever has an oven or the counter is at work; a waiter is, until he is sent home.
Value staffOf(const Player& player);

// Corners earn from the moment on that they stand there. Their level stays when they are put away.
constexpr int cornerKind = 223;
enum CornerState { cornerSaved0, cornerSaved1, cornerDue, cornerLevel };
void startCorners(Call& call);

}  // namespace demo
