// Visits to the shops of others.
#pragma once

#include <cstdint>

// Shows the shop of this member next. Nothing happens where the player is there already.
void startVisit(int64_t member, int64_t userId);

// The same, when he has not shut the player out.
void visitIfWelcome(int64_t member, int64_t userId);

// Closes all windows: they belong to the shop that is left.
void closeWindowsOfShop();
