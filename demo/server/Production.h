#pragma once

#include "server/Command.h"

namespace demo {

const TableRow& recipeRow(const Call& call, int64_t recipe, int64_t level);   // refuses when there is none

// Whether the player has learned it, as far as this level: a row of his recipes, or null.
inline bool knows(const Value* known, int64_t level) { return known && numberOf((*known)[1]) >= level; }
// Whether so many can come of one batch: clerks and good hands add to it, but never double it.
bool isBatch(const Call& call, const TableRow& recipe, int64_t count);
// Work is taken out when it is over. Until then each half hour that is left has its price.
void payForHurry(Call& call, int64_t left, int64_t cash, int64_t price, int64_t forHalfHour);

// What was sold while the player was away lies at the stands; the guests' tips, in gold, are his at once.
int64_t takeTips(Call& call);

}  // namespace demo
